#pragma once
#include <optional>
#include <string>

#include "device/phone_service.h"

/// The social network on which players show their friends what they have done. Everybody here is logged in when he asks
/// for it, as always the same person, and stays so over a restart; what he posts lies as "posted_picture.png" beside
/// the game's data.
namespace SocialNetwork {

bool IsLoggedIn();
void LogOut();

// Of who is logged in; empty for nobody.
std::string UserId();
std::string AccessToken();

/// What the network tells of a person; what he doesn't tell is empty.
struct Profile {
  std::string id;
  std::string firstName, lastName;
  std::string pictureUrl;
  std::string email;
};
struct ProfileRequest {};
/// Of who is logged in. Nothing: the network doesn't answer, or nobody is logged in.
PhoneService<ProfileRequest, std::optional<Profile>>& Profiles();

struct LoginRequest {};
/// Asks the player to log in. The answer is whether he did.
PhoneService<LoginRequest, bool>& Logins();

struct PicturePost {
  std::string png;
  std::string caption;  ///< may be empty
};
/// For the player's own page. The answer says why it failed; empty: it is there.
PhoneService<PicturePost, std::string>& PicturePosts();

}  // namespace SocialNetwork
