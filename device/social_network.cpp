#include "device/social_network.h"

#include "engine/storage/data_folder.h"
#include "engine/storage/files.h"

namespace {

bool s_isLoggedIn = false;

std::string Keep(const SocialNetwork::PostRequest& post) {
  const std::filesystem::path folder = DataFolder() / "posts";
  int number = 1;
  while (std::filesystem::exists(folder / fmt::format("{}.png", number))) ++number;
  return WriteFile(folder / fmt::format("{}.png", number), post.png) ? "" : "it can't be written to " + folder.string();
}

}  // namespace

bool SocialNetwork::IsLoggedIn() { return s_isLoggedIn; }

PhoneService<SocialNetwork::LogInRequest, bool>& SocialNetwork::LogIns() {
  static PhoneService<LogInRequest, bool> service([](const LogInRequest&) { return s_isLoggedIn = true; });
  return service;
}

PhoneService<SocialNetwork::PostRequest, std::string>& SocialNetwork::Posts() {
  static PhoneService<PostRequest, std::string> service(&Keep);
  return service;
}
