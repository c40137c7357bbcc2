#pragma once
#include <array>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/backend/player/fn_profile_scores.h"
#include "game/backend/player/fn_wallet.h"
#include "game/backend/sort_order.h"

class Picture;

namespace Fenwright {

class FNSession;
enum class LobbyFilter;
enum class SocialFilterMode;
struct FNFriendRequest;
struct FNGiftItem;
struct FNGiftRequest;
struct LBNeighbours;
struct LBPage;
struct RandomSearch;

/// A player as the backend knows him: the one on this device, a friend, an opponent. The backend finds him by `mode`,
/// the service that vouches for him, and his `id` there. The replies of all services make such players. Always held by
/// a `SharedUser`, which a request keeps until its answer is there.
///
/// Operations with a TAG ask the backend and answer with the events of their service, which defines them.
class FNUser : public std::enable_shared_from_this<FNUser> {
 public:
  using Attributes = OrderedMap<std::string>;

  /// The attributes by which a player can be found.
  static constexpr std::array ID_ATTRS = {"fbid", "googleid", "twitterid", "email", "deviceid", "username"};
  /// "facebook" is "fbid"; what is unknown is "deviceid".
  static const char* getModeForService(std::string_view alias);
  /// "fbid" is "fb"; what is unknown is "guest".
  static const char* getServiceForMode(std::string_view attribute);

  explicit FNUser(std::string mode = {}, std::string id = {});
  FNUser(const FNUser&) = delete;
  FNUser& operator=(const FNUser&) = delete;

  std::string mode;  ///< "username", "guest", "facebook", ...
  std::string id;
  FNProfileScores profile_scores{*this};
  FNWallet wallet{*this};
  OrderedMap<std::shared_ptr<FNSession>> active_sessions;
  std::string joined;
  std::string login_status;
  std::optional<bool> is_bot;
  std::shared_ptr<Picture> picture;  ///< once `LoadPicture` was called

  /// Among them is the id, under the name that `getModeForService` tells.
  const Attributes& attribs() const { return m_attribs; }
  /// Counts here at once; the backend learns of it with the next `UpdateProfile`.
  void SetAttribute(std::string_view attr_name, const std::string& attr_value);
  std::string picture_url() const;
  /// An empty address changes nothing.
  void set_picture_url(const std::string& url);
  /// The type of his account, a number.
  std::string uType() const;

  /// Both have the same values under all names that both know: so players that share none are equal.
  bool Equals(const FNUser* other) const;
  /// Blank at first; the picture comes when it is downloaded.
  void LoadPicture();

  // ---- Profile, see `Events::UserProfile` ----
  static void Create(const std::string& mode, const std::string& id, const Attributes& attrs, const std::string& TAG);
  void Login(const std::string& TAG);
  void Logout(const std::string& TAG);
  void RefreshProfile(const std::string& TAG);
  /// Sends the attributes that were set since the last time. False when there are none: then nothing answers.
  bool UpdateProfile(const std::string& TAG);
  void FetchHistory(int64_t start, int64_t limit, SortOrder order, const std::string& TAG);
  /// One attribute with its value.
  static void Search(const Attributes& queries, const std::string& TAG);

  // ---- Scores, see `Events::Scores` and `FNProfileScores` ----
  void RefreshScores(const std::string& TAG);

  // ---- Cloud save, see `Events::Storage`. The game knows one version, "latest" ----
  using Keys = std::optional<std::vector<std::string>>;
  /// Without keys: all.
  void FetchAppState(const std::string& version, const Keys& keys, const std::string& TAG);
  void UpdateAppState(const OrderedMap<std::string>& states, const std::string& version, const std::string& TAG);
  void ListAppStateKeys(const std::string& version, const std::string& TAG);

  // ---- Friends, see `Events::Social` ----
  /// Shows the backend that he belongs to a social network. Expiry in seconds since 1970, or -1.
  void UpdateToken(const std::string& token, int64_t expiry, const std::string& TAG);
  void FetchFriends(SocialFilterMode filter, int start, int count, const std::string& TAG);
  void SendFriendRequests(const std::vector<SharedUser>& friends, const std::string& TAG);
  void ListFriendRequests(const std::string& TAG);
  void FriendRequestReply(const FNFriendRequest& req, bool accept, const std::string& TAG);

  // ---- Gifts, see `Events::Gifts`. Without a list of items none is sent along ----
  using GiftItems = std::optional<std::vector<FNGiftItem>>;
  /// Asks other players for gifts; the expiry is in seconds from now.
  void SendGiftRequest(const GiftItems& items, int64_t expiry, const std::string& TAG);
  /// Without items those that were asked for are given.
  void GiftRequestReply(const FNGiftRequest& request, const GiftItems& items, bool accept, const std::string& TAG);
  void ListGiftRequests(int64_t start, int64_t limit, SortOrder ordering, const std::string& TAG);
  void SendGifts(const GiftItems& items, const std::vector<SharedUser>& users, const std::string& TAG);

  // ---- Opponents, see `Events::Lobby` ----
  /// A page of those around his place, and his friends.
  void FindOpponents(LobbyFilter filter, float delta, int start, int limit, const std::string& TAG);
  void FindRandomOpponents(const RandomSearch& search, const std::string& TAG);

  // ---- Leaderboards, see `Events::Leaderboards` ----
  void FetchLeaderboards(const LBPage& page, const std::string& TAG);
  void FetchMyLBEntry(const std::string& lb_id, const std::string& TAG);
  void FetchMyLBNearbyEntries(const std::string& lb_id, const LBNeighbours& wanted, const std::string& TAG);

  // ---- Achievements, see `Events::Achievements` ----
  void FetchAchievements(const std::string& TAG);

  // ---- For the services that read players from replies; all throw BadReply ----
  /// Takes over a whole profile. After a reply that can't be read nothing has changed.
  void update(const Reply& profile);
  /// Takes over the members of the object "attribs".
  void update_attribs(const Reply& attribs);
  /// Looks for "is_bot".
  void update_is_bot(const Reply& profile);
  /// A text or a truth.
  void set_is_bot(const Reply& mark);
  /// For players of whom a reply tells no more than the attributes; a user name counts before all others.
  void TakeIdentityFromAttributes();

 private:
  void Take(const Reply& profile);
  void update_sessions(const Reply& sessions);
  void NoteSent(const Attributes& sent);
  void TakeBackName(const Attributes& sent);

  Attributes m_attribs;
  Attributes m_changedAttribs;
};

/// [{"mode":"username","id":"Rosa"}, ...], as requests name other players.
JsonValue IdentitiesOf(const std::vector<SharedUser>& users);

}  // namespace Fenwright
