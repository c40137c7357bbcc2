#pragma once
#include <string>

#include "device/phone_service.h"

/// The social network on which players show their friends what they have done. Everybody here is logged in when he asks
/// for it, and stays so over a restart; what he posts lies as "posted_picture.png" beside the game's data.
namespace SocialNetwork {

bool IsLoggedIn();
void LogOut();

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
