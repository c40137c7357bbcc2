#pragma once
#include "engine/core/object.h"
#include "game/menu/fades/two_way_fade.h"

/// The colour that lies over the whole screen, for cuts between cameras and the moments around a fight. The scene is
/// hidden at first.
class FadeInOut final : public TwoWayFade {
 public:
  /// The scene comes into sight.
  void FadeIn(float duration, Callback callback = {}) { Fade(false, duration, std::move(callback)); }
  void FadeOut(float duration, Callback callback = {}) { Fade(true, duration, std::move(callback)); }
  void SetBlack() { Set(1); }
  void SetTransparent() { Set(0); }
  /// The fade goes on while the game stands still.
  void SetRealTime(bool isRealTime) { m_isInRealTime = isRealTime; }

  void Describe(Members& m) override;

 private:
  void Show(float alpha) override;
};
