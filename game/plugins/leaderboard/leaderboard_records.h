#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/enum_names.h"
#include "engine/core/members.h"

// What the game and the maker's leaderboard server tell each other, as JSON. A text that isn't there is left out, an
// empty one is sent.
namespace QVPlugins::Leaderboard {

/// Over which time scores count. Its names in lower case are the server's.
NAMED_ENUM(LeaderBoardType, DAILY, WEEKLY, LIFETIME)
/// Whose scores are compared.
NAMED_ENUM(LeaderBoardCategory, GLOBAL, FRIENDS, COUNTRY)

/// Which boards a caller wants to read.
struct LeaderboardRequestData {
  std::optional<std::string> id;  ///< the player's, as the server's rows have it
  std::optional<std::string> facebookId, countryCode;
  int count = 0;
  std::optional<std::string> friendList;  ///< for the server alone
  LeaderBoardCategory lbCategory = LeaderBoardCategory::GLOBAL;
  std::vector<LeaderBoardType> lbType;
  void Describe(Members& m);

  std::string ToString() const;
};

struct FriendDetailInfo {
  std::optional<std::string> fbId, name, pic, lan, countryCode;
  void Describe(Members& m);
};

/// The body of both requests.
struct ServerRequestData {
  /// Knows the game's id on this platform.
  ServerRequestData();
  ServerRequestData(const LeaderboardRequestData& request, const std::string& userScore);

  std::optional<std::string> id;
  std::string gameId;
  std::optional<std::string> friendList, point, facebookId, countryCode;
  int count = 0;
  LeaderBoardCategory lbCategory = LeaderBoardCategory::GLOBAL;
  std::optional<std::vector<LeaderBoardType>> lbType;
  std::optional<FriendDetailInfo> userDetail;
  void Describe(Members& m);

  std::string ToString() const;
  /// Empty when it can't be encrypted.
  std::string Encrypt() const;
};

/// A row of the server's answer. The social network has another record of this name.
struct FriendInfo {
  std::string id, gameid, countryCode;
  int rank = 0;
  int64_t point = 0;
  std::optional<FriendDetailInfo> userDetail;
  void Describe(Members& m);

  /// Where the player says he lives; the other one is where the server thinks.
  std::optional<std::string> CountryCode() const;
};

}  // namespace QVPlugins::Leaderboard
