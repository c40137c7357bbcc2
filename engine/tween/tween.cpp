#include "engine/tween/tween.h"

#include <algorithm>
#include <cmath>

#include "engine/core/angles.h"
#include "engine/core/clock.h"
#include "engine/core/object.h"
#include "engine/core/world.h"

/// Moves all running tweens once a frame.
struct TweenRunner {
  static inline std::vector<TweenHandle> s_tweens;

  static void Run() {
    // A tween's end may start others; they join in the next frame.
    for (size_t i = 0, count = s_tweens.size(); i < count; ++i) {
      const TweenHandle tween = s_tweens[i];
      try {
        tween->Advance();
      } catch (...) {
        LogCaughtException("tween");
        tween->Kill();
      }
    }
    std::erase_if(s_tweens, [](const TweenHandle& tween) {
      return tween->m_state == Tween::State::Killed || tween->m_state == Tween::State::Ended;
    });
  }

  static void ReplaceEndless(const Tween& by) {
    for (const TweenHandle& other : s_tweens) {
      const bool isSame = other->m_name == by.m_name && other->m_target.slot == by.m_target.slot &&
                          other->m_target.generation == by.m_target.generation;
      if (!isSame || other->m_course.loops != Tween::kEndless) continue;
      for (int i = 0; i < 4; ++i) {
        if (!std::isnan(other->m_to[i]) && !std::isnan(by.m_to[i])) other->Kill();
      }
    }
  }

  static TweenHandle Start(const Target* target, const void* name, TweenProperty property, const glm::vec4& to,
                           const TweenCourse& course, std::function<float(float)> ease) {
    auto tween = std::make_shared<Tween>();
    tween->m_course = course;
    tween->m_ease = std::move(ease);
    tween->m_target = target->GetHandle();
    tween->m_name = name;
    tween->m_property = std::move(property);
    tween->m_to = to;
    tween->m_frame = Time::FrameCount();
    if (name && course.loops == Tween::kEndless) ReplaceEndless(*tween);
    if (course.seconds <= 0 && course.delay <= 0) tween->Show();
    s_tweens.push_back(tween);
    return tween;
  }
};

namespace {

const struct Runs {
  Runs() { AddFrameStep(FrameStage::Animation, 10, &TweenRunner::Run); }
} s_runs;

glm::vec4 Numbers(const Axes& axes) { return {axes.x, axes.y, axes.z, Axes::kKeep}; }

}  // namespace

// ---- One tween ----

bool Tween::HasTarget() {
  if (!m_target.IsAlive()) m_state = State::Killed;
  return m_state != State::Killed;
}

void Tween::Pause() {
  if (m_state == State::Running) m_state = State::Paused;
}
void Tween::Resume() {
  if (m_state == State::Paused) m_state = State::Running;
}

void Tween::Restart() {
  if (!HasTarget()) return;
  if (m_hasStarted) Apply(0);
  m_time = 0;
  m_frame = Time::FrameCount();
  m_state = State::Running;
  auto& running = TweenRunner::s_tweens;
  if (std::none_of(running.begin(), running.end(), [this](const TweenHandle& tween) { return tween.get() == this; })) {
    running.push_back(shared_from_this());
  }
}

void Tween::Complete() {
  if (m_state == State::Ended || !HasTarget()) return;
  m_time = m_course.delay + double(std::max(m_course.seconds, 0.0f)) * std::max(m_course.loops, 1);
  if (m_course.loops == kEndless) m_course.loops = 1;
  Show();
  End();
}

void Tween::Kill() { m_state = State::Killed; }

void Tween::Advance() {
  if (!HasTarget() || m_state != State::Running || m_frame == Time::FrameCount()) return;
  m_time += m_course.isInGameTime ? Time::Frame() : Time::RealFrame();
  if (Show()) End();
}

void Tween::End() {
  m_state = State::Ended;
  ended();
}

bool Tween::Show() {
  const double time = m_time - m_course.delay;
  if (time < 0) return false;
  const double done = m_course.seconds > 0 ? time / m_course.seconds : std::max(m_course.loops, 1);
  const bool isOver = m_course.loops != kEndless && done >= m_course.loops;
  const double loop = isOver ? m_course.loops - 1 : std::floor(done);
  const double share = isOver ? 1 : done - loop;
  const bool isGoingBack = m_course.isBackAndForth && std::fmod(loop, 2) == 1;
  Apply(static_cast<float>(isGoingBack ? 1 - share : share));
  return isOver;
}

