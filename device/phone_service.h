#pragma once
#include <deque>
#include <functional>
#include <memory>
#include <optional>
#include <utility>

#include "device/later.h"
#include "engine/core/routine.h"

/// Something the phone, or a company behind it, is asked for and answers later: dialogs, the store, ads, log-ins. Each
/// request gets one answer, on the main thread in a later frame. One service is one static object.
///
/// A rule, which the service brings along, gives the answers. Where it gives none, the request stays open until the
/// player or a test answers it. Tests choose the outcome and read what was asked:
///
///     Dialogs().AnswerWith(DialogButton::NEGATIVE);
///     EXPECT_EQ(Dialogs().Requests().back().message, "Quit?");
template <class Request, class Answer>
class PhoneService {
 public:
  using Rule = std::function<std::optional<Answer>(const Request&)>;
  using Callback = std::function<void(const Answer&)>;
  /// Whose turn it is when several are open.
  enum class Turn { Oldest, Newest };

  explicit PhoneService(Rule rule, Turn turn = Turn::Oldest) : m_rule(std::move(rule)), m_turn(turn) {}
  PhoneService(const PhoneService&) = delete;
  PhoneService& operator=(const PhoneService&) = delete;

  void Ask(Request request, Callback callback) {
    m_requests.push_back(request);
    if (m_requests.size() > kRemembered) m_requests.pop_front();
    m_open.push_back({std::move(request), std::move(callback)});
    InLaterFrame([this] { FollowRule(); });
  }
  /// The last requests, answered or not.
  const std::deque<Request>& Requests() const { return m_requests; }

  /// From now on, and for what is open.
  void AnswerWith(Rule rule) {
    m_rule = std::move(rule);
    for (size_t i = 0; i < m_open.size(); ++i) InLaterFrame([this] { FollowRule(); });
  }
  void AnswerWith(const Answer& answer) {
    AnswerWith([answer](const Request&) { return answer; });
  }
  /// Requests stay open until `AnswerNext`.
  void AnswerByHand() {
    m_rule = [](const Request&) { return std::nullopt; };
  }

  /// The open request whose turn it is, or none.
  const Request* Next() const { return m_open.empty() ? nullptr : &m_open[NextIndex()].request; }
  void AnswerNext(const Answer& answer) {
    if (m_open.empty()) return;
    InLaterFrame([callback = Take(NextIndex()), answer] { Call(callback, answer); });
  }

 private:
  static constexpr size_t kRemembered = 100;
  struct Open {
    Request request;
    Callback callback;
  };

  size_t NextIndex() const { return m_turn == Turn::Oldest ? 0 : m_open.size() - 1; }
  Callback Take(size_t index) {
    Callback callback = std::move(m_open[index].callback);
    m_open.erase(m_open.begin() + static_cast<std::ptrdiff_t>(index));
    return callback;
  }
  static void Call(const Callback& callback, const Answer& answer) {
    if (callback) callback(answer);
  }
  /// Answers the first one for which there is a rule.
  void FollowRule() {
    for (size_t i = 0; i < m_open.size(); ++i) {
      const size_t index = m_turn == Turn::Oldest ? i : m_open.size() - 1 - i;
      const std::optional<Answer> answer = m_rule(m_open[index].request);
      if (answer) return Call(Take(index), *answer);
    }
  }

  Rule m_rule;
  Turn m_turn;
  std::deque<Request> m_requests;
  std::deque<Open> m_open;
};

/// The answer, for routines and tasks: `const bool isGiven = co_await AnswerOf(Consents(), {.age = 16});`
template <class Request, class Answer>
class AnswerOf : public Wait {
 public:
  AnswerOf(PhoneService<Request, Answer>& service, std::type_identity_t<Request> request) {
    service.Ask(std::move(request), [answer = m_answer](const Answer& given) { *answer = given; });
  }
  bool IsOver() override { return m_answer->has_value(); }
  Answer await_resume() const { return **m_answer; }

 private:
  std::shared_ptr<std::optional<Answer>> m_answer = std::make_shared<std::optional<Answer>>();
};
