#pragma once
#include <span>

#include "engine/core/object.h"
#include "game/menu/menu_layouts.h"

/// The menu with the screens of the generation before, for developers: `./run --scene earlier_menu`. It holds until the
/// program ends, so that fights lead back to it. The player's menu makes and opens none of them.
///
/// Nearly each stands in the place of a current one and derives from it: whoever asks the menu for that one gets it.
class EarlierMenu final : public Component {
 public:
  static inline bool isOn = false;
  /// Where the menu goes on; empty when something else in the scene sees to it.
  std::string scene;
  /// Its first screen there; empty for the usual one.
  std::string screen;

  void Describe(Members& m) override;
  void Created() override { isOn = true; }
  void Start() override;
};

struct EarlierScreen {
  const char* currentClass;  ///< of the screen in whose place it stands; empty: no current one does the same
  MenuLayout layout;
};
std::span<const EarlierScreen> EarlierScreens();
/// The class that stands in the place of that one: in the player's menu always itself.
std::string_view ClassInThisMenu(std::string_view className);
