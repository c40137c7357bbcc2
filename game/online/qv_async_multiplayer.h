#pragma once
#include <functional>
#include <map>
#include <optional>
#include <set>
#include <string_view>

#include "engine/core/component.h"
#include "game/backend/shared_user.h"
#include "game/online/facade/sent_requests.h"
#include "game/online/qv_async_events.h"
#include "game/online/qv_extern_declarations.h"
#include "game/online/qv_server_layer.h"
#include "game/online/stored_login.h"

class QV_WWWRequest;

namespace Fenwright {
class FNProfileScores;
class FNSession;
class FNWallet;
enum class SessionResult;
struct FNAppState;
struct FNFriend;
struct FNFriendRequest;
struct FNGiftItem;
struct FNGiftRequest;
struct FNHistoryRecord;
struct FNLeaderboard;
struct FNLeague;
struct FNNotificationMessage;
struct LBEntry;
}  // namespace Fenwright

namespace QV_Async {
class QV_GiftData;
}

/// The facade through which the game reaches the online services: who the player is there, what time it is there, and
/// all that can be asked of them. Every question takes a tag, and the answer comes with it as an event, see
/// `QV_AsyncEvents`. What can't be asked now, as nobody is logged in or something is missing, is ignored. There is one
/// facade, on an object that outlives all scenes. Main thread only.
class QV_AsyncMultiplayer : public Component, public QV_AsyncEvents {
 public:
  static constexpr const char* log_prefix = "QV_Async:: ";

  /// Makes the facade. One that is there asks for the time, or answers inside this call if it knows it. The answer is
  /// `OnAsyncSuccessEvent`, `OnAsyncFailedEvent` or one of the failures of any request. Before each call the game sets
  /// up how the services are used, see game/online/globals_online.h.
  static void Init();
  /// Null until it has started.
  static QV_AsyncMultiplayer* Instance() { return s_instance; }
  /// A player has logged in.
  static bool IsInitialized() { return s_instance && CurrentPlayer && s_instance->bIsLoggedIn; }

  // ---- Requests on their way ----
  static int RequestCount() { return static_cast<int>(s_counted.size()); }
  static bool IsBusy() { return RequestCount() > 0; }
  /// All that were sent since the program started.
  static int64_t APICount() { return s_apiCount; }
  /// Nobody is told of the first and the last one. Until the player logs out.
  static inline bool DisableIndicatorEvent = false;

  // ---- Clock ----
  /// Seconds since 1970 by the backend's clock; 0 until it has told them.
  static inline double currentTimeInSeconds = 0;
  static int64_t TimeInSeconds() { return static_cast<int64_t>(currentTimeInSeconds); }
  static DateTime CurrentDateTime() { return ConvertFromUnixTimestamp(currentTimeInSeconds); }
  static bool IsTimerInitialized() { return currentTimeInSeconds > 0; }
  /// Sets the clock by the backend. "sync" or "pause" in the tag marks what the game does by itself: the player then
  /// doesn't see that it is busy.
  void GetCurrentTime(const std::string& tag);
  /// Sets it by the server that only tells the time.
  void GetCurrentTime_QV(const std::string& tag);
  /// After a long pause the clock is set anew. Losing the focus counts as a pause.
  void HandleApplicationPause(bool bPause);
  static DateTime ConvertFromUnixTimestamp(double seconds) { return DateTime::FromUnixSeconds(seconds); }
  /// Whole seconds, rounded down.
  static int64_t ConvertToUnixTimestamp(DateTime date);

  // ---- Network ----
  bool IsNetworkAvailable();
  /// Looks every so many seconds whether there is a network, and tells when that changes.
  void StartAutoNetworkCheck(int intervalSec);
  void StopAutoNetworkCheck();

  // ---- The player ----
  /// Nobody while no one is logged in.
  static inline std::shared_ptr<QV_Async::QV_Player> CurrentPlayer;
  /// There is one, with a user name.
  static bool isPlayerValid();
  /// Him as the backend's client addresses him, and the last other player whose profile was fetched.
  const Fenwright::SharedUser& CurrentPlayerUser() const { return currentPlayerUser; }
  const Fenwright::SharedUser& CurrentOpponentUser() const { return currentOpponentUser; }
  /// `TimeInSeconds` of the player's last login, as a text.
  static inline std::string playerLoggedInOn;
  /// He has made his account since the last logout.
  bool IsNewProfile() const { return bIsNewUser; }
  bool IsUserLoggedIn() const { return bIsLoggedIn; }

