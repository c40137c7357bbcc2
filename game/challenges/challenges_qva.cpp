#include "game/challenges/challenges_qva.h"

#include "game/career/fight_event_words.h"
#include "game/career/tournament.h"
#include "game/challenges/ch_prefs.h"
#include "game/challenges/ch_static_data.h"
#include "game/challenges/challenges_info.h"
#include "game/challenges/daily_challenge.h"
#include "game/challenges/time_based_challenges.h"
#include "game/reports/fight_reports.h"
#include "game/robots/built_robots.h"
#include "game/robots/owned_robots_info.h"
#include "game/robots/player_robot_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/globals_analytics.h"
#include "game/state/globals_player.h"
#include "game/state/globals_rewards.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/globals_text.h"
#include "game/state/labels/utility_text.h"
#include "game/state/purse/reward_codes.h"
#include "game/state/purse/user_data.h"
#include "game/state/upper_game.h"

namespace {

using namespace ChallengesQVA;
using namespace FightEventWords;

constexpr std::string_view kCoins = "1", kCash = "3";

/// One event on its way: its parameters count from 1.
struct Report {
  // What is selected. An event whose table entry asks for it finds it here.
  const ChCategory* zone = ChStaticData::GetSelectedCat();
  ChChallenge* challenge = ChStaticData::GetSelectedCh();
  const ChFight* fight = ChStaticData::GetSelectedFt();
  std::string event, action;

  template <class T>
  Report& Set(size_t number, const T& value) {
    parameters.at(number - 1) = fmt::format("{}", value);
    return *this;
  }
  Report& SetMoney(std::string_view money, int change, int after) {
    currency = money;
    amount = std::to_string(change);
    balance = std::to_string(after);
    return *this;
  }
  void Send() const {
    UpperGame::SendEvent(event, fmt::format("{};", fmt::join(parameters, ";")), currency, amount, balance);
  }