void Tween::Apply(float share) {
  if (!m_hasStarted) {
    m_hasStarted = true;
    m_from = m_property.read();
  }
  const float part = m_ease ? m_ease(share) : m_course.ease.At(share);
  if (m_course.isByAmount) {
    glm::vec4 amount(0);
    for (int i = 0; i < 4; ++i) amount[i] = std::isnan(m_to[i]) ? 0 : m_to[i] * part;
    const glm::vec4 more = amount - m_added;
    m_added = amount;
    if (m_property.add) {
      m_property.add(more);
    } else {
      m_property.write(m_property.read() + more);
    }
    return;
  }
  glm::vec4 value = m_property.read();
  for (int i = 0; i < 4; ++i) {
    if (!std::isnan(m_to[i])) value[i] = part == 1 ? m_to[i] : m_from[i] + (m_to[i] - m_from[i]) * part;
  }
  m_property.write(value);
}

// ---- What can be changed ----

TweenHandle Tweens::Start(const Target* target, const void* name, TweenProperty property, const glm::vec4& to,
                          const TweenCourse& course, std::function<float(float)> ease) {
  return TweenRunner::Start(target, name, std::move(property), to, course, std::move(ease));
}

TweenHandle Tweens::Move(const Ref<Object>& target, const Axes& to, const TweenCourse& course) {
  Object* object = &*target;
  static const char name = 0;
  return Start(object, &name,
               {[object] { return glm::vec4(object->LocalPosition(), 0); },
                [object](const glm::vec4& value) { object->SetLocalPosition(glm::vec3(value)); }},
               Numbers(to), course);
}

namespace {

const char s_scale = 0;
TweenProperty ScaleOf(Object* object) {
  return {[object] { return glm::vec4(object->LocalScale(), 0); },
          [object](const glm::vec4& value) { object->SetLocalScale(glm::vec3(value)); }};
}

}  // namespace

TweenHandle Tweens::Scale(const Ref<Object>& target, const Axes& to, const TweenCourse& course) {
  Object* object = &*target;
  return Start(object, &s_scale, ScaleOf(object), Numbers(to), course);
}

TweenHandle Tweens::PunchScale(const Ref<Object>& target, const glm::vec3& amount, float seconds, float swings,
                               float elasticity) {
  Object* object = &*target;
  const float halfTurns = std::max(1.0f, std::round(swings * seconds)) * 3.14159265f;
  return Start(object, &s_scale, ScaleOf(object), glm::vec4(amount, Axes::kKeep),
               {.seconds = seconds, .isByAmount = true}, [halfTurns, elasticity](float share) {
                 if (share >= 1) return 0.0f;
                 const float swing = (1 - share) * std::sin(halfTurns * share);
                 return swing < 0 ? swing * elasticity : swing;
               });
}

TweenHandle Tweens::Turn(const Ref<Object>& target, const Axes& degrees, const TweenCourse& course) {
  Object* object = &*target;
  static const char name = 0;
  return Start(object, &name,
               {[object] { return glm::vec4(object->LocalAngles(), 0); },
                [object](const glm::vec4& value) { object->SetLocalAngles(glm::vec3(value)); },
                [object](const glm::vec4& more) {
                  // Added to angles from 0 to 360 an x beyond 90 degrees would turn back.
                  object->SetLocalRotation(FromAngles({0, more.y, 0}) * object->LocalRotation() *
                                           FromAngles({more.x, 0, more.z}));
                }},
               Numbers(degrees), course);
}

TweenHandle Tweens::Number(Component* owner, float from, float to, const TweenCourse& course,
                           std::function<void(float)> set) {
  auto value = std::make_shared<float>(from);
  return Start(owner, nullptr,
               {[value] { return glm::vec4(*value, 0, 0, 0); },
                [value, set = std::move(set)](const glm::vec4& numbers) {
                  *value = numbers.x;
                  set(*value);
                }},
               {to, Axes::kKeep, Axes::kKeep, Axes::kKeep}, course);
}
