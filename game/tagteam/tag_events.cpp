/*
 * Turns the state of a fight of teams into the words that analytics expect. Most of it is read
 * from the shared `TagProgressionController`, `FightAnalysisData` and `UserData` at the moment of
 * the call, so callers must send before that state moves on to another fight. Events come in two
 * shapes: lists of parameters, where the index gives a word its meaning, and texts with fields
 * between semicolons. Helpers build both, and empty fields keep the later ones in their places.
 * `SendResult` closes a fight by raising the number that `About` puts into events.
 */
#include "game/tagteam/tag_events.h"

#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/career/fight_event_words.h"
#include "game/reports/fight_reports.h"
#include "game/reports/spending_reports.h"
#include "game/reports/wallet_words.h"
#include "game/robots/player_robot_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/globals_analytics.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_data.h"
#include "game/tagteam/tag_opponents.h"
#include "game/tagteam/tag_progression_controller.h"

namespace {

constexpr const char* kCoins = "1";

using Parameters = Globals::QVAParameters;

TagProgressionController& Teams() { return TagProgressionController::Instance(); }

/// All events of a fight have the same number.
std::string About(const char* topic) { return fmt::format("{}.{}", int{Globals::TagFightID_QVA}, topic); }
// Fight 7 gives the ladder's name in lower case, followed by ".Fight_7".
std::string Place(int fight) {
  return fmt::format("{}.Fight_{}", Globals::ToLower(NameOf(Teams().SelectedLadderType())), fight);
}
// Sends three fields: ladder, fight, action. The caller chooses how the fight is written.
void SendAction(const char* event, const std::string& fight, const std::string& action) {
  if (!Globals::gQVAEnable) return;
  const std::string ladder = Globals::ToLower(NameOf(Teams().SelectedLadderType()));
  TolmarMobileAnalyticsManager::getInstance().SendEvent(event, fmt::format("{};{};{}", ladder, fight, action));
}
// Empty for a fight that isn't a replay, so the word NONE isn't sent.
std::string Replay(eTagReplaybilityDifficulty difficulty) {
  return difficulty == eTagReplaybilityDifficulty::NONE ? "" : NameOf(difficulty);
}

std::string NameAndRank(const std::string& name, const RobotInfo& robot) {
  return fmt::format("{}.{}", name, robot.MyAPS().Rank());
}

// The topic has index 0, so robots begin at 1. A roster with more robots than there are parameters
// is cut short.
Parameters Roster() {
  Parameters parameters{About("Tag_Info")};
  size_t place = 1;
  for (const auto& robot : Teams().GetRobotListFromRoster()) {
    if (place < parameters.size()) parameters[place++] = NameAndRank(FightEventWords::IdOf(*robot), *robot);
  }
  return parameters;
}

/// The other team stands in the second place and those behind it.
Parameters OtherTeam() {
  Parameters parameters{About("Other_Info")};
  size_t place = 1;
  for (const auto& robot : Teams().m_objCurrentOpponentRobotInfoList) {
    // Robots with custom data go by their display name, the others by their own.
    const std::string& name =
        robot->CustomRobotData ? robot->CustomRobotData->m_custom_robot_display_name : robot->m_strRobotName;
    // Unlike in `Roster`, a team that is too long throws here.
    parameters.at(place++) = NameAndRank(Globals::ToLower(name), *robot);
  }
  return parameters;
}

// The player's rating and the recommended one, with a dot between.
std::string Ratings(const TagFightInfo& fight) {
  return fmt::format("{}.{}", TagOpponents::PlayerRating(), fight.m_iRecommendedRating);
}

/// With what the player came, and whether he still has it.
std::string Boost(size_t slot) {
  const eTappableBuff boost = FightAnalysisData::Instance().TagBuffArr[slot];
  if (boost == eTappableBuff::INVALID) return {};
  // Compares the slot now with what it held for the fight: the same boost there means "_Equipped",
  // an empty slot or another boost "_Used".
  const bool isLeft = UserData::Instance().m_BoostSystem.m_PlayerBoosts[slot] == boost;
  return NameOf(boost) + (isLeft ? "_Equipped" : "_Used");
}

/// How the fight went for the player's side.
Parameters Statistics(eTagReplaybilityDifficulty replay) {
  const FightAnalysisData& fight = FightAnalysisData::Instance();
  const auto& roster = Teams().m_lstRosterRobots;
  // Health is a fraction, so less than half a point counts as beaten: 0.4 does, 0.5 doesn't.
  const auto beaten = std::ranges::count_if(roster, [](const RosterRobot& robot) { return robot.health < 0.5f; });
  // The empty word holds index 7, so that the replay comes at 8, where `SendStart` has it too.
  return {About("Game_Stat"),
          std::to_string(roster.size()),
          std::to_string(fight.m_iTagPlayerRobotsUsed),
          std::to_string(fight.m_iTagPlayerSwapCount),
          std::to_string(beaten),
          std::to_string(fight.m_iTagPlayerBoostUsed),
          std::to_string(Teams().m_lstOwnedRobots.size()),
          "",
          Replay(replay)};
}

constexpr const char* kPrefight = "TagPrefightScreen";
// Without `money` the event carries a default description, as for a mere answer.
void SendVideo(const Parameters& parameters, const RewardDiscription& money = {}) {
  if (!Globals::gQVAEnable) return;
  Globals::SendQVA("Ad_Rewards_Popup", "Pre_Fight_" + Place(Teams().CurrentFight().m_iFightNo), parameters, money.qvaId,
                   money.qty, money.balance);
}

/// Eleven fields: the fight, the action, and what stays empty. For purchases the last one is "Sink".
std::string HelpDetails(std::vector<std::string> fields) {
  // The caller's words follow the place of the fight, so his first is the second field. `resize`
  // adds empty fields up to eleven and cuts off what goes beyond.
  fields.insert(fields.begin(), Place(Teams().CurrentFight().m_iFightNo));
  fields.resize(11);
  return fmt::format("{}", fmt::join(fields, ";"));
}

// Six fields, from the ladder to the discount with its percent sign.
std::string SaleDetails(const std::string& action, const RosterSale& sale) {
  return fmt::format("{};Fight_{};{};{};{};{}%", Globals::ToLower(NameOf(Teams().SelectedLadderType())),
                     Teams().CurrentFight().m_iFightNo, action, sale.name, sale.price.m_Rank, sale.price.m_Discount);
}

}  // namespace