  // As whom he logged in the last time, also before the facade has started.
  static bool IsLoginCreated() { return Stored().IsCreated(); }
  static const std::string& UserName() { return Stored().userName; }
  static QV_Login_Type LoginType() { return Stored().loginType; }
  static const std::string& DisplayName() { return Stored().name; }

  // ---- Account ----
  /// What a new account begins with. A text that isn't given isn't sent.
  struct Account {
    std::string userName;
    QV_Username_Type uType{};
    QV_Login_Type loginType = QV_Login_Type::UserName;
    /// "firstName", "email", "FB_ID" and the like. With any of them, the device is sent too.
    OrderedMap<std::string> profileData = {};
    std::shared_ptr<QV_Async::QV_GameData> gameData = {};
    std::optional<std::string> customData = {}, extras = {};
    std::vector<QV_Role_Type> roles = {};
  };
  /// Makes the account, and logs the player in with the same tag.
  void CreateLogin(const Account& account, const std::string& tag);
  /// As that player or, without a name, as the one of the last time.
  void Login(const std::string& userName, QV_Login_Type loginType, const std::string& tag);
  /// Forgets on this device who is playing; the backend isn't told.
  void Logout();
  /// Fetches a profile: the player's own without a name.
  void GetProfile(const std::string& userName, const std::string& tag);
  /// Finds the accounts that have one of these attributes.
  void SeachProfiles(const OrderedMap<std::string>& details, const std::string& tag);
  /// What the last search has found.
  const Many<QV_Async::QV_Login>& MultipleLoginProfiles() const { return testUserLogin; }
  /// A player as the backend's client addresses him, and null without a name.
  Fenwright::SharedUser GetUser(QV_Login_Type loginType, const std::string& userName) const;

  // ---- Profile ----
  /// Sends these values of the player's profile: "firstName", "FB_ID", "gameData:wins" and the like. Without any it
  /// sends the whole profile.
  void UpdateProfile(const OrderedMap<std::string>& values, const std::string& tag);
  /// "firstName" is "first_name" to the backend; many values have the same name there.
  static std::string_view GetMappedKey(std::string_view key);
  /// Sends what the game itself notes of him.
  void UpdateGameData(const std::string& tag);
  /// Sends the map of the leagues that he fights in.
  void UpdateExistingLeagues(const std::string& tag);
  /// Sends which of his names he wants to show.
  void UpdateDisplayName(QV_ServerLayer::DisplayName setting, const std::string& tag);
  /// Gives him another user name, if nobody has it. He keeps his data, and the next start logs him in by the new name.
  /// While one change is on its way others are ignored.
  void UpdateUserName(const std::string& newName, QV_Username_Type uType, const std::string& tag);
  /// Notes on which device an account is played: an empty `deviceId` takes it off.
  void UpdateDeviceID(const std::string& deviceId, const std::string& userName, QV_Login_Type loginType,
                      const std::string& tag);

  /// What profile updates are sent for, beside the profile itself.
  struct ProfileOperations {
    bool bUpdateGameData = false, bUpdateExistingLeagues = false, bUpdateDeviceID = false, bUpdateUserName = false;
    bool bLinkFB = false, bLinkGP = false, bLinkAPL = false, bDeLinkSocialAccount = false;
  };
  /// One is on its way: `IsPending(&ProfileOperations::bLinkFB)`.
  bool IsPending(bool ProfileOperations::*operation) const;

  // ---- Social networks ----
  // The player belongs to one more of them, by the id that he has there. A guest gets this id as his user name.
  void LinkFBAccount(const std::string& id, const std::string& email, const std::string& picUrl,
                     const std::string& tag);
  void LinkGPAccount(const std::string& id, const std::string& email, const std::string& picUrl,
                     const std::string& tag);
  void LinkAPPLEAccount(const std::string& id, const std::string& email, const std::string& firstName,
                        const std::string& lastName, const std::string& tag);
  void DeLinkSocialAccount(bool bFB, bool bGP, bool bAPPLE, const std::string& tag);
  /// Shows the backend that he belongs to the network. Without a date the token is good for ever.
  void SetAccessToken(QV_Login_Type linkType, const std::string& id, const std::string& token, DateTime expiry,
                      const std::string& tag);
  /// The backend may not know a token that ends then.
  static bool IsAccessTokenExpired(QV_Login_Type linkType, DateTime expiry);
  /// Asks the games services how long a token of theirs is good.
  void GetGPAccessTokenExpiry(const std::string& token, const std::string& tag);

