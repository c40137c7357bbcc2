#pragma once
#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "engine/core/members.h"
#include "engine/core/routine.h"

class Picture;

namespace QVPlugins::Leaderboard {

/// A row of a leaderboard, ready to be shown. Several boards may hold the same one.
struct LeaderboardPlayerDetail {
  /// The rank of a player whom the server has left out.
  static constexpr const char* kNoRank = "-";

  LeaderboardPlayerDetail() = default;
  /// With the address of the player's picture at the social network, which may be downloaded at once.
  LeaderboardPlayerDetail(std::string id, std::string rank, std::string score, std::string name,
                          std::optional<std::string> countryCode, bool shouldDownloadPicture);

  std::string id, rank, score, name;
  std::string profileImageUrl;
  std::optional<std::string> countryCode;
  void Describe(Members& m);

  /// 0 when it is no number.
  int64_t GetScore() const;
  /// Brings the picture to this device, unless it is there. The callback runs in any case.
  Routine DownloadProfileImage(std::function<void()> callback) const;
  std::string GetImagePath() const;
  /// Null while there is none.
  std::shared_ptr<Picture> GetProfileImage() const;
  std::string ToString() const;
};

// ---- The pictures on this device, by their addresses. They stay ----

/// Where the picture of that address lies or will lie; empty without an address.
std::string GetImagePath(const std::string& url);
std::shared_ptr<Picture> GetProfileImage(const std::string& url);

}  // namespace QVPlugins::Leaderboard
