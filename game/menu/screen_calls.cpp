#include "game/menu/screen_calls.h"

#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/sound/sound_manager.h"

MainController& ScreenCalls::Menu() { return *GameController::Instance().MainControllerHandle(); }

void ScreenCalls::Open(const std::string& screenName) { Menu().ShowScreen(screenName, true); }

void ScreenCalls::Play(SoundEffect sound) {
  if (SoundManager* sounds = GameController::Instance().SoundManagerHandle()) sounds->PlaySound(sound);
}

void ScreenCalls::PlayTap() { Play(SoundEffect::Button_Tap); }
