// How each request to the backend begins and ends: the gate, the count for the busy indicator, the events that all
// answers share, and the errors that concern every request.
#include <algorithm>

#include "game/backend/leagues/fn_league.h"
#include "game/backend/leagues/leaderboards.h"
#include "game/backend/notifications/notifications.h"
#include "game/backend/player/user_profile.h"
#include "game/backend/social/gifts.h"
#include "game/backend/social/social_graph.h"
#include "game/backend/timer.h"
#include "game/online/qv_friends.h"
#include "game/online/qv_player.h"

namespace Hub = Fenwright::Events;
using Fenwright::HubEvent;

bool QV_AsyncMultiplayer::InitialCheck(const std::string& tag, bool bIgnoreRequestCount) {
  if (!IsNetworkAvailable()) {
    OnNetworkFailureEvent(-10, "No network connection available.", tag);
    return false;
  }
  if (!bIgnoreRequestCount) {
    s_counted.push_back(tag);
    if (RequestCount() == 1 && !DisableIndicatorEvent) OnStartIndicatorEvent();
  }
  Log(fmt::format("apiCount := {}", ++s_apiCount));
  return true;
}

/// What the game asks by itself isn't counted, and its answers find no tag here.
void QV_AsyncMultiplayer::CountBack(const std::string& tag) {
  const auto counted = std::ranges::find(s_counted, tag);
  if (counted == s_counted.end()) return;
  s_counted.erase(counted);
  if (!IsBusy() && !DisableIndicatorEvent) OnStopIndicatorEvent();
}

void QV_AsyncMultiplayer::OnSuccess(const std::string& tag, bool bIgnoreRequestCount) {
  if (!bIgnoreRequestCount) CountBack(tag);
  Log("OnSuccess  tag " + tag);
  OnSuccessEvent(tag);
}

void QV_AsyncMultiplayer::OnFaliure(const FNException& exception, const std::string& tag, bool bIgnoreRequestCount) {
  if (!bIgnoreRequestCount) CountBack(tag);
  const bool isConnectionLost =
      exception.err_code == 0 && exception.err_str.find("Connection Error") != std::string::npos;
  Log(fmt::format("OnFaliure {} {} tag {}", isConnectionLost ? 1 : exception.err_code, exception.err_str, tag),
      QV_ExternDeclarations::LogType::Error);
  OnFailureEvent(exception, tag);
}

/// No answer came, and none comes any more. Many calls have no tag, so that it alone doesn't tell which one this was.
/// Answers whether the player has waited for it.
bool QV_AsyncMultiplayer::EndUnanswered(const FNException& exception, const std::string& tag) {
  const auto isOf = [&](const HubEvent<FNException>& failure) { return exception.failureOfCall == &failure; };
  if (isOf(Hub::UserProfile::OnLoginFailed) || isOf(Hub::UserProfile::OnProfileCreationFailed)) EndLogin(tag);
  if (isOf(Hub::UserProfile::OnProfileUpdateFailed)) {
    if (const auto update = m_updates.Take(tag)) PutBack(*update);
  }
  if (isOf(Hub::Social::OnTokenUpdateFailed)) m_tokens.Take(tag);
  if (isOf(Hub::Gifts::OnListGiftsFailed)) StopGiftPages(tag);
  if (isOf(Hub::Social::OnFriendListRetrievalFailed) && isPlayerValid()) CurrentPlayer->friends->StopAutoUpdate();
  if (isOf(Hub::UserProfile::OnProfileRetrievalFailed)) EndRevenge(exception, tag);
  const bool isOfLeague =
      isOf(Hub::Leaderboards::OnUserLBEntryFailed) || isOf(Hub::Leagues::OnLeagueDetailsRetrievalFailed);
  if (isOfLeague) EndRewardCheck(tag, false);
  return !isOf(Hub::Notifications::OnNotificationReqFailed) || EndPoll(tag);
}

void QV_AsyncMultiplayer::OnNetworkError(const FNException& exception, const std::string& tag) {
  const bool isCounted = EndUnanswered(exception, tag);
  OnFaliure(exception, tag, !isCounted);
  OnNetworkFailureEvent(exception.err_code, exception.err_str, tag);
}

// When a reply came, the failure of the request itself follows the next three, and is the one that counts.

void QV_AsyncMultiplayer::OnServerError(const FNException& exception, const std::string& tag) {
  const bool isUnreadable = exception.err_str == FNException::kUnreadableReply;
  if (exception.failureOfCall == &Hub::Timer::OnCurrentTimeRequestFailed && CanAskTimeServer()) {
    if (!isUnreadable) OnCurrentTimeRequestFailedEvent(exception, tag);
    return;
  }
  const bool isCounted = !isUnreadable && EndUnanswered(exception, tag);
  OnFaliure(exception, tag, !isCounted);
  OnServerErrorEvent(exception.err_code, exception.err_str, tag);
}

void QV_AsyncMultiplayer::OnProfileLockedError(const FNException& exception, const std::string& tag) {
  OnFaliure(exception, tag, true);
  OnUserLockedEvent(exception.err_msg, tag);
}

void QV_AsyncMultiplayer::OnServerMaintenanceError(const FNException& exception, const std::string& tag) {
  OnFaliure(exception, tag, true);
  OnServerUnderMaintenanceEvent(exception.err_msg, tag);
}
