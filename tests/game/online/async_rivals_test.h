#pragma once
#include "game/online/qv_leagues.h"
#include "game/online/qv_player.h"
#include "game/online/qv_sessions.h"
#include "tests/game/online/async_account_test.h"

/// Players who fight each other in leagues.
class AsyncRivals : public AsyncAccount {
 protected:
  using Result = Facade::QV_Result_Type;

  AsyncRivals() {
    QV_ServerLayer& settings = QV_ServerLayer::Instance();
    settings.QV_GameID = "kdmarena_android";
    settings.QV_DeviceID = "phone";
    settings.QV_Version = "1.0";
    Note("running", Facade::OnGetRunningLeaguesSuccessEvent);
    Note("not running", Facade::OnGetRunningLeaguesFailureEvent);
    Note("selected", Facade::OnOpponentSelectedSuccessEvent);
    Note("not selected", Facade::OnOpponentSelectedFailureEvent);
    Note("sent", Facade::OnSendSessionSuccessEvent);
    Note("fights", Facade::OnGetSessionsSuccessEvent);
    Note("own row", Facade::OnGetMyGameScoreSuccessEvent);
    Note("first messages", Facade::OnNotificationPollCalledOnce);
  }

  void Login(const std::string& name) {
    facade.Logout();
    Start();  // the clock
    Told([&] { facade.Login(name, Facade::QV_Login_Type::UserName, "t"); }, "in");
  }
  /// Asks for messages as the game does after a login.
  std::vector<std::string> Poll() {
    constexpr int kSeldom = 100'000;  // seconds
    return Told([&] { facade.StartPollingNotifications(kSeldom, "poll"); }, "running");
  }
  void Fight(const std::string& opponent, const QV_Async::SharedLeague& league, Result result, double score) {
    facade.SelectOpponent(opponent, league, "t");
    Report(result, score);
  }
  /// The fight that is prepared.
  void Report(Result result, double score) {
    facade.CurrentSession()->result = result;
    facade.CurrentSession()->from->score = score;
    Told([&] { facade.SendSession(nullptr, "t"); }, "sent");
  }
  void PassDays(int days) {
    Database(DataFolder() / "services.db").Run("UPDATE clock SET offset = offset + ?", days * 86400);
  }
};
