#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/date_time.h"
#include "engine/core/enum_names.h"
#include "engine/core/event.h"
#include "engine/core/ordered_map.h"

class JsonValue;

namespace Fenwright {
struct FNException;
}

namespace QV_Async {
class QV_FriendRequest;
class QV_FriendRequests;
class QV_Friends;
class QV_GameData;
class QV_GameScore;
class QV_GameScores;
class QV_GiftRequest;
class QV_GiftRequests;
class QV_League;
class QV_LeagueRewardData;
class QV_Leagues;
class QV_Login;
class QV_Player;
class QV_ProfileScores;
class QV_Reward;
class QV_Rewards;
class QV_Session;
class QV_Sessions;
class QV_User;
class QV_Wallet;
}  // namespace QV_Async

/// What `QV_AsyncMultiplayer` tells the rest of the game: whoever asks it for something finds the answer here by his
/// tag, which comes last. Anybody may listen, or take the place of all who did. The numbers of the enumerations are
/// stored and sent to other players.
class QV_AsyncEvents {
 public:
  /// How a login is identified.
  NAMED_ENUM_IN_CLASS(QV_Login_Type, None, UserName, Guest, Facebook, Twitter, Google, Email, QV_ID, Apple, Max)
  /// Where a user name comes from.
  NAMED_ENUM_IN_CLASS(QV_Username_Type, None, Guest, Custom, Facebook, Google, Apple, Max)
  NAMED_ENUM_IN_CLASS(QV_Role_Type, None, Normal, Bot, Admin, Test, Guest, Max)
  NAMED_ENUM_IN_CLASS(QV_Device_Type, None, Android, Amazon, Samsung, iOS, Windows, Max = 7)
  NAMED_ENUM_IN_CLASS(QV_Result_Type, None, Win, Loss, Tie, Max)
  NAMED_ENUM_IN_CLASS(QV_Session_State, None, CanTakeRevenge, CannotTakeRevenge, RevengeTaken, RevengeTakenAgainst, Max)
  NAMED_ENUM_IN_CLASS(QV_LeagueStatus, None, Started, Completed, UpComing, Max)
  NAMED_ENUM_IN_CLASS(QV_LeagueCategory, none, fn, inhouse, max)
  NAMED_ENUM_IN_CLASS(QV_Friend_Status, None = -1, All, Playing, NonPlaying, Max)
  NAMED_ENUM_IN_CLASS(QV_Score_Save_Type, None, Replace, Add, Max)
  NAMED_ENUM_IN_CLASS(QV_Score_Order_Type, None, Ascending, Descending, Max)

  template <class Record>
  using One = std::shared_ptr<Record>;
  template <class Record>
  using Many = std::vector<std::shared_ptr<Record>>;

  /// What has come, and the tag.
  template <class... Result>
  using Success = Event<const Result&..., const std::string&>;
  /// The code, its text ("E_NO_PROFILE") and the tag.
  using Failure = Event<int, const std::string&, const std::string&>;

  // ---- Of any request. Without a network only the first one comes; when no answer came only `OnServerErrorEvent` ----
  static inline Failure OnNetworkFailureEvent, OnServerErrorEvent;
  /// With the server's message.
  static inline Success<std::string> OnUserLockedEvent, OnServerUnderMaintenanceEvent;
  /// Before the events of the operations.
  static inline Success<> OnSuccessEvent;
  static inline Success<Fenwright::FNException> OnFailureEvent;
  /// The first request is on its way; all are answered.
  static inline Event<> OnStartIndicatorEvent, OnStopIndicatorEvent;

  // ---- Start, clock and network ----
  /// The facade is ready: the seconds since 1970.
  static inline Success<double> OnAsyncSuccessEvent;
  static inline Failure OnAsyncFailedEvent;
  static inline Success<DateTime> OnCurrentTimeSuccessEvent;
  static inline Failure OnCurrentTimeFailureEvent;
  /// For who watches it, see `StartAutoNetworkCheck`.
  static inline Success<> OnNetworkSuccessEvent;
  /// Developers press A to see what the game does then.
  static inline Event<> OnPvPServerMaintenanceEvent;

