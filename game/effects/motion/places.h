#pragma once
#include "engine/ui/widget.h"

/// Where an object is, also before the first layout of the widgets above it.
inline glm::vec3 PlaceOf(const Object& object) {
  if (Widget* widget = object.Get<Widget>()) widget->LayoutNow();
  return object.Position();
}

/// One step of at most that length; a nearer target is reached.
inline void MoveTowards(Object& object, const glm::vec3& target, float step) {
  const glm::vec3 way = target - object.Position();
  const float distance = glm::length(way);
  object.SetPosition(distance > step ? object.Position() + way * (step / distance) : target);
}

/// Close enough to count as there, after the way through the places of all parents.
inline bool IsAt(const Object& object, const glm::vec3& target) {
  return glm::distance(object.Position(), target) < 0.001f;
}
