#pragma once
#include <atomic>
#include <cstdint>
#include <stdexcept>
#include <type_traits>

/// Base of everything that scenes make and destroy (objects and components). It owns a numbered slot; when the
/// target is destroyed the slot's generation moves on, and every `Ref` to it tests as empty.
class Target {
 public:
  /// A slot number with the generation it had when the handle was taken. Any thread may copy and test it.
  struct Handle {
    uint32_t slot = 0;
    uint32_t generation = 0;
    bool IsAlive() const;
  };

  Target();
  virtual ~Target();
  Target(const Target&) = delete;
  Target& operator=(const Target&) = delete;

  Handle GetHandle() const { return m_handle; }

 protected:
  /// Empties all references now, before the memory goes.
  void Expire();

 private:
  Handle m_handle;
};

/// Thrown by `->` on an empty reference: a missing widget costs one handler, not the game.
struct EmptyRef : std::runtime_error {
  explicit EmptyRef(const char* type);
};

/// A reference to an object, a component or an interface of a component. It tests as empty once its target is
/// destroyed. Every reference that outlives a call is a `Ref`; plain pointers only live inside a call.
template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* target) : m_target(target) {
    if (!target) return;
    if constexpr (std::is_base_of_v<Target, T>) {
      m_handle = target->GetHandle();
    } else if (auto* base = dynamic_cast<const Target*>(target)) {
      m_handle = base->GetHandle();
    }
  }
  template <class U>
    requires std::is_convertible_v<U*, T*>
  Ref(const Ref<U>& other) : m_target(other.m_target), m_handle(other.m_handle) {}

  T* Get() const { return m_handle.IsAlive() ? m_target : nullptr; }
  T* operator->() const {
    if (T* target = Get()) return target;
    throw EmptyRef(__PRETTY_FUNCTION__);
  }
  T& operator*() const { return *operator->(); }
  explicit operator bool() const { return Get() != nullptr; }
  operator T*() const { return Get(); }

 private:
  template <class U>
  friend class Ref;
  T* m_target = nullptr;
  Target::Handle m_handle;
};
