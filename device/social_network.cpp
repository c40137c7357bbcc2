#include "device/social_network.h"

#include <fstream>

#include "device/phone_memory.h"
#include "engine/storage/data_folder.h"

namespace {

constexpr const char* kIsLoggedIn = "SocialNetworkLogin";

const SocialNetwork::Profile& OnlyProfile() {
  static const SocialNetwork::Profile profile{.id = "100042770314",
                                              .firstName = "Robin",
                                              .lastName = "Vale",
                                              .pictureUrl = "",
                                              .email = "robin@mail.localhost"};
  return profile;
}

std::string KeepPicture(const SocialNetwork::PicturePost& post) {
  const std::filesystem::path path = DataFolder() / "posted_picture.png";
  std::ofstream file(path, std::ios::binary);
  file << post.png;
  file.close();
  return file ? "" : "can't write " + path.string();
}

}  // namespace

bool SocialNetwork::IsLoggedIn() { return PhoneMemory().GetInt(kIsLoggedIn) != 0; }
void SocialNetwork::LogOut() { PhoneMemory().DeleteKey(kIsLoggedIn); }
std::string SocialNetwork::UserId() { return IsLoggedIn() ? OnlyProfile().id : ""; }
std::string SocialNetwork::AccessToken() { return IsLoggedIn() ? "token-of-" + OnlyProfile().id : ""; }

PhoneService<SocialNetwork::ProfileRequest, std::optional<SocialNetwork::Profile>>& SocialNetwork::Profiles() {
  static PhoneService<ProfileRequest, std::optional<Profile>> service(
      [](const ProfileRequest&) { return std::optional(IsLoggedIn() ? std::optional(OnlyProfile()) : std::nullopt); });
  return service;
}

PhoneService<SocialNetwork::LoginRequest, bool>& SocialNetwork::Logins() {
  static PhoneService<LoginRequest, bool> service([](const LoginRequest&) {
    PhoneMemory().SetInt(kIsLoggedIn, 1);
    return true;
  });
  return service;
}

PhoneService<SocialNetwork::PicturePost, std::string>& SocialNetwork::PicturePosts() {
  static PhoneService<PicturePost, std::string> service(&KeepPicture);
  return service;
}
