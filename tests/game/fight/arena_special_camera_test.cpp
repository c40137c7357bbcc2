#include "game/fight/arena_special_camera.h"

#include <gtest/gtest.h>

#include "engine/app/input_events.h"
#include "engine/core/world.h"
#include "engine/render/camera.h"

namespace {

void Frames(int count) {
  for (int i = 0; i < count; ++i) World::Get().RunFrame(1.0 / 30);
}

TEST(ArenaSpecialCamera, EndsWithANewTouch) {
  QueueInputEvent({.kind = InputEvent::Kind::TouchBegan, .position = {.5f, .5f}});
  Frames(2);
  Object* rig = Object::Make("rig");
  auto* view = Object::Make("view", rig)->Add<Camera>();
  auto* flight = rig->Add<ArenaSpecialCamera>();
  int ends = 0;
  flight->delegateArenaAnimationOver = [&ends] { ++ends; };
  flight->SetSPCamState(eArenaSpCameraState::Intro);
  Frames(10);
  EXPECT_EQ(ends, 0) << "that finger was there before";
  EXPECT_TRUE(view->IsRunning());
  QueueInputEvent({.kind = InputEvent::Kind::TouchEnded, .position = {.5f, .5f}});
  Frames(1);
  QueueInputEvent({.kind = InputEvent::Kind::TouchBegan, .position = {.5f, .5f}});
  Frames(2);
  EXPECT_EQ(ends, 1);
  EXPECT_FALSE(view->IsRunning());
}

}  // namespace
