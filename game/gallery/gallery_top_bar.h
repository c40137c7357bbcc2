#pragma once
#include "game/menu/mode_controller.h"

/// Shows the top bar of scenes without a canvas, as a league has it: over a screen of no use, with the inbox and
/// the inventory behind their buttons.
class GalleryTopBar final : public ModeController {
 public:
  GalleryTopBar();
  IUserDataScreen* UserDataScreenObject() const override;

  void Start() override { Show(""); }
};
