#pragma once
#include <algorithm>
#include <optional>
#include <string>
#include <utility>
#include <vector>

/// What the facade remembers of requests until their answers come. An answer is known by its tag alone; of requests
/// with the same tag the first is answered first.
template <class T>
class SentRequests {
 public:
  void Add(const std::string& tag, T request) { m_sent.emplace_back(tag, std::move(request)); }
  /// Nothing for an answer that nobody waits for any more.
  std::optional<T> Take(const std::string& tag) {
    const auto found = std::ranges::find(m_sent, tag, &Sent::first);
    if (found == m_sent.end()) return std::nullopt;
    std::optional<T> request = std::move(found->second);
    m_sent.erase(found);
    return request;
  }
  template <class Test>
  bool HasAny(Test test) const {
    return std::ranges::any_of(m_sent, test, &Sent::second);
  }
  void Clear() { m_sent.clear(); }

 private:
  using Sent = std::pair<std::string, T>;
  std::vector<Sent> m_sent;
};
