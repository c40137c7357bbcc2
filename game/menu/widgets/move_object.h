#pragma once
#include <functional>
#include <vector>

#include "engine/core/object.h"

/// Slides objects by a distance along x or y of their parents, once or for ever back and forth: buttons that come in,
/// arrows that bounce. The menu has one for all its screens.
class MoveObject final : public Component {
 public:
  using Callback = std::function<void()>;

  /// With a duration of 0 the object is there at once, and the callback is not called.
  void MoveObjectX(Object* t, float x, float duration, float delay = 0, Callback callback = {});
  void MoveObjectY(Object* t, float y, float duration, float delay = 0, Callback callback = {});
  /// The callback comes after the first way.
  void LoopX(Object* t, float x, float duration, float delay = 0, Callback callback = {});
  void LoopY(Object* t, float y, float duration, float delay = 0, Callback callback = {});
  /// Ends the first move of the object, in the next frame. It stays where it is, or goes back to where the move began.
  void Remove(const Object* t, bool aSetToOriginalPos);

  void Update() override;

 private:
  struct Move {
    Ref<Object> target;
    int axis = 0;
    float original = 0, start = 0, end = 0;
    float speed = 0;  // units a second, below 0 to the other side
    float delay = 0;
    float way = 0;  // that is left
    bool isLoop = false, isOver = false, goesBack = false;
    Callback callback;
  };
  void Begin(Object* t, int axis, float distance, float duration, float delay, bool isLoop, Callback callback);
  /// Answers the callback that is due.
  static Callback Advance(Move& move);

  std::vector<Move> m_moves;
};
