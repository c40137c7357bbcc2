#pragma once
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/component.h"
#include "game/online/qv_async_multiplayer.h"
#include "game/pvp/opponent_search.h"
#include "game/pvp/pvp_data.h"
#include "game/pvp/pvp_result.h"

class PVPUIController;

/// Brings the scene of the leagues online, as `QV_AsyncMultiplayer` is the game's way there: logs the player in,
/// fetches his leagues and his row in each, and then opens the first screen. While the scene is open it shows the
/// opponents that were found, reports his series, and pays what leagues owe him that are over; outside, an observer
/// keeps watch. The screens of the leagues call it, and read in `PvPData` what has come. Main thread only.
class AsyncController final : public Component {
 public:
  using Facade = QV_AsyncMultiplayer;
  using League = PvPData::League;

  /// Null outside the scene of the leagues.
  static AsyncController* Instance() { return s_instance; }

  /// Starts the way to the first screen; the answers may come inside this call. Also to try it again.
  void Init();
  void UploadProgressionData();

  // ---- Social network (async_login.cpp) ----
  /// Logs in there, and links the player's account with that person.
  void OnFBLink();
  static void FBLogout();
  /// That person has another account here, so he was logged out there again. The list of leagues tells it, and clears
  /// it.
  static inline bool isFBlinked = false;

  // ---- Leagues (async_leagues.cpp) ----
  /// The player enters it.
  void SelectLeague(const League& league);
  /// Fetches what is missing of those that are over, and calls "ShowCompletedLeagues" of the list of leagues.
  void FetchCompletedLeagues();
  /// Fetches the ranking around the player, and opens the popup with the league's rewards; without an answer, too.
  void ViewRewards(const League& league);
  // For that popup.
  League ViewedLeague() const { return m_viewedLeague; }
  const std::shared_ptr<QV_Async::QV_GameScores>& ViewedScores() const { return m_objGameScore; }

  // ---- Results (async_series.cpp) ----
  /// Reports all series that the backend is still to count, one after the other. While one is on its way this does
  /// nothing. When one fails, the result screen's "ShowSessionDataOffLinePopUp" is called.
  void SendSessionData();
  /// The player wants to try it again. His streak may not have got there either.
  void SendSessionData_Retry() { SendSessionData(); }
  /// What the last one has brought, for the result screen's "ShowMileStoneReward"; it is paid already.
  const std::optional<PvPResult::MilestoneReward>& MileStoneReward() const { return m_milestone; }

  void Describe(Members& m) override;
  void Created() override { s_instance = this; }
  void Enabled() override;
  void LateUpdate() override;
  void Disabled() override;

 private:
  template <class T>
  using One = Facade::One<T>;
  template <class T>
  using Many = Facade::Many<T>;
  using Status = Facade::QV_LeagueStatus;

  void RegisterEventHandlers();
  void UnRegisterEventHandlers();
  /// Calls `visit(event, handler)` for each event that this controller listens to beside others.
  template <class Visitor>
  void VisitEvents(const Visitor& visit);

  // ---- Failures and waiting ----
  static PVPUIController* Ui();
  /// It is the screen that the player sees.
  static bool IsShown(const char* screenName);
  /// No answer came, and the next request would get none either.
  static bool IsConnectionLost(int code) { return code == -10 || code == -20; }
  void HandleConnectionLoss(int code, const std::string& message, const std::string& tag);
  void OnServerUnderMaintenanceEvent(const std::string& message, const std::string& tag);
  void OnStartIndicatorEvent();
  void OnStopIndicatorEvent();
  void ShowPleaseWait();
  void HidePleaseWait();

  // ---- Login ----
  using Logins = Many<QV_Async::QV_Login>;
  using Player = One<QV_Async::QV_Player>;
  enum class Search { None, BySocialId, ByDevice };
  void OnAsyncSuccessEvent(double seconds, const std::string& tag);
  void OnAsyncFailedEvent(int code, const std::string& message, const std::string& tag);
  void SearchProfiles(Search search);
  void OnSearchProfilesSuccessEvent(const Logins& found, const std::string& tag);
  void OnSearchProfilesFailureEvent(int code, const std::string& message, const std::string& tag);
  void CheckSocialCondition(const Logins& found);
  void LogInAs(const Logins& found, bool isSocial);
  void CreateLogin(Facade::QV_Username_Type type);
  void OnCreateLoginFailureEvent(int code, const std::string& message, const std::string& tag);
  void OnLoginSuccessEvent(const Player& player, const std::string& tag);
  void OnLoginFailureEvent(int code, const std::string& message, const std::string& tag);
  void OnFailureEvent(const Fenwright::FNException& exception, const std::string& tag);
  void GoOnWithoutMessages();
  void OnLinkAccountSuccessEvent(Facade::QV_Login_Type type, const std::string& tag);
  void OnLinkAccountFailureEvent(int code, const std::string& message, const std::string& tag);
  void LoginAgain();
  void EndWithoutLogin();

