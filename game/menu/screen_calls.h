#pragma once
#include <string>

#include "game/menu/popup_type.h"
#include "game/sound/sound_effect.h"

class MainController;

/// What nearly every screen of the menus does when the player taps something.
namespace ScreenCalls {

/// Only in the menu scene.
MainController& Menu();
/// Another screen in place of the current one, by its name in screen_names.h.
void Open(const std::string& screenName);
/// This version of the game has that screen or popup: buttons to others are not shown.
bool IsThere(const std::string& screenName);
bool IsThere(ePopupType popup);
void Play(SoundEffect sound);
void PlayTap();
/// For the back key where there is no way back.
void AskWhetherToQuit();

}  // namespace ScreenCalls
