#include "game/pvp/pvp_events.h"

#include "game/online/qv_game_scores.h"
#include "game/online/qv_league.h"
#include "game/pvp/league_rewards.h"
#include "game/pvp/pvp_controller.h"
#include "game/reports/fight_reports.h"
#include "game/reports/payment.h"
#include "game/reports/reward_reports.h"
#include "game/robots/player_robot_info.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals.h"
#include "game/state/globals_analytics.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_data.h"
#include "game/state/save/player_pref_data.h"

using enum ePvPResult;

namespace {

constexpr const char* kChoice = "PVP_Select_Opponent";

PvPController& Rules() { return PvPController::Instance(); }
const PvPFightData& Series() { return Rules().currentFightData; }
std::string DifficultyName() { return NameOf(Rules().difficultyArray[Rules().selectedOppSlot]); }
std::string SteelBalance() { return std::to_string(UserData::Instance().m_objBalance.Steel()); }

Payment PaymentOf(const LeaguePrice& price) {
  const char* currency = price.currency == LeagueCurrency::Coins  ? "1"
                         : price.currency == LeagueCurrency::Cash ? "3"
                                                                  : "8";
  return {currency, price.amount, price.Balance()};
}

/// The ranks of up to three robots in the first places, and something in the fourth.
Globals::QVAParameters LineUpAnd(std::string what) {
  Globals::QVAParameters parameters;
  size_t place = 0;
  for (const auto& robot : Series().selectedRobots) {
    parameters.at(place++) = std::to_string(robot->MyAPS().Rank());
  }
  parameters[3] = std::move(what);
  return parameters;
}

/// "Player_Robot1_184.PERFECT_BLOCK"
std::string RankAndMod(const char* side, size_t fight, const RobotInfo& robot) {
  const auto& mod = robot.m_objModValues;
  return fmt::format("{}_Robot{}_{}.{}", side, fight + 1, robot.MyAPS().Rank(), mod ? NameOf(mod->m_eMod) : "NoBuff");
}

/// Each place of a robot that didn't fight is empty.
std::string LeagueAndRobots() {
  std::array<std::string, 3> own, opponents;
  for (size_t fight = 0; fight < Series().fights.size(); ++fight) {
    own.at(fight) = RankAndMod("Player", fight, *Series().fights[fight].own);
    opponents.at(fight) = RankAndMod("Opponent", fight, *Series().fights[fight].opponent);
  }
  return fmt::format("{};{};{}", PvPData::Instance().CurrentLeagueId(), fmt::join(own, ";"), fmt::join(opponents, ";"));
}

}  // namespace

void PvPEvents::SendSearch(const OpponentSearch::Bill& bill, int searches) {
  if (!Globals::gQVAEnable) return;
  const bool isFirst = bill.kind == OpponentSearch::Kind::First;
  const Payment payment = PaymentOf(bill.price);
  Globals::QVAParameters details;
  if (!isFirst) details = LineUpAnd(std::to_string(searches));
  details.back() = "Sink";
  Globals::SendQVA(isFirst ? "PVP_Robot_Select" : kChoice, isFirst ? "Find_Opponent" : "Find_New", details,
                   payment.currency, std::to_string(payment.amount), std::to_string(payment.balance));
  payment.WalletEvent(isFirst ? PlayerWalletEvents::FIND_MATCH : PlayerWalletEvents::FIND_NEW)
      .SetParameter(2, SubGameMode())
      .SetParameter(3, FightName())
      .SendEvent();
}

void PvPEvents::SendChoice() {
  if (!Globals::gQVAEnable) return;
  Globals::SendQVA(kChoice, "Continue", LineUpAnd(DifficultyName()));
}

void PvPEvents::SendStart() {
  if (!Globals::gQVAEnable) return;
  UpperGame::SendEvent("PVP_Fight_Start", fmt::format("{};;{};;", LeagueAndRobots(), Series().timeStamp), "", "", "");
}

// ---- For the reports on the player's purse ----

std::string PvPEvents::SubGameMode() {
  return fmt::format("{0}V{0}_{1}", Series().FightCount(), PvPData::Instance().CurrentLeagueId());
}

