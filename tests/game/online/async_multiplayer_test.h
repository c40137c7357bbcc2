/*
 * Turns what the facade reports through its events into lines of text that a test can compare.
 * Note subscribes to an event and remembers how to unsubscribe, and Told makes a call, runs frames
 * and hands back the lines that came.
 */
#pragma once
#include "game/online/qv_async_multiplayer.h"
#include "tests/game/backend/backend_test.h"

/// The facade with the local backend to talk to. What it tells stands in `told` as "name: payload [tag]".
class AsyncMultiplayerTest : public BackendTest {
 protected:
  using Facade = QV_AsyncMultiplayer;

  AsyncMultiplayerTest() {
    Note("start", Facade::OnStartIndicatorEvent);
    Note("stop", Facade::OnStopIndicatorEvent);
    Note("success", Facade::OnSuccessEvent);
    Note("failure", Facade::OnFailureEvent);
    Note("no network", Facade::OnNetworkFailureEvent);
    Note("server error", Facade::OnServerErrorEvent);
    Note("locked", Facade::OnUserLockedEvent);
    Note("maintenance", Facade::OnServerUnderMaintenanceEvent);
    Note("ready", Facade::OnAsyncSuccessEvent);
    Note("not ready", Facade::OnAsyncFailedEvent);
  }
  ~AsyncMultiplayerTest() override {
    for (const auto& forget : m_forget) forget();
  }

  template <class... Args>
  void Note(const std::string& name, Event<Args...>& event) {
    // The payload is put together from left to right, so -7, "E_ODD" and "t" noted as "not in"
    // give "not in: -7[E_ODD][t]". Types without a text of their own add nothing.
    const auto token = event.Add([this, name](Args... args) { told.push_back(name + (": " + ... + Shown(args))); });
    // The event is kept by reference and must outlive the test.
    m_forget.push_back([&event, token] { event.Remove(token); });
  }
  /// What is told until the event of that name has come and nobody waits any more.
  std::vector<std::string> Told(const std::function<void()>& call, const std::string& name) {
    // An empty name matches whichever line comes, but the wait goes on while the facade is busy.
    // If the named event doesn't come, the condition is never met.
    told.clear();
    call();
    RunFramesUntil([&] {
      return !Facade::IsBusy() && std::ranges::any_of(told, [&](const auto& line) { return line.starts_with(name); });
    });
    return std::exchange(told, {});
  }
  void Start() {
    Told([] { Facade::Init(); }, "ready");
  }

  std::vector<std::string> told;

 private:
  static std::string Shown(const std::string& text) { return "[" + text + "]"; }
  static std::string Shown(int code) { return std::to_string(code); }
  static std::string Shown(int64_t number) { return std::to_string(number); }
  static std::string Shown(double) { return ""; }
  static std::string Shown(const Fenwright::FNException&) { return ""; }
  template <class T>
  static std::string Shown(const T&) {
    return "";
  }

  std::vector<std::function<void()>> m_forget;
};
