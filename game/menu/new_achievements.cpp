#include "game/menu/new_achievements.h"

#include "game/menu/popup_host.h"

void ShowNewAchievements(eAchievementCause cause) {
  for (const eAchievement achievement : UpperMenu::SubmitAchievements(cause)) PopupHost::RunAnimation(achievement);
}
