#pragma once
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/plugins/leaderboard/leaderboard_player_detail.h"
#include "game/plugins/leaderboard/leaderboard_records.h"

namespace QVPlugins::Leaderboard {

/// The players with the best scores first.
using Board = std::vector<std::shared_ptr<LeaderboardPlayerDetail>>;
/// Who is handed a board holds the one that is remembered: a change to it counts for all.
using SharedBoard = std::shared_ptr<Board>;
using Boards = std::map<LeaderBoardType, SharedBoard>;

/// The maker's leaderboard server: the game posts the player's score and reads boards of all players, his friends and
/// his country. What came last is remembered while the game runs. Callbacks run on the main thread.
class LeaderboardManager {
 public:
  /// Whether the server has accepted the score.
  using PostCallback = std::function<void(bool isAccepted)>;
  static void PostScore(const std::string& id, int score, const std::string& userName,
                        const std::optional<std::string>& facebookId, const std::optional<std::string>& countryCode,
                        PostCallback callback);
  static void PostScore(const std::string& id, int score, const std::string& userName, PostCallback callback);

  /// Answers the boards that have come, each with the player in it, and none after a failure. Those of friends wait for
  /// the pictures.
  using ReadCallback = std::function<void(const Boards&)>;
  static void GetLeaderboardFromServer(const std::string& userName, const std::string& userScore,
                                       const LeaderboardRequestData& requestData, ReadCallback callback);
  /// Never null; empty when it was never read.
  static SharedBoard GetLeaderboardFromCache(LeaderBoardCategory lbCateory, LeaderBoardType lbType);
  /// Enters a new score into a board, whose order stays.
  static SharedBoard AddCurrentPlayerDetails(const std::string& userId, const std::string& userName, int score,
                                             const std::optional<std::string>& countryCode, SharedBoard list);

  // Pictures by their addresses.
  static std::string GetImagePath(const std::string& url) { return Leaderboard::GetImagePath(url); }
  static std::shared_ptr<Picture> GetProfileImage(const std::string& url) { return Leaderboard::GetProfileImage(url); }

 private:
  static void OnBoards(LeaderBoardCategory category, Boards boards, const ReadCallback& callback);
};

/// Asks the social network for the player's friends. It is not switched on for leaderboards: the answer is nobody.
class FBLeaderboardManager {
 public:
  using Callback = std::function<void(const std::optional<std::vector<std::string>>& friends)>;
  void GetFacebookFriendsData(Callback callback);

  Callback onFacebookGraphRequestComplete;
};

}  // namespace QVPlugins::Leaderboard
