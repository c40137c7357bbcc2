#include "game/reports/spending_reports.h"

#include "game/reports/fight_reports.h"
#include "game/robots/player_robot_info.h"
#include "game/state/globals.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_data.h"

using enum PlayerWalletEvents;

namespace {

using namespace PlayerWalletQVA;

const RobotInfo* SelectedRobot() { return UserData::Instance().m_objSelectedRobot.get(); }

QVAEvent Base(PlayerWalletEvents kind, const std::optional<Payment>& paid) {
  if (paid) return paid->WalletEvent(kind);
  QVAEvent event = WalletEvent(kind);
  return SetNoExchange(event);
}

/// At the place where the player fights now.
QVAEvent EventHere(PlayerWalletEvents kind, const std::optional<Payment>& paid) {
  return Base(kind, paid).SetParameters(1, {GetGameMode(), GetSubGameMode(), GetFightName()});
}

void SendHealthkit(const std::string& location, const RosterWords& healed, const std::string& howMany,
                   const std::optional<Payment>& paid) {
  EventHere(HEALTH_KIT, paid)
      .SetParameters(4, {location, healed.robots, healed.stages, howMany})
      .SetParameters(19, {"-1", "-1"})
      .SendEvent();
}

void SendMaterialBuy(QVAEvent event, const RewardItem& bought) {
  SetItem(event, bought).SendEvent();
  SendIfRobot(MATERIAL_BUY, bought);
}

}  // namespace

void PlayerWalletQVA::SendMaterialBuyQVA(const Payment& paid, const RewardItem& bought) {
  SendMaterialBuy(paid.WalletEvent(MATERIAL_BUY).SetParameters(1, {GetGameMode(), GetSubGameMode()}), bought);
}
void PlayerWalletQVA::SendMaterialBuyQVA(const Payment& paid, const RewardItem& bought, const std::string& screen) {
  SendMaterialBuy(paid.WalletEvent(MATERIAL_BUY).SetParameter(1, screen), bought);
}

QVAEvent PlayerWalletQVA::EditEvent(const Payment& paid, const std::string& what, const std::string& item) {
  QVAEvent event = paid.WalletEvent(EDIT);
  return SetRobot(event, 7, SelectedRobot()).SetParameter(1, what).SetParameter(4, Globals::ToLower(item));
}

void PlayerWalletQVA::SendBoostModEnhancerSinkQVA(const std::string& type, const std::string& name,
                                                  const Payment& paid) {
  QVAEvent event = EventHere(BOOST_EQUIP, paid);
  SetRobot(event, 5, SelectedRobot()).SetParameters(7, {Globals::ToLower(type), Globals::ToLower(name)}).SendEvent();
}

void PlayerWalletQVA::SendEqualizeQVA(const Payment& paid) {
  QVAEvent event = EventHere(EQUALIZE, paid);
  SetRobot(event, 5, SelectedRobot()).SetParameters(19, {"-1", "-1"}).SendEvent();
}

void PlayerWalletQVA::SendTagBoost(const RosterWords& team, const std::vector<std::string>& boosts,
                                   const Payment& paid) {
  EventHere(BOOST_EQUIP, paid)
      .SetParameters(5, {team.robots, team.stages, Globals::ToLower(fmt::format("{}", fmt::join(boosts, "|")))})
      .SendEvent();
}

void PlayerWalletQVA::SendHealthkitQVA(const std::string& location, const std::optional<Payment>& paid) {
  SendHealthkit(location, {GetRobotNameWalletQVA(Globals::playerRobot.get()), GetStageRating(SelectedRobot())},
                "Heal_1", paid);
}

void PlayerWalletQVA::SendTagHealthkitQVA(const std::string& location, const RosterWords& healed, bool areAll,
                                          const std::optional<Payment>& paid) {
  SendHealthkit(location, healed, areAll ? "Heal All" : fmt::format("Heal_{}", healed.count), paid);
}

void PlayerWalletQVA::SendEnergyCoreQVA(const std::string& kind, const std::optional<Payment>& paid) {
  Base(ENERGY_CORE, paid).SetParameter(1, kind).SendEvent();
}

void PlayerWalletQVA::SendInstantConversionQVA(eElement element, int rank, const Payment& paid) {
  Base(TRANSFORM, paid)
      .SetParameters(1, {GetGameMode(), GetSubGameMode()})
      .SetParameters(7, {GetRobotNameWalletQVA(SelectedRobot()), fmt::format("Stage0_{}", rank),
                         GetLeague(SelectedRobot()) + "|" + Globals::ToLower(NameOf(element))})
      .SendEvent();
}
