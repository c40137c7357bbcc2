// Who takes which answer of the backend. An operation whose answer brings something gets its own handler here.
#include "game/backend/framework/fn_manager_events.h"
#include "game/backend/leagues/fn_league.h"
#include "game/backend/leagues/leaderboards.h"
#include "game/backend/matches/lobby.h"
#include "game/backend/matches/session_events.h"
#include "game/backend/notifications/notifications.h"
#include "game/backend/player/fn_user.h"
#include "game/backend/player/storage.h"
#include "game/backend/player/user_profile.h"
#include "game/backend/social/gifts.h"
#include "game/backend/social/social_graph.h"
#include "game/backend/timer.h"
#include "game/online/qv_async_multiplayer.h"

namespace Hub = Fenwright::Events;
using Fenwright::HubEvent;

// One row of the table: not a live subscription but the recipe for one. Calling `connect` with a
// facade adds a handler to the event and gives back a function that removes it again. A row stores
// no facade of its own, so the same table serves each time a facade is enabled.
struct QV_AsyncMultiplayer::Subscription {
  using Facade = QV_AsyncMultiplayer;

  // For answers that have a method of their own. The payload types are deduced from the event, and
  // the method must take them in the same order, with the tag last: OnStateRetrievedEvent gets the
  // user, a text, the state and then the tag, while OnTokenUpdateSuccessEvent, whose event carries
  // nothing, gets the tag alone. The event is kept by reference and has to outlive the row.
  template <class... Payload, class Handler>
  Subscription(HubEvent<Payload...>& event, Handler handler)
      : connect([&event, handler](Facade& facade) {
          // The handler refers to the facade without owning it, so it has to be removed before the
          // facade is destroyed. The method pointer is copied into it and needs no such care.
          const auto token = event.Add([&facade, handler](const Payload&... payload, const std::string& tag) {
            (facade.*handler)(payload..., tag);
          });
          // The token singles out the handler added just above. The returned function needs only
          // the event and this token, not the facade, and leaves it to the caller when to end the
          // subscription.
          return [&event, token] { event.Remove(token); };
        }) {}

  /// A failure that the caller gets as these events; `name` is for the log.
  template <std::same_as<Failure>... Events>
  Subscription(HubEvent<FNException>& event, const char* name, Events*... failed)
      : connect([&event, name, failed...](Facade& facade) {
          // The events are kept as pointers and read only when a failure arrives, so listeners
          // that join after the facade was enabled are reached too. With several events in a row
          // they are raised in the order written: a failed credit raises OnGetWalletFailureEvent
          // first and OnCreditWalletFailureEvent second.
          const auto token =
              event.Add([&facade, name, failed...](const FNException& exception, const std::string& tag) {
                // OnFaliure logs code, text and tag but not the operation, so the name has to be
                // written here to tell which one failed.
                Log(fmt::format("{} {} tag {}", name, exception.what(), tag));
                // The shared failure event goes out before the particular ones, in the same order
                // as in the handlers that have a method of their own, such as
                // OnTokenUpdateFailedEvent.
                facade.OnFaliure(exception, tag);
                ((*failed)(exception.err_code, exception.err_str, tag), ...);
              });
          return [&event, token] { event.Remove(token); };
        }) {}

  /// Answers what ends it.
  std::function<std::function<void()>(Facade&)> connect;
};

