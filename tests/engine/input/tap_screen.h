#pragma once
#include "engine/app/input_events.h"
#include "engine/core/world.h"

/// A finger taps a place, in shares of the screen from its bottom left, and the game answers.
inline void TapScreen(glm::vec2 place) {
  for (auto kind : {InputEvent::Kind::TouchMoved, InputEvent::Kind::TouchBegan, InputEvent::Kind::TouchEnded}) {
    InputEvent event;
    event.kind = kind;
    event.position = place;
    QueueInputEvent(event);
    World::Get().RunFrame(1.0 / 30);
  }
  World::Get().RunFrame(1.0 / 30);
}
