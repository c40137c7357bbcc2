#include "game/menu/widgets/turn_card_over.h"

#include "engine/tween/tween.h"
#include "engine/ui/controls/taps.h"
#include "game/menu/screen_calls.h"

static constexpr float kHalfTurn = 1 / 16.0f;  // seconds

Routine TurnCardOver(Ref<Component> owner, Ref<Object> seen, Ref<Object> hidden) {
  ScreenCalls::PlayTap();
  const TapBlock keys(owner, Kit::Sprites), cards(owner, Kit::Canvas);
  Tweens::Scale(seen, {.x = 0}, {.seconds = kHalfTurn, .ease = Ease::Linear});
  co_await RealSeconds(kHalfTurn);
  seen->SetActive(false);
  hidden->SetActive(true);
  Tweens::Scale(hidden, {.x = 0}, {0});
  Tweens::Scale(hidden, {.x = 1}, {.seconds = kHalfTurn, .ease = Ease::Linear});
  co_await RealSeconds(kHalfTurn);
}
