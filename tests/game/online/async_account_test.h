/*
 * Builds on the facade fixture so that a test can start with a player. The facade is started while
 * the members are initialised, and the constructor then notes the login and profile events.
 * Create, Save and Fetch each start one operation and run frames until it is done.
 */
#pragma once
#include "game/utils/json_value.h"
#include "tests/game/online/async_multiplayer_test.h"

/// Players who log in at the local backend.
class AsyncAccount : public AsyncMultiplayerTest {
 protected:
  static constexpr const char* kRefused =
      R"({"status":"error","error":{"code":-7,"code_str":"E_ODD","message":"why"}})";

  // The backend's saved data comes back by event, so the handler keeps it in data, where Fetch
  // waits for it.
  AsyncAccount() {
    Note("created", Facade::OnCreateLoginSuccessEvent);
    Note("not created", Facade::OnCreateLoginFailureEvent);
    Note("in", Facade::OnLoginSuccessEvent);
    Note("not in", Facade::OnLoginFailureEvent);
    Note("profile", Facade::OnGetProfileSuccessEvent);
    Note("no profile", Facade::OnGetProfileFailureEvent);
    Note("updated", Facade::OnUpdateProfileSuccessEvent);
    m_forgetData = Facade::OnGetUserSavedDataSuccessEvent.Add(
        [this](auto&&, const JsonValue& saved, auto&&) { data = saved.ToJson(); });
  }
  ~AsyncAccount() override { Facade::OnGetUserSavedDataSuccessEvent.Remove(m_forgetData); }

  /// The events of operations; each has "success" or "failure" before it.
  std::vector<std::string> Told(const std::function<void()>& call, const std::string& name) {
    std::vector<std::string> lines = AsyncMultiplayerTest::Told(call, name);
    // The filter goes by prefix, so a test's own event noted as "started" would vanish too. It
    // runs after the wait, which still sees these lines.
    std::erase_if(lines, [](const auto& line) {
      return line.starts_with("start") || line.starts_with("stop") || line.starts_with("success") ||
             line.starts_with("failure");
    });
    return lines;
  }
  void Create(const std::string& name) {
    Facade::Account account{.userName = name, .uType = Facade::QV_Username_Type::Custom};
    account.profileData["firstName"] = "Rosa";
    account.profileData["userName"] = name;
    Told([&] { facade.CreateLogin(account, "new"); }, "updated");
  }
  std::string Fetch(const std::string& name) {
    // The last answer must go first, or the wait would end at once and return it.
    data.clear();
    facade.GetUserSavedData(name, {}, "fetch");
    RunFramesUntil([&] { return !data.empty(); });
    return data;
  }
  void Save(Facade::SavedValues values) {
    facade.UpdatePlayerSavedData(values, "save");
    RunFramesUntil([&] { return !Facade::IsBusy(); });
  }

  // Start runs before the constructor's body, when the base already listens for "ready".
  QV_AsyncMultiplayer& facade = (Start(), *Facade::Instance());
  std::string data;

 private:
  uint64_t m_forgetData = 0;
};