  // ---- Scores: level, wins and the like, by which the backend finds opponents ----
  /// "40" sets a score, "+1" and "-2.5" raise and lower it.
  void UpdateProfileScores(const std::string& userName, const OrderedMap<std::string>& scores, const std::string& tag);
  void GetProfileScores(const std::string& userName, const std::string& tag);
  void GetProfileScores(const std::shared_ptr<QV_Async::QV_User>& user, const std::string& tag);

  // ---- Leaderboards: those of leagues, and the `GlobalLeaderboardId` of all fights without one ----
  /// The player's own row. Who has no points there gets one that isn't played.
  void GetMyGameScores(const std::string& leaderboardId, const std::string& tag);
  /// The first `max` rows.
  void GetGameScores(const std::string& leaderboardId, int max, const std::string& tag);
  /// So many rows from the top, and so many above and below the player. For 0, 0 and 0 the backend's usual ones.
  void GetNearByGameScores(const std::string& leaderboardId, int top, int higher, int lower, const std::string& tag);
  /// The page and the player's own row that have come last. Scores of players on them are entered there.
  static inline std::shared_ptr<QV_Async::QV_GameScores> GameScores;
  static inline std::shared_ptr<QV_Async::QV_GameScore> MyGameScore;

  // ---- Leagues. `CurrentPlayer->leagues` has all that are known ----
  // The league server lists those that the player may enter, and only these are shown.
  void GetRunningLeagues_QV(const std::string& tag);
  void GetUpcomingLeagues_QV(int count, const std::string& tag);
  /// Those that have ended in the last so many seconds. Only the player's list tells of them.
  void GetCompletedLeagues_QV(int count, int64_t expiredDurationSec, const std::string& tag);
  // The backend lists all.
  void GetRunningLeagues(const std::string& tag);
  void GetFutureLeagues(uint32_t start, uint32_t limit, const std::string& tag);
  void GetLeagueInfo(const std::string& leagueId, const std::string& tag);
  /// All that `GetLeagueInfo` has brought, the newest last.
  const Many<QV_Async::QV_League>& LeaguesInfo() const { return leaguesInfo; }

  /// The league in which the player fights; null before he has chosen one.
  const std::shared_ptr<QV_Async::QV_League>& CurrentLeague() const { return currentLeague; }
  /// He enters a league: from now on he gets its reward when it is over.
  void SelectLeague(const std::shared_ptr<QV_Async::QV_League>& league);
  /// He enters several, and fights in one of them, or goes on in the one before.
  void SelectLeagues(const Many<QV_Async::QV_League>& leagues, const std::shared_ptr<QV_Async::QV_League>& currLeague);
  // These leagues owe him nothing any more.
  void SetLeaguesOver(const std::vector<std::string>& leagueIds);
  void SetLeaguesOver(const Many<QV_Async::QV_League>& leagues);
  void SetLeagueOver(const std::string& leagueId) { SetLeaguesOver(std::vector{leagueId}); }
  void SetLeagueOver(const std::shared_ptr<QV_Async::QV_League>& league) { SetLeaguesOver(Many<QV_League>{league}); }

  /// Begins the tags of what the search for rewards asks: "processRewards;LEAGUE;BOARD".
  static constexpr const char* rewardsTag = "processRewards";
  /// Looks among these leagues, or all that are known, for those that are over and owe the player a reward. They come
  /// with `OnCanProcessLeagueRewards`, again and again, until the game has paid and marked them.
  void CheckForLeagueRewards(const std::optional<Many<QV_Async::QV_League>>& leagues, bool bSkipUnknownLeaguesCheck);
  /// Asks for the leagues that he has entered and nobody lists any more.
  void CheckUnknownLeagues();

