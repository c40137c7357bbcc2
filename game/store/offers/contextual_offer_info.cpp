#include "game/store/offers/contextual_offer_info.h"

#include "game/career/tournament.h"
#include "game/robots/legend_robot_records.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/robots_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals_player.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/saved_enum.h"
#include "game/state/table_lines.h"

namespace {

constexpr int kMinMultipleRobots = 2;
constexpr int kMaxMultipleRobots = 4;
constexpr int kSessionsBetweenWalletOffers = 3;

TableLine Values(const std::string& parameter) { return TableLine(parameter, 0, '_'); }

/// Throws unless the parameter has a number for each "n" and a name for each "s".
void Check(const std::string& parameter, std::string_view form) {
  const TableLine values = Values(parameter);
  for (size_t i = 0; i < form.size(); ++i) {
    if (form[i] == 'n') {
      values.Int(i);
    } else if (values.Text(i).empty()) {
      throw std::runtime_error("a name is missing in \"" + parameter + "\"");
    }
  }
}

/// What stands in the parameter of each condition, by eConditionType.
constexpr const char* kForms[] = {"", "nn", "", "s", "n", "ssn", "n", "nn", "nns"};

bool IsNextFight(int tier, int fight) {
  const FightAnalysisData& last = FightAnalysisData::Instance();
  const Tournament& career = Tournament::Instance();
  switch (last.m_eFightModePlayed) {
    case eGameModes::NONE:
    case eGameModes::TOURNAMENT:
      return tier == career.CurrentProgressedTier() && fight == career.PlayerProgressionFightIndex() + 1;
    case eGameModes::LADDER:
      return tier == last.m_FightTier && fight == last.m_iCurrentLadderFightNo;
    default:
      return false;
  }
}

/// The purse holds that little, and the last offer of this kind was some sessions ago.
bool IsShortOfMoney(const TableLine& values) {
  const PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  const bool isCash = Globals::Equals(values.Text(2), "GOLD");
  if (!isCash && !Globals::Equals(values.Text(2), "SILVER")) return false;
  const int balance = isCash ? purse.Cash() : purse.Coins();
  if (balance < values.Int(0) || balance > values.Int(1)) return false;
  constexpr const char* kLastSession = PlayerPrefData::Key_WalletOfferTriggeredSession;
  return !CustomPlayerPref::HasKey(kLastSession) ||
         Globals::UserSessions - CustomPlayerPref::GetInt(kLastSession) > kSessionsBetweenWalletOffers;
}

}  // namespace

ContextualOfferInfo::ContextualOfferInfo(const TableLine& line)
    : m_sCOfferKey(line.Text(0)),
      m_eUser(line.EnumInAnyCase<eUserType>(1)),
      m_eMarketTier(line.EnumInAnyCase<eMarketTier>(15)),
      m_eDealType(line.EnumInAnyCase<eDealType>(2)),
      m_lDuration(line.Long(3)),
      m_ePlacement(line.EnumInAnyCase<ePlacement>(4)),
      m_ePackType(line.EnumInAnyCase<ePackType>(5)),
      m_sPackContents(line.Text(6)),
      m_iPackDisc(line.Int(7)),
      m_ePrimaryCondition(line.EnumInAnyCase<eConditionType>(8)),
      m_sPrimaryParam(line.Text(9)),
      m_eSecondaryCondition(line.EnumInAnyCase<eConditionType>(10)),
      m_sSecondaryParam(line.Text(11)),
      m_eCostType(line.EnumInAnyCase<eCostType>(12)),
      m_bIsOfferAvailable(Globals::Contains(line.Text(13), "yes")),
      m_bIsPushNoteEnabled(Globals::Contains(line.Text(14), "yes")) {
  if (m_sCOfferKey.empty()) throw std::runtime_error("it has no key");
  Check(m_sPrimaryParam, kForms[static_cast<size_t>(m_ePrimaryCondition)]);
  if (m_eSecondaryCondition != eConditionType::BOUGHT_LEGEND) {
    Check(m_sSecondaryParam, kForms[static_cast<size_t>(m_eSecondaryCondition)]);
  }
  if (m_ePackType == ePackType::MULTIPLE_ROBOTS) Check(m_sPrimaryParam, "nn");
}

eOfferStatus ContextualOfferInfo::Status() const {
  return SavedEnum(CustomPlayerPref::GetInt(m_sCOfferKey), eOfferStatus::OVER);
}
void ContextualOfferInfo::SetStatus(eOfferStatus status) {
  CustomPlayerPref::SetInt(m_sCOfferKey, static_cast<int>(status), false);
}

std::string ContextualOfferInfo::KeyAndSeconds() const {
  const bool isLimited = m_eDealType == eDealType::LIMITED_TIME;
  const double secondsLeft = isLimited ? (m_lTime - Globals::GetDateTime()).TotalSeconds() : 0;
  return fmt::format("{}_{}", m_sCOfferKey, static_cast<int64_t>(secondsLeft));
}
std::string ContextualOfferInfo::Describe() const {
  return fmt::format("{};{};{};{};{};{};{};{};{}", KeyAndSeconds(), NameOf(m_ePlacement), NameOf(m_ePackType),
                     m_sPackContents, NameOf(m_ePrimaryCondition), m_sPrimaryParam, NameOf(m_eSecondaryCondition),
                     m_sSecondaryParam, NameOf(m_eCostType));
}

bool ContextualOfferInfo::IsConditionMet(eCondition condition) const {
  const bool isPrimary = condition == eCondition::PRIMARY_CONDITION;
  const TableLine values = Values(isPrimary ? m_sPrimaryParam : m_sSecondaryParam);
  const size_t robots = COwnedRobotsInfo::Instance().GetOwnedRobotsList().Size();
  switch (isPrimary ? m_ePrimaryCondition : m_eSecondaryCondition) {
    using enum eConditionType;
    case NONE:
      return true;
    case LEGENDS_OWNED:
      return robots > 0 && values.Int(1) <= kMaxMultipleRobots &&
             std::ssize(CRobotsInfo::Instance().GetNonOwnedRobotsList(eLeague::BRONZE)) >= kMinMultipleRobots;
    case NO_LEGENDS_OWNED:
      return robots == 0;
    case BOUGHT_LEGEND:  // the primary parameter, also when this is the second condition
      return UserData::Instance().PlayerRobotName() == Globals::ToLower(m_sPrimaryParam);
    case EXPLORE_LEGEND:
      // The pack may name a league, too.
      return LegendRobotRecords::GetExploredCount(Globals::ToLower(Globals::Split(m_sPackContents, '-')[0])) ==
             values.Int(0);
    case EXPLORE_CHALLENGE:
      return CustomPlayerPref::GetInt(Globals::ToUpper(values.Text(0) + "_" + values.Text(1)) +
                                      PlayerPrefData::KeySuffix_ExploredCount) == values.Int(2);
    case USER_SESSION:
      return Globals::UserSessions == values.Int(0);
    case FIGHT_NO:
      return IsNextFight(values.Int(0), values.Int(1));
    case WALLET_BALANCE:
      return IsShortOfMoney(values);
  }
  return false;
}
