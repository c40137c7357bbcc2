#pragma once
#include "game/menu/mode_controller.h"

/// Shows the top bar of scenes without a canvas, as a league has it: over a screen of no use, with the inbox behind its
/// button.
class GalleryTopBar final : public ModeController {
 public:
  GalleryTopBar();
  IUserDataScreen* UserDataScreenObject() const override;
  /// For popups that close themselves.
  void HidePopUp(int type) { HideCustomPopUp(static_cast<ePopupType>(type)); }

  void Start() override { Show(""); }
};
