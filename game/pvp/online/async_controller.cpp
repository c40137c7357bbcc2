#include "game/pvp/online/async_controller.h"

#include <algorithm>

#include "game/menu/screen_calls.h"
#include "game/online/globals_online.h"
#include "game/pvp/pvp_tags.h"
#include "game/pvp/screens/pvp_screen_names.h"
#include "game/pvp/screens/pvp_ui_controller.h"
#include "game/state/upper_game.h"

static const RegisterComponent<AsyncController> s_class;

using enum ePopupType;

namespace {

constexpr double kWaitEnd = 0.5;  // seconds: the next request may follow

/// When these fail, nothing is lost: the player goes on, or their own failure tells him.
constexpr std::string_view kSilentTags[] = {
    PVPTags::GET_USERS,       PVPTags::GET_LEAGUES, PVPTags::GET_LEADERBOARD,   PVPTags::UPDATE_PROFILESCORES,
    PVPTags::LINK_FB_ACCOUNT, PVPTags::LOGIN,       PVPTags::SEARCH_FB_PROFILE, PVPTags::GET_SESSIONS,
    PVPTags::CREATE_LOGIN};

}  // namespace

// ---- Start and end ----

void AsyncController::Init() {
  Globals::QV_AsyncConfigureSettings();
  Facade::Init();
}

void AsyncController::UploadProgressionData() { UpperGame::UploadProgressionData(); }

void AsyncController::Describe(Members& m) { m("dontShowCommonLoading", dontShowCommonLoading); }

void AsyncController::Enabled() {
  PvPData::Instance().bIsAsyncControllerOn = true;
  RegisterEventHandlers();
}

void AsyncController::Disabled() {
  PvPData::Instance().bIsAsyncControllerOn = false;
  UnRegisterEventHandlers();
}

template <class Visitor>
void AsyncController::VisitEvents(const Visitor& visit) {
  using Self = AsyncController;
  visit(Facade::OnNetworkFailureEvent, &Self::HandleConnectionLoss);
  visit(Facade::OnServerErrorEvent, &Self::HandleConnectionLoss);
  visit(Facade::OnServerUnderMaintenanceEvent, &Self::OnServerUnderMaintenanceEvent);
  visit(Facade::OnFailureEvent, &Self::OnFailureEvent);
  visit(Facade::OnStartIndicatorEvent, &Self::OnStartIndicatorEvent);
  visit(Facade::OnStopIndicatorEvent, &Self::OnStopIndicatorEvent);
  visit(Facade::OnGetRunningLeaguesFailureEvent, &Self::OnGetRunningLeaguesFailureEvent);
  visit(Facade::OnGetRunningLeaguesSuccessEvent, &Self::OnGetRunningLeaguesSuccessEvent);
  visit(Facade::OnLeaguesCompletedEvent, &Self::OnLeaguesCompletedEvent);
  visit(Facade::OnLinkAccountSuccessEvent, &Self::OnLinkAccountSuccessEvent);
  visit(Facade::OnLinkAccountFailureEvent, &Self::OnLinkAccountFailureEvent);
  visit(Facade::OnSendSessionSuccessEvent, &Self::OnSendSessionSuccessEvent);
  visit(Facade::OnSendSessionFailureEvent, &Self::OnSendSessionFailureEvent);
  visit(Facade::OnGetNearByGameScoresSuccessEvent, &Self::OnGetNearByGameScoresSuccessEvent);
  visit(Facade::OnGetNearByGameScoresFailureEvent, &Self::OnGetNearByGameScoresFailureEvent);
  visit(Facade::OnCanProcessLeagueRewards, &Self::OnCanProcessLeagueRewards);
  visit(Facade::OnGetMyGameScoreSuccessEvent, &Self::OnGetMyGameScoreSuccessEvent);
  visit(Facade::OnGetMyGameScoreFailureEvent, &Self::OnGetMyGameScoreFailureEvent);
  visit(Facade::OnGetLeagueInfoSuccessEvent, &Self::OnGetLeagueInfoSuccessEvent);
  visit(Facade::OnGetLeagueInfoFailureEvent, &Self::OnGetLeagueInfoFailureEvent);
  visit(Facade::OnGetFutureLeaguesFailureEvent, &Self::OnGetFutureLeaguesFailureEvent);
  visit(Facade::OnGetFutureLeaguesSuccessEvent, &Self::OnGetFutureLeaguesSuccessEvent);
  visit(Facade::OnLeagueStatusChangedEvent, &Self::OnLeagueStatusChangedEvent);
  visit(OpponentSearch::Instance().OnEnded, &Self::OnOpponentSearchEnded);
}

