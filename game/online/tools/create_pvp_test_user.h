#pragma once
#include "engine/core/component.h"
#include "engine/render/debug_gui.h"
#include "game/online/qv_async_multiplayer.h"
#include "game/online/tools/listening.h"

/// Fills the online services with players whom others can meet in the leagues. For each bot of its list it makes an
/// account and sends a won fight in the league that the developer picks for the first one. `./run --scene test_users`.
class CreatePVPTestUser final : public Component, public DebugScreen {
 public:
  struct userInfoWithScore {
    std::shared_ptr<QV_Async::QV_User> userObj;
    int iScore = 0;  ///< of its fight
  };
  /// The bots of that text, which content/QV_AsyncRes/CreateBots/bots.txt explains.
  static std::vector<userInfoWithScore> ReadUserData(std::string_view text);

  bool bSandbox = true;  ///< else they go to the players' own services

  void Enabled() override;
  void Start() override;
  void Disabled() override { m_listening.End(); }
  void DrawDebug() override;
  void Describe(Members& m) override;

 private:
  using Facade = QV_AsyncMultiplayer;

  void CreateUser();
  void Fight(const std::shared_ptr<QV_Async::QV_User>& opponent);
  void SendResult();
  void PickLeague(const std::shared_ptr<QV_Async::QV_League>& picked);

  void OnCreateLoginFailureEvent(int code, const std::string& message);
  void OnGetRunningLeaguesSuccessEvent(const Facade::Many<QV_Async::QV_League>& leagues);
  void OnLoginSuccessEvent();
  void OnSendSessionSuccessEvent();

  Listening m_listening;
  std::vector<userInfoWithScore> userInfo;
  size_t currentUserNo = 0;
  std::string username;
  Facade::Many<QV_Async::QV_League> LeagueList;  ///< to pick one of
  std::shared_ptr<QV_Async::QV_League> league;   ///< the picked one
  bool firstTimeCall = true;                     ///< no leagues have come yet
};
