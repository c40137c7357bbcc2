#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/ref.h"
#include "engine/core/type_name.h"

class Component;
class Members;
class Object;
class Routine;
class RoutineHandle;
struct ComponentClass;

/// A part of an object that does something: a screen, a robot's fight state, a lamp. The engine calls it back at fixed
/// moments. From Start on, each kind of callback runs over all components in the order in which they were made, unless
/// their class says otherwise with `static constexpr int kOrder` (lower ones first, 0 for the rest); before that, objects
/// come before those below them. An error thrown in a callback is logged and ends only that callback.
class Component : public Target {
 public:
  Component();
  ~Component() override;

  Object* const object;

  std::string_view ClassName() const;
  bool IsEnabled() const { return m_enabled; }
  void SetEnabled(bool enabled);
  /// Enabled, on an object that is active: it gets callbacks.
  bool IsRunning() const { return m_running; }
  /// Takes the component off its object. It is not found any more, and references to it are empty, when this returns.
  void Remove();

  /// Names the members that scene files set and that copies of templates take along.
  virtual void Describe(Members&) {}

  // ---- Callbacks ----
  /// Once, when the object is active for the first time; in a scene or template all objects and fields stand by then.
  virtual void Created() {}
  virtual void Enabled() {}
  /// Once, before the first update.
  virtual void Start() {}
  virtual void FixedStep() {}
  virtual void Update() {}
  virtual void LateUpdate() {}
  virtual void Disabled() {}
  /// Only after Created.
  virtual void Destroyed() {}
  /// The program goes into the background, or comes back.
  virtual void Paused(bool /*paused*/) {}
  virtual void Focused(bool /*focused*/) {}
  /// The program ends; all objects are still there.
  virtual void Quitting() {}

  // ---- Routines, see engine/core/routine.h ----
  /// Runs the routine up to its first wait. It ends when this component's object is deactivated or destroyed.
  RoutineHandle StartRoutine(Routine routine);
  /// Stops all routines of that name that this component owns.
  void StopRoutine(std::string_view name);
  template <auto Operation>
  void StopRoutine() {
    StopRoutine(OperationName<Operation>());
  }
  void StopRoutines();

  // ---- Delayed calls ----
  /// Calls an operation of this component after so many seconds of game time, in a later frame also for 0:
  /// `In<&Screen::Hide>(0.5)`. It runs even if the object was hidden meanwhile, and dies with the component.
  template <auto Operation, class... Args>
  void In(double seconds, Args... args) {
    CallLater(OperationName<Operation>(), seconds, 0, Bound<Operation>(std::move(args)...));
  }
  template <auto Operation>
  void Every(double first, double period) {
    CallLater(OperationName<Operation>(), first, period, Bound<Operation>());
  }
  void In(double seconds, std::string_view name, std::function<void()> call) {
    CallLater(name, seconds, 0, std::move(call));
  }
  template <auto Operation>
  bool IsWaiting() const {
    return IsWaiting(OperationName<Operation>());
  }
  bool IsWaiting(std::string_view name) const;
  /// Takes back all waiting calls of that name.
  template <auto Operation>
  void Cancel() {
    Cancel(OperationName<Operation>());
  }
  void Cancel(std::string_view name);
  void CancelAll();

 private:
  friend class Object;
  friend class World;
  template <class T>
  friend class Child;

  template <class Class, class Result, class... Args>
  static Class* SelfAs(Component* self, Result (Class::*)(Args...)) {
    return static_cast<Class*>(self);
  }
  template <auto Operation, class... Args>
  std::function<void()> Bound(Args... args) {
    return [self = SelfAs(this, Operation), args...] { (self->*Operation)(args...); };
  }
  void CallLater(std::string_view name, double seconds, double period, std::function<void()> call);
  void FollowState();
  void End();

  using Bind = void (*)(void* child, Component& owner);
  std::vector<std::pair<void*, Bind>> m_children;
  const ComponentClass* m_class = nullptr;
  bool m_enabled = true;
  bool m_created = false;
  bool m_running = false;
  bool m_startDue = false;
  bool m_started = false;
  bool m_ended = false;
  uint64_t m_number;  // grows with each component that is made
};

/// A widget or other object below a component's own object, found by name before the component's Created:
/// `Child<Button> m_btnClose{this, "btn_close"};`. A missing one is logged with both names and stays empty.
template <class T>
class Child : public Ref<T> {
 public:
  Child(Component* owner, const char* name) : m_name(name) { owner->m_children.emplace_back(this, &Find); }
  Child(const Child&) = delete;
  Child& operator=(const Child&) = delete;
  using Ref<T>::operator=;

 private:
  static void Find(void* self, Component& owner);
  const char* m_name;
};