// Sends two events under one name, first the roster, then the other team with boosts and ratings.
// Both teams must be set up by then.
void TagEvents::SendStart() {
  if (!Globals::gQVAEnable) return;
  constexpr const char* kEvent = "Tag_Team_Fight_Start";
  const TagFightInfo& fight = Teams().CurrentFight();
  Globals::SendQVA(kEvent, Place(fight.m_iFightNo), Roster());
  Parameters other = OtherTeam();
  // Three opponents take the indexes 1 to 3, so boosts begin at 4. There is room for three of them
  // before the ratings at 7.
  for (size_t slot = 0; slot < BoostSystem::MAX_BOOST_COUNT; ++slot) other[4 + slot] = Boost(slot);
  other[7] = Ratings(fight);
  other[8] = Replay(Globals::eSelTagDifficulty);
  Globals::SendQVA(kEvent, Place(fight.m_iFightNo), other);
}

void TagEvents::SendResult(const TagResult::Outcome& outcome) {
  if (Globals::gQVAEnable) {
    constexpr const char* kEvent = "Tag_Team_Fight_Result";
    const std::string place = Place(outcome.fight.m_iFightNo);
    Globals::SendQVA(kEvent, place, Roster());
    Parameters other = OtherTeam();
    // The order differs from `SendStart`: the outcome stands at 6 between the second and the third
    // boost, which moves the ratings to 8.
    other[4] = Boost(0);
    other[5] = Boost(1);
    other[6] = outcome.isWon ? "Win" : "Loss";
    other[7] = Boost(2);
    other[8] = Ratings(outcome.fight);
    other[9] = "Source";
    // "Source" goes with the coins won and the purse as it is now, so the prize has to be in it
    // already.
    Globals::SendQVA(kEvent, place, other, kCoins, std::to_string(outcome.fight.m_sFightReward),
                     std::to_string(UserData::Instance().m_objBalance.Coins()));
    Globals::SendQVA(kEvent, place, Statistics(outcome.replay));
    Globals::SendQVA(kEvent, place, {About("Game_Stat")});
  }
  // Raised even when analytics are off. Events that use `About` after this carry the next number.
  Globals::TagFightID_QVA = Globals::TagFightID_QVA + 1;
}

void TagEvents::SendUsedBoosts() {
  Globals::SendBuffQVA(fmt::format("{}.{}", NameOf(Teams().SelectedLadderType()), Teams().CurrentFight().m_iFightNo));
}

// Unlike `SendStart`, it doesn't look at `gQVAEnable` itself.
void TagEvents::SendTAGModeFightEndQVA(int coins, bool isFightEnd) {
  using namespace PlayerWalletQVA;
  std::vector<std::string> boosts, opponents, ranks;
  for (size_t slot = 0; slot < BoostSystem::MAX_BOOST_COUNT; ++slot) {
    const eTappableBuff boost = FightAnalysisData::Instance().TagBuffArr[slot];
    // These are the boosts that he brought to the fight, whether used or not.
    if (boost != eTappableBuff::INVALID) boosts.push_back(NameOfBuff(boost));
  }
  for (const auto& robot : Teams().m_objCurrentOpponentRobotInfoList) {
    opponents.push_back((robot->m_bIsCustomRobot ? "" : "Legend_") + robot->m_strRobotName);
    // Names and ranks grow together, so equal positions belong to one robot. Rank 1200 becomes
    // "Stage0_1200" for a custom robot and "Stage0__1200", with two underscores, for another.
    ranks.push_back(fmt::format("{}{}", robot->m_bIsCustomRobot ? "Stage0_" : "Stage0__", robot->MyAPS().Rank()));
  }
  const RosterWords team = DescribeRoster(Teams().m_objCurrentPlayerRobotInfoList);
  QVAEvent event = FightEndEvent(isFightEnd);
  event.SetParameters(5, {team.robots, team.stages})
      .SetParameters(24, {fmt::format("{}", fmt::join(opponents, "|")), fmt::format("{}", fmt::join(ranks, "|"))});
  // Without boosts the parameter isn't set at all.
  if (!boosts.empty()) event.SetParameter(7, fmt::format("{}", fmt::join(boosts, "|")));
  if (isFightEnd) SetPrize(event, coins, UserData::Instance().m_objBalance.Coins());
  event.SendEvent();
}