  // ---- Opponents and fights: a player fights against the robots of another who isn't there, and reports it ----
  /// Finds opponents at random, of about the player's level.
  void GetUsers(int limit, const OrderedMap<std::string>& customQueries, const std::string& tag);
  /// Those of the last search that has found any.
  const Many<QV_Async::QV_User>& UserList() const { return matchMakingUsers; }
  /// Prepares the fight against this opponent; `revenge` is the fight that it avenges, if any.
  void SelectOpponent(const std::shared_ptr<QV_Async::QV_User>& oppn,
                      const std::shared_ptr<QV_Async::QV_Session>& revenge,
                      const std::shared_ptr<QV_Async::QV_League>& league, const std::string& tag);
  void SelectOpponent(const std::string& oppnName, const std::shared_ptr<QV_Async::QV_League>& league,
                      const std::string& tag);
  /// Fetches who has beaten the player in that fight, and selects him.
  void TakeRevenge(const std::shared_ptr<QV_Async::QV_Session>& revenge, const std::string& tag);
  const std::shared_ptr<QV_Async::QV_User>& CurrentOpponent() const { return opponent; }
  /// The fight that is prepared. The game enters result, score and its own data, and sends it.
  const std::shared_ptr<QV_Async::QV_Session>& CurrentSession() const { return currentSession; }
  std::shared_ptr<QV_Async::QV_Session> CreateSession(const std::shared_ptr<QV_Async::QV_User>& oppnUser,
                                                      const std::shared_ptr<QV_Async::QV_Session>& revenge,
                                                      const std::shared_ptr<QV_Async::QV_League>& league);
  /// Null is the current one.
  void SendSession(const std::shared_ptr<QV_Async::QV_Session>& session, const std::string& tag);
  /// The newest fights that he has sent and received.
  void GetSessions(int limit, const std::string& tag);

  // ---- Messages: who has fought against the player, which leagues start and end, requests and gifts ----
  /// Asks for them every so many seconds, or with 0 as often as before.
  void StartPollingNotifications(int pollInterval, const std::string& tag);
  /// Asks now, while polling is on.
  void PollNotificationsOnce(const std::string& tag);
  void StopPollingNotifications();
  /// Sends another player a message, and with `config` as a push to his device; `bPushOnly`: only there.
  void PostNotification(const std::string& uName, const std::string& msg, int config, bool bPushOnly,
                        const OrderedMap<std::string>& customData, const std::string& tag);

  // ---- Wallet: amounts that the backend keeps for a player, unless `IsWalletEnabled` is off ----
  void GetWallet(const std::string& userName, const std::string& tag);
  void CreditWallet(const std::string& userName, const OrderedMap<float>& currencies, const std::string& tag);
  void CreditWallet(const std::string& userName, const std::string& currency, float amount, const std::string& tag);
  void DebitWallet(const std::string& userName, const OrderedMap<float>& currencies, const std::string& tag);
  void DebitWallet(const std::string& userName, const std::string& currency, float amount, const std::string& tag);

  // ---- Push messages to this device ----
  void RegisterDeviceToken(const std::string& token, const std::string& tag);
  void UnRegisterDeviceToken(const std::string& tag);

  // ---- Friends ----
  /// A page of them. `QV_Friends::UpdateFriendList` gets all.
  void GetFriendList(QV_Friend_Status status, int startIndex, int limit, const std::string& tag);
  void SendFriendRequests(const Many<QV_Async::QV_User>& users, const std::string& tag);
  void GetPendingFriendRequests(const std::string& tag);
  void ReplyFriendRequest(const std::shared_ptr<QV_Async::QV_FriendRequest>& request, bool bAccept,
                          const std::string& tag);

  // ---- Gifts, while `IsGiftingEnabled` is on ----
  /// Asks other players for a gift.
  void SendGiftRequests(const std::shared_ptr<QV_Async::QV_GiftData>& giftData, int64_t requestExpirySec,
                        const std::string& tag);
  /// A page of those who ask the player. `QV_GiftRequests::StartPoolingRequests` gets all.
  void GetPendingGiftRequests(int startIndex, int limit, const std::string& tag);
  void ReplyGiftRequest(const std::shared_ptr<QV_Async::QV_GiftRequest>& request, bool bAccept, const std::string& tag);

