#include "game/menu/new_achievements.h"

#include "game/menu/game_controller.h"

void ShowNewAchievements(eAchievementCause cause) {
  for (const eAchievement achievement : UpperMenu::SubmitAchievements(cause)) {
    if (IGameController* active = GameController::Instance().CurrentActiveController()) {
      active->RunAnimation(achievement);
    }
  }
}
