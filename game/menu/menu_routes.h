#pragma once
#include <span>
#include <string_view>
#include <vector>

#include "game/menu/popup_type.h"

/// What the cameras show behind a screen.
enum class MenuView {
  Robot,  ///< the garage: a camera that the player turns around his robot
  Home,
  Other,  ///< a quiet background
};

/// A step that the top bar takes when a screen opens.
enum class BarStep { Show, Hide, HideBack, NoMoneyButtons, NoInbox, NoInventory, Inventory };

/// How a screen of the menu opens by its name.
struct MenuRoute {
  const char* screenName;
  const char* className;   ///< of the screen's component
  const char* walletName;  ///< what events about money call it; those without one keep the name before
  MenuView view;
  bool keepsIndex;  ///< it gets the index and sub-index that were set for it, else zeros
  std::vector<BarStep> before, after;
  bool needsRobot = false;  ///< the selected robot must stand in the ring
};
std::span<const MenuRoute> MenuRoutes();
/// Null for a name that opens nothing.
const MenuRoute* FindRoute(std::string_view screenName);

/// What the back key does to an open popup: an operation of its component. Those without one are just closed.
struct BackKeyOfPopup {
  ePopupType type;
  const char* className;
  const char* operation;
};
const BackKeyOfPopup* FindBackKey(ePopupType type);
