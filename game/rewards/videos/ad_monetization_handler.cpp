#include "game/rewards/videos/ad_monetization_handler.h"

#include <algorithm>

#include "engine/content/content_check.h"
#include "engine/render/picture.h"
#include "game/career/ladder.h"
#include "game/career/tournament.h"
#include "game/rewards/videos/video_offer.h"
#include "game/state/globals_player.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_text.h"
#include "game/state/table_lines.h"
#include "game/state/utility_tables.h"

namespace {

constexpr const char* kGrindUsers = "Admonetization/grind_users.txt";
constexpr const char* kPaidUsers = "Admonetization/paid_users.txt";

AdMonetizationInfo ReadRule(const TableLine& line, bool isForPayers) {
  AdMonetizationInfo rule;
  rule.eBtnMode = line.EnumInAnyCase<eButtonMode>(10);
  rule.eGameMode = line.EnumInAnyCase<eGameModes>(0);
  rule.eZoneId = line.EnumInAnyCase<eZoneId>(1);
  rule.iRegion = line.IntOrZero(2);
  rule.iFightNo = line.IntOrZero(3);
  rule.iAttempts = line.IntOrZero(4);
  rule.eRewardType = line.EnumInAnyCase<eAdMoneRewardType>(5);
  rule.sSubType = line.Text(6);
  rule.iQuantity = line.IntOrZero(7);
  rule.bIsActive = Globals::Equals(line.Text(8), "YES");
  if (isForPayers) {
    const TableLine spent(line.Text(9), line.Number(), '_');
    rule.iSpentMin = spent.IntOrZero(0);
    rule.iSpentMax = spent.IntOrZero(1);
  }
  return rule;
}

std::vector<AdMonetizationInfo> ReadRules(const char* table, const std::string& text) {
  std::vector<AdMonetizationInfo> rules;
  ReadTable(table, text, [&](const TableLine& line) { rules.push_back(ReadRule(line, table == kPaidUsers)); });
  return rules;
}

std::string TextOf(const char* table) { return Utility::GetFileData(table).value_or(""); }

/// The highest in the career's fights for which the rule counts. That of the third tier is for all later ones, too.
int HighestPrize(const AdMonetizationInfo& rule) {
  constexpr int kFirstCommonTier = 3;
  const int last = rule.iRegion < kFirstCommonTier ? rule.iRegion : Globals::TOTAL_TIERS;
  int highest = 0;
  for (int tier = rule.iRegion - 1; tier < last; ++tier) {
    const bool isLadder = rule.eGameMode == eGameModes::LADDER;
    const int fights = isLadder ? LadderHandler::Instance().Of(tier).GetMaxLadderFights()
                                : Tournament::Instance().GetTotalFights(tier);
    for (int fight = 0; fight < fights; ++fight) {
      highest = std::max(highest, isLadder ? LadderHandler::Instance().Of(tier).GetFightRewards(fight)
                                           : Tournament::Instance().GetCurrentFightRewards(tier, fight));
    }
  }
  return highest;
}

/// What the popup shows of each reward must be there, and nobody may be poorer for having watched.
const ContentQuestions s_questions([](ContentCheck& check) {
  constexpr int kCoinsForCash = 625;  // in the store's smallest packs
  for (const char* table : {kGrindUsers, kPaidUsers}) {
    for (const AdMonetizationInfo& rule : ReadRules(table, TextOf(table))) {
      if (rule.eRewardType == eAdMoneRewardType::CONVERSION && rule.iQuantity * kCoinsForCash < HighestPrize(rule)) {
        check.Complain(fmt::format("{} cash are worth less than the prize that they replace", rule.iQuantity),
                       {table, 0});
      }
      const VideoOffer offer = VideoOffer::Of(rule);
      check.WantsAsset<Picture>(offer.picture);
      check.Wants("text", offer.nameKey);
    }
  }
});

}  // namespace

const AdMonetizationHandler& AdMonetizationHandler::Instance() {
  static const AdMonetizationHandler handler(TextOf(kGrindUsers), TextOf(kPaidUsers));
  return handler;
}

AdMonetizationHandler::AdMonetizationHandler(const std::string& grindUsers, const std::string& paidUsers)
    : m_lstPaidUsers(ReadRules(kPaidUsers, paidUsers)), m_lstGrindUsers(ReadRules(kGrindUsers, grindUsers)) {}

std::optional<AdMonetizationInfo> AdMonetizationHandler::IsAdAvailable(const UpperOffers::AdQuestion& question) const {
  // The career counts tiers and lost tries from 0, its rules count from 1.
  const bool isCareer = question.mode == eGameModes::TOURNAMENT || question.mode == eGameModes::LADDER;
  const int first = isCareer ? 1 : 0;
  const int spent = Globals::UserSpentMoney();
  const bool isPayer = question.attempts ? spent >= 1 : static_cast<bool>(Globals::gIsPremiumUser);
  const auto fits = [&](const AdMonetizationInfo& rule) {
    if (rule.eGameMode != question.mode || rule.iRegion != question.region + first ||
        rule.iFightNo != question.fightNo || rule.eZoneId != question.zone) {
      return false;
    }
    if (!question.attempts) return true;
    return rule.iAttempts == *question.attempts + first && rule.eBtnMode == question.button &&
           (!isPayer || (spent > rule.iSpentMin && spent <= rule.iSpentMax));
  };
  const std::vector<AdMonetizationInfo>& rules = isPayer ? m_lstPaidUsers : m_lstGrindUsers;
  const auto found = std::ranges::find_if(rules, fits);
  return found == rules.end() ? std::nullopt : std::optional(*found);
}
