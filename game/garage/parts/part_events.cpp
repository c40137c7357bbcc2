#include "game/garage/parts/part_events.h"

#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/garage/upgrade/upgrade_events.h"
#include "game/menu/main_controller.h"
#include "game/reports/wallet_words.h"
#include "game/robots/catalogue_records.h"
#include "game/robots/custom_robot_data.h"
#include "game/robots/player_robot_info.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_data.h"

namespace {

void Send(const std::string& event, const std::string& details) {
  TolmarMobileAnalyticsManager::getInstance().SendEvent(event, details);
}

/// "R1_Fight_0;Custom_2": how far the player has come, and which robot he builds.
std::string Circumstances() {
  return fmt::format("{};Custom_{}", UpgradeEvents::Progress(),
                     MainController::m_objCustomRobotData->m_custom_robot_slot);
}
int RankOfRobot() { return MainController::m_objCustomRobotData->CustomRobotHPS().Rank(); }

void SendToWallet(const PartKey& part, const Payment& payment) {
  QVAEvent event = PartEvents::WalletEvent(PlayerWalletEvents::EDIT, part, payment).SetParameter(1, "Build");
  PlayerWalletQVA::SetRobot(event, 7, UserData::Instance().m_objSelectedRobot.get()).SendEvent();
}

}  // namespace

QVAEvent PartEvents::WalletEvent(PlayerWalletEvents kind, const PartKey& part, const Payment& payment) {
  const std::string grade = part.league == eLeague::ELEMENTAL ? NameOf(part.element) : NameOf(part.league);
  const int rank = part.InCatalogue()->GetPartStageAPS(eUpgradeStage::Base).Rank();
  return payment.WalletEvent(kind).SetParameters(
      4, {Globals::ToLower("part_" + NameOf(part.part)), PlayerWalletQVA::GetRobotName(part.robot),
          fmt::format("{}_{}", Globals::ToLower(grade), rank)});
}

void PartEvents::SendNewRobot() { Send("Custom_Robot", "Robot_Buy;" + Circumstances() + ";;;;;;;;Sink"); }

void PartEvents::SendExplored(const PartKey& part) {
  Send("Parts_Explore", fmt::format("{};{};{};{}", NameOf(part.part), part.robot, NameOf(part.league),
                                    part.copy < 0 ? "Store" : "Owned"));
}

void PartEvents::SendPutOn(const PartKey& part) {
  Send("Custom_Build", fmt::format("Part_Equipped;{};{};{};{}", Circumstances(), RankOfRobot(), NameOf(part.part),
                                   Globals::ToLower(part.robot)));
}

void PartEvents::SendBought(const PartKey& part, const Payment& payment) {
  payment.Send("Custom_Build", fmt::format("Part_Buy;{};{};{};{};{};;;;Sink", Circumstances(), RankOfRobot(),
                                           NameOf(part.part), Globals::ToLower(part.robot), NameOf(part.league)));
  SendToWallet(part, payment);
}

void PartEvents::SendFirstBought(const std::string& step, const PartKey& part, const Payment& payment) {
  payment.Send("FTUE", fmt::format("{};{};{};;;;;;;;Sink", step, NameOf(part.part), part.robot));
  SendToWallet(part, payment);
}
