#pragma once
#include <string>

#include "device/phone_service.h"

/// The player's account at the social network, where he shows pictures to his friends. The stand-in keeps what is
/// posted in the folder "posts" beside the save.
namespace SocialNetwork {

bool IsLoggedIn();

struct LogInRequest {};
/// The answer is whether he logged in.
PhoneService<LogInRequest, bool>& LogIns();

struct PostRequest {
  std::string png;
};
/// The answer is what went wrong; empty when the picture can be seen.
PhoneService<PostRequest, std::string>& Posts();

}  // namespace SocialNetwork
