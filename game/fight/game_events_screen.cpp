#include "game/fight/game_events_screen.h"

#include "engine/core/object.h"
#include "game/fight/animation_controller.h"
#include "game/fight/fight_screens.h"

namespace {

const auto s_class = RegisterComponent<GameEventsScreen>();

constexpr float kDazed = 1;  // seconds

}  // namespace

void GameEventsScreen::StartRipOffBubblePopQTEvents() {
  for (AnimationController* robot : FindComponents<AnimationController>()) {
    if (robot->m_ePlayerType != ePlayerType::USER_ROBOT) continue;
    if (robot->m_objGameCamera) robot->BeforeRipOffQTE = *robot->m_objGameCamera;
    Tell(robot->hIGM.Get(), &FightScreens::HideControls);
    // Not at once: the opponent is only on its way to being dazed.
    if (!std::exchange(m_hasFinisherBegun, true)) {
      robot->In<&AnimationController::PerformWinOnRipOffQTEFail>(kDazed);
    }
  }
}
