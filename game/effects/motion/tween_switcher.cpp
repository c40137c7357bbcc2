/*
 * Counts down the switch time in Update and then swaps the visible item for the next one, starting
 * again with the first after the last. Start must run first, as it leaves only item 0 visible.
 */
#include "game/effects/motion/tween_switcher.h"

#include "engine/core/clock.h"
#include "engine/ui/widget_tweens.h"

static const RegisterComponent<TweenSwitcher> s_class;

void TweenSwitcher::Describe(Members& m) { m("twnArr", twnArr)("switchTime", switchTime); }

void TweenSwitcher::Start() {
  tempSwichTime = switchTime;
  for (size_t i = 0; i < twnArr.size(); ++i) twnArr[i]->Show(i == 0 ? 0 : 1);
}

void TweenSwitcher::Update() {
  if (twnArr.size() < 2) return;
  tempSwichTime -= Time::Frame();
  if (tempSwichTime > 0) return;
  tempSwichTime = switchTime;
  // With three items, index 2 is followed by (2 + 1) % 3 = 0.
  const size_t next = (indexPlayforward + 1) % twnArr.size();
  twnArr[indexPlayforward]->PlayForward();
  twnArr[next]->PlayBackward();
  indexPlayforward = next;
}
