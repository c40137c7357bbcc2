#pragma once
#include <cstring>
#include <functional>
#include <memory>
#include <vector>

#include "engine/core/log.h"
#include "engine/core/ref.h"

template <class T>
concept MemberFunction = std::is_member_function_pointer_v<T>;

/// Handlers that are told when something happens. A handler is an object with an operation, or a callable that is
/// removed by its token. Added twice, it is called twice. Raising calls the handlers that were there at the start of
/// the raise, without those whose object is gone. Copies of an event start without handlers.
template <class... Args>
class Event {
 public:
  using Token = uint64_t;

  Event() = default;
  Event(const Event&) {}
  Event& operator=(const Event&) { return *this; }

  template <class T, MemberFunction Operation>
  void Add(T* object, Operation operation) {
    Push(Handler(object, operation));
  }
  Token Add(std::function<void(Args...)> call) {
    Handler handler;
    handler.token = ++m_lastToken;
    handler.call = std::move(call);
    Push(std::move(handler));
    return m_lastToken;
  }

  /// Takes off the handler that was added last among equal ones.
  template <class T, MemberFunction Operation>
  void Remove(T* object, Operation operation) {
    Handler wanted(object, operation);
    RemoveLast([&](const Handler& handler) { return handler.IsSame(wanted); });
  }
  void Remove(Token token) {
    RemoveLast([&](const Handler& handler) { return handler.token == token; });
  }

  /// Replaces all handlers by this one.
  template <class T, MemberFunction Operation>
  void Assign(T* object, Operation operation) {
    Clear();
    Add(object, operation);
  }
  Token Assign(std::function<void(Args...)> call) {
    Clear();
    return Add(std::move(call));
  }
  void Clear() { m_handlers.reset(); }

  template <class T, MemberFunction Operation>
  bool Has(T* object, Operation operation) const {
    Handler wanted(object, operation);
    if (m_handlers) {
      for (const Handler& handler : *m_handlers) {
        if (handler.IsSame(wanted)) return true;
      }
    }
    return false;
  }
  bool IsEmpty() const { return !m_handlers || m_handlers->empty(); }

  void operator()(Args... args) const {
    auto handlers = m_handlers;  // handlers may add and remove while they run
    if (!handlers) return;
    for (const Handler& handler : *handlers) {
      if (handler.isTarget && !handler.target.IsAlive()) continue;
      Guarded("event handler", [&] { handler.call(args...); });
    }
  }

 private:
  struct Handler {
    Handler() = default;
    template <class T, MemberFunction Operation>
    Handler(T* object, Operation operation) : address(object) {
      static_assert(sizeof(operation) <= sizeof(code));
      std::memcpy(code, &operation, sizeof(operation));
      if constexpr (std::is_base_of_v<Target, T>) {
        isTarget = true;
        target = object->GetHandle();
      }
      call = [object, operation](Args... args) { (object->*operation)(args...); };
    }
    bool IsSame(const Handler& other) const {
      return address && address == other.address && std::memcmp(code, other.code, sizeof(code)) == 0;
    }

    std::function<void(Args...)> call;
    const void* address = nullptr;
    char code[2 * sizeof(void*)] = {};
    Token token = 0;
    Target::Handle target;
    bool isTarget = false;
  };
  using Handlers = std::vector<Handler>;

  void Push(Handler handler) {
    auto handlers = m_handlers ? std::make_shared<Handlers>(*m_handlers) : std::make_shared<Handlers>();
    handlers->push_back(std::move(handler));
    m_handlers = std::move(handlers);
  }
  template <class Test>
  void RemoveLast(Test test) {
    if (!m_handlers) return;
    for (size_t i = m_handlers->size(); i-- > 0;) {
      if (!test((*m_handlers)[i])) continue;
      auto handlers = std::make_shared<Handlers>(*m_handlers);
      handlers->erase(handlers->begin() + static_cast<std::ptrdiff_t>(i));
      m_handlers = std::move(handlers);
      return;
    }
  }

  std::shared_ptr<const Handlers> m_handlers;
  Token m_lastToken = 0;
};
