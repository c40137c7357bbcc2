#pragma once
#include <span>
#include <string_view>
#include <vector>

class IScreen;
class IUserDataScreen;

/// What the cameras show behind a screen.
enum class MenuView {
  Robot,  ///< the garage: a camera that the player turns around his robot
  Home,
  Other,  ///< a quiet background
};

/// A step that the top bar takes when a screen opens.
enum class BarStep { Show, Hide, HideBack, NoMoneyButtons, NoInbox, NoInventory, NoAchievements, Inventory };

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

/// All buttons of the top bar react. A screen that opens then changes what it wants otherwise.
void ResetBar(IUserDataScreen& bar);
/// Shows the screen, if there is one, and the top bar as it wants it.
void OpenScreen(const MenuRoute& route, IScreen* screen, IUserDataScreen& bar);
