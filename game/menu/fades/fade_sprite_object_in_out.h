#pragma once
#include "engine/core/object.h"
#include "engine/core/routine.h"
#include "game/menu/fades/two_way_fade.h"

/// Fades the widget on its object, and lets it blink.
class FadeSpriteObjectInOut final : public TwoWayFade {
 public:
  void SpriteFadeIn(float duration, Callback callback = {}) { Fade(true, duration, std::move(callback)); }
  void SpriteFadeOut(float duration, Callback callback = {}) { Fade(false, duration, std::move(callback)); }
  void SetSpriteOpaque() { Set(1); }
  void SetSpriteTransparant() { Set(0); }
  /// Away and back within `period` seconds, until it is stopped.
  void Blink(float period);
  void StopBlink();

 private:
  void Show(float alpha) override;
  Routine KeepBlinking(float period);
};
