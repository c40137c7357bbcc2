#pragma once
#include <regex>

#include "engine/storage/database.h"
#include "game/backend/backend_settings.h"
#include "game/backend/fn_manager.h"
#include "game/backend/framework/fn_manager_events.h"
#include "tests/game/utils/plugins_and_services.h"

/// The client of the backend with the local one to talk to. A test names the events that it expects, with `Listen`, and
/// finds them in `heard` in their order.
class BackendTest : public PluginsAndServices {
 protected:
  BackendTest() {
    using Global = Fenwright::Events::FNManager;
    manager->app_id = BackendSettings::Get().applicationId;
    manager->secret_key = BackendSettings::Get().secret;
    Listen("network", Global::OnNetworkError);
    Listen("server", Global::OnServerError);
    Listen("locked", Global::OnProfileLockedError);
    Listen("maintenance", Global::OnServerMaintenanceError);
  }
  ~BackendTest() override {
    for (const auto& forget : m_listeners) forget();
    Fenwright::FNManager::User.reset();
  }

  static std::string TextOf(const Fenwright::FNException& error) {
    return fmt::format("{} {} {}", error.err_code, error.err_str, error.err_msg);
  }
  static std::string TextOf(const std::string& text) { return text; }
  static std::string TextOf(int64_t number) { return std::to_string(number); }

  /// Notes the event as "name: payload, payload [tag]", with what `TextOf` knows of the payload.
  template <class... Payload>
  void Listen(const std::string& name, Fenwright::HubEvent<Payload...>& event) {
    const auto token = event.Add([this, name](const Payload&... payload, const std::string& tag) {
      std::string line = name + ":";
      ((line += Described(payload)), ...);
      heard.push_back(line + " [" + tag + "]");
    });
    m_listeners.push_back([&event, token] { event.Remove(token); });
  }

  /// What the backend answers to the next call of that path, in which * stands for anything.
  void Choose(std::string_view path, std::string_view reply, int status = 200) {
    Database(DataFolder() / "services.db")
        .Run("INSERT INTO backend_replies (path, reply, status) VALUES (?, ?, ?)", path, reply, status);
  }
  /// League 4 begins now, and lasts for a day.
  static void StartLeague(std::string_view league = R"({"league_id":"4"})") {
    Database(DataFolder() / "services.db")
        .Run(
            "INSERT INTO leagues VALUES ('4', json_set(?, '$.start_time_timestamp', unixepoch(), "
            "'$.end_time_timestamp', unixepoch() + 86400))",
            league);
  }
  /// The call that got the last chosen reply: "GET /v1/app/1042/timer/current_time?secret_key=***".
  static std::string Sent() {
    Database database(DataFolder() / "services.db");
    Rows rows = database.Query("SELECT request FROM backend_replies WHERE request NOT NULL ORDER BY rowid DESC");
    return rows.Next() ? rows.Text(0) : "";
  }
  /// The same to be read: "storage/username/Rosa/latest?keys=["coins"]", a POST's fields after a blank.
  static std::string SentFields() {
    std::string text = std::regex_replace(Sent(), std::regex("^[A-Z]+ /v1/app/[^/]+/|secret_key=\\*\\*\\*&?"), "");
    for (size_t at = text.find('%'); at != text.npos; at = text.find('%', at + 1)) {
      text.replace(at, 3, 1, static_cast<char>(std::stoi(text.substr(at + 1, 2), nullptr, 16)));
    }
    return text;
  }
  void WaitForEvents(size_t count) {
    RunFramesUntil([&] { return heard.size() >= count; });
  }
  /// The last of so many events that the call leads to.
  std::string After(const std::function<void()>& call, size_t count = 1) {
    heard.clear();
    call();
    WaitForEvents(count);
    return heard.empty() ? "" : heard.back();
  }

  std::vector<std::string> heard;
  Fenwright::FNManager* const manager = Object::Make("FNManager")->Add<Fenwright::FNManager>();

 private:
  template <class T>
  static std::string Described(const T& value) {
    if constexpr (requires { TextOf(value); }) {
      return " " + TextOf(value);
    } else {
      return "";
    }
  }

  std::vector<std::function<void()>> m_listeners;
};