  // ---- Saved data ----
  using SavedValues = std::map<std::string, std::string>;
  using SavedKeys = std::optional<std::vector<std::string>>;
  /// What the backend holds of this player, as far as it is known: a map, or null.
  static const JsonValue& SavedData();
  /// Fetches it, or only these keys of it.
  void GetUserSavedData(const SavedKeys& keys, const std::string& tag);
  void GetUserSavedData(const std::string& userName, const SavedKeys& keys, const std::string& tag);
  /// Stores the player's data. What is known beside them is added to `data`, so that the whole goes out.
  void UpdatePlayerSavedData(SavedValues& data, const std::string& tag);

  // ---- Names ----
  static std::string DeviceID();
  /// "Android"
  static std::string Device() { return NameOf(QV_Device_Type::Android); }
  /// What user names may end with and nobody needs to see.
  static inline std::string UserNamePostFix;
  static std::string FilterUserNamePostFix(const std::string& name);
  /// Digits alone, or with the ending above.
  static bool IsNumeric(const std::string& text);
  /// A device or a social network has made this name, and not the player.
  static bool IsAutoGenerated(const std::string& uName);
  /// The name to show, by the game's setting.
  static std::string GetName(const std::string& userName, QV_Username_Type uType, const std::string& firstName,
                             const std::string& lastName, const std::string& email);
  /// By another setting, and with the ending above.
  static std::string GetName(QV_ServerLayer::DisplayName setting, const std::string& userName, QV_Username_Type uType,
                             const std::string& firstName, const std::string& lastName, const std::string& email);
  /// A random name for anything: a GUID with one of 13 signs between its groups.
  static std::string GetUniqueID();

  /// Downloads for the picture queue, on the component that it names.
  static Routine WWWLoadData(std::shared_ptr<QV_WWWRequest> request);

  static void Log(std::string_view text, QV_ExternDeclarations::LogType type = QV_ExternDeclarations::LogType::Normal);

  void Created() override;
  void Enabled() override;
  void Start() override;
  void Update() override;
  void Disabled() override;
  void Destroyed() override;
  void Paused(bool paused) override { HandleApplicationPause(paused); }
  void Focused(bool focused) override { HandleApplicationPause(!focused); }
  void Quitting() override { CurrentPlayer.reset(); }

 private:
  using FNException = Fenwright::FNException;
  using SharedUser = Fenwright::SharedUser;
  struct Subscription;

  static StoredLogin& Stored();

  // ---- How a request runs (facade/requests.cpp) ----
  // An operation checks what it needs, asks `InitialCheck` last, and sends. The answer comes to the handler that stands
  // in the table of facade/subscriptions.cpp: it begins with `OnSuccess` or `OnFaliure`, and raises the operation's
  // event.

  /// There is a network, and so the request may be sent, with this tag. Else everybody is told.
  bool InitialCheck(const std::string& tag, bool bIgnoreRequestCount = false);
  void OnSuccess(const std::string& tag, bool bIgnoreRequestCount = false);
  void OnFaliure(const FNException& exception, const std::string& tag, bool bIgnoreRequestCount = false);
  static void CountBack(const std::string& tag);
  bool EndUnanswered(const FNException& exception, const std::string& tag);
  /// All handlers of the backend's answers; each is told of one event.
  static const std::vector<Subscription>& Subscriptions();

  void OnNetworkError(const FNException& exception, const std::string& tag);
  void OnServerError(const FNException& exception, const std::string& tag);
  void OnProfileLockedError(const FNException& exception, const std::string& tag);
  void OnServerMaintenanceError(const FNException& exception, const std::string& tag);

