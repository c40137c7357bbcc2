#include "game/menu/new_achievements.h"

#include "game/menu/popup_host.h"

void ShowNewAchievements(eAchievementCause cause) { ShowNewAchievements(UpperMenu::SubmitAchievements(cause)); }

void ShowNewAchievements(const std::vector<eAchievement>& achievements) {
  for (const eAchievement achievement : achievements) PopupHost::RunAnimation(achievement);
  if (!achievements.empty()) PopupHost::UpdateUserData();  // it counts the rewards that wait
}
