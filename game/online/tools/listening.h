#pragma once
#include <functional>
#include <type_traits>
#include <vector>

#include "engine/core/event.h"

/// What somebody hears of many events, until he ends it for all of them together.
class Listening {
 public:
  Listening() = default;
  ~Listening() { End(); }
  Listening(const Listening&) = delete;
  Listening& operator=(const Listening&) = delete;

  template <class... Args>
  void To(Event<Args...>& event, std::type_identity_t<std::function<void(Args...)>> call) {
    const auto token = event.Add(std::move(call));
    m_ends.push_back([&event, token] { event.Remove(token); });
  }
  void End() {
    for (const auto& end : m_ends) end();
    m_ends.clear();
  }

 private:
  std::vector<std::function<void()>> m_ends;
};
