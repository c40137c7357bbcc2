#pragma once
#include <span>

#include "game/menu/popup_type.h"

class Component;

/// How a popup opens, closes and takes the back key.
struct MenuPopup {
  ePopupType type;
  const char* className;                     ///< of its component
  const char* backKey = nullptr;             ///< its operation for that key; those without one are just closed
  const char* showOperation = "ShowScreen";  ///< unless it is an IScreen
};
std::span<const MenuPopup> MenuPopups();
/// Null for a type that only other controllers show.
const MenuPopup* FindMenuPopup(ePopupType type);

/// `index` and `subIndex` are for popups that show one of several things.
void OpenPopup(Component& popup, const MenuPopup& how, int index, int subIndex = 0);
void ClosePopup(Component& popup);