  // ---- Account ----
  static inline Success<One<QV_Async::QV_Player>> OnCreateLoginSuccessEvent, OnLoginSuccessEvent;
  static inline Failure OnCreateLoginFailureEvent, OnLoginFailureEvent;
  static inline Success<One<QV_Async::QV_User>> OnGetProfileSuccessEvent;
  static inline Failure OnGetProfileFailureEvent;
  static inline Success<Many<QV_Async::QV_Login>> OnSearchProfilesSuccessEvent;
  static inline Failure OnSearchProfilesFailureEvent;
  static inline Success<QV_Login_Type> OnLinkAccountSuccessEvent;
  static inline Failure OnLinkAccountFailureEvent;
  static inline Success<> OnDeLinkSocialAccountSuccessEvent;
  static inline Failure OnDeLinkSocialAccountFailureEvent;
  static inline Success<> OnSetFacebookTokenSuccessEvent, OnSetGooglePlusTokenSuccessEvent;
  static inline Failure OnSetFacebookTokenFailureEvent, OnSetGooglePlusTokenFailureEvent;
  /// Seconds for which the token is good.
  static inline Success<int64_t> OnGetGPAccessTokenExpirySuccessEvent;
  static inline Failure OnGetGPAccessTokenExpiryFailureEvent;

  // ---- Profile ----
  static inline Success<One<QV_Async::QV_Player>> OnUpdateProfileSuccessEvent;
  static inline Failure OnUpdateProfileFailureEvent;
  static inline Success<One<QV_Async::QV_GameData>> OnUpdateGameDataSuccessEvent;
  static inline Failure OnUpdateGameDataFailureEvent;
  static inline Success<OrderedMap<std::string>> OnUpdateExistingLeaguesSuccessEvent;
  static inline Failure OnUpdateExistingLeaguesFailureEvent;
  static inline Success<> OnUpdateDeviceIDSuccessEvent;
  static inline Failure OnUpdateDeviceIDFailureEvent;
  /// The new name.
  static inline Success<std::string> OnUpdateUserNameSuccessEvent;
  static inline Failure OnUpdateUserNameFailureEvent;
  static inline Success<One<QV_Async::QV_ProfileScores>> OnUpdateProfileScoresSuccessEvent,
      OnGetProfileScoresSuccessEvent;
  static inline Failure OnUpdateProfileScoresFailureEvent, OnGetProfileScoresFailureEvent;
  static inline Success<One<QV_Async::QV_Wallet>> OnGetWalletSuccessEvent, OnCreditWalletSuccessEvent,
      OnDebitWalletSuccessEvent;
  static inline Failure OnGetWalletFailureEvent, OnCreditWalletFailureEvent, OnDebitWalletFailureEvent;
  static inline Success<> OnRegisterDeviceTokenSuccessEvent, OnUnRegisterDeviceTokenSuccessEvent;
  static inline Failure OnRegisterDeviceTokenFailureEvent, OnUnRegisterDeviceTokenFailureEvent;

  // ---- Saved data: whose it is, and a map, or null when nothing came. The map is the facade's own: copy it to keep
  // it ----
  static inline Success<One<QV_Async::QV_User>, JsonValue> OnGetUserSavedDataSuccessEvent,
      OnUpdatePlayerSavedDataSuccessEvent;
  static inline Failure OnGetUserSavedDataFailureEvent, OnUpdatePlayerSavedDataFailureEvent;

