#include "game/menu/fades/fade_sprite_object_in_out.h"

#include "game/menu/fades/widget_alpha.h"

static const RegisterComponent<FadeSpriteObjectInOut> s_class;

void FadeSpriteObjectInOut::Show(float alpha) { SetWidgetAlpha(*object, alpha); }

void FadeSpriteObjectInOut::Blink(float period) {
  StopRoutine<&FadeSpriteObjectInOut::KeepBlinking>();
  StartRoutine(KeepBlinking(period));
}

void FadeSpriteObjectInOut::StopBlink() {
  StopRoutine<&FadeSpriteObjectInOut::KeepBlinking>();
  Stop();
  Set(1);
}

Routine FadeSpriteObjectInOut::KeepBlinking(float period) {
  while (true) {
    SpriteFadeOut(period / 2);
    co_await Seconds(period / 2);
    SpriteFadeIn(period / 2);
    co_await Seconds(period / 2);
  }
}