  std::array<std::string, 11> parameters;
  std::string currency, amount, balance;
};

const RobotInfo& Player() { return *Globals::playerRobot; }
std::string SelectedRobot() {
  const auto& robot = UserData::Instance().m_objSelectedRobot;
  return robot ? IdOf(*robot) : "";
}
std::string AbilityOf(const RobotInfo& robot) { return NameOf(robot.m_eRobotAbility); }
int Level() { return UserLevel::Instance().CurrentLevel(); }
int Coins() { return UserData::Instance().m_objBalance.Coins(); }
int Cash() { return UserData::Instance().m_objBalance.Cash(); }

void SetFightCoins(Report& report) { report.Set(11, "Source").SetMoney(kCoins, report.fight->m_FtReward, Coins()); }

void SetFighters(Report& report) {
  report.Set(1, ChStaticData::FightId()).Set(2, IdOf(Player())).Set(3, OpponentName());
}
void SetRanks(Report& report) { report.Set(6, RankOf(Player())).Set(7, RankOf(*Globals::opponentRobot)); }

// ---- Zones and challenges ----

void Action(Report& report) { report.Set(1, report.challenge->m_Key).Set(2, report.action).Set(3, SelectedRobot()); }

void ActionInstant(Report& report) {
  report.Set(1, report.challenge->m_Key)
      .Set(3, fmt::format("R{}", Tournament::Instance().CurrentProgressedTier() + 1))
      .Set(4, SelectedRobot());
  if (report.challenge->m_CondData.empty()) return;
  const ChChallenge::CondData& condition = report.challenge->m_CondData[0];
  if (condition.m_Cond == Ch_Cond_Const::CC_REQ_PART) {
    const std::vector<std::string> part = Globals::Split(condition.m_Val, '-');
    const auto& robot = UserData::Instance().m_objSelectedRobot;
    report.Set(2, "Part_Buy_Equipped").Set(5, robot ? RankOf(*robot) : 0).Set(6, part[0]);
    if (part.size() > 1) report.Set(7, part[1]);
  } else if (condition.m_Cond == Ch_Cond_Const::CC_REQ_ROBO) {
    report.Set(2, "Robot_Buy_Equipped");
  } else {
    return;
  }
  std::vector<std::string> payment = Globals::Split(report.action, '-');
  payment.resize(3);
  const bool isPaidInCoins = payment[0] == kCoins;
  report.Set(11, "Sink")
      .SetMoney(isPaidInCoins ? kCoins : kCash, Globals::ConvertToInt(payment[isPaidInCoins ? 2 : 1]),
                isPaidInCoins ? Coins() : Cash());
}

// ---- The day ----

void SetDay(Report& report) {
  const DailyChallenge& daily = DailyChallenge::Instance();
  if (daily.Objective()) report.Set(2, fmt::format("Challenge_Day{}", daily.DayNumber()));
}
std::string DailyObjective() {
  const auto* objective = DailyChallenge::Instance().Objective();
  return objective ? NameOf(objective->m_ChallengeCnd) : "";
}

// ---- Fights ----

/// Minutes until a timed challenge ends.
std::string TimeLeft(const std::string& challenge) {
  const TimeBasedChallenges& times = TimeBasedChallenges::Instance();
  const int slot = times.GetChallengeIndex(challenge);
  const auto end = slot >= 0 ? times.GetChallengeEndTime(slot) : std::nullopt;
  const TimeSpan left = end ? *end - Globals::GetDateTime_NoPlugin() : TimeSpan();
  return left > TimeSpan() ? fmt::format("{}", left.TotalMinutes()) : "";
}

/// Both sides as they come to a fight.
void SetSides(Report& report) {
  const FightAnalysisData& fight = FightAnalysisData::Instance();
  SetFighters(report);
  SetRanks(report);
  report.Set(4, NameOfBoost(fight.m_PlayerBuff)).Set(5, NameOfBoost(fight.m_OpponentBuff));
}

void FightStart(Report& report) {
  SetSides(report);
  report.Set(8, Player().GetUpgradeCount()).Set(9, TimeLeft(report.challenge->m_Key)).Set(10, AbilityOf(Player()));
}

void FightStart2(Report& report) {
  SetDay(report);
  report.Set(1, ChStaticData::FightId()).Set(3, DailyObjective()).Set(7, Level());
}

void FightPause(Report& report) {
  SetFighters(report);
  report.Set(4, report.action);
}

void FightRetry(Report& report) {
  SetSides(report);
  const size_t colon = report.action.find(':');
  report.Set(8, report.action.substr(0, colon)).Set(9, report.action.substr(colon + 1));
}

// ---- Results ----

void SetBoosts(Report& report) {
  report.Set(4, PlayerBoost()).Set(5, NameOfBoost(FightAnalysisData::Instance().m_OpponentBuff));
}

void FightResult(Report& report) {
  SetFighters(report);
  SetBoosts(report);
  SetRanks(report);
  report.Set(8, Outcome()).Set(9, Player().GetUpgradeCount()).Set(10, AbilityOf(Player()));
  SetFightCoins(report);
  Globals::LastFightPlayedStats = fmt::format("{}|{}", report.event, ChStaticData::FightId());
}

void FightResult2(Report& report) {
  const DailyChallenge& daily = DailyChallenge::Instance();
  SetDay(report);
  report.Set(1, ChStaticData::FightId())
      .Set(3, daily.m_iCurrChallengeCat)
      .Set(7, fmt::format("{}|{}", Level(), DailyObjective()))
      .Set(8, IsWon() ? "Win" : "Loss")
      .Set(9, fmt::format("{}|{}", daily.m_iCurrMilestone, daily.m_iObjectiveCurrScore))
      .Set(10, daily.m_iObjectiveTotalScore);
  if (const CustomRobotData* parts = Player().CustomRobotData.get()) {
    report.Set(4, fmt::format("BYOR|{}", parts->GetSilverPartsCount()))
        .Set(5, parts->GetGoldPartsCount())
        .Set(6, fmt::format("{}|{}", parts->GetPlatinumPartsCount(), parts->GetElementPartsCount()));
  } else {
    const auto robot = COwnedRobotsInfo::Instance().FindRobot(Player().RobotName());
    report.Set(4, fmt::format("Legend|Stage{}", robot ? static_cast<int>(robot->m_eCurrLeague) + 1 : 1));
  }
}

void ResultOfBuiltRobot(Report& report) {
  report.Set(1, ChStaticData::FightId()).Set(11, Outcome());
  const CustomRobotData* robot = Player().CustomRobotData.get();
  if (!robot) return;
  for (size_t i = 0; i < CustomRobotData::kParts; ++i) {
    report.Set(2 + i, Globals::ToLower(robot->m_custom_robot_part_info[i]));
  }
  const auto move = [robot](eCustomRobotAnimTypes of) {
    return robot->m_custom_robot_anim_info[static_cast<size_t>(of)];
  };
  report.Set(8, move(eCustomRobotAnimTypes::INTRO))
      .Set(9, move(eCustomRobotAnimTypes::SPECIAL_MOVE_1))
      .Set(10, move(eCustomRobotAnimTypes::HEAVY_MOVE_1));
}

void ResultOfStockRobot(Report& report) {
  using Globals::NoOfCustomRobotsOwned;
  report.Set(1, ChStaticData::FightId())
      .Set(2, NoOfCustomRobotsOwned(eTier::UW1))
      .Set(3, NoOfCustomRobotsOwned(eTier::UW2))
      .Set(4, NoOfCustomRobotsOwned(eTier::HLX1))
      .Set(5, NoOfCustomRobotsOwned(eTier::HLX2))
      .Set(6, COwnedRobotsInfo::Instance().GetOwnedRobotsList().Size());
}

void ResultReward(Report& report) {
  SetFighters(report);
  report.Set(8, Outcome());
  SetFightCoins(report);
  const auto place = static_cast<size_t>(Globals::ConvertToInt(report.action));
  if (place >= report.fight->m_Rewards.size()) return;
  const std::string& code = report.fight->m_Rewards[place].m_Rw;
  const std::vector<std::string> fields = Globals::Split(code, '-');
  const auto item = Globals::GetRewardItemFromChallengeReward(code);
  std::string kind;
  if (fields[0] == "C") kind = "Coin";
  if (fields[0] == "E") kind = "energycore";
  if (item && item->m_type == eRewardType::Modules) kind = fields[0];
  if (item && item->m_type == eRewardType::Boost) kind = NameOf(Globals::GetBoostOfReward(item->m_name));
  if (const auto part = item && fields[0] == "P" ? RewardCodes::ReadPart(item->m_name) : std::nullopt) {
    kind = fmt::format("PART_{}_{}", part->robot, Globals::ToLower(NameOf(part->part)));
  }
  report.Set(4, kind).Set(5, fields[0] == "P" ? "1" : fields.size() > 1 ? fields[1] : "");
}

void WonOrLost(Report& report) {
  SetFighters(report);
  SetBoosts(report);
  SetRanks(report);
  report.Set(8, Utility::getTimeMinAndSec(FightAnalysisData::Instance().m_iFightTime)).Set(9, report.action);
}

void ChallengeStatus(Report& report) {
  SetFighters(report);
  report.Set(8, Outcome());
  for (size_t i = 0; i < report.fight->m_Rewards.size(); ++i) {
    const bool isMet =
        ChPrefs::HasPlayerWonRewardFor(report.challenge->m_Key, report.fight->m_index, static_cast<int>(i));
    report.Set(4 + i, NameOf(report.fight->m_Rewards[i].m_Cond) + (isMet ? "_C" : "_NC"));
  }
}

void GameStatistics(Report& report) {
  SetFighters(report);
  SetRanks(report);
  report.Set(8, Outcome());
  const auto& modifiers = report.fight->m_Modifiers;
  if (!modifiers.empty()) report.Set(4, "Mod_" + modifiers[0].m_TextKey);
  const auto& rewards = report.fight->m_Rewards;
  if (rewards.size() != 3) return;
  for (size_t i = 0; i < rewards.size(); ++i) {
    report.Set(9 + i,
               fmt::format("Ft_Rw_{}_{}_{}", i + 1, NameOf(rewards[i].m_Cond), rewards[i].m_Won ? "True" : "False"));
  }
}

/// Of several parts each is an event of its own; the last one is left for the caller.
void GrandReward(Report& report) {
  report.Set(1, report.challenge->m_Key).Set(2, SelectedRobot()).Set(3, OpponentName());
  const std::vector<std::string> codes = Globals::Split(report.challenge->m_GrandReward, '|');
  for (const std::string& code : codes) {
    const auto item = Globals::GetRewardItemFromChallengeReward(code);
    if (!item) return;
    const std::string letter = Globals::Split(code, '-')[0];
    if (letter == "C") {
      report.Set(4, "Coin").Set(11, "Source").SetMoney(kCoins, item->m_quantity, Coins());
    } else if (letter == "G") {
      report.Set(4, "Cash").Set(11, "Source").SetMoney(kCash, item->m_quantity, Cash());
    } else if (const auto element =
                   item->m_type == eRewardType::Modules ? RewardCodes::ReadElement(letter) : std::nullopt) {
      report.Set(4, letter)
          .Set(11, "Source")
          .SetMoney(letter, item->m_quantity, UserData::Instance().m_objBalance.GetElementalCurrency(*element));
    } else if (letter == "R") {
      report.Set(4, "Robot").Set(5, Globals::ToLower(Globals::Split(code, '-')[1]));
    } else if (const auto part = letter == "P" ? RewardCodes::ReadPart(item->m_name) : std::nullopt) {
      report.Set(4, "Parts").Set(5, fmt::format("{}.{}.{}", part->robot, NameOf(part->part), NameOf(part->league)));
    }
    if (&code != &codes.back()) report.Send();
  }
}

// ---- All of them ----

/// What must be there, or there is nothing to tell.
enum class Needs { Zone, Challenge, ChallengeAndRobots, Fight, FightAndRobots };

struct Kind {
  std::string_view event;
  Needs needs;
  void (*fill)(Report& report);
};
const Kind kKinds[] = {
    {CH_ZONE_SELECTION, Needs::Zone, [](Report& report) { report.Set(1, report.zone->m_Key); }},
    {CH_EXLPORE, Needs::Challenge,
     [](Report& report) { report.Set(1, report.challenge->m_CategoryNameKey).Set(2, report.challenge->m_Key); }},
    {CH_SCREEN_ACTION, Needs::Challenge, Action},
    {CH_SCREEN_ACTION_INSTANT, Needs::Challenge, ActionInstant},
    {CH_FIGHT_START, Needs::FightAndRobots, FightStart},
    {CH_FIGHT_START2, Needs::Fight, FightStart2},
    {CH_FIGHT_PAUSE, Needs::FightAndRobots, FightPause},
    {CH_FIGHT_RETRY, Needs::FightAndRobots, FightRetry},
    {CH_FIGHT_RESULT, Needs::FightAndRobots, FightResult},
    {CH_FIGHT_RESULT2, Needs::FightAndRobots, FightResult2},
    {CH_FIGHT_RESULT_PL_ROBOT_CUSTOM, Needs::FightAndRobots, ResultOfBuiltRobot},
    {CH_FIGHT_RESULT_PL_ROBOT_OWNED, Needs::Fight, ResultOfStockRobot},
    {CH_FIGHT_RESULT_REWARD, Needs::FightAndRobots, ResultReward},
    {CH_FIGHT_WON, Needs::FightAndRobots, WonOrLost},
    {CH_FIGHT_LOST, Needs::FightAndRobots, WonOrLost},
    {CH_CHALLENGE_STATUS, Needs::FightAndRobots, ChallengeStatus},
    {CH_FIGHT_RESULT_GAMESTAT, Needs::FightAndRobots, GameStatistics},
    {CH_GRAND_REWARD, Needs::ChallengeAndRobots, GrandReward},
};

bool IsThere(const Report& report, Needs needs) {
  const bool areRobotsThere = Globals::playerRobot && Globals::opponentRobot;
  switch (needs) {
    case Needs::Zone:
      return report.zone;
    case Needs::Challenge:
      return report.challenge;
    case Needs::ChallengeAndRobots:
      return report.challenge && areRobotsThere;
    case Needs::Fight:
      return report.fight;
    case Needs::FightAndRobots:
      return report.fight && areRobotsThere;
  }
  return false;
}

}  // namespace

