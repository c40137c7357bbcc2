#include "engine/tween/tween.h"

#include <gtest/gtest.h>

#include "engine/core/clock.h"
#include "engine/core/world.h"
#include "engine/tween/tweener.h"

namespace {

void Frame(int count = 1) {
  for (int i = 0; i < count; ++i) World::Get().RunFrame(0.1);
}

struct Case {
  const char* what;
  TweenCourse course;
  std::vector<float> x;  // after each tenth of a second, from 10 to 20
  int ends;
};

TEST(Tween, RunsItsCourse) {
  const Case cases[] = {
      {"once", {.seconds = 0.2f, .ease = Ease::Linear}, {15, 20, 20}, 1},
      {"delayed", {.seconds = 0.2f, .delay = 0.2f, .ease = Ease::Linear}, {10, 10, 15, 20}, 1},
      {"twice", {.seconds = 0.2f, .ease = Ease::Linear, .loops = 2}, {15, 10, 15, 20, 20}, 1},
      {"there and back",
       {.seconds = 0.2f, .ease = Ease::Linear, .loops = 2, .isBackAndForth = true},
       {15, 20, 15, 10},
       1},
      {"for ever",
       {.seconds = 0.2f, .ease = Ease::Linear, .loops = Tween::kEndless, .isBackAndForth = true},
       {15, 20, 15, 10, 15, 20},
       0},
      {"by an amount", {.seconds = 0.2f, .ease = Ease::Linear, .isByAmount = true}, {20, 30, 30}, 1},
      {"at once", {.seconds = 0}, {20}, 1},
      {"too far", {.seconds = 0.2f, .ease = Easing({{0, 0}, {0.5f, 1.2f}, {1, 1}})}, {22, 20}, 1},
  };
  for (const Case& test : cases) {
    SCOPED_TRACE(test.what);
    Object* object = Object::Make("card");
    object->SetLocalPosition({10, 3, 7});
    int ends = 0;
    TweenHandle tween = Tweens::Move(object, {.x = 20}, test.course);
    tween->ended.Add([&] { ++ends; });
    EXPECT_EQ(object->LocalPosition().x, test.course.seconds > 0 ? 10 : 20) << "inside the call";
    EXPECT_EQ(ends, 0);
    for (float x : test.x) {
      Frame();
      EXPECT_NEAR(object->LocalPosition().x, x, 1e-3);
    }
    EXPECT_EQ(object->LocalPosition().z, 7) << "the other axes stay";
    EXPECT_EQ(ends, test.ends);
    EXPECT_EQ(tween->IsRunning(), test.ends == 0);
    object->DestroyNow();
    Frame();
    EXPECT_FALSE(tween->IsRunning());
  }
}

TEST(Tween, AmountsAddUpAndEndlessOnesReplaceEachOther) {
  Object* object = Object::Make("arrow");
  const TweenCourse by = {.seconds = 0.4f, .isByAmount = true};
  Tweens::Move(object, {5}, by);
  Tweens::Move(object, {3}, by);
  TweenHandle turn = Tweens::Turn(object, {.z = 100}, by);
  Frame(2);
  turn->Complete();
  Frame(5);
  EXPECT_NEAR(object->LocalPosition().x, 8, 1e-4);
  EXPECT_NEAR(object->LocalAngles().z, 100, 1e-3);

  const TweenCourse endless = {.seconds = 0.4f, .loops = Tween::kEndless};
  TweenHandle up = Tweens::Move(object, {.y = 5}, endless), side = Tweens::Move(object, {.x = 5}, endless);
  TweenHandle size = Tweens::Scale(object, {2, 2}, endless), upAgain = Tweens::Move(object, {.y = 6}, endless);
  EXPECT_FALSE(up->IsRunning());
  EXPECT_TRUE(side->IsRunning() && size->IsRunning() && upAgain->IsRunning());
}

TEST(Tween, CanBeHeldAndRestarted) {
  Object* object = Object::Make("card");
  TweenHandle tween = Tweens::Move(object, {10}, {.seconds = 0.2f, .delay = 0.1f, .ease = Ease::Linear});
  int ends = 0;
  tween->ended.Add([&] {
    if (++ends == 1) tween->Restart();
  });
  object->SetActive(false);
  Frame(2);
  EXPECT_NEAR(object->LocalPosition().x, 5, 1e-4) << "goes on while hidden";
  tween->Pause();
  Frame(2);
  EXPECT_NEAR(object->LocalPosition().x, 5, 1e-4);
  tween->Resume();
  Frame();
  EXPECT_EQ(ends, 1);
  EXPECT_EQ(object->LocalPosition().x, 0) << "restarted by its own end";
  Frame(3);
  EXPECT_EQ(ends, 2);
  EXPECT_EQ(object->LocalPosition().x, 10);

  Time::SetScale(0);
  TweenHandle game = Tweens::Scale(object, {3, 3}, {.seconds = 0.1f, .isInGameTime = true});
  Tweens::PunchScale(object, glm::vec3(0.5f), 0.3f);
  Frame(2);
  EXPECT_NE(object->LocalScale().x, 1);
  Frame(2);
  EXPECT_NEAR(object->LocalScale().x, 1, 1e-5) << "a punch comes to rest where it was; game time stands still";
  EXPECT_TRUE(game->IsRunning());
  Time::SetScale(1);
}

TEST(Tweener, IsSwitchedOnAndOffByLayoutsAndCode) {
  Object* object = Object::Make("needle");
  auto* tween = object->Add<PositionTweener>();
  tween->to = {10, 0, 0};
  tween->duration = 0.2f;
  int ends = 0;
  tween->ended.Add([&] {
    if (++ends > 1) return;
    tween->to = {0, 4, 0};
    tween->Reset();
    tween->PlayForward();
  });
  Frame();
  EXPECT_EQ(object->LocalPosition().x, 5);
  object->SetActive(false);
  Frame(3);
  object->SetActive(true);
  EXPECT_EQ(object->LocalPosition().x, 5) << "stands still while hidden";
  Frame();
  EXPECT_EQ(ends, 1);
  EXPECT_TRUE(tween->IsRunning());
  Frame(2);
  EXPECT_EQ(object->LocalPosition(), glm::vec3(0, 4, 0));
  EXPECT_FALSE(tween->IsRunning());
  tween->PlayBackward();
  Frame();
  EXPECT_EQ(object->LocalPosition().y, 2);

  auto* pulse = Tweener::Begin<ScaleTweener>(*object, 0.2f);
  pulse->to = glm::vec3(2);
  pulse->style = Tweener::Style::BackAndForth;
  std::string sizes;
  for (int i = 0; i < 6; ++i) {
    Frame();
    sizes += fmt::format("{:.1f} ", object->LocalScale().x);
  }
  EXPECT_EQ(sizes, "1.5 2.0 1.5 1.0 1.5 2.0 ");
}

TEST(Easing, BeginsAtZeroAndEndsAtOneInOnePiece) {
  for (const auto& [name, value] : NamesOf(Ease{}).All()) {
    Easing ease;
    ASSERT_TRUE(Easing::Parse(name, ease));
    EXPECT_EQ(ease.At(0), 0) << name;
    EXPECT_EQ(ease.At(1), 1) << name;
    for (float t = 0; t < 1; t += 0.001f) {
      EXPECT_NEAR(ease.At(t), ease.At(t + 0.001f), 0.035f) << name << " jumps at " << t;
    }
  }
  Easing ease;
  EXPECT_FALSE(Easing::Parse("0 0, 1", ease));
  EXPECT_FALSE(Easing::Parse("Quick", ease));
  EXPECT_TRUE(Easing::Parse("0 0, 0.5 1.2, 1 1", ease));
  EXPECT_FLOAT_EQ(ease.At(0.5f), 1.2f);
  EXPECT_EQ(ease.Text(), "0 0, 0.5 1.2, 1 1");
}

}  // namespace