  // ---- Account (facade/login.cpp, player.cpp) ----
  void OnProfileCreatedEvent(const SharedUser& user, const std::string& tag);
  void OnProfileCreationFailedEvent(const FNException& exception, const std::string& tag);
  void OnLoginSucceededEvent(const SharedUser& user, const std::string& tag);
  void OnLoginFailedEvent(const FNException& exception, const std::string& tag);
  void OnProfileRetrievedEvent(const SharedUser& user, const std::string& tag);
  void OnProfileRetrievalFailedEvent(const FNException& exception, const std::string& tag);
  void OnProfileSearchCompletedEvent(const std::vector<SharedUser>& users, const std::string& tag);
  /// Takes over what the backend tells of the player, and keeps him for the next login.
  void InitializePlayer(const SharedUser& user);
  static bool IsNamed(const Fenwright::FNUser& user, const std::string& userName);
  static void NoteAsLogin(const QV_Async::QV_Player& player);
  void SendStartingValues();
  void TakeAccountType(const SharedUser& user);
  void TakeLocation();
  void RefreshIdentity(const Fenwright::FNUser& user);
  /// Answers whether a login had this tag.
  bool EndLogin(const std::string& tag);
  void ForgetPlayer();

  // ---- Profile (facade/profile.cpp, profile_updates.cpp) ----
  struct ProfileUpdate {
    SharedUser user;
    OrderedMap<std::string> sent;
    ProfileOperations operations = {};
    /// Of the operation's events, when the update was sent with a longer one.
    std::optional<std::string> callersTag = {};
    OrderedMap<std::string> before = {};  ///< to put back when it fails
  };
  void SendUpdate(ProfileUpdate update, const std::string& tag);
  void OnProfileUpdatedEvent(const SharedUser& user, const std::string& tag);
  void OnProfileUpdateFailedEvent(const FNException& exception, const std::string& tag);
  void TakeUpdatedProfile(const ProfileUpdate& update);
  static void PutBack(const ProfileUpdate& update);
  /// For a player who becomes somebody by this name.
  static void AddNewName(OrderedMap<std::string>& attributes, const std::string& newName);
  /// The attributes that tell this installation from others.
  static OrderedMap<std::string> Identity();
  /// Enters a value under all names by which the backend knows it.
  static void AddProfileValue(OrderedMap<std::string>& attributes, std::string_view key, const std::string& value);
  static OrderedMap<std::string> ProfileWith(const OrderedMap<std::string>& values);
  static OrderedMap<std::string> WholeProfile();
  static std::string NameOfPlayer();

  // ---- Social networks (facade/links.cpp, tokens.cpp) ----
  /// The first of the values is the id.
  void LinkAccount(bool ProfileOperations::*network, const OrderedMap<std::string>& values, const std::string& tag);
  void OnTokenUpdateSuccessEvent(const std::string& tag);
  void OnTokenUpdateFailedEvent(const FNException& exception, const std::string& tag);
  Routine GetTokenInfo(std::string token, std::string tag);

  // ---- Scores and wallet (facade/scores.cpp, wallet.cpp) ----
  void OnProfileScoresUpdatedEvent(const SharedUser& user, const Fenwright::FNProfileScores& scores,
                                   const std::string& tag);
  void OnProfileScoresRetrievedEvent(const SharedUser& user, const Fenwright::FNProfileScores& scores,
                                     const std::string& tag);
  static One<QV_Async::QV_ProfileScores> ProcessScores(const SharedUser& user);
  using WalletChange = void (Fenwright::FNWallet::*)(const OrderedMap<float>& amounts, const std::string& tag);
  void ChangeWallet(WalletChange change, const std::string& userName, const OrderedMap<float>& currencies,
                    const std::string& tag);
  static One<QV_Async::QV_Wallet> ProcessWallet(const Fenwright::FNWallet& wallet);
  void TakeWallet(const Fenwright::FNWallet& wallet, const std::string& tag,
                  const Success<One<QV_Async::QV_Wallet>>* changed);
  void OnWalletUpdatedEvent(const Fenwright::FNWallet& wallet, const std::string& tag);
  void OnWalletCreditSuccessEvent(const Fenwright::FNWallet& wallet, const std::string& tag);
  void OnWalletDebitSuccessEvent(const Fenwright::FNWallet& wallet, const std::string& tag);

  // ---- Device (facade/device.cpp) ----
  void OnDeviceRegistrationSucceededEvent(const std::string& tag);
  void OnDeviceUnregistrationSucceededEvent(const std::string& tag);

