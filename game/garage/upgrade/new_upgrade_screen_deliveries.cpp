// Upgrades on their way, as the upgrade screen shows them. While it is closed, the menu's controller delivers them.
#include "game/garage/garage_calls.h"
#include "game/garage/upgrade/new_upgrade_screen_ugui.h"
#include "game/garage/upgrade/upgrade_rewards.h"
#include "game/menu/new_achievements.h"
#include "game/robots/player_robot_info.h"
#include "game/state/globals_player.h"
#include "game/state/globals_saved.h"

void NewUpgradeScreen_UGUI::LateUpdate() {
  // The tutorial waits for the player to skip his first one.
  if (!UpgradeRobot || Globals::CurrTutorialState == eTutorialStates::UPGRADE_SKIP_WAIT_TIME) return;
  const int parts = UpgradeRobot->m_bIsCustomRobot ? static_cast<int>(eBodyPartType::MAX) : 1;
  for (int part = 0; part < parts; ++part) {
    FollowDelivery(UpgradeRobot->m_bIsCustomRobot ? static_cast<eBodyPartType>(part) : selectedPart);
  }
}

void NewUpgradeScreen_UGUI::FollowDelivery(eBodyPartType part) {
  std::optional<UpgradeItem> item = UpgradeItem::Find(*UpgradeRobot, part);
  if (!item || item->State() != eUpgradeStates::UpgradeInProgress) return;
  const int64_t seconds = (item->Owned().m_lDeliveryTime - Globals::GetDateTime().Ticks()) / TimeSpan::kSecond;
  if (part == selectedPart) {
    const int64_t shown = std::max<int64_t>(seconds, 0);
    m_panel->ShowTimeLeft(fmt::format("{}:{}:{}", shown / 3600 % 24, shown / 60 % 60, shown % 60));
  }
  if (item->Owned().m_lDeliveryTime > Globals::GetDateTime().Ticks()) return;
  item->FinishDelivery();
  AfterNewStage();
  ShowNewAchievements(eAchievementCause::PART_DELIVERED);
}

void NewUpgradeScreen_UGUI::AddFreeUpgradeReward() {
  const auto [robot, part] = std::exchange(m_videoReward, {});
  if (!robot) return;
  std::optional<UpgradeItem> item = UpgradeItem::Find(*robot, part);
  if (item) item->CutDelivery(GetTimeToSkip(item->League(), item->Stage() + 1));
  GarageCalls::SendVideoReward("Upgrade");
}
