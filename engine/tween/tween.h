#pragma once
#include <functional>
#include <glm/vec3.hpp>
#include <glm/vec4.hpp>
#include <limits>
#include <memory>

#include "engine/core/event.h"
#include "engine/tween/easing.h"

class Component;
class Object;

/// How a change runs: `{0.3f}`, or `{.seconds = 0.25f, .loops = Tween::kEndless, .isBackAndForth = true}`.
struct TweenCourse {
  float seconds = 0.2f;
  float delay = 0;
  Easing ease = Ease::OutQuad;
  int loops = 1;  // back and forth, each way counts
  bool isBackAndForth = false;
  bool isByAmount = false;  // the value is added to what is there: several such changes of one thing add up
  bool isInGameTime = false;
};

/// New numbers for some axes; the others keep theirs: `{.y = -20}`, `{10, 0}`.
struct Axes {
  static constexpr float kKeep = std::numeric_limits<float>::quiet_NaN();
  float x = kKeep, y = kKeep, z = kKeep;

  static Axes All(const glm::vec3& values) { return {values.x, values.y, values.z}; }
};

/// What can be changed about a target, with up to four numbers.
struct TweenProperty {
  std::function<glm::vec4()> read;
  std::function<void(const glm::vec4&)> write;
  /// Only when adding is more than reading, adding and writing.
  std::function<void(const glm::vec4&)> add = nullptr;
};

/// A running change of a value of an object or component: what moves, grows, turns and fades in menus. Start one with
/// an operation of `Tweens`; most callers need no more than that. It goes on while its target is hidden, and ends with
/// it. A duration of 0 sets the value inside the call and ends in the next frame.
class Tween : public std::enable_shared_from_this<Tween> {
 public:
  static constexpr int kEndless = -1;

  /// Raised once when it has arrived, not when it is killed.
  Event<> ended;

  /// On its way, or waiting for its delay.
  bool IsRunning() const { return m_state == State::Running; }
  void Pause();
  void Resume();
  /// From the start value, delay included, also after its end.
  void Restart();
  /// Goes to the end value and raises `ended` inside the call.
  void Complete();
  /// The value stays as it is.
  void Kill();

 private:
  friend struct TweenRunner;
  enum class State { Running, Paused, Ended, Killed };

  bool HasTarget();
  void Advance();
  /// Sets the value for the time that has passed. True: it has arrived.
  bool Show();
  void Apply(float share);
  void End();

  State m_state = State::Running;
  TweenCourse m_course;
  std::function<float(float)> m_ease;
  Target::Handle m_target;
  const void* m_name = nullptr;
  TweenProperty m_property;
  glm::vec4 m_to{0};
  glm::vec4 m_from{0};
  glm::vec4 m_added{0};
  bool m_hasStarted = false;
  double m_time = 0;
  uint64_t m_frame = 0;  // in which it was started: it moves from the next one on
};

using TweenHandle = std::shared_ptr<Tween>;

/// A target that isn't there ends the call, as `->` does, and not a frame later the game.
namespace Tweens {

/// The local position.
TweenHandle Move(const Ref<Object>& target, const Axes& to, const TweenCourse& course = {});
/// The local scale.
TweenHandle Scale(const Ref<Object>& target, const Axes& to, const TweenCourse& course = {});
/// The local angles by the numbers: from 350 to 10 degrees it turns back by 340.
TweenHandle Turn(const Ref<Object>& target, const Axes& degrees, const TweenCourse& course = {});
/// The scale grows by the amount, swings so many times a second, and comes to rest where it was. With elasticity 0 it
/// never gets smaller than it was.
TweenHandle PunchScale(const Ref<Object>& target, const glm::vec3& amount, float seconds, float swings = 10,
                       float elasticity = 1);
/// Any other number: `set` gets each value on the way, inside this call for a duration of 0. The owner may die first.
TweenHandle Number(Component* owner, float from, float to, const TweenCourse& course, std::function<void(float)> set);

/// For other parts of the engine, which add colours, alpha and fill. An endless change replaces the endless one of the
/// same target, property name and number. NaN as a number: it stays.
TweenHandle Start(const Target* target, const void* name, TweenProperty property, const glm::vec4& to,
                  const TweenCourse& course, std::function<float(float)> ease = nullptr);

}  // namespace Tweens
