#include "game/reports/wallet_event.h"

#include "game/reports/wallet_words.h"
#include "game/state/globals_player.h"
#include "game/state/purse/user_level.h"
#include "game/state/upper_game.h"

QVAEvent PlayerWalletQVA::WalletEvent(PlayerWalletEvents kind) {
  return QVAEvent("Wallet", 25)
      .SetParameter(0, NameOf(kind))
      .SetParameter(14, std::to_string(UserLevel::Instance().CurrentLevel()))
      .SetParameter(21, GetTournamentProgression())
      .SetParameter(22, std::to_string(std::lround(Globals::InstallDays())))
      .SetParameter(23, NameOf(Globals::m_eUserType));
}

std::string PlayerWalletQVA::GetTournamentProgression() {
  return fmt::format("Region{}", UpperGame::GetProgress().tier + 1);
}

QVAEvent& PlayerWalletQVA::SetGain(QVAEvent& event, const RewardItem& item) {
  const RewardDiscription money = item.GetRewadDiscription();
  const bool isMoney = !money.qvaId.empty();
  return SetItem(event, item)
      .SetParameters(15, {Source, isMoney ? money.qvaId : "-1", std::to_string(item.m_quantity),
                          isMoney ? money.balance : GetBalance(item)});
}

QVAEvent& PlayerWalletQVA::SetItem(QVAEvent& event, const RewardItem& item) {
  return event.SetParameters(4, {GetItemType(item), GetItemName(item), GetItemStageRating(item)});
}

QVAEvent& PlayerWalletQVA::SetRobot(QVAEvent& event, int slot, const RobotInfo* robot) {
  return event.SetParameters(slot, {GetRobotNameWalletQVA(robot), GetStageRating(robot)});
}

QVAEvent& PlayerWalletQVA::SetNoExchange(QVAEvent& event) { return event.SetParameters(15, {"-1", "-1", "-1", "-1"}); }

void PlayerWalletQVA::SendRobotAdditionQVA(PlayerWalletEvents origin, const RewardItem& item) {
  QVAEvent event = WalletEvent(PlayerWalletEvents::ROBOT_ADDED);
  event.SetParameter(1, NameOf(origin)).SetParameters(5, {GetItemNameOfOwnedRobot(item), GetItemStageRating(item)});
  SetNoExchange(event).SendEvent();
}

void PlayerWalletQVA::SendIfRobot(PlayerWalletEvents origin, const RewardItem& item) {
  if (item.m_type == eRewardType::Legend || item.m_type == eRewardType::Byor) SendRobotAdditionQVA(origin, item);
}
