// How the player gets what is in the messages of his inbox.
#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/menu/new_achievements.h"
#include "game/menu/popup_host.h"
#include "game/menu/screen_calls.h"
#include "game/reports/reward_reports.h"
#include "game/rewards/inbox/in_box_screen.h"
#include "game/rewards/pay_once.h"
#include "game/state/globals.h"

void InBoxScreen::AttemptClaimReward(const Message& message) {
  ScreenCalls::PlayTap();
  if (!object->IsActive() || !message->m_bIsRewardMessage || message->m_RefRewardMsg->IsRewardVisited()) return;
  CollectReward(*message);
  inboxMessage->UpdateBtns();
  BadgeRefresh();
  ShowRewardCollectedPopUp();
}

void InBoxScreen::AttemptClaimAllRewards() {
  ScreenCalls::PlayTap();
  const std::vector<Message> messages = inboxMessages;  // others may come meanwhile
  for (const Message& message : messages) {
    const bool isDue = message->m_bIsRewardMessage && !message->m_RefRewardMsg->IsRewardVisited();
    if (isDue && !message->m_RewardItem.empty()) CollectReward(*message);
  }
  BadgeRefresh();
  LoadList();
  ShowRewardCollectedPopUp();
}

void InBoxScreen::CollectReward(const InboxMessage& message) {
  const auto& record = message.m_RefRewardMsg;
  const OncePaid paid = PayOnce(fmt::format("inbox_{}", record->RewardId()), message.m_RewardItem,
                                [&record] { record->SetIsRewardVisited(true); });
  iRobotDupCount += paid.given.duplicatedRobots;
  const std::string source = record->IsLocal() ? record->UniqueIdForDev() : "";
  for (const RewardItem& item : paid.given.items) {
    PlayerWalletQVA::SendInboxRewardsQVA(item, record->Description(), source);
  }
}

void InBoxScreen::ShowRewardCollectedPopUp() {
  PopupHost::UpdateUserData();
  const int duplicates = std::exchange(iRobotDupCount, 0);
  if (Globals::bIsRobotDuplicated) {
    MainController* menu = GameController::Instance().MainControllerHandle();
    if (duplicates < 2 && menu) {
      menu->ShowCustomPopUp(ePopupType::ROBOT_DUPLICATION_POPUP);
    } else {
      ScreenCalls::Tell("dup_multiple_robot_header_text", "dup_multiple_robot_desc_text",
                        [] { Globals::bIsRobotDuplicated = false; });
    }
  }
  ShowNewAchievements(eAchievementCause::INBOX_GIFT);
}
