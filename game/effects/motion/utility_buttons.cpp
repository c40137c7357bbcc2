/*
 * Puts a button aside from its place, lets a tween bring it back and can fade it in meanwhile. The
 * three public functions differ only in axis, delay and fade; SlideIn does the work. Taps are
 * blocked for both kits before anything moves.
 */
#include "game/effects/motion/utility_buttons.h"

#include "engine/core/object.h"
#include "engine/ui/controls/taps.h"
#include "engine/ui/widget_tweens.h"

namespace {

/// Released with the button too, so that a screen which goes away half-way leaves no menu that can't be tapped.
struct BothKitsBlocked {
  explicit BothKitsBlocked(Component* owner) : canvas(owner, Kit::Canvas), sprites(owner, Kit::Sprites) {}
  void Release() {
    canvas.Release();
    sprites.Release();
  }
  TapBlock canvas, sprites;
};

void SlideIn(Object* button, const glm::vec3& way, float seconds, float delay, std::optional<float> fadeSeconds) {
  if (!button) return;
  const auto block = std::make_shared<BothKitsBlocked>(button->GetOrAdd<Widget>());
  // Both tweens' callbacks share this one block, which lives as long as one of them holds it.
  // Whichever tween ends first releases it.
  const auto unblock = [block] { block->Release(); };
  button->SetLocalPosition(button->LocalPosition() + way);
  // The tween goes by an amount, not to a place: a button at x = 50 with a way of 300 jumps to 350
  // and then moves by -300, back to 50.
  Tweens::Move(button, Axes::All(-way), {.seconds = seconds, .delay = delay, .isByAmount = true})->ended.Add(unblock);
  if (!fadeSeconds) return;
  button->Need<Widget>().alpha = 0;
  Tweens::Fade(button, 1, {.seconds = *fadeSeconds})->ended.Add(unblock);
}

}  // namespace

void Utility::AnimateButtonX(Object* trans, float moveX, float tm, float tt) {
  SlideIn(trans, {moveX, 0, 0}, tm, 0, tt);
}

void Utility::AnimateButtonXWithoutOpacity(Object* trans, float moveX, float tm) {
  SlideIn(trans, {moveX, 0, 0}, tm, 0, std::nullopt);
}

void Utility::AnimateButtonY(Object* trans, float moveY, float tm, float tt, float td) {
  SlideIn(trans, {0, moveY, 0}, tm, td, tt);
}
