#pragma once
#include "game/state/game_enums.h"

/// The store's screen as purchases and popups see it. The store's controller has it.
class IInAppScreen {
 public:
  virtual ~IInAppScreen() = default;

  /// Opens it at the section in `Globals::gInAppScreen`.
  virtual void Show() = 0;
  /// Fills the list with the posters of that section, as the offers stand now.
  virtual void SnapToSection(eInAppScreen section) = 0;
};
