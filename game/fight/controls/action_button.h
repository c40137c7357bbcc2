#pragma once
#include <string>

#include "engine/ui/skins.h"
#include "game/fight/controls/round_control.h"

NAMED_ENUM(ActionButtonState, Normal, Active, Disabled)

/// A button of the fight: punches, block, special move. It wears the skins "pressed" and "off".
class ActionButton final : public RoundControl {
 public:
  /// The fight's controller switches it on.
  bool bIsControlEnabled = false;

  /// It went down in this frame. Never on a hidden button.
  bool GetPress();
  /// It is held. Nobody holds a hidden button.
  bool GetDown();
  bool GetRelease() const { return bRelease; }
  ActionButtonState GetButtonState() const;
  void ResetActionButtonStates() { bPressed = bDown = bRelease = false; }
  bool DecideButtonPress(float x, float y) const { return DistanceTo({x, y}) < TouchRadius; }
  /// Its key counts like a finger, in frames in which this is called.
  void CheckForKeyInput();

  void Describe(Members& m) override;
  void Update() override;
  void LateUpdate() override;
  void Disabled() override { ResetActionButtonStates(); }

 private:
  std::string HotKey;
  bool bPressed = false;
  bool bDown = false;
  bool bRelease = false;
  int ActiveFingerID = -1;
  WornSkin m_worn;
};
