#pragma once
#include "game/menu/game_controller.h"
#include "game/menu/mode_controller.h"

/// Runs the screens of the tag teams over the menu: the choice of a ladder, its map, the roster, and what comes before
/// and after a fight. `GameController` finds it on the object "TagUIController".
class TagUIController final : public ModeController {
 public:
  TagUIController();
  /// For its screens and popups.
  static TagUIController& Find() { return *GameController::Instance().Handle<TagUIController>(); }
};
