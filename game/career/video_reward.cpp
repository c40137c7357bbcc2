#include "game/career/video_reward.h"

#include "game/arena/fight_modifiers.h"
#include "game/career/career_result.h"
#include "game/career/reward_stats.h"
#include "game/career/upper_offers.h"
#include "game/menu/base_screen.h"
#include "game/menu/screen_calls.h"
#include "game/reports/reward_reports.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/globals_rewards.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_data.h"

namespace {

constexpr int kFirstTierWithButton = 2;
/// From that tier on the tables have one rule for all fights. It stands under these numbers.
constexpr int kRegionOfAll = 2, kFightOfAll = 1;

bool IsLateTier() { return FightAnalysisData::Instance().m_FightTier >= kFirstTierWithButton; }

bool IsOffered(eZoneId zone) {
  const FightAnalysisData& fight = FightAnalysisData::Instance();
  const bool isTournament = fight.m_eFightModePlayed == eGameModes::TOURNAMENT;
  if (!Globals::bIsPlayVideoAvaiable || (!isTournament && fight.m_eFightModePlayed != eGameModes::LADDER)) return false;
  UpperOffers::AdQuestion question{
      .mode = fight.m_eFightModePlayed, .region = kRegionOfAll, .fightNo = kFightOfAll, .zone = zone};
  if (!IsLateTier()) {
    question.region = fight.m_FightTier;
    question.fightNo = isTournament ? fight.m_iTournamentFightNo : fight.m_iCurrentLadderFightNo;
    question.attempts = CareerResult::GetCurrFightAttemptCounts();
  }
  const auto rule = UpperOffers::IsAdAvailable(question);
  if (!rule || !rule->bIsActive) return false;
  const bool isOfPrize =
      rule->eRewardType == eAdMoneRewardType::REWARD_MULTIPLIER || rule->eRewardType == eAdMoneRewardType::CONVERSION;
  if (isOfPrize && RewardStats::Instance().GrandTotal() <= 0) return false;  // the fight is lost
  UpperOffers::m_currAdmoneInfo = rule;
  return true;
}

}  // namespace

bool VideoReward::IsOfferedByPopup() { return !IsLateTier() && IsOffered(eZoneId::PREFIGHT); }
bool VideoReward::IsOfferedByButton(eZoneId zone) { return IsLateTier() && IsOffered(zone); }

std::string VideoReward::NameOfMoney() {
  const auto& rule = UpperOffers::m_currAdmoneInfo;
  if (!rule || rule->eRewardType != eAdMoneRewardType::CURRENCY) return "";
  const std::string money = Globals::ToLower(rule->sSubType);
  return Globals::Contains(money, "grind")     ? BaseScreen::GetValueText("silver_coins_text")
         : Globals::Contains(money, "premium") ? BaseScreen::GetValueText("gold_coins_text")
                                               : "";
}

void VideoReward::Watch(const std::string& placement) {
  if (!UpperOffers::m_currAdmoneInfo) return;  // it would bring nothing
  if (UpperOffers::IsVideoAvailable(placement)) return UpperOffers::ShowVideoRewardAd(placement);
  ScreenCalls::Tell("", "adcolony_no_video");
}

RewardItem VideoReward::GrantBeforeFight(const AdMonetizationInfo& rule) {
  using enum eAdMoneRewardType;
  UserData& user = UserData::Instance();
  if (rule.eRewardType == DAMAGE_MULTIPLIER) {
    FightModifiers::m_fDamageFactor = static_cast<float>(rule.iQuantity) / 100;
    return {};
  }
  const eTappableBuff boost =
      rule.eRewardType == BOOST ? Globals::GetBoostOfReward(rule.sSubType) : eTappableBuff::INVALID;
  if (boost != eTappableBuff::INVALID && user.CurrentTappableBuff() == eTappableBuff::INVALID) {
    user.SetCurrentTappableBuff(boost);
    return {};
  }
  const RewardItem received = GrantAdReward(rule);
  PlayerWalletQVA::Send_Ad_QVA(received);
  return received;
}
