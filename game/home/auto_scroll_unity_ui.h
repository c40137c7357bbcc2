#pragma once
#include "engine/core/object.h"
#include "engine/core/routine.h"

class Tween;

/// Lets the list on its object go on by one item every few seconds, for ever: what has left at the beginning comes back
/// at the end. A list that can be seen as a whole stays as it is.
class AutoScroll_UnityUI final : public Component {
 public:
  /// On: the next item comes at once.
  void EnableLooping(bool isLoopingOn);

  void Describe(Members& m) override;
  void Enabled() override;

 private:
  Routine GoOn(bool restsFirst);

  float m_rest = 5;  // seconds
  RoutineHandle m_loop;
  std::shared_ptr<Tween> m_way;
};
