#pragma once
#include <glm/vec3.hpp>

#include "engine/core/component.h"
#include "engine/core/event.h"
#include "engine/core/object.h"
#include "engine/tween/easing.h"

/// A tween that a layout lays down on an object: pulses, slides and blinks of menu templates, which code switches on,
/// off and back to their start. It plays while it is enabled on an active object, and switches itself off at its end.
/// Kinds say what changes (`Sample`); games may add some.
class Tweener : public Component {
 public:
  /// BackAndForth turns at both ends, for ever.
  NAMED_ENUM_IN_CLASS(Style, Once, Loop, BackAndForth)

  float duration = 1;  // seconds
  float delay = 0;     // before the first change, each time it starts
  Easing ease;
  Style style = Style::Once;
  bool isInGameTime = false;
  /// It has arrived and is switched off; a handler may start it again.
  Event<> ended;

  void PlayForward() { Play(true); }
  void PlayBackward() { Play(false); }
  /// Switches it on, from where it stands.
  void Play(bool forward);
  /// Shows the first value of its direction, and waits for the delay again.
  void Reset();
  /// 0 at `from`, 1 at `to`.
  float Factor() const { return m_factor; }
  void Show(float factor, bool isFinished = false);

  /// The tweener of that kind on an object, made if there is none, set to run once over a duration from its start.
  template <class T>
  static T* Begin(Object& object, float seconds) {
    T* tweener = object.GetOrAdd<T>();
    tweener->Prepare(seconds);
    return tweener;
  }

  /// `factor` has gone through the easing.
  virtual void Sample(float factor, bool isFinished) = 0;
  virtual void SetStartToCurrent() {}
  virtual void SetEndToCurrent() {}

  void Describe(Members& m) override;
  void Update() override;

 private:
  void Prepare(float seconds);

  float m_factor = 0;
  double m_waited = 0;
  bool m_isForward = true;
};

/// The three that every object has use for.
class PositionTweener : public Tweener {
 public:
  glm::vec3 from{0}, to{0};  // local
  void Describe(Members& m) override;
  void Sample(float factor, bool isFinished) override;
  void SetStartToCurrent() override { from = object->LocalPosition(); }
  void SetEndToCurrent() override { to = object->LocalPosition(); }
};
class ScaleTweener : public Tweener {
 public:
  glm::vec3 from{1}, to{1};
  void Describe(Members& m) override;
  void Sample(float factor, bool isFinished) override;
  void SetStartToCurrent() override { from = object->LocalScale(); }
  void SetEndToCurrent() override { to = object->LocalScale(); }
};
class AngleTweener : public Tweener {
 public:
  glm::vec3 from{0}, to{0};  // local, in degrees, by the numbers
  void Describe(Members& m) override;
  void Sample(float factor, bool isFinished) override;
  void SetStartToCurrent() override { from = object->LocalAngles(); }
  void SetEndToCurrent() override { to = object->LocalAngles(); }
};
