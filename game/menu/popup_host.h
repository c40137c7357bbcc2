#pragma once
#include <string>

#include "game/menu/popup_type.h"
#include "game/state/game_enums.h"

class IGameController;

/// The scene controller over whose screen a popup stands: of the menu, the store, the team and event modes or the
/// leagues. Popups show and close each other through it, and the player goes on there. They ask each time, since the
/// same popup serves several; the menu's controller stands behind all others of its scene.
namespace PopupHost {

/// Null in scenes without one, where the calls below do nothing.
IGameController* Find();
void Show(ePopupType popup);
void Hide(ePopupType popup);
std::string CurrentScreenName();
/// The top bar, after the player has got or spent something.
void UpdateUserData();
/// The banner of an achievement.
void RunAnimation(eAchievement achievement);
/// Leads to that section of the store. In the store itself, that only turns to the section.
void OpenStore(eInAppScreen section);

}  // namespace PopupHost
