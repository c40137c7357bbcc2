#include "game/effects/showroom/swipe_controller.h"

#include <gtest/gtest.h>

#include "engine/app/input_events.h"
#include "engine/core/world.h"
#include "engine/render/camera.h"
#include "engine/render/screen.h"

namespace {

using Kind = InputEvent::Kind;

struct SwipeControllerTest : testing::Test {
  SwipeControllerTest() {
    camera->Add<Camera>();
    swipes = camera->Add<SwipeController>();
    // At 5 m it sees 5.8 m from top to bottom: the area is about half of that.
    camera->SetPosition({0, 1, -5});
    swipes->InitSwipeController({0, 1, 0}, -1.5f, -3, 1.5f, 1.5f);
  }
  /// What the state is after the next frame with these touches, given in parts of the screen.
  std::string Next(std::initializer_list<InputEvent> events = {}) {
    for (const InputEvent& event : events) QueueInputEvent(event);
    World::Get().RunFrame(1.0 / 30);
    return NameOf(swipes->GetSwipeState());
  }

  Object* camera = Object::Make("camera");
  SwipeController* swipes = nullptr;
};

TEST_F(SwipeControllerTest, AFingerSwipesOrTaps) {
  EXPECT_EQ(Next({{Kind::TouchBegan, 0, {0.5f, 0.5f}}}), "START_SWIPE");
  EXPECT_EQ(Next({{Kind::TouchMoved, 0, {0.52f, 0.5f}}}), "IN_SWIPE");
  EXPECT_EQ(Next({{Kind::TouchEnded, 0, {0.52f, 0.5f}}}), "TAP");
  EXPECT_EQ(Next(), "NO_INPUT");

  for (int i = 0; i < 20; ++i) Next();  // or it would be a double tap
  Next({{Kind::TouchBegan, 0, {0.5f, 0.5f}}});
  for (int i = 0; i < 8; ++i) EXPECT_EQ(Next(), "IN_SWIPE");
  EXPECT_EQ(Next({{Kind::TouchEnded, 0, {0.5f, 0.5f}}}), "END_SWIPE");

  Next();
  EXPECT_EQ(Next({{Kind::TouchBegan, 0, {0.05f, 0.5f}}}), "NO_INPUT") << "beside the area";
  EXPECT_EQ(Next({{Kind::TouchBegan, 1, {0.5f, 0.5f}}}), "START_SWIPE") << "the second finger is inside";
  swipes->StopSwipeController();
  EXPECT_EQ(Next({{Kind::TouchEnded, 0, {0.05f, 0.5f}}, {Kind::TouchEnded, 1, {0.5f, 0.5f}}}), "START_SWIPE");
}

TEST_F(SwipeControllerTest, TwoFingersZoomInSteps) {
  Next({{Kind::TouchBegan, 0, {0.45f, 0.5f}}});
  EXPECT_EQ(Next({{Kind::TouchBegan, 1, {0.5f, 0.5f}}}), "PINCH_START");
  EXPECT_EQ(Next({{Kind::TouchMoved, 1, {0.53f, 0.5f}}}), "PINCH_CONTINUE");
  EXPECT_EQ(Next({{Kind::TouchMoved, 1, {0.55f, 0.5f}}}), "PINCH_ZOOM_OUT");
  EXPECT_EQ(Next({{Kind::TouchMoved, 1, {0.58f, 0.5f}}}), "PINCH_CONTINUE");
  EXPECT_EQ(Next({{Kind::TouchMoved, 1, {0.5f, 0.5f}}}), "PINCH_ZOOM_IN");
  EXPECT_EQ(Next({{Kind::TouchEnded, 1, {0.5f, 0.5f}}}), "PINCH_END");
  EXPECT_EQ(Next(), "START_SWIPE") << "the other finger goes on";
  EXPECT_EQ(Next({{Kind::TouchEnded, 0, {0.45f, 0.5f}}}), "END_SWIPE") << "nobody taps after a pinch";

  for (int i = 0; i < 30; ++i) Next();
  Next({{Kind::TouchBegan, 0, {0.5f, 0.5f}}});
  EXPECT_EQ(Next({{Kind::TouchEnded, 0, {0.5f, 0.5f}}}), "END_SWIPE");
  for (int i = 0; i < 40; ++i) Next();
  Next({{Kind::TouchBegan, 0, {0.5f, 0.5f}}});
  EXPECT_EQ(Next({{Kind::TouchEnded, 0, {0.5f, 0.5f}}}), "TAP");
}

TEST_F(SwipeControllerTest, AFingerThatLeavesTheAreaEndsThePinch) {
  Next({{Kind::TouchBegan, 0, {0.5f, 0.5f}}, {Kind::TouchBegan, 1, {0.55f, 0.5f}}});
  EXPECT_EQ(Next({{Kind::TouchMoved, 1, {0.95f, 0.5f}}}), "START_SWIPE");
}

TEST_F(SwipeControllerTest, TheFirstAreaIsLowerByHalfTheOffset) {
  const glm::vec2 middle(Screen::Width() / 2, Screen::Height() / 2);
  const float meter = static_cast<float>(Screen::Height()) / 5.7735f;
  EXPECT_TRUE(swipes->CheckInputInRange(middle - glm::vec2(0, 1.4f * meter)));
  EXPECT_FALSE(swipes->CheckInputInRange(middle - glm::vec2(0, 1.6f * meter)));
  swipes->ReDefineSwipeController(-1, -2, 1, 1);
  EXPECT_TRUE(swipes->CheckInputInRange(middle - glm::vec2(0, 1.9f * meter)));
}

}  // namespace
