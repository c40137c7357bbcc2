/*
 * Builds leaderboard rows and keeps their pictures as files in the data folder. A row works out
 * its picture's address once, in the constructor, and the file's name is a hash of that address,
 * so downloading and loading meet at the same path without a shared table. A download works on its
 * own copy of the address, and a picture whose file exists is not fetched again.
 */
#include "game/plugins/leaderboard/leaderboard_player_detail.h"

#include <charconv>

#include "engine/net/http.h"
#include "engine/render/picture.h"
#include "engine/storage/data_folder.h"
#include "game/utils/debug.h"
#include "game/utils/project_manager.h"
#include "game/utils/qv_json_helper.h"
#include "game/utils/qv_unity_manager.h"
#include "game/utils/util.h"

namespace QVPlugins::Leaderboard {

namespace {

// Handed to the request as its size limit: 4 * 1,048,576 = 4,194,304 bytes.
constexpr size_t kLargestPicture = 4 << 20;  // bytes

// An id of 42 gives "<facebookPictureUrl>/42/picture?type=square". Without a project or a
// configured address the result is empty, and then there is no path, no download and no picture.
std::string AddressOfPicture(const std::string& id) {
  const ProjectManager* project = ProjectManager::Instance();
  if (!project || project->facebookPictureUrl.empty()) return {};
  return fmt::format("{}/{}/picture?type=square", project->facebookPictureUrl, id);
}

void Keep(const HttpResponse& answer, const std::string& url, const std::string& path) {
  // Decoded before it is saved, because a file that is no picture would count as present and stop
  // later downloads.
  const std::shared_ptr<Picture> picture = answer.IsSuccess() ? Picture::Decode(answer.body) : nullptr;
  if (picture) return Util::SaveTextureInLocalStorage(*picture, path);
  QVPluginsLogs::Log("LeaderboardManager.DownloadImages()->>Error: " +
                     (answer.IsSuccess() ? "this is no picture" : answer.error) + ", url: " + url);
}

/// The row may be gone before its picture comes.
Routine Download(std::string url, std::function<void()> callback) {
  const std::string path = GetImagePath(url);
  if (!path.empty() && !Util::IsFileExist(path)) {
    const HttpResponse answer = co_await Send({.url = url, .sizeLimit = kLargestPicture});
    Guarded("a leaderboard's picture", [&] { Keep(answer, url, path); });
  }
  // No result is passed on: the caller learns from GetProfileImage whether there is a picture now.
  if (callback) callback();
}

}  // namespace

// The address is made from this->id because the parameter id has been moved from by then. The
// member id must stay declared before profileImageUrl, as members are initialized in the order of
// their declaration.
LeaderboardPlayerDetail::LeaderboardPlayerDetail(std::string id, std::string rank, std::string score, std::string name,
                                                 std::optional<std::string> countryCode, bool shouldDownloadPicture)
    : id(std::move(id)),
      rank(std::move(rank)),
      score(std::move(score)),
      name(std::move(name)),
      profileImageUrl(AddressOfPicture(this->id)),
      countryCode(std::move(countryCode)) {
  if (shouldDownloadPicture) QVUnityManager::unityManager->StartRoutine(DownloadProfileImage({}));
}

void LeaderboardPlayerDetail::Describe(Members& m) {
  m("id", id)("rank", rank)("score", score)("name", name)("profileImageUrl", profileImageUrl);
  m("countryCode", countryCode);
}

// The whole text must be a number that fits: "1200" gives 1200, while "1,200", "12a" and a number
// beyond 64 bits give 0.
int64_t LeaderboardPlayerDetail::GetScore() const {
  int64_t number = 0;
  const char* end = score.data() + score.size();
  const auto [rest, error] = std::from_chars(score.data(), end, number);
  return error == std::errc() && rest == end ? number : 0;
}

Routine LeaderboardPlayerDetail::DownloadProfileImage(std::function<void()> callback) const {
  return Download(profileImageUrl, std::move(callback));
}
std::string LeaderboardPlayerDetail::GetImagePath() const { return Leaderboard::GetImagePath(profileImageUrl); }
std::shared_ptr<Picture> LeaderboardPlayerDetail::GetProfileImage() const {
  return Leaderboard::GetProfileImage(profileImageUrl);
}
std::string LeaderboardPlayerDetail::ToString() const { return QVJsonHelper::Serialize(*this); }

std::string GetImagePath(const std::string& url) {
  if (url.empty()) return {};
  const std::string path = DataFolder() / "FacebookImages" / Util::GenerateMD5FromString(url);
  Util::CreateDirectory(path);
  return path;
}

std::shared_ptr<Picture> GetProfileImage(const std::string& url) {
  return url.empty() ? nullptr : Util::LoadTextureFromFile(GetImagePath(url));
}

}  // namespace QVPlugins::Leaderboard