// The table is built at the first call and then kept until the program ends, so the reference
// stays valid and callers needn't copy it.
const std::vector<QV_AsyncMultiplayer::Subscription>& QV_AsyncMultiplayer::Subscriptions() {
  using Self = QV_AsyncMultiplayer;
  // An operation usually has a row for success and one for failure. The short form with a name
  // suits failures that are only passed on. Where the facade remembers something about the
  // request, the failure needs a method that lets go of it, as OnTokenUpdateFailedEvent does with
  // m_tokens. Such cleanup belongs in EndUnanswered as well: when no answer comes, the error
  // arrives through OnNetworkError, which recognises the operation by the address of the same
  // failure event that stands in its row here.
  static const std::vector<Subscription> all = {
      {Hub::FNManager::OnNetworkError, &Self::OnNetworkError},
      {Hub::FNManager::OnServerError, &Self::OnServerError},
      {Hub::FNManager::OnProfileLockedError, &Self::OnProfileLockedError},
      {Hub::FNManager::OnServerMaintenanceError, &Self::OnServerMaintenanceError},

      {Hub::Timer::OnCurrentTimeRequestSuccess, &Self::OnCurrentTimeRequestSuccessEvent},
      {Hub::Timer::OnCurrentTimeRequestFailed, &Self::OnCurrentTimeRequestFailedEvent},

      {Hub::UserProfile::OnProfileCreated, &Self::OnProfileCreatedEvent},
      {Hub::UserProfile::OnProfileCreationFailed, &Self::OnProfileCreationFailedEvent},
      {Hub::UserProfile::OnLoginSucceeded, &Self::OnLoginSucceededEvent},
      {Hub::UserProfile::OnLoginFailed, &Self::OnLoginFailedEvent},
      {Hub::UserProfile::OnProfileRetrieved, &Self::OnProfileRetrievedEvent},
      {Hub::UserProfile::OnProfileRetrievalFailed, &Self::OnProfileRetrievalFailedEvent},
      {Hub::UserProfile::OnProfileUpdated, &Self::OnProfileUpdatedEvent},
      {Hub::UserProfile::OnProfileUpdateFailed, &Self::OnProfileUpdateFailedEvent},
      {Hub::UserProfile::OnProfileSearchCompleted, &Self::OnProfileSearchCompletedEvent},
      {Hub::UserProfile::OnProfileSearchFailed, "OnProfileSearchFailedEvent", &OnSearchProfilesFailureEvent},
      {Hub::UserProfile::OnHistoryRetrieved, &Self::OnHistoryRetrievedEvent},
      {Hub::UserProfile::OnHistoryRequestFailed, "OnHistoryRequestFailedEvent", &OnGetSessionsFailureEvent},

      {Hub::Scores::OnProfileScoresUpdated, &Self::OnProfileScoresUpdatedEvent},
      {Hub::Scores::OnProfileScoreUpdateFailed, "OnProfileScoreUpdateFailedEvent", &OnUpdateProfileScoresFailureEvent},
      {Hub::Scores::OnProfileScoresRetrieved, &Self::OnProfileScoresRetrievedEvent},
      {Hub::Scores::OnProfileScoresRetrievalFailed, "OnProfileScoresRetrievalFailedEvent",
       &OnGetProfileScoresFailureEvent},

      {Hub::Wallet::OnWalletUpdated, &Self::OnWalletUpdatedEvent},
      {Hub::Wallet::OnWalletUpdateFailed, "OnWalletUpdateFailedEvent", &OnGetWalletFailureEvent},
      {Hub::Wallet::OnWalletCreditSuccess, &Self::OnWalletCreditSuccessEvent},
      {Hub::Wallet::OnWalletCreditFailed, "OnWalletCreditFailedEvent", &OnGetWalletFailureEvent,
       &OnCreditWalletFailureEvent},
      {Hub::Wallet::OnWalletDebitSuccess, &Self::OnWalletDebitSuccessEvent},
      {Hub::Wallet::OnWalletDebitFailed, "OnWalletDebitFailedEvent", &OnGetWalletFailureEvent,
       &OnDebitWalletFailureEvent},

      {Hub::Notifications::OnDeviceRegistrationSucceeded, &Self::OnDeviceRegistrationSucceededEvent},
      {Hub::Notifications::OnDeviceRegistrationFailed, "OnDeviceRegistrationFailedEvent",
       &OnRegisterDeviceTokenFailureEvent},
      {Hub::Notifications::OnDeviceUnregistrationSucceeded, &Self::OnDeviceUnregistrationSucceededEvent},
      {Hub::Notifications::OnDeviceUnregistrationFailed, "OnDeviceUnregistrationFailedEvent",
       &OnUnRegisterDeviceTokenFailureEvent},
      {Hub::Notifications::OnNotificationMsgsReceived, &Self::OnNotificationMsgsReceivedEvent},
      {Hub::Notifications::OnNotificationReqFailed, &Self::OnNotificationReqFailedEvent},
      {Hub::Notifications::OnPostNotificationSuccess, &Self::OnPostNotificationSuccess},
      {Hub::Notifications::OnPostNotificationFailed, "OnPostNotificationFailed", &OnPostNotificationFailureEvent},

      {Hub::Leaderboards::OnGlobalLBRetrieved, &Self::OnGlobalLBRetrievedEvent},
      {Hub::Leaderboards::OnGlobalLBFailed, "OnGlobalLBFailed", &OnGetGameScoresFailureEvent},
      {Hub::Leaderboards::OnUserLBRetrieved, &Self::OnUserLBRetrievedEvent},
      {Hub::Leaderboards::OnUserLBFailed, "OnUserLBFailedEvent", &OnGetGameScoresFailureEvent},
      {Hub::Leaderboards::OnUserLBEntryRetrieved, &Self::OnUserLBEntryRetrievedEvent},
      {Hub::Leaderboards::OnUserLBEntryFailed, &Self::OnUserLBEntryFailedEvent},
      {Hub::Leaderboards::OnUserLBNearbyEntriesRetrieved, &Self::OnUserLBNearbyEntriesRetrieved},
      {Hub::Leaderboards::OnUserLBNearbyEntriesFailed, "OnUserLBNearbyEntriesFailed",
       &OnGetNearByGameScoresFailureEvent},

      {Hub::Social::OnTokenUpdateSuccess, &Self::OnTokenUpdateSuccessEvent},
      {Hub::Social::OnTokenUpdateFailed, &Self::OnTokenUpdateFailedEvent},
      {Hub::Social::OnFriendListRetrieved, &Self::OnFriendListRetrievedEvent},
      {Hub::Social::OnFriendListRetrievalFailed, &Self::OnFriendListRetrievalFailedEvent},
      {Hub::Social::OnFriendRequestsSent, &Self::OnFriendRequestSentEvent},
      {Hub::Social::OnFriendRequestSendFailed, "OnFriendRequestSendFailedEvent", &OnSendFriendRequestsFailureEvent},
      {Hub::Social::OnFriendRequestsRetrieved, &Self::OnFriendRequestsRetrievedEvent},
      {Hub::Social::OnFriendRequestRetrievalFailed, "OnFriendRequestRetrievalFailedEvent",
       &OnGetPendingFriendRequestsFailureEvent},
      {Hub::Social::OnFriendRequestReplied, &Self::OnFriendRequestRepliedEvent},
      {Hub::Social::OnFriendRequestReplyFailed, "OnFriendRequestReplyFailedEvent", &OnReplyFriendRequestFailureEvent},

      {Hub::Gifts::OnNewGiftRequestSuccess, &Self::OnGiftRequestSentEvent},
      {Hub::Gifts::OnNewGiftRequestFailed, "OnGiftRequestSendFailedEvent", &OnSendGiftRequestsFailureEvent},
      {Hub::Gifts::OnListGiftsSuccess, &Self::OnGiftRequestsRetrievedEvent},
      {Hub::Gifts::OnListGiftsFailed, &Self::OnGiftRequestRetrievalFailedEvent},
      {Hub::Gifts::OnGiftReplySuccess, &Self::OnGiftRequestRepliedEvent},
      {Hub::Gifts::OnGiftReplyFailed, "OnGiftRequestReplyFailedEvent", &OnReplyGiftRequestFailureEvent},

      {Hub::Sessions::OnNewCompletedSessionSent, &Self::OnNewCompletedSessionSentEvent},
      {Hub::Sessions::OnNewCompletedSessionFailed, "OnNewCompletedSessionFailedEvent", &OnSendSessionFailureEvent},
      {Hub::Lobby::OnRandomOppnsFound, &Self::OnRandomOppnsFoundEvent},
      {Hub::Lobby::OnRandomOppnSearchFailed, "OnRandomOppnSearchFailedEvent", &OnGetUsersFailureEvent},

      {Hub::Leagues::OnRunningLeaguesRetrieved, &Self::OnRunningLeaguesRetrievedEvent},
      {Hub::Leagues::OnRunningLeaguesRequestFailed, &Self::OnRunningLeaguesRequestFailedEvent},
      {Hub::Leagues::OnFutureLeaguesRetrieved, &Self::OnFutureLeaguesRetrievedEvent},
      {Hub::Leagues::OnFutureLeaguesRequestFailed, &Self::OnFutureLeaguesRequestFailed},
      {Hub::Leagues::OnLeagueDetailsRetrieved, &Self::OnLeagueInfoRetrievedEvent},
      {Hub::Leagues::OnLeagueDetailsRetrievalFailed, &Self::OnLeagueInfoRequestFailedEvent},

      {Hub::Storage::OnStateRetrieved, &Self::OnStateRetrievedEvent},
      {Hub::Storage::OnStateRetrievalFailed, "OnStateRetrievalFailedEvent", &OnGetUserSavedDataFailureEvent},
      {Hub::Storage::OnStateUpdated, &Self::OnStateUpdatedEvent},
      {Hub::Storage::OnStateUpdateFailed, "OnStateUpdateFailedEvent", &OnUpdatePlayerSavedDataFailureEvent},
  };
  return all;
}

// Adds one handler for each row and collects the functions that remove them. Disabled has to come
// before the next call, or each answer would be handled twice, with its events raised twice.
void QV_AsyncMultiplayer::Enabled() {
  for (const Subscription& subscription : Subscriptions()) m_unsubscribe.push_back(subscription.connect(*this));
}

void QV_AsyncMultiplayer::Disabled() {
  // The list is emptied before the first removal, so a second call finds nothing left to remove
  // and the facade can be enabled again with a fresh list. The functions taken out live until the
  // loop ends.
  for (const auto& unsubscribe : std::exchange(m_unsubscribe, {})) unsubscribe();
}
