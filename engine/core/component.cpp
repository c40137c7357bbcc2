#include "engine/core/component.h"

#include <fmt/core.h>

#include <algorithm>
#include <utility>

#include "engine/core/delayed_calls.h"
#include "engine/core/log.h"
#include "engine/core/object.h"
#include "engine/core/routine.h"
#include "engine/core/routine_scheduler.h"
#include "engine/core/world.h"

namespace {

Object* s_owner = nullptr;  // of the component that is being constructed
uint64_t s_made = 0;

}  // namespace

Component::Component() : object(s_owner), m_number(++s_made) {}
Component::~Component() = default;

Component* Object::Add(const ComponentClass& componentClass) {
  Object* outer = std::exchange(s_owner, this);
  Component* component = componentClass.make();
  s_owner = outer;
  component->m_class = &componentClass;
  m_components.push_back(component);
  if (m_active) component->FollowState();
  return component;
}

std::string_view Component::ClassName() const { return m_class ? m_class->name : std::string_view("component"); }

void Component::SetEnabled(bool enabled) {
  if (m_enabled == enabled) return;
  m_enabled = enabled;
  FollowState();
}

void Component::FollowState() {
  if (m_ended) return;
  const auto guarded = [this](const char* callback, void (Component::*call)()) {
    try {
      (this->*call)();
    } catch (...) {
      LogCaughtException(fmt::format("{}.{} on {}", ClassName(), callback, object->Name()));
    }
  };
  if (object->IsActive() && !m_created) {
    m_created = true;
    for (auto [child, bind] : m_children) bind(child, *this);
    guarded("Created", &Component::Created);
  }
  if (!object->IsActive()) StopRoutines();
  const bool runs = m_created && m_enabled && object->IsActive() && !m_ended;
  if (runs == m_running) return;
  m_running = runs;
  if (runs && !m_started && !m_startDue) {
    m_startDue = true;
    World::Get().m_startsDue.emplace_back(this);
  }
  runs ? guarded("Enabled", &Component::Enabled) : guarded("Disabled", &Component::Disabled);
}

void Component::Remove() {
  if (m_ended) return;
  m_enabled = false;
  FollowState();
  End();
  if (std::erase(object->m_components, this) == 0) return;  // a callback has removed it or destroyed the object
  Expire();
  World::Get().m_ended.emplace_back(this);
}

void Component::End() {
  if (std::exchange(m_ended, true)) return;
  StopRoutines();
  CancelAll();
  if (!m_created) return;
  try {
    Destroyed();
  } catch (...) {
    LogCaughtException(fmt::format("{}.Destroyed on {}", ClassName(), object->Name()));
  }
}

RoutineHandle Component::StartRoutine(Routine routine) {
  return RoutineScheduler::Get().Start(*this, std::move(routine));
}
void Component::StopRoutine(std::string_view name) { RoutineScheduler::Get().Stop(*this, name); }
void Component::StopRoutines() { RoutineScheduler::Get().StopAll(*this); }

void Component::CallLater(std::string_view name, double seconds, double period, std::function<void()> call) {
  DelayedCalls::Get().Add({this, std::string(name), std::move(call), seconds, period});
}
bool Component::IsWaiting(std::string_view name) const { return DelayedCalls::Get().IsWaiting(*this, name); }
void Component::Cancel(std::string_view name) { DelayedCalls::Get().Cancel(*this, name); }
void Component::CancelAll() { DelayedCalls::Get().CancelAll(*this); }

void LogMissingChild(const Component& owner, const char* name) {
  LogWarning("{} on {}: there is no {} below it, or it lacks the component", owner.ClassName(), owner.object->Name(),
             name);
}
