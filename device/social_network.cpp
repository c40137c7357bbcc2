#include "device/social_network.h"

#include <fstream>

#include "device/phone_memory.h"
#include "engine/content/content_files.h"
#include "engine/content/text_lines.h"
#include "engine/core/log.h"
#include "engine/net/network.h"
#include "engine/storage/data_folder.h"
#include "engine/storage/sha256.h"
#include "generated/shared_key.h"

using namespace SocialNetwork;

namespace {

constexpr const char* kIsLoggedIn = "SocialNetworkLogin";
constexpr const char* kPeople = "services/people.txt";

bool s_isStarted = false;

/// The first one, with the others as his friends.
Profile ReadPeople() {
  Profile player;
  ReadLines({kPeople, ContentFiles::Read(kPeople).value_or("")}, [&player](const std::string& line) {
    Words words(line);
    Profile person;
    person.id = words.Next("an id");
    person.firstName = words.Next("a first name");
    person.lastName = words.Next("a last name");
    const std::string email = words.Next("an e-mail address"), robot = words.Next("a robot");
    person.pictureUrl = fmt::format("{}/content-pictures/byor/legend_thumbnails/{}", kServicesHost, robot);
    if (!player.id.empty()) return player.friends.push_back(std::move(person));
    player = std::move(person);
    player.email = email;
  });
  return player;
}

std::string Keep(const PicturePost& post) {
  const std::filesystem::path folder = DataFolder() / "posted_pictures";
  std::error_code error;
  std::filesystem::create_directories(folder, error);
  std::filesystem::path path;
  for (int number = 1; path.empty() || std::filesystem::exists(path, error); ++number) {
    path = folder / fmt::format("{:03}.png", number);
  }
  std::ofstream file(path, std::ios::binary);
  file << post.png;
  file.close();
  return file ? "" : "can't write " + path.string();
}

}  // namespace

// ---- Session ----

PhoneService<StartRequest, bool>& SocialNetwork::Starts() {
  static PhoneService<StartRequest, bool> service([](const StartRequest&) { return s_isStarted = true; });
  return service;
}
bool SocialNetwork::IsStarted() { return s_isStarted; }

PhoneService<LoginRequest, LoginResult>& SocialNetwork::Logins() {
  static PhoneService<LoginRequest, LoginResult> service([](const LoginRequest&) {
    PhoneMemory().SetInt(kIsLoggedIn, 1);
    return LoginResult::SUCCESS;
  });
  return service;
}
bool SocialNetwork::IsLoggedIn() { return PhoneMemory().GetInt(kIsLoggedIn) != 0; }
void SocialNetwork::LogOut() { PhoneMemory().DeleteKey(kIsLoggedIn); }
std::string SocialNetwork::UserId() { return IsLoggedIn() ? Player().id : ""; }
/// Sealed, so that the maker's services can tell whose it is (services/backend/owners.cpp).
std::string SocialNetwork::AccessToken() {
  if (!IsLoggedIn()) return {};
  return Player().id + "." + Sha256Of(Player().id + SharedKey);
}

// ---- People ----

Profile& SocialNetwork::Player() {
  static Profile player = ReadPeople();
  return player;
}

PhoneService<ProfileRequest, std::optional<Profile>>& SocialNetwork::Profiles() {
  using Answer = std::optional<Profile>;
  static PhoneService<ProfileRequest, Answer> service([](const ProfileRequest& request) -> std::optional<Answer> {
    if (!IsLoggedIn()) return Answer();
    Profile profile = Player();
    if (!request.withFriends) profile.friends.clear();
    return profile;
  });
  return service;
}

// ---- What he shows others ----

PhoneService<PicturePost, std::string>& SocialNetwork::PicturePosts() {
  static PhoneService<PicturePost, std::string> service(&Keep);
  return service;
}
PhoneService<AchievementPost, std::string>& SocialNetwork::AchievementPosts() {
  static PhoneService<AchievementPost, std::string> service([](const AchievementPost&) { return std::string(); });
  return service;
}
PhoneService<LinkPost, bool>& SocialNetwork::LinkPosts() {
  static PhoneService<LinkPost, bool> service([](const LinkPost&) { return true; });
  return service;
}

PhoneService<FriendRequest, std::vector<std::string>>& SocialNetwork::FriendRequests() {
  static PhoneService<FriendRequest, std::vector<std::string>> service([](const FriendRequest&) {
    std::vector<std::string> ids;
    for (const Profile& person : Player().friends) ids.push_back(person.id);
    return ids;
  });
  return service;
}

// ---- What the network hears of the game ----

PhoneService<AppEvent, Taken>& SocialNetwork::AppEvents() {
  static PhoneService<AppEvent, Taken> service([](const AppEvent& event) {
    LogInfo("The social network hears of {}", event.name);
    return Taken();
  });
  return service;
}
