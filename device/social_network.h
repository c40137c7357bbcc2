#pragma once
#include <optional>
#include <string>
#include <utility>
#include <variant>
#include <vector>

#include "device/phone_service.h"
#include "engine/core/enum_names.h"

/// The social network on which players show their friends what they have done. Everybody here logs in as the first
/// person of content/services/people.txt and stays so over a restart; the others there are his friends. What he posts
/// lies in the folder "posted_pictures" beside the game's data.
namespace SocialNetwork {

// ---- The network's part of the app ----

struct StartRequest {};
/// The rest needs it. It can be asked again while it runs. The answer is whether it does.
PhoneService<StartRequest, bool>& Starts();
bool IsStarted();

// ---- Login ----

NAMED_ENUM(LoginResult, SUCCESS, CANCELLED, FAILED)
struct LoginRequest {
  std::vector<std::string> permissions;  ///< what the game wants to know of him: "public_profile", "email"
};
PhoneService<LoginRequest, LoginResult>& Logins();
bool IsLoggedIn();
void LogOut();

// Of who is logged in; empty for nobody.
std::string UserId();
std::string AccessToken();

// ---- People ----

/// What the network tells of a person; what he doesn't tell is empty.
struct Profile {
  std::string id;
  std::string firstName, lastName;
  std::string pictureUrl;
  std::string email;             ///< only of who is logged in
  std::vector<Profile> friends;  ///< his, too
};
/// As whom everybody logs in. Checks may change him.
Profile& Player();

struct ProfileRequest {
  bool withFriends = false;
};
/// Of who is logged in. Nothing: the network doesn't answer, or nobody is logged in.
PhoneService<ProfileRequest, std::optional<Profile>>& Profiles();

// ---- What he shows others ----

struct PicturePost {
  std::string png;
};
/// For the player's own page. The answer says why it failed; empty: it is there.
PhoneService<PicturePost, std::string>& PicturePosts();

struct AchievementPost {
  std::string appId;
  std::string url;  ///< of the page that describes it
};
/// As above.
PhoneService<AchievementPost, std::string>& AchievementPosts();

/// A link that he may show, in a dialog of the network's.
struct LinkPost {
  std::string url, title, description, pictureUrl;
};
/// The answer is whether he did.
PhoneService<LinkPost, bool>& LinkPosts();

/// A message to friends who play the game. The player chooses them in a dialog of the network's.
struct FriendRequest {
  std::string title, message;
};
/// The answer has the ids of those whom he has chosen. Here he chooses all.
PhoneService<FriendRequest, std::vector<std::string>>& FriendRequests();

// ---- What the network hears of the game ----

struct AppEvent {
  using Parameters = std::vector<std::pair<std::string, std::variant<std::string, int>>>;
  std::string name;                 ///< "fb_mobile_level_achieved"
  std::optional<float> valueToSum;  ///< with a currency: money that the player has paid
  std::string currency;
  Parameters parameters;
};
// Names that the network gives by itself.
inline constexpr const char* kAppLaunch = "fb_mobile_activate_app";
inline constexpr const char* kPurchase = "fb_mobile_purchase";
struct Taken {};
PhoneService<AppEvent, Taken>& AppEvents();

}  // namespace SocialNetwork