  // ---- Friends and gifts. The lists hold what is new or has changed ----
  static inline Success<One<QV_Async::QV_Friends>> OnGetFriendListSuccessEvent;
  static inline Failure OnGetFriendListFailureEvent;
  /// How many requests were sent.
  static inline Success<int64_t> OnSendFriendRequestsSuccessEvent;
  static inline Failure OnSendFriendRequestsFailureEvent;
  static inline Success<One<QV_Async::QV_FriendRequests>, Many<QV_Async::QV_FriendRequest>>
      OnGetPendingFriendRequestsSuccessEvent;
  static inline Failure OnGetPendingFriendRequestsFailureEvent;
  static inline Success<> OnReplyFriendRequestSuccessEvent;
  static inline Failure OnReplyFriendRequestFailureEvent;
  static inline Success<One<QV_Async::QV_GiftRequest>> OnSendGiftRequestsSuccessEvent, OnReplyGiftRequestSuccessEvent;
  static inline Failure OnSendGiftRequestsFailureEvent, OnReplyGiftRequestFailureEvent;
  static inline Success<One<QV_Async::QV_GiftRequests>, Many<QV_Async::QV_GiftRequest>>
      OnGetPendingGiftRequestsSuccessEvent;
  static inline Failure OnGetPendingGiftRequestsFailureEvent;

  // ---- Leagues and their boards ----
  static inline Success<One<QV_Async::QV_Leagues>, Many<QV_Async::QV_League>> OnGetRunningLeaguesSuccessEvent,
      OnGetFutureLeaguesSuccessEvent, OnLeaguesStartedEvent, OnLeaguesCompletedEvent, OnLeaguesUpcomingEvent;
  static inline Failure OnGetRunningLeaguesFailureEvent, OnGetFutureLeaguesFailureEvent;
  static inline Success<One<QV_Async::QV_League>> OnGetLeagueInfoSuccessEvent;
  static inline Failure OnGetLeagueInfoFailureEvent;
  static inline Success<One<QV_Async::QV_League>, int> OnGetLeagueSuccessEvent;
  static inline Failure OnLeagueFailureEvent;
  /// A league with its old and its new status; the tag is empty.
  static inline Success<One<QV_Async::QV_League>, QV_LeagueStatus, QV_LeagueStatus> OnLeagueStatusChangedEvent;
  /// Leagues are over that owe the player something.
  static inline Event<const Many<QV_Async::QV_LeagueRewardData>&> OnCanProcessLeagueRewards;
  static inline Success<One<QV_Async::QV_Rewards>> OnGetRewardsSuccessEvent;
  static inline Success<One<QV_Async::QV_Reward>> OnGiveRewardSuccessEvent, OnClaimRewardSuccessEvent;
  static inline Failure OnGetRewardsFailureEvent, OnGiveRewardFailureEvent, OnClaimRewardFailureEvent;
  static inline Success<One<QV_Async::QV_GameScores>> OnGetGameScoresSuccessEvent, OnGetNearByGameScoresSuccessEvent;
  static inline Success<One<QV_Async::QV_GameScore>> OnGetMyGameScoreSuccessEvent;
  static inline Failure OnGetGameScoresFailureEvent, OnGetNearByGameScoresFailureEvent, OnGetMyGameScoreFailureEvent;

  // ---- Fights and messages ----
  /// All of the player's fights, and those that are new.
  static inline Success<One<QV_Async::QV_Sessions>, Many<QV_Async::QV_Session>> OnGetSessionsSuccessEvent;
  static inline Success<One<QV_Async::QV_Session>, int> OnSendSessionSuccessEvent;
  static inline Success<Many<QV_Async::QV_User>> OnGetUsersSuccessEvent;
  static inline Success<One<QV_Async::QV_Session>, One<QV_Async::QV_User>> OnOpponentSelectedSuccessEvent;
  static inline Failure OnGetSessionsFailureEvent, OnSendSessionFailureEvent, OnGetUsersFailureEvent,
      OnOpponentSelectedFailureEvent;
  static inline Success<std::vector<int>, std::vector<int>, std::vector<int>> OnGetMessagesSuccessEvent;
  static inline Success<> OnSendMessageSuccessEvent, OnPostNotificationSuccessEvent;
  static inline Failure OnGetMessagesFailureEvent, OnSendMessageFailureEvent, OnPostNotificationFailureEvent;
  /// The player's messages have come for the first time.
  static inline Event<> OnNotificationPollCalledOnce;
};