  // ---- Friends and gifts (facade/friends.cpp, gifts.cpp) ----
  void OnFriendListRetrievedEvent(const std::vector<Fenwright::FNFriend>& friends, const std::string& tag);
  void OnFriendListRetrievalFailedEvent(const FNException& exception, const std::string& tag);
  void OnFriendRequestSentEvent(int64_t count, const std::string& tag);
  void OnFriendRequestsRetrievedEvent(const std::vector<Fenwright::FNFriendRequest>& requests, const std::string& tag);
  void OnFriendRequestRepliedEvent(const std::string& tag);
  void OnGiftRequestSentEvent(const Fenwright::FNGiftRequest& request, const std::string& tag);
  void OnGiftRequestsRetrievedEvent(const std::vector<Fenwright::FNGiftRequest>& requests, const std::string& tag);
  void OnGiftRequestRetrievalFailedEvent(const FNException& exception, const std::string& tag);
  void OnGiftRequestRepliedEvent(const Fenwright::FNGiftRequest& request, bool accepted,
                                 const std::vector<Fenwright::FNGiftItem>& items, const std::string& tag);
  static void StopGiftPages(const std::string& tag);

  // ---- Saved data (facade/saved_data.cpp) ----
  void OnStateRetrievedEvent(const SharedUser& user, const std::string& version, const Fenwright::FNAppState& state,
                             const std::string& tag);
  void OnStateUpdatedEvent(const SharedUser& user, const std::string& version, const Fenwright::FNAppState& state,
                           const std::string& tag);
  static void LearnSavedData(const SharedUser& user, const OrderedMap<JsonValue>& entries);
  static JsonValue& KnownData();

  // ---- Leaderboards (facade/leaderboards.cpp) ----
  using SharedBoard = std::shared_ptr<Fenwright::FNLeaderboard>;
  void OnGlobalLBRetrievedEvent(const SharedBoard& board, const std::string& tag);
  void OnUserLBRetrievedEvent(const Fenwright::LBEntry& own, const SharedBoard& global, const SharedBoard& friends,
                              const std::string& tag);
  void OnUserLBNearbyEntriesRetrieved(const Fenwright::LBEntry& own, const SharedBoard& nearby, const SharedBoard& top,
                                      const std::string& tag);
  void OnUserLBEntryRetrievedEvent(const Fenwright::LBEntry& own, int64_t total, const std::string& leaderboardId,
                                   const std::string& tag);
  void OnUserLBEntryFailedEvent(const FNException& exception, const std::string& tag);

  // ---- Leagues (facade/leagues.cpp, league_server.cpp, league_rewards.cpp) ----
  using QV_League = QV_Async::QV_League;
  void OnRunningLeaguesRetrievedEvent(const std::vector<Fenwright::FNLeague>& leagues, const std::string& tag);
  void OnRunningLeaguesRequestFailedEvent(const FNException& exception, const std::string& tag);
  void OnFutureLeaguesRetrievedEvent(const std::vector<Fenwright::FNLeague>& leagues, const std::string& tag);
  void OnFutureLeaguesRequestFailed(const FNException& exception, const std::string& tag);
  void OnLeagueInfoRetrievedEvent(const Fenwright::FNLeague& league, const std::string& tag);
  void OnLeagueInfoRequestFailedEvent(const FNException& exception, const std::string& tag);
  static Many<QV_League> StoreLeagues(const std::vector<Fenwright::FNLeague>& leagues, QV_LeagueStatus status);

  void TellLeagues(const Many<QV_League>& leagues, const std::string& tag, QV_LeagueStatus kind);

  void AskLeagueServer(QV_LeagueStatus kind, const std::string& url, const std::string& tag,
                       std::optional<int> count = {}, std::optional<int64_t> expiredDurationSec = {});
  Routine PostToLeagueServer(QV_LeagueStatus kind, std::string url, std::string body, std::string sentTag);
  void _parse_league_data(const std::string& text, const std::string& tag, QV_LeagueStatus kind);

  bool AddRewardedLeagues(const One<QV_League>& league, const One<QV_Async::QV_GameScore>& gameScore);
  bool AddCheckingLeague(const std::string& leaderboardId);
  bool AddUnKnownLeagues(const std::string& leagueId);
  void OfferRewards();
  void EndRewardedLeagues();
  void RefreshLeagues();
  bool IsRewardWaiting(const std::string& leagueId) const;
  void TakeCheckedRow(const One<QV_Async::QV_GameScore>& row, const std::string& tag);
  void EndRewardCheck(const std::string& tag, bool bIsLost);