void TagEvents::SendNextTeamAnswer(const std::string& answer) {
  if (!Globals::gQVAEnable) return;
  Globals::SendQVA("Tag_reload_PopUp", Place(Teams().ladderProgress), {About("Game_Stat"), answer});
}

void TagEvents::SendMapAction(const std::string& action) {
  // The map sends "Fight_3" for the current fight, while the two screens below send the bare
  // number of `ladderProgress`.
  SendAction("Tag_Fight_Explore", fmt::format("Fight_{}", Teams().CurrentFight().m_iFightNo), action);
}

void TagEvents::SendResultAction(const std::string& action) {
  SendAction("Tag_PostFight_Screen_Explore", std::to_string(Teams().ladderProgress), action);
}

void TagEvents::SendPrefightAction(const std::string& action) {
  SendAction("Tag_PreFight_Screen_Explore", std::to_string(Teams().ladderProgress), action);
}

// ---- The video before a fight ----

void TagEvents::SendVideoAnswer(const AdMonetizationInfo& rule, const std::string& answer) {
  // The screen stands at index 7 and the answer at 8, just as in `SendVideoReward`, which fills
  // some of the gaps between with the reward.
  SendVideo({NameOf(rule.eBtnMode), "", "", "", "", "", "", kPrefight, answer});
}

void TagEvents::SendVideoReward(const AdMonetizationInfo& rule, const RewardItem& received) {
  SendVideo({NameOf(rule.eBtnMode), "", "", NameOf(rule.eRewardType), rule.sSubType, std::to_string(rule.iQuantity),
             std::to_string(rule.iAttempts), kPrefight, "Claim", "Source"},
            received.GetRewadDiscription());
}

// ---- Popups that help for cash ----

void TagEvents::SendHelpAction(const char* event, std::vector<std::string> action) {
  if (!Globals::gQVAEnable) return;
  TolmarMobileAnalyticsManager::getInstance().SendEvent(event, HelpDetails(std::move(action)));
}

void TagEvents::SendHelpSale(const char* event, std::vector<std::string> action, int price) {
  if (!Globals::gQVAEnable) return;
  // Nine words, "Sink" and the place that `HelpDetails` puts in front make eleven fields. From
  // {"Buff", "Close"} come the place, the two words, seven empty fields and "Sink".
  action.resize(9);
  action.push_back("Sink");
  Payment::Cash(price).Send(event, HelpDetails(std::move(action)));
}

void TagEvents::SendHealing(const std::vector<std::string>& robots, bool areAll, int price) {
  PlayerWalletQVA::RosterWords healed;
  for (const std::string& name : robots) {
    // Names that aren't in the roster are passed over.
    if (const RosterRobot* robot = Teams().GetRosterRobot(name)) AddToRoster(healed, *robot->r_playerRobotInfo);
  }
  SendTagHealthkitQVA(PlayerWalletQVA::Gold_sink, healed, areAll, Payment::Cash(price));
}

void TagEvents::SendBoosts(const std::vector<eTappableBuff>& boosts, int price) {
  auto team = Teams().GetRobotListFromRoster();
  // The roster can hold more robots than fight together, so only the first team is reported. The
  // minimum keeps `resize` from adding null robots to a shorter one.
  team.resize(std::min<size_t>(team.size(), TagProgressionController::MAX_TEAM_SIZE));
  std::vector<std::string> names;
  for (const eTappableBuff boost : boosts) names.push_back(PlayerWalletQVA::NameOfBuff(boost));
  SendTagBoost(PlayerWalletQVA::DescribeRoster(team), names, Payment::Cash(price));
}

void TagEvents::SendRosterSale(const std::string& action, const RosterSale& sale) {
  if (!Globals::gQVAEnable) return;
  TolmarMobileAnalyticsManager::getInstance().SendEvent("Tag_Robot_Offer", SaleDetails(action, sale));
}

void TagEvents::SendRosterSaleDone(const RosterSale& sale, const RosterSale::Bought& bought) {
  if (!Globals::gQVAEnable) return;
  const Payment payment = Payment::Cash(sale.price.m_DiscountedCost);
  // The six fields of the sale, four empty ones and "Sink" make eleven, as in `HelpDetails`.
  payment.Send("Tag_Robot_Offer", SaleDetails("Robot_Buy_Success", sale) + ";;;;;Sink");
  PlayerWalletQVA::SendMaterialBuyQVA(payment, bought.item);
}