std::string PvPEvents::FightName() {
  const std::string league = PvPData::Instance().CurrentLeagueId();
  return league.empty() ? "" : std::to_string(PlayerPrefData::GetPVPFightNo(league));
}

// ---- The end of a series ----

void PvPEvents::SendResult() {
  if (!Globals::gQVAEnable) return;
  const PvPFightData& series = Series();
  const std::string result = NameOf(series.eResult), start = "Start_" + series.timeStamp;
  const auto send = [](const std::string& event, const std::string& details) {
    const auto steel = std::to_string(PvPResult::Instance().Steel());
    UpperGame::SendEvent(event, details, "8", steel, SteelBalance());
  };
  send("PVP_Fight_Result", fmt::format("{};{};{};{};Source;", LeagueAndRobots(), result, start, series.playerName));
  const std::string perfection = series.eResult == DRAW ? "" : std::to_string(Rules().perfectionPoints);
  send("PVP_" + result, fmt::format("{};{};{:.2f};{};{};{};{};;{};;;", PvPData::Instance().CurrentLeagueId(),
                                    Rules().GetWinSteak(), Rules().GetMultiplier(), Rules().GetScore(), perfection,
                                    series.totalScore, Rules().GetCurrentMileStoneNumber(), start));
}

void PvPEvents::SendPVPModeFightEndQVA(int steel, bool isFightEnd) {
  const PvPFightData& series = Series();
  std::vector<const char*> results;
  for (const bool isWon : series.m_listResult) results.push_back(isWon ? "WON" : "LOST");
  const bool hasBuff = UserData::Instance().CurrentTappableBuff() != eTappableBuff::INVALID;
  const auto& mod = Globals::playerRobot ? Globals::playerRobot->m_objModValues : std::nullopt;
  QVAEvent event = PlayerWalletQVA::FightEndEvent(isFightEnd);
  if (isFightEnd) {
    event.SetParameter(4, NameOf(series.eResult));
    event.SetParameters(15, {PlayerWalletQVA::Source, "8", std::to_string(steel), SteelBalance()});
  }
  event
      .SetParameters(7, {hasBuff ? PlayerWalletQVA::NameOfBuff(FightAnalysisData::Instance().m_PlayerBuff) : "-1",
                         mod ? NameOf(mod->m_eMod) : "-1",
                         series.m_eActivePotionType == ePotion::NONE ? "-1" : NameOf(series.m_eActivePotionType)})
      .SetParameters(11, {DifficultyName(), fmt::format("{}", fmt::join(results, "|"))})
      .SetParameters(19, {MileStoneString(), std::to_string(Rules().GetWinSteak())})
      .SendEvent();
}

std::string PvPEvents::MileStoneString() {
  const int reached = Rules().GetCurrentMileStoneNumber() - 1;
  const PvPData::League league = PvPData::Instance().CurrentLeague();
  const auto& rows = PvPData::Instance().m_objLeagueGameScores;
  const auto row = league ? rows.find(league->id) : rows.end();
  if (reached < 1 || row == rows.end()) return fmt::format("{}|0|{}|--", reached, Rules().GetScore());
  const int64_t rank = row->second->rank, players = row->second->totalEntries;
  const auto box = LeagueRewards::GetRankRewardBoxItemByRank(rank, players, *league);
  return fmt::format("{}|{}|{}|{}", reached, rank - (box ? LeagueRewards::PlacesOf(*box, players).first : 0),
                     Rules().GetScore(), box ? LeagueRewards::GetRankRewardName(*box) : "--");
}

void PvPEvents::SendMileStone(const std::string& leagueId, const PvPResult::MilestoneReward& reward) {
  PlayerWalletQVA::SendMileStoneQVA(reward.box);
  if (!Globals::gQVAEnable) return;
  for (const RewardItem& item : reward.box.m_rewardItems) {
    const RewardDiscription money = item.GetRewadDiscription();
    Globals::SendQVA(
        "Milestone_Reward", leagueId,
        {std::to_string(reward.number), NameOf(item.m_type), item.m_name, "", "", "", "", "", "", money.sourceStr},
        money.qvaId, money.qty, money.balance);
  }
}
