#include "engine/input/input.h"

#include <gtest/gtest.h>

#include "engine/app/input_events.h"
#include "engine/core/world.h"
#include "engine/render/screen.h"

namespace {

using Kind = InputEvent::Kind;

/// "0 Began 640 360, 1 Moved 64 36" of the touches of the next frame.
std::string NextFrame() {
  World::Get().RunFrame(1.0 / 30);
  std::string text;
  for (const Touch& touch : Input::Touches()) {
    text += fmt::format("{}{} {} {:.0f} {:.0f}", text.empty() ? "" : ", ", touch.id, NameOf(touch.phase),
                        touch.position.x / Screen::Width() * 100, touch.position.y / Screen::Height() * 100);
  }
  return text;
}

TEST(Input, ATapShorterThanAFrameBeginsInOneAndEndsInTheNext) {
  QueueInputEvent({Kind::TouchBegan, 0, {0.5f, 0.5f}});
  QueueInputEvent({Kind::TouchMoved, 0, {0.6f, 0.5f}});
  QueueInputEvent({Kind::TouchEnded, 0, {0.7f, 0.5f}});
  QueueInputEvent({Kind::TouchBegan, 0, {0.1f, 0.1f}});
  QueueInputEvent({.kind = Kind::KeyDown, .text = "Escape"});
  QueueInputEvent({.kind = Kind::KeyUp, .text = "Escape"});
  QueueInputEvent({.kind = Kind::KeyDown, .text = "Escape"});
  EXPECT_EQ(NextFrame(), "0 Began 50 50");
  EXPECT_TRUE(Input::IsBackPressed() && Input::IsBackPressed()) << "for every one who asks";
  EXPECT_TRUE(Input::IsAnythingPressed());
  EXPECT_EQ(NextFrame(), "0 Ended 70 50");
  EXPECT_TRUE(Input::IsKeyReleased("Escape") && !Input::IsKeyHeld("Escape") && !Input::IsBackPressed());
  ASSERT_EQ(Input::Swipes().size(), 1u);
  EXPECT_GT(Input::Swipes()[0].movement.x, 0);
  EXPECT_EQ(NextFrame(), "0 Began 10 10");
  EXPECT_TRUE(Input::IsBackPressed() && !Input::IsKeyReleased("Escape")) << "the key is down again";
  EXPECT_EQ(NextFrame(), "0 Stationary 10 10");
  EXPECT_TRUE(Input::IsAnythingHeld() && !Input::IsAnythingPressed());
  QueueInputEvent({Kind::TouchMoved, 0, {0.1f, 0.3f}});
  EXPECT_EQ(NextFrame(), "0 Moved 10 30");
  EXPECT_GT(Input::Touches()[0].movement.y, 0) << "up is positive";
}

TEST(Input, FingersMakeGestures) {
  for (int tap = 1; tap <= 3; ++tap) {
    QueueInputEvent({Kind::TouchBegan, 0, {0.5f, 0.5f}});
    QueueInputEvent({Kind::TouchEnded, 0, {0.5f, 0.5f}});
    NextFrame();
    EXPECT_EQ(Input::Touches()[0].tapCount, tap);
    NextFrame();
    EXPECT_EQ(Input::IsDoubleTap(), tap == 2);
  }
  QueueInputEvent({Kind::TouchBegan, 0, {0.4f, 0.5f}});
  QueueInputEvent({Kind::TouchBegan, 3, {0.6f, 0.5f}});
  EXPECT_EQ(NextFrame(), "0 Began 40 50, 3 Began 60 50");
  QueueInputEvent({Kind::TouchMoved, 3, {0.7f, 0.5f}});
  NextFrame();
  EXPECT_FLOAT_EQ(Input::Pinch(), 0.1f * Screen::Width());

  QueueInputEvent({Kind::TouchEnded, 0, {0.4f, 0.5f}});
  NextFrame();
  Input::SetMultiTouch(false);
  QueueInputEvent({Kind::TouchBegan, 0, {0.4f, 0.5f}});
  EXPECT_EQ(NextFrame(), "3 Stationary 70 50");
  QueueInputEvent({Kind::TouchMoved, 0, {0.5f, 0.5f}});
  QueueInputEvent({Kind::TouchEnded, 3, {0.7f, 0.5f}});
  QueueInputEvent({Kind::TouchEnded, 0, {0.5f, 0.5f}});
  EXPECT_EQ(NextFrame(), "3 Ended 70 50");
  EXPECT_EQ(NextFrame(), "");
}

}  // namespace
