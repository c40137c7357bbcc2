#pragma once
#include "engine/core/object.h"
#include "game/menu/fades/two_way_fade.h"

/// Fades an object and its direct children.
class FadeInOutObject final : public TwoWayFade {
 public:
  void SpriteFadeIn(float duration, Callback callback = {}) { Fade(true, duration, std::move(callback)); }
  void SpriteFadeOut(float duration, Callback callback = {}) { Fade(false, duration, std::move(callback)); }
  void SetSpriteOpaque() { Set(1); }
  void SetSpriteTransparant() { Set(0); }

 private:
  void Show(float alpha) override;
};