  One<QV_League> currentLeague;
  Many<QV_League> leaguesInfo;
  std::map<QV_LeagueStatus, std::string> m_leagueServerTags;  // of the last request of each kind
  Many<QV_Async::QV_LeagueRewardData> rewardedLeagues;        // their rewards are to be paid
  std::set<std::string> checkingLeagues;                      // boards on which the check looks for the player's row
  std::set<std::string> unKnownLeagues;                       // he is in them, and nothing is known of them

  // ---- Fights (facade/opponents.cpp, fights.cpp) ----
  void OnRandomOppnsFoundEvent(const std::vector<SharedUser>& users, const std::string& tag);
  /// The other player's profile, for which a revenge has waited.
  void GoOnWithRevenge(const std::shared_ptr<QV_Async::QV_User>& user, const std::string& tag);
  void EndRevenge(const FNException& exception, const std::string& tag);
  void OnNewCompletedSessionSentEvent(const std::shared_ptr<Fenwright::FNSession>& session, const SharedUser& user,
                                      Fenwright::SessionResult result, bool isReply, const std::string& tag);
  void OnHistoryRetrievedEvent(const SharedUser& user, const std::vector<Fenwright::FNHistoryRecord>& records,
                               int64_t next, const std::string& tag);

  std::shared_ptr<QV_Async::QV_User> opponent;
  std::shared_ptr<QV_Async::QV_Session> currentSession;
  Many<QV_Async::QV_User> matchMakingUsers;
  SentRequests<std::shared_ptr<QV_Async::QV_Session>> m_revenges;

  // ---- Messages (facade/notifications.cpp) ----
  struct News;
  void OnNotificationMsgsReceivedEvent(const std::vector<std::shared_ptr<Fenwright::FNNotificationMessage>>& messages,
                                       const std::string& tag);
  void OnNotificationReqFailedEvent(const FNException& exception, const std::string& tag);
  void OnPostNotificationSuccess(const std::string& tag);
  static void TakeMessage(const Fenwright::FNNotificationMessage& message, News& news);
  bool TellNews(const News& news, const std::string& tag);
  bool EndPoll(const std::string& tag);

  static inline bool bPollNotificationsActive = false;
  static inline std::optional<std::string> s_pollInProgress;  // the tag of the poll out of turn
  bool bNotificationPollCalledOnce = false;                   // since the last login

  // ---- Clock and network (facade/clock.cpp) ----
  void OnCurrentTimeRequestSuccessEvent(int64_t timeStamp, DateTime dateTime, const std::string& tag);
  void OnCurrentTimeRequestFailedEvent(const FNException& exception, const std::string& tag);
  static bool IsOwnSync(const std::string& tag);
  bool CanAskTimeServer() const { return bRetryOnFailure && !IsTimerInitialized(); }
  Routine WWWGetCurrentTime(std::string tag);
  void AdvanceClock(double now);
  void ResetClock();
  static void OnNetworkEvent(bool bAvailable);

  // By the device's uptime, which also counts while the game is in the background; -1 before the clock was set.
  double prevDeltaTime = -1;
  double prevSyncTimeInSeconds = 0;
  double pauseTime = 0;
  bool bApplicationPaused = false;
  bool bRetryOnFailure = true;  ///< the time server may stand in for the backend
  int interval = 0;             ///< seconds between two looks at the network; 0: nobody looks
  double prevTime = 0;          ///< of the last look
  bool bNetworkStatus = true;

  // ---- State ----
  static inline Ref<QV_AsyncMultiplayer> s_instance;
  static inline std::vector<std::string> s_counted;  // tags of the requests that the player waits for
  static inline int64_t s_apiCount = 0;
  std::vector<std::function<void()>> m_unsubscribe;

  Fenwright::SharedUser currentPlayerUser, currentOpponentUser;
  bool bIsNewUser = false;
  bool bIsLoggedIn = false;
  std::set<std::pair<std::string, std::string>> m_logins;  // on their way: user name and tag
  Many<QV_Async::QV_Login> testUserLogin;
  SentRequests<ProfileUpdate> m_updates;
  SentRequests<QV_Login_Type> m_tokens;
};