void AsyncController::RegisterEventHandlers() {
  VisitEvents([this](auto& event, auto handler) { event.Add(this, handler); });
  // The menu's login still listens to these. It takes them back before it asks for anything itself.
  Facade::OnAsyncSuccessEvent.Assign(this, &AsyncController::OnAsyncSuccessEvent);
  Facade::OnAsyncFailedEvent.Assign(this, &AsyncController::OnAsyncFailedEvent);
  Facade::OnCreateLoginSuccessEvent.Clear();
  Facade::OnCreateLoginFailureEvent.Assign(this, &AsyncController::OnCreateLoginFailureEvent);
  Facade::OnLoginSuccessEvent.Assign(this, &AsyncController::OnLoginSuccessEvent);
  Facade::OnLoginFailureEvent.Assign(this, &AsyncController::OnLoginFailureEvent);
  Facade::OnSearchProfilesSuccessEvent.Assign(this, &AsyncController::OnSearchProfilesSuccessEvent);
  Facade::OnSearchProfilesFailureEvent.Assign(this, &AsyncController::OnSearchProfilesFailureEvent);
}

void AsyncController::UnRegisterEventHandlers() {
  if (Facade::IsInitialized()) Facade::Instance()->StopPollingNotifications();
  VisitEvents([this](auto& event, auto handler) { event.Remove(this, handler); });
  Facade::OnAsyncSuccessEvent.Remove(this, &AsyncController::OnAsyncSuccessEvent);
  Facade::OnAsyncFailedEvent.Remove(this, &AsyncController::OnAsyncFailedEvent);
  Facade::OnCreateLoginFailureEvent.Remove(this, &AsyncController::OnCreateLoginFailureEvent);
  Facade::OnLoginSuccessEvent.Remove(this, &AsyncController::OnLoginSuccessEvent);
  Facade::OnLoginFailureEvent.Remove(this, &AsyncController::OnLoginFailureEvent);
  Facade::OnSearchProfilesSuccessEvent.Remove(this, &AsyncController::OnSearchProfilesSuccessEvent);
  Facade::OnSearchProfilesFailureEvent.Remove(this, &AsyncController::OnSearchProfilesFailureEvent);
}

// ---- Failures ----

PVPUIController* AsyncController::Ui() { return PVPUIController::Find(); }

bool AsyncController::IsShown(const char* screenName) {
  return Ui() && Ui()->HasOpenScreen() && Ui()->CurrentScreenName() == screenName;
}

/// No answer came. Until the first screen is open the player has to know of everything that keeps it away.
void AsyncController::HandleConnectionLoss(int code, const std::string& message, const std::string& tag) {
  OnGetNearByGameScoresFailureEvent(code, message, tag);
  const bool isLinking = tag == PVPTags::SEARCH_FB_PROFILE || tag == PVPTags::LINK_FB_ACCOUNT;
  if (isLinking && Facade::IsInitialized()) {
    m_search = Search::None;
    return LoginAgain();
  }
  if (tag == PVPTags::RESULT_SESSION_DATA) {
    m_report.clear();
    if (IsShown(PVPScreenNames::PVP_RESULT_SCREEN)) ScreenCalls::Call("PVPResultScreen", "ShowSessionDataOffLinePopUp");
    return;
  }
  const bool isOfPast =
      tag == PVPTags::GET_MY_INFO_COMPLEATED_LEAGUES || tag == PVPTags::GET_MY_GAMESCORE_COMPLETED_LEAGUES;
  if (isOfPast && IsShown(PVPScreenNames::PVP_LEAGUE_SELECTION_SCREEN)) {
    RefreshLeagueList();  // back to those that run: without the others the page would say that there are none
    ScreenCalls::Tell("warning_title", "no_internet_msg");
  }
  const bool isSilent = std::ranges::find(kSilentTags, tag) != std::end(kSilentTags);
  if (!Ui() || (Ui()->HasOpenScreen() && (isSilent || bIsAyncPluginReady))) return;
  HidePleaseWait();
  Ui()->OnInternetConnectivityLoss();
}

void AsyncController::OnServerUnderMaintenanceEvent(const std::string&, const std::string& tag) {
  if (tag == PVPTags::RESULT_SESSION_DATA) m_report.clear();
  if (!Ui()) return;
  HidePleaseWait();
  Ui()->OnServerUnderMaintainenceGeneric();
}

// ---- Waiting ----

void AsyncController::OnStartIndicatorEvent() {
  bStartIndicator = true;
  if (!dontShowCommonLoading) ShowPleaseWait();
}

void AsyncController::OnStopIndicatorEvent() {
  bStartIndicator = false;
  if (!std::exchange(dontShowCommonLoading, false)) In<&AsyncController::HidePleaseWait>(kWaitEnd);
}

void AsyncController::ShowPleaseWait() {
  if (Ui()) Ui()->ShowCustomPopUp(PLEASE_WAIT_POPUP);
}

void AsyncController::HidePleaseWait() {
  if (Ui() && !bStartIndicator) Ui()->HideCustomPopUp(PLEASE_WAIT_POPUP);
}
