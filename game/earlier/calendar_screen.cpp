#include "engine/tween/tweener.h"
#include "engine/ui/controls/taps.h"
#include "engine/ui/widget.h"
#include "game/daily/login/calendar_screen_ugui.h"
#include "game/menu/screen_calls.h"
#include "game/menu/widgets/spark_burst.h"

/// The login calendars of the earlier menu. What the player gets today slides in from the right, one by one, and leaves
/// to the left.
class CalendarScreen final : public CalendarScreen_UGUI {
 private:
  Routine Animate() override;
  void CallbackTapToContClicked(Control& button) override;
  /// Where no card is seen: units from the middle of the screen.
  float Outside() const { return kOutside * std::max(1.0f, object->Need<Widget>().Size().x / kUsualWidth); }

  static constexpr float kOutside = 20.125f, kUsualWidth = 1280;  // units on a screen of so many points
  TapBlock m_untilGone;
};

namespace {

const RegisterComponent<CalendarScreen> s_class;

constexpr float kSlides = 0.3f, kWaits = 0.15f, kNext = 0.35f;  // seconds

}  // namespace

Routine CalendarScreen::Animate() {
  m_rewards->Need<Widget>().LayoutNow();
  int number = 0;
  for (Object* card : m_rewards->Children()) {
    auto* way = Tweener::Begin<PositionTweener>(*card, kSlides);
    way->delay = kWaits + kNext * static_cast<float>(number++);
    way->ease = Ease::OutCubic;
    way->from = way->to = card->LocalPosition();
    way->from.x = Outside() * static_cast<float>(number);
    way->Reset();
    way->ended.Add(&card->Need<SparkBurst>("FX_Reward_Claim"), &SparkBurst::Play);
  }
  co_return;
}

void CalendarScreen::CallbackTapToContClicked(Control& button) {
  PositionTweener* last = nullptr;
  for (Object* card : m_rewards->Children()) {
    last = card->Get<PositionTweener>();
    last->ended.Clear();
    last->ease = Ease::InCubic;
    last->from = last->to = card->LocalPosition();
    last->to.x = -Outside();
    last->Reset();
    last->PlayForward();
  }
  if (!last) return CalendarScreen_UGUI::CallbackTapToContClicked(button);
  ScreenCalls::PlayTap();
  last->ended.Add(this, &CalendarScreen::HideAnim);
  m_untilGone = TapBlock(last);
}
