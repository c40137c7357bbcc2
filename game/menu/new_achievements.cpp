#include "game/menu/new_achievements.h"

#include "game/menu/popup_host.h"

void ShowNewAchievements(eAchievementCause cause) {
  const std::vector<eAchievement> achievements = UpperMenu::SubmitAchievements(cause);
  for (const eAchievement achievement : achievements) PopupHost::RunAnimation(achievement);
  if (!achievements.empty()) PopupHost::UpdateUserData();  // it counts the rewards that wait
}