void ChallengesQVA::SendQVA(std::string_view eventName, const std::string& action) {
  if (!Globals::gQVAEnable) return;
  Report report{.event = std::string(eventName), .action = action};
  if (const auto* const kind = std::ranges::find(kKinds, eventName, &Kind::event); kind != std::end(kKinds)) {
    if (!IsThere(report, kind->needs)) return;
    kind->fill(report);
  }
  report.Send();
}

/// Which parts a built robot has, and how it fought.
static void SendBody(std::string_view event, const RobotInfo& robot) {
  if (!robot.CustomRobotData) return;
  UpperGame::SendEvent(std::string(event),
                       fmt::format("{};{};{};;{}", ChStaticData::FightId(), PartsOf(*robot.CustomRobotData), Outcome(),
                                   AbilityOf(robot)),
                       "", "", "");
}

void ChallengesQVA::SendResult() {
  if (!Globals::gQVAEnable || !Globals::playerRobot || !Globals::opponentRobot) return;
  SendQVA(CH_FIGHT_RESULT);
  SendBody("Challenges_Fight_Result_Robot_Body", *Globals::playerRobot);
  SendBody("Challenges_Fight_Result_AI_Body", *Globals::opponentRobot);
  SendQVA(Globals::playerRobot->m_bIsCustomRobot ? CH_FIGHT_RESULT_PL_ROBOT_CUSTOM : CH_FIGHT_RESULT_PL_ROBOT_OWNED);
}

void ChallengesQVA::SendChallengeModeFightEndQVA(int coins, bool isFightEnd) {
  using namespace PlayerWalletQVA;
  const ChFight* fight = ChStaticData::GetSelectedFt();
  QVAEvent event = FightEndEvent(isFightEnd);
  event.SetParameter(7, NameOfBuff(FightAnalysisData::Instance().m_PlayerBuff)).SetParameter(19, GetMileStoneString());
  if (fight && !fight->m_Modifiers.empty()) event.SetParameter(8, fight->m_Modifiers.front().m_TextKey);
  if (isFightEnd) SetPrize(event, coins, UserData::Instance().m_objBalance.Coins());
  event.SendEvent();
}

void ChallengesQVA::SendWayOn(const std::string& action) { SendQVA(IsWon() ? CH_FIGHT_WON : CH_FIGHT_LOST, action); }
