#pragma once
#include <deque>
#include <functional>
#include <optional>
#include <utility>

#include "device/later.h"

/// Something the phone, or a company behind it, is asked for and answers later: dialogs, permissions, the store, ads,
/// log-ins. Every answer comes on the main thread in a later frame, and each request gets exactly one.
///
/// Who answers is a rule, which the service brings along. A rule that gives nothing leaves the request open until the
/// player, or a test, answers it. Tests choose the outcome with `AnswerWith` and read what was asked in `Requests`:
///
///     Permissions::Questions().AnswerWith(PermissionAnswer::Denied);
template <class Request, class Answer>
class PhoneService {
 public:
  using Rule = std::function<std::optional<Answer>(const Request&)>;
  using Callback = std::function<void(const Answer&)>;
  static constexpr size_t kRemembered = 100;

  explicit PhoneService(Rule rule) : m_rule(std::move(rule)) {}

  void Ask(Request request, Callback callback) {
    m_requests.push_back(request);
    if (m_requests.size() > kRemembered) m_requests.pop_front();
    if (const std::optional<Answer> answer = m_rule(request)) {
      AnswerLater(std::move(callback), *answer);
    } else {
      m_open.push_back({std::move(request), std::move(callback)});
    }
  }

  /// The last ones that were asked for, also those that were answered long ago.
  const std::deque<Request>& Requests() const { return m_requests; }

  // ---- Answers ----
  void AnswerWith(Rule rule) { m_rule = std::move(rule); }
  void AnswerWith(const Answer& answer) {
    m_rule = [answer](const Request&) { return answer; };
  }
  /// From now on requests stay open.
  void LeaveOpen() {
    m_rule = [](const Request&) { return std::nullopt; };
  }

  /// The open requests, the oldest one first.
  size_t OpenCount() const { return m_open.size(); }
  const Request& OpenAt(size_t index) const { return m_open.at(index).request; }
  void AnswerAt(size_t index, const Answer& answer) {
    AnswerLater(std::move(m_open.at(index).callback), answer);
    m_open.erase(m_open.begin() + static_cast<std::ptrdiff_t>(index));
  }
  void AnswerOldest(const Answer& answer) { AnswerAt(0, answer); }
  void AnswerNewest(const Answer& answer) { AnswerAt(m_open.size() - 1, answer); }

 private:
  struct Open {
    Request request;
    Callback callback;
  };
  static void AnswerLater(Callback callback, const Answer& answer) {
    if (callback) InLaterFrame([callback = std::move(callback), answer] { callback(answer); });
  }

  Rule m_rule;
  std::deque<Request> m_requests;
  std::deque<Open> m_open;
};
