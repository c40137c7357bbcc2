#pragma once
#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/enum_names.h"
#include "engine/core/event.h"
#include "engine/core/ordered_map.h"

class JsonValue;
class Object;

/// Somebody on the social network.
struct FriendInfo {
  std::string id;
  std::string first_name, last_name;
  std::string picURL;
  std::string email;  ///< only the player's own
};

/// What friends ask each other for. The maker's social server knows these names.
NAMED_ENUM(eTicketType, undefined, battery, uw2ticket, hlx1ticket, hlx2ticket, fightPass, freerobot)

/// The scores of a player that his friends see. The maker's social server knows these names, too.
NAMED_ENUM(eTolmarLeaderboardItemType, PrizeMoneyEarned, PlayerLevel, RobotsOwned, TimePlayed, AchievementPts,
           UpgradesInstalled, LocalMultiplayerFightsWon, OnlineMultiplayerFightsWon)

/// What the maker's social server has told of the player's friends. Each answer replaces its part.
struct SocialCircle {
  struct Score {
    std::string id;
    std::string score;
    int rank = 0;  ///< from 1
  };
  struct Ticket {
    FriendInfo from, to;  ///< some answers have only the ids
    eTicketType type = eTicketType::undefined;
    std::string status;  ///< "PENDING"
  };

  OrderedMap<FriendInfo> lstFacebookFriend;        ///< by id, with the player himself
  std::vector<std::string> lstFBPlayingFriendIds;  ///< who play this game
  std::map<int, Score> lstRankBasedScore;
  std::map<std::string, Score> lstIdBasedScore;
  std::map<std::string, std::string> lstNewsfeed;  ///< messages, by id
  std::vector<Ticket> lstTickets;
  std::vector<std::string> lstInactiveFriends;

  /// Of which an answer was taken in whole.
  bool isFBFriendFatched = false, isFBPlayingFriendFatched = false, isScoreFatched = false, isNewsfeedFatched = false,
       isTicketsDataFatched = false, isInactiveFriendsDataFetched = false;
};

/// The player on the social network: logs him in, posts his pictures, asks his friends for help, and tells the network
/// what happens in the game. The maker's own social server hears from here who he is and how well he plays. A session
/// of an earlier start of the game goes on, and the online account can be found by it on another phone. Main thread
/// only.
class MyFaceBook {
 public:
  static constexpr int GAME_ID = 149;  ///< on the maker's social server
  static MyFaceBook& Instance();

  // ---- Login ----

  /// The network's part of the app runs.
  static bool IsInitialized();
  static bool IsSessionValid();
  static std::string accessToken();
  /// Empty while nobody is logged in. The id is there from the start, the rest when the network has answered.
  const FriendInfo& MySelf() const { return mySelf; }

  using LoginCallback = std::function<void(bool hasSucceeded)>;
  /// Asks the player to log in, and then the network for his profile. Of two logins at once only the later one is
  /// answered, so that a button that was tapped twice does its work once.
  void Login(LoginCallback callback);
  /// He is logged in, but `Login` waits for his profile before it answers.
  bool IsProfileAwaited() const { return m_bIsSessionReady && loginSucceededCallback; }
  void Logout();

  // ---- What he shows others ----

  /// For his own photos. The callback gets what went wrong, or an empty text when the picture is there.
  static void FacebookImagePosting(std::string png, std::function<void(const std::string& error)> callback);
  /// `achUrl` is the page that describes it.
  static void FacebookAchievementSharing(const std::string& achUrl);
  /// Lets him show a link, in a dialog of the network's.
  static void FacebookWallPostingPopup(const std::string& wUrl, const std::string& title, const std::string& msg,
                                       const std::string& url);

  // Profile pictures, as the texture of a model. It stays as it is when there is none.
  void LoadPicture(const std::string& id, Object* target) const;
  static void LoadFBPictureWithURL(const std::string& url, Object* target);

  // ---- Help among friends ----

  /// What each friend has asked for, by ids.
  using Requests = std::map<std::string, eTicketType>;
  /// Lets him choose friends, in a dialog of the network's: he asks them for something or, with `friends`, answers
  /// those who have asked. The callback gets their number; it isn't called when he chooses nobody.
  void SendRequestToFriends(eTicketType requestType, std::optional<Requests> friends,
                            std::function<void(int count)> callback);

  // ---- The maker's social server (my_face_book_server.cpp). Without network, or a player, these do nothing ----

  /// The player has logged in, and the server wants all his scores.
  constinit static inline Event<> OnScoresWanted;
  void SubmitScore(eTolmarLeaderboardItemType type, int score) const;
  void SubmitNewsfeed(const std::string& newsfeed) const;
  /// Tickets that wait for the player: energy, free robots, and those that open a tier (`unlockTicket`). He must have
  /// logged in; before that the callback waits. A later call takes its place.
  void GetTicketCount(eTicketType unlockTicket, std::function<void(int count)> callback);
  /// He has seen these answers or invitations. Each is "id~type".
  void AcknowledgeTicket(const std::vector<std::string>& entries) const;

  // These ask for what `Circle` has.
  const SocialCircle& Circle() const { return m_circle; }
  void GetFacebookFriends() { FetchProfile(true, {}); }
  void GetTolmarLeaderboard(eTolmarLeaderboardItemType type);
  void GetTolmarNewsfeed();
  void GetTicketsData(eTicketType unlockTicket);
  /// The same without the names of his friends.
  void GetShortTicketsData(eTicketType unlockTicket);
  void GetGameInviteTicketsData();
  void GetInactiveFriends(int hours);

  // ---- What the network hears of the game (my_face_book_events.cpp). Nothing before `IsInitialized` ----

  static void LogAppLaunched();
  static void LogIDFAEvent();
  static void LogDeviceIDEvent();
  /// A purchase for real money.
  static void LogPurchase(int numItems, const std::string& contentType, const std::string& contentId,
                          const std::string& currency, double price);
  static void LogInitiatedCheckoutEvent(const std::string& contentId, const std::string& contentType, int numItems,
                                        bool paymentInfoAvailable, const std::string& currency, double totalPrice);
  static void LogAchievedLevelEvent(int level);
  static void LogSpentCreditsEvent(const std::string& contentId, const std::string& contentType, double totalValue);
  static void LogCompletedTutorialEvent(const std::string& contentId, bool success);
  /// `registrationMethod` is the place where he has logged in.
  static void LogCompletedRegistrationEvent(const std::string& registrationMethod);

 private:
  MyFaceBook();
  void LoginSuccess();
  void FetchProfile(bool withFriends, std::function<void()> onEnd);
  /// To the server and to analytics.
  void IntroducePlayer(bool withFriends);
  void RequestToFriendsSuccess(const std::vector<std::string>& ids) const;

  void SubmitProfile(bool withToken);
  void GetFBPlayingFrined();
  void SendTicketRequest(const std::vector<std::string>& ids) const;
  void SendTicketResponse(const std::vector<std::string>& ids) const;
  void AskForTicketCount();
  void TakeShortTickets(const JsonValue& status);

  FriendInfo mySelf;
  LoginCallback loginSucceededCallback;
  bool m_bIsSessionReady = false;  // his login was taken

  // The last request to friends.
  std::function<void(int count)> friendRequestSucceededCallback;
  eTicketType m_eRequestType = eTicketType::undefined;
  std::optional<Requests> lstResponses;  // nothing: he has asked them

  SocialCircle m_circle;
  std::function<void(int count)> getTicketCountCallback;  // until it was called
  eTicketType m_countedTicket = eTicketType::undefined;
};
