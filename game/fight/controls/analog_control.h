#pragma once
#include "engine/core/object.h"
#include "engine/ui/skins.h"
#include "game/fight/controls/round_control.h"

struct Touch;

/// Where a stick points.
NAMED_ENUM(ANALOG_STATE, NONE, RIGHT, RIGHT_UP, UP, LEFT_UP, LEFT, LEFT_DOWN, DOWN, RIGHT_DOWN)

/// Base of the fight's sticks. A touch counts between the inner fifth and the edge; short touches in the same
/// direction, one after the other, make a double tap. Its child "JoyStickPointer" goes with the finger and wears "held"
/// meanwhile.
class AnalogControl : public RoundControl {
 public:
  bool bIsControlEnabled = true;
  /// How far the pointer goes, as a part of the stick's radius.
  float PointerRadiusScale = 0.5f;

  // ---- Of this frame ----
  bool GetPress() const { return bPressed; }
  bool GetDown() const { return bDown; }
  bool GetRelease() const { return bRelease; }
  bool GetTap() const { return bTap; }
  bool GetDoubleTap() const { return bDoubleTap; }
  /// It is held, and its direction is another one than in the last frame.
  bool StateChange() const { return bDown && State != prevState; }
  ANALOG_STATE GetAnalogState() const { return State; }
  /// In radians, counter-clockwise from the right.
  float GetAngleWithXDirn() const { return AngleWithXDirn; }
  /// How far the pointer is out, 0 to 1.
  float GetNormAmplitude() const { return NormAmplitude; }
  /// How long it has been held before this frame, in seconds.
  float GetButtonDownTime() const { return DownTime; }

  /// Its keys count like a finger, in frames in which this is called.
  virtual void CheckForKeyInput() = 0;

  void Describe(Members& m) override;
  void Update() override;
  void LateUpdate() override;
  /// Nobody holds a hidden stick.
  void Disabled() override;

 protected:
  /// It knows 4 or 8 directions.
  explicit AnalogControl(int directions) : m_directions(directions) {}
  /// Takes the direction from the angle.
  void SetAnalogState();
  /// Points there, whatever the fingers do.
  void SetAnalogState(ANALOG_STATE state);
  /// False: nothing has happened to the key.
  bool FollowKey(std::string_view key, ANALOG_STATE state);

 private:
  void FollowTouch(const Touch& touch);
  void PositionPointer(const glm::vec2& pixel);
  void CheckForTapOrDoubleTap();

  float PointerMotionRadius() const { return pixRadius * PointerRadiusScale; }

  const int m_directions;
  Child<Widget> psPointer{this, "JoyStickPointer"};
  WornSkin m_pointerSkin;
  int ActiveFingerID = -1;
  bool bPressed = false;
  bool bDown = false;
  bool bRelease = false;
  bool bTap = false;
  bool bDoubleTap = false;
  ANALOG_STATE State = ANALOG_STATE::NONE;
  ANALOG_STATE prevState = ANALOG_STATE::NONE;
  float AngleWithXDirn = 0;
  float NormAmplitude = 0;
  float DownTime = 0;

  // Of the last tap, which may become a double one.
  ANALOG_STATE PrevTapState = ANALOG_STATE::NONE;
  bool bDoubleTapPossible = false;
  float InterTapInterval = 0;  // seconds since then
};
