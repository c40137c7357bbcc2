#pragma once
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/ordered_map.h"

namespace QV_Async {
class QV_GameScore;
class QV_League;
class QV_User;
}  // namespace QV_Async

/// What the player has reached in a league, beside his score.
struct PvPLeague {
  int WinSteak = 0;  ///< series won one after the other
  /// By the league's day, from 0: the points of that day or, once its reward is delivered, -1 less the number of the
  /// reward.
  std::map<int, int> DailyScore;

  void AddScore(int day, int score) { DailyScore[day] += score; }
};

/// Who the player is for others in the leagues, and all that the game knows of his leagues. The login and the online
/// side of the leagues fill it; streaks and daily points are kept by the backend, as two attributes of the player.
/// Main thread only.
class PvPData {
 public:
  using League = std::shared_ptr<QV_Async::QV_League>;
  using Score = std::shared_ptr<QV_Async::QV_GameScore>;

  static PvPData& Instance();

  // ---- The player ----
  std::string userName;     ///< of his account
  std::string DisplayName;  ///< to show

  /// The name to show of any player: his first name if it could be a user name, else what stands before the "@" of his
  /// e-mail, else his user name. A long one is cut: "Thunderfist...".
  static std::string GetDisplayName(const std::string& userName, const std::string& firstName,
                                    const std::string& email);
  static std::string GetDisplayName(const QV_Async::QV_User& player);
  /// That of who is logged in; empty for nobody.
  static std::string OwnDisplayName();
  /// Without the letters that can't stand in a user name: those of English, digits and _ : # ! - + can.
  static std::string CleanName(std::string_view name);

  // ---- His leagues, by their ids ----
  OrderedMap<PvPLeague> LeagueData;
  /// The last ones that are over, oldest first.
  std::vector<std::string> CompletedLeagueList;
  static constexpr size_t MAX_COMPLETED_LEAGUE = 5;
  void AddToCompletedLeagues(const std::string& leagueId);
  std::vector<League> CompletedLeagueInfo;  ///< those of them that the backend has told about
  std::vector<League> FutureLeagues;
  /// His own row on each league's board. Never null.
  std::map<std::string, Score> m_objLeagueGameScores;

  /// The one that he entered last; the save keeps it.
  std::string CurrentLeagueId() const;
  void SetCurrentLeagueId(const std::string& id);
  /// The same as the online services have told it; null when they haven't.
  League CurrentLeague() const;

  /// As the backend keeps `LeagueData`: "L1_3_0,250;1,-2|L2_0_", with streak and days. Of two equal leagues or days the
  /// later one holds; a day that is no pair of numbers is left out.
  void ParseLeagueData(std::string_view text);
  std::string ConvertLeagueDataToStr() const;
  std::string ConvertCompletedLeagueListToStr() const;
  /// Sends both to the backend.
  void UpdatePlayerAttributes() const;
  /// Takes over what the backend has of them, and forgets the rows of a player before.
  void ReadPlayerAttributes();

  /// Begins a record for each running league that has none.
  void CheckForNewLeague();
  /// Forgets the leagues that don't run any more, and tells the backend.
  void RemovePendingEntries();

  // ---- Those that are over: the backend is asked for one after the other ----
  bool HasCompletedLeagueInfo(const std::string& leagueId) const;
  /// Takes those records that the online services have told already.
  void GetCompletedLeagueInfoFromQVAsyncMultipler();
  // The next one, from that place on, whose record or whose last score is still missing; -1 for none. Who has asked for
  // it goes on behind it, whatever the answer was.
  int GetNextCompletedLeagueInfoIndex(int start) const;  ///< in `CompletedLeagueList`
  int GetNextCompletedLeagueGameScoreIndex(int start);   ///< in `CompletedLeagueInfo`
  /// Keeps a row unless there is a newer one.
  void TakeNewerScore(const std::string& leagueId, const Score& row);
  /// For a series that the backend is still to count. Makes the row if need be.
  void AddToScore(const std::string& leagueId, int points);

  // ---- For the online side ----
  static constexpr int MAX_OPPONENTS = 9;  ///< three to choose from, each with up to three robots
  int FetchCompleteLeagueInfoCnt = 0;      ///< the place in `CompletedLeagueList` that is being asked for
  bool bIsAsyncControllerOn = false;       ///< the scene of the leagues is open
  bool bProcessRewards = false;            ///< rewards of leagues wait for its next opening

 private:
  std::string m_player;  // whose leagues these are
};