  // ---- Leagues ----
  using Leagues = One<QV_Async::QV_Leagues>;
  using LeagueList = Many<QV_Async::QV_League>;
  using Row = One<QV_Async::QV_GameScore>;
  static const LeagueList& RunningLeagues();
  void OnGetRunningLeaguesSuccessEvent(const Leagues& all, const LeagueList& running, const std::string& tag);
  void OnGetRunningLeaguesFailureEvent(int code, const std::string& message, const std::string& tag);
  void OnGetFutureLeaguesSuccessEvent(const Leagues& all, const LeagueList& upcoming, const std::string& tag);
  void OnGetFutureLeaguesFailureEvent(int code, const std::string& message, const std::string& tag);
  bool EndWithoutLeagues(int code);
  static void DropStartedLeagues();
  void AskForOwnRows(const std::string& tag);
  void AskForRunningRow(size_t from);
  void Land();
  static void RefreshLeagueList();
  void AskForCompletedLeague(int from);
  void AskForCompletedRow(int from);
  static void ShowCompletedLeagues();
  void OnGetLeagueInfoSuccessEvent(const League& league, const std::string& tag);
  void OnGetLeagueInfoFailureEvent(int code, const std::string& message, const std::string& tag);
  void OnGetMyGameScoreSuccessEvent(const Row& row, const std::string& tag);
  void OnGetMyGameScoreFailureEvent(int code, const std::string& message, const std::string& tag);
  void OnGetNearByGameScoresSuccessEvent(const One<QV_Async::QV_GameScores>& scores, const std::string& tag);
  void OnGetNearByGameScoresFailureEvent(int code, const std::string& message, const std::string& tag);
  void ShowRewardsWithoutRanking();
  void OnLeaguesCompletedEvent(const Leagues& all, const LeagueList& over, const std::string& tag);
  void OnLeagueStatusChangedEvent(const League& league, Status before, Status now, const std::string& tag);
  void OnCanProcessLeagueRewards(const Many<QV_Async::QV_LeagueRewardData>& records);

  // ---- Opponents and results ----
  void OnOpponentSearchEnded(const OpponentSearch::Bill* bill);
  bool SendNextReport();
  static void DropReport(const std::string& id);
  static void AskForScore(const League& league);
  void OnSendSessionSuccessEvent(const One<QV_Async::QV_Session>& session, int place, const std::string& tag);
  void OnSendSessionFailureEvent(int code, const std::string& message, const std::string& tag);

  static inline Ref<AsyncController> s_instance;

  bool dontShowCommonLoading = false;  ///< the scene keeps the first "please wait" away
  bool bStartIndicator = false;        ///< the player waits for an answer
  bool bIsAyncPluginReady = false;     ///< his running leagues are known

  Search m_search = Search::None;  ///< the one on its way
  bool m_isPolling = false;
  bool m_isLinkTried = false;  ///< in this visit
  Logins ValidLoginDetails;    ///< the player's own among those of the last search

  size_t iFetchedGameScoreCnt = 0;  ///< the running league whose row is being asked for
  int m_completedRow = 0;           ///< the same in `PvPData::CompletedLeagueInfo`
  League m_viewedLeague;
  One<QV_Async::QV_GameScores> m_objGameScore;
  /// Leagues whose end the game sees to itself, with the tags for their details. They are asked for one by one.
  std::map<std::string, std::string> leagueInfoDict;
  bool m_mayHaveSuccessor = false;      ///< a league has ended of which no message tells
  double checkLeagueInfoTimestamp = 0;  ///< real seconds

  std::string m_report;  ///< id of the series that is being reported
  std::optional<PvPResult::MilestoneReward> m_milestone;
};
