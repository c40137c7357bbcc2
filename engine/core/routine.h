#pragma once
#include <coroutine>
#include <exception>
#include <functional>
#include <memory>
#include <source_location>
#include <string>
#include <type_traits>
#include <utility>

class Component;

/// Something a routine or task waits for. It is asked once in each later frame until it says that it is over.
/// New kinds of waits (a request, a load) derive from it: `co_await HttpWait(...)`.
class Wait {
 public:
  virtual ~Wait() = default;
  virtual bool IsOver() = 0;
  virtual bool IsAtEndOfFrame() const { return false; }

  bool await_ready() const { return false; }
  template <class Promise>
  void await_suspend(std::coroutine_handle<Promise> routine) {
    Suspend(*routine.promise().run, routine);
  }
  void await_resume() const {}

 private:
  void Suspend(struct RoutineRun& run, std::coroutine_handle<> routine);
};

/// One running routine or task with all that it awaits; the scheduler's side, see routine.cpp.
struct RoutineRun;

namespace routine_detail {

/// What routines and tasks have in common.
struct Promise {
  RoutineRun* run = nullptr;
  std::coroutine_handle<> awaiting;  // the coroutine that waits for this one's end
  std::exception_ptr error;
  std::string name;

  struct FinalWait {
    bool await_ready() const noexcept { return false; }
    std::coroutine_handle<> await_suspend(std::coroutine_handle<>) const noexcept {
      return awaiting ? awaiting : std::noop_coroutine();
    }
    void await_resume() const noexcept {}
    std::coroutine_handle<> awaiting;
  };
  FinalWait final_suspend() const noexcept { return {awaiting}; }
  void return_void() const noexcept {}
  void unhandled_exception() noexcept { error = std::current_exception(); }
};

/// "Routine Screen::Reveal(int)" is "Reveal".
std::string ShortFunctionName(std::string_view prettyName);

/// The compiler hands `this` over as a first argument, and a lambda itself, both as references.
template <class First>
constexpr bool IsLambda() {
  using Class = std::remove_cvref_t<First>;
  return requires { &Class::operator(); };
}
template <class First>
constexpr bool IsLambdaWithCaptures() {
  using Class = std::remove_cvref_t<First>;
  if constexpr (IsLambda<First>()) return !std::is_empty_v<Class>;
  return false;
}
template <class First>
constexpr bool MayBeThis() {
  using Class = std::remove_reference_t<First>;
  return std::is_lvalue_reference_v<First> && std::is_class_v<Class> && !std::is_const_v<Class>;
}

}  // namespace routine_detail

/// A course of events over several frames, owned by a component:
///
///     Routine Screen::Reveal(int count) { co_await Seconds(0.5); ... }      StartRoutine(Reveal(3));
///
/// It runs up to its first wait inside the call that starts it, and ends for good when its owner's object is
/// deactivated or destroyed. One routine can await another. Arguments are taken by value, and a lambda with captures
/// can't be one: both would be gone at the first wait.
class [[nodiscard]] Routine {
 public:
  Routine(std::coroutine_handle<> coroutine, routine_detail::Promise* promise)
      : m_coroutine(coroutine), m_promise(promise) {}
  Routine(Routine&& other) noexcept
      : m_coroutine(std::exchange(other.m_coroutine, {})), m_promise(std::exchange(other.m_promise, {})) {}
  Routine& operator=(Routine&&) = delete;
  ~Routine() {
    if (m_coroutine) m_coroutine.destroy();
  }

  // `co_await Other()` runs the other one as a part of this one.
  bool await_ready() const { return false; }
  template <class Promise>
  std::coroutine_handle<> await_suspend(std::coroutine_handle<Promise> routine) {
    m_promise->run = routine.promise().run;
    m_promise->awaiting = routine;
    return m_coroutine;
  }
  void await_resume() const {
    if (m_promise->error) std::rethrow_exception(m_promise->error);
  }

 private:
  friend class RoutineScheduler;
  std::coroutine_handle<> m_coroutine;
  routine_detail::Promise* m_promise;
};

/// Tells of a started routine or task, also after its end. It can be awaited.
class RoutineHandle : public Wait {
 public:
  RoutineHandle() = default;
  explicit RoutineHandle(std::shared_ptr<RoutineRun> run) : m_run(std::move(run)) {}
  bool IsRunning() const;
  void Stop();
  bool IsOver() override { return !IsRunning(); }

 private:
  std::shared_ptr<RoutineRun> m_run;
};

/// A course of events that nobody owns, for waits that outlive objects and scenes. It starts when it is called, waits
/// in real time and keeps `Ref`s, never `this`: only free or static functions can be tasks.
class Task : public RoutineHandle {
 public:
  using RoutineHandle::RoutineHandle;
};

Task BeginTask(std::coroutine_handle<> coroutine, routine_detail::Promise& promise);

// ---- Waits ----

class NextFrame : public Wait {
 public:
  bool IsOver() override { return true; }
};
/// After the cameras have drawn.
class EndOfFrame : public Wait {
 public:
  bool IsOver() override { return true; }
  bool IsAtEndOfFrame() const override { return true; }
};
/// Game time; in a task use RealSeconds. At least until the next frame.
class Seconds : public Wait {
 public:
  explicit Seconds(double seconds);
  bool IsOver() override;

 private:
  double m_end;
};
class RealSeconds : public Wait {
 public:
  explicit RealSeconds(double seconds);
  bool IsOver() override;

 private:
  double m_end;
};
class Until : public Wait {
 public:
  explicit Until(std::function<bool()> condition) : m_condition(std::move(condition)) {}
  bool IsOver() override { return m_condition(); }

 private:
  std::function<bool()> m_condition;
};

// ---- How the compiler makes them ----

template <class First, class... Rest>
struct RoutinePromise : routine_detail::Promise {
  Routine get_return_object(std::source_location where = std::source_location::current()) {
    using namespace routine_detail;
    static_assert(!IsLambdaWithCaptures<First>(), "a lambda with captures can't be a routine: they would be gone");
    static_assert(!std::is_reference_v<First> || IsLambda<First>() || MayBeThis<First>(),
                  "a routine takes its arguments by value");
    static_assert((!std::is_reference_v<Rest> && ...), "a routine takes its arguments by value");
    name = ShortFunctionName(where.function_name());
    return {std::coroutine_handle<RoutinePromise>::from_promise(*this), this};
  }
  std::suspend_always initial_suspend() const noexcept { return {}; }
};

template <class First, class... Rest>
struct TaskPromise : routine_detail::Promise {
  Task get_return_object(std::source_location where = std::source_location::current()) {
    using namespace routine_detail;
    static_assert(!IsLambdaWithCaptures<First>(), "a lambda with captures can't be a task: they would be gone");
    static_assert(!std::is_reference_v<First> || IsLambda<First>(),
                  "a task takes its arguments by value, and can't be a member function");
    static_assert((!std::is_reference_v<Rest> && ...), "a task takes its arguments by value");
    name = ShortFunctionName(where.function_name());
    return BeginTask(std::coroutine_handle<TaskPromise>::from_promise(*this), *this);
  }
  std::suspend_never initial_suspend() const noexcept { return {}; }
};

template <class... Args>
struct std::coroutine_traits<Routine, Args...> {
  using promise_type = RoutinePromise<Args...>;
};
template <>
struct std::coroutine_traits<Routine> {
  using promise_type = RoutinePromise<int>;
};
template <class... Args>
struct std::coroutine_traits<Task, Args...> {
  using promise_type = TaskPromise<Args...>;
};
template <>
struct std::coroutine_traits<Task> {
  using promise_type = TaskPromise<int>;
};
