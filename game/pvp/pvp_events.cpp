#include "game/pvp/pvp_events.h"

#include "game/pvp/pvp_controller.h"
#include "game/reports/payment.h"
#include "game/robots/player_robot_info.h"
#include "game/state/globals.h"
#include "game/state/globals_analytics.h"
#include "game/state/save/player_pref_data.h"

namespace {

constexpr const char* kChoice = "PVP_Select_Opponent";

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
  for (const auto& robot : PvPController::Instance().currentFightData.selectedRobots) {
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
  const std::string league = PvPData::Instance().CurrentLeagueId();
  payment.WalletEvent(isFirst ? PlayerWalletEvents::FIND_MATCH : PlayerWalletEvents::FIND_NEW)
      .SetParameter(2, fmt::format("{0}V{0}_{1}", PvPController::Instance().currentFightData.FightCount(), league))
      .SetParameter(3, std::to_string(PlayerPrefData::GetPVPFightNo(league)))
      .SendEvent();
}

void PvPEvents::SendChoice() {
  if (!Globals::gQVAEnable) return;
  const PvPController& rules = PvPController::Instance();
  Globals::SendQVA(kChoice, "Continue", LineUpAnd(NameOf(rules.difficultyArray[rules.selectedOppSlot])));
}

void PvPEvents::SendStart() {
  if (!Globals::gQVAEnable) return;
  const PvPFightData& series = PvPController::Instance().currentFightData;
  std::array<std::string, 3> own, opponents;
  for (size_t fight = 0; fight < series.fights.size(); ++fight) {
    own.at(fight) = RankAndMod("Player", fight, *series.fights[fight].own);
    opponents.at(fight) = RankAndMod("Opponent", fight, *series.fights[fight].opponent);
  }
  const std::string details = fmt::format("{};{};{};;{};;", PvPData::Instance().CurrentLeagueId(), fmt::join(own, ";"),
                                          fmt::join(opponents, ";"), series.timeStamp);
  UpperGame::SendEvent("PVP_Fight_Start", details, "", "", "");
}
