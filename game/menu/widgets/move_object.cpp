#include "game/menu/widgets/move_object.h"

#include "engine/core/clock.h"
#include "engine/core/log.h"

static const RegisterComponent<MoveObject> s_class;

namespace {

void Place(Object& object, int axis, float value) {
  glm::vec3 place = object.LocalPosition();
  place[axis] = value;
  object.SetLocalPosition(place);
}

}  // namespace

void MoveObject::MoveObjectX(Object* t, float x, float duration, float delay, Callback callback) {
  Begin(t, 0, x, duration, delay, false, std::move(callback));
}
void MoveObject::MoveObjectY(Object* t, float y, float duration, float delay, Callback callback) {
  Begin(t, 1, y, duration, delay, false, std::move(callback));
}
void MoveObject::LoopX(Object* t, float x, float duration, float delay, Callback callback) {
  Begin(t, 0, x, duration, delay, true, std::move(callback));
}
void MoveObject::LoopY(Object* t, float y, float duration, float delay, Callback callback) {
  Begin(t, 1, y, duration, delay, true, std::move(callback));
}

void MoveObject::Begin(Object* t, int axis, float distance, float duration, float delay, bool isLoop,
                       Callback callback) {
  if (!t) return;
  const float start = t->LocalPosition()[axis];
  if (duration <= 0) {
    if (!isLoop) Place(*t, axis, start + distance);
    return;
  }
  m_moves.push_back({t, axis, start, start, start + distance, distance / duration, delay, std::abs(distance), isLoop,
                     false, false, std::move(callback)});
}

void MoveObject::Remove(const Object* t, bool aSetToOriginalPos) {
  for (Move& move : m_moves) {
    if (move.target.Get() != t || move.isOver) continue;
    move.isOver = true;
    move.goesBack = aSetToOriginalPos;
    return;
  }
}

void MoveObject::Update() {
  // Callbacks may begin new moves, which then wait for the next frame.
  const size_t count = m_moves.size();
  for (size_t i = 0; i < count; ++i) {
    if (const Callback callback = Advance(m_moves[i])) Guarded("MoveObject", callback);
  }
  std::erase_if(m_moves, [](const Move& move) {
    if (move.isOver && move.goesBack && move.target) Place(*move.target, move.axis, move.original);
    return move.isOver;
  });
}

MoveObject::Callback MoveObject::Advance(Move& move) {
  if (!move.target) move.isOver = true;
  if (move.isOver) return {};
  if (move.delay > 0) {
    move.delay -= Time::Frame();
    return {};
  }
  if (move.way > 0) {
    const float step = move.speed * Time::Frame();
    Place(*move.target, move.axis, move.target->LocalPosition()[move.axis] + step);
    move.way -= std::abs(step);
    return {};
  }
  Place(*move.target, move.axis, move.end);
  if (move.isLoop) {
    std::swap(move.start, move.end);
    move.speed = -move.speed;
    move.way = std::abs(move.end - move.start);
  } else {
    move.isOver = true;
  }
  return std::exchange(move.callback, {});
}
