#pragma once
#include <gtest/gtest.h>

#include "engine/app/input_events.h"
#include "engine/core/world.h"

/// As a player who taps everything twice: on the place where the widget lies at first.
inline void TapTwice(std::string_view widget) {
  const auto place = FindTapPoint(widget);
  ASSERT_TRUE(place) << widget;
  for (int tap = 0; tap < 2; ++tap) {
    for (const auto kind : {InputEvent::Kind::TouchBegan, InputEvent::Kind::TouchEnded}) {
      QueueInputEvent({kind, 0, *place});
    }
    for (int i = 0; i < 5; ++i) World::Get().RunFrame(1.0 / 30);
  }
}
