#include <gtest/gtest.h>

#include "engine/core/world.h"
#include "engine/ui/widget.h"
#include "game/effects/display/timer_animation.h"
#include "game/effects/motion/blink_effect.h"
#include "game/effects/motion/flippingscript.h"
#include "game/effects/motion/impact_effect.h"
#include "game/effects/motion/rotate_object.h"
#include "game/effects/motion/scale.h"
#include "game/effects/motion/scale_object.h"
#include "game/effects/motion/translate.h"
#include "game/effects/motion/translate_and_fade.h"
#include "game/effects/motion/translate_item.h"
#include "game/effects/showroom/animate_me.h"

namespace {

void Frames(int count) {
  for (int i = 0; i < count; ++i) World::Get().RunFrame(1.0 / 30);
}

TEST(ScaleObject, GrowsAndComesBack) {
  auto* scales = Object::Make("scales")->Add<ScaleObject>();
  Object* card = Object::Make("card");
  card->SetLocalScale(glm::vec3(1.5f));
  scales->GetScaled(card, -1.45f, 0);
  EXPECT_NEAR(card->LocalScale().x, 0.05f, 1e-5f) << "added at once";
  EXPECT_EQ(card->LocalScale().z, 1.5f);
  scales->GetScalednBackToVal(card, 1.7f, 1.5f, 0.5f, 0.2f);
  Frames(6);
  EXPECT_NEAR(card->LocalScale().x, 0.05f, 1e-5f);
  Frames(17);
  EXPECT_NEAR(card->LocalScale().y, 1.7f, 0.03f);
  Frames(18);
  EXPECT_EQ(card->LocalScale(), glm::vec3(1.5f));

  scales->GetScaled(card, 3, 1);
  scales->GetScalednBackToNormal(card, 2, 0);
  card->Destroy();
  Frames(2);  // and nothing breaks
}

TEST(ImpactEffect, JumpsInAgain) {
  auto* tick = Object::Make("tick")->Add<ImpactEffect>();
  for (int time = 0; time < 2; ++time) {
    Frames(4);
    EXPECT_NEAR(tick->object->LocalScale().x, 2, 0.3f);
    Frames(5);
    EXPECT_EQ(tick->object->LocalScale(), glm::vec3(1));
    tick->SetEnable(true);
  }
}

TEST(RotateObject, SpinsAndSwings) {
  auto* turns = Object::Make("turns")->Add<RotateObject>();
  Object* gear = Object::Make("gear");
  Object* pointer = Object::Make("pointer");
  turns->GetLoop(gear, {0, 0, 360}, 4);
  turns->GetLoopBetween(pointer, {0, 0, 30}, 1);
  Frames(30);
  EXPECT_NEAR(gear->LocalAngles().z, 90, 0.1f);
  EXPECT_NEAR(pointer->LocalAngles().z, 30, 1.1f);
  Frames(60);
  EXPECT_NEAR(pointer->LocalAngles().z, 330, 2.1f);
  turns->RemoveLoops();
  Frames(1);
  const glm::quat rest = gear->LocalRotation();
  Frames(1);
  EXPECT_EQ(gear->LocalRotation(), rest);
}

TEST(TranslateAndFade, SlidesRestsFadesAndLeavesItsLane) {
  auto* banner = Object::Make("banner")->Add<TranslateAndFade>();
  const auto lane = std::make_shared<TranslateAndFade::Lane>(1, banner);
  banner->holder = lane;
  banner->SetTranslateEffect({-14, 0, 0}, 3);
  Frames(11);
  EXPECT_NEAR(banner->object->Position().x, -13.2f, 0.01f);
  const float& alpha = Ref<Widget>(banner->object->Get<Widget>())->alpha;
  Frames(1 + 29);
  EXPECT_EQ(alpha, 1);
  Frames(8);
  EXPECT_NEAR(alpha, 0.5f, 0.1f);
  Frames(9);
  EXPECT_FALSE(banner->object->IsActive());
  EXPECT_EQ(banner->object->Position(), glm::vec3(0));
  EXPECT_TRUE(lane->empty());
}

TEST(TranslateItem, GoesOutAndBack) {
  auto* item = Object::Make("item")->Add<TranslateItem>();
  item->SetNewTransition({4, 0, 0}, 0.5f, 0.2f);
  Frames(1);
  item->InvokeFwdTransition();
  Frames(7);
  EXPECT_NEAR(item->object->Position().x, 1.87f, 0.02f);
  Frames(9);
  EXPECT_EQ(item->object->Position().x, 4);
  EXPECT_EQ(item->State(), TranslationState::END);
  item->InvokeFwdTransition();
  EXPECT_EQ(item->State(), TranslationState::END);
  item->InvokeBkTransition();
  Frames(8);
  EXPECT_EQ(item->object->Position().x, 0);
  EXPECT_EQ(item->State(), TranslationState::START);
}

TEST(Translate, ShowsASwipeAgainAndAgain) {
  Object* hint = Object::Make("qte_swipe_up_anim");
  hint->Add<Translate>();
  Frames(1);
  EXPECT_FALSE(hint->IsActive());
  Frames(23);
  EXPECT_TRUE(hint->IsActive());
  Frames(66);
  EXPECT_NEAR(hint->Position().y, 5, 0.08f);
  Frames(3);
  EXPECT_FALSE(hint->IsActive());
  Frames(24);
  EXPECT_TRUE(hint->IsActive());
  EXPECT_LT(hint->Position().y, 0.3f);
}

TEST(AnimateMe, TellsOnceThatItHasArrived) {
  std::vector<std::string> arrived;
  AnimateMe::AnimationOver.Add([&](const std::string& name) { arrived.push_back(name); });
  auto* part = Object::Make("head")->Add<AnimateMe>();
  part->InitAnimation({0, 0, 0}, {10, 0, 0}, true);
  Frames(3);
  EXPECT_NEAR(part->object->LocalPosition().x, 5, 0.1f);
  Frames(10);
  EXPECT_EQ(part->object->LocalPosition().x, 10);
  part->InitAnimation({3, 0, 0}, {3, 0, 0}, true);
  Frames(5);
  EXPECT_EQ(part->object->LocalPosition().x, 3);
  EXPECT_EQ(arrived, (std::vector<std::string>{"head", "head"}));
}

TEST(Scale, GrowsAndShrinks) {
  Object* button = Object::Make("button");
  button->Add<Scale>();
  Object* star = Object::Make("star");
  star->Add<ScaleUp>();
  Frames(1 + 13);
  EXPECT_NEAR(button->LocalScale().x, 1.25f, 0.02f) << "the whole way takes 0.43 s";
  EXPECT_NEAR(star->LocalScale().x, 0.5f, 0.05f);
  Frames(13);
  EXPECT_NEAR(button->LocalScale().x, 1, 0.03f);
  Frames(4);
  EXPECT_LT(star->LocalScale().x, 0.2f);
}

TEST(BlinkEffect, StaysOneBlinkWhenItIsStartedAgain) {
  Object* sign = Object::Make("sign");
  auto* blink = sign->Add<BlinkEffect>();
  const Ref<Widget> widget = sign->GetOrAdd<Widget>();
  Frames(23);
  EXPECT_NEAR(widget->alpha, 0.45f, 0.1f) << "half in";
  blink->StartAnim();
  float last = 1;
  for (int i = 0; i < 14; ++i) {
    Frames(1);
    EXPECT_LT(widget->alpha, last);
    last = widget->alpha;
  }
  blink->StopAnim();
  Frames(30);
  EXPECT_EQ(widget->alpha, 0) << "the last fade runs to its end";
}

TEST(Flippingscript, TurnsTheCardOver) {
  Object* card = Object::Make("card");
  Object* front = Object::Make("front", card);
  Object* back = Object::Make("back", card);
  card->Add<Flippingscript>();
  Frames(2 + 7);
  EXPECT_EQ(back->LocalScale().y, 0);
  EXPECT_EQ(back->LocalPosition().z, 100);
  Frames(60 + 9);
  EXPECT_EQ(front->LocalScale().y, 1);
  Frames(60 + 9);
  EXPECT_EQ(front->LocalScale().y, 0) << "and back";
}

TEST(TimerAnimation, FliesToThePauseButton) {
  Object::Make("Pause", Object::Make("ingame_menu"))->SetPosition({6, 3, 0});
  Object* limit = Object::Make("limit");
  limit->Add<Label>();
  auto* flight = limit->Add<TimerAnimation>();
  flight->hudClock = Object::Make("clock")->Add<Label>();
  flight->hudClock->SetText("59");
  flight->StartAnimation();
  Frames(15);
  EXPECT_NEAR(limit->Position().x, 3, 0.3f);
  EXPECT_NEAR(limit->LocalScale().x, 0.83f, 0.02f);
  EXPECT_EQ(limit->Get<Label>()->Text(), "59");
  const Ref<Object> gone = limit;
  Frames(18);
  EXPECT_FALSE(gone);
}

}  // namespace
