#pragma once
#include "engine/ui/skins.h"
#include "game/fight/controls/round_control.h"

NAMED_ENUM(MultiActionButtonType, SP_MOVE_1, RIP_OFF_1)
NAMED_ENUM(MultiActionButtonState, SP_MOVE_1_NORMAL, SP_MOVE_1_ACTIVE, RIP_OFF_1_NORMAL, RIP_OFF_1_ACTIVE)

/// One button for special move and rip-off, which knows how long it is held. It wears the skins "ripoff" and "pressed".
class MultiActionButton final : public RoundControl {
 public:
  /// Seconds after which a press counts as held.
  float DownDelay = 0;

  bool GetPress() const { return bPressed && !bPressedPrev; }
  bool GetDown() const { return bPressed && DownTime >= DownDelay; }
  float GetButtonDownTime() const { return DownTime; }
  /// In the frame after the button was let go: how long the press was.
  float GetButtonPressTime() const { return PrevDownTime; }
  MultiActionButtonState GetButtonState() const;
  void SetButtonActionType(MultiActionButtonType type) { ButtonType = type; }

  void Describe(Members& m) override;
  void Update() override;

 private:
  MultiActionButtonType ButtonType = MultiActionButtonType::SP_MOVE_1;
  bool bPressed = false;
  bool bPressedPrev = false;
  float DownTime = 0;  // seconds
  float PrevDownTime = 0;
  WornSkin m_worn;
};
