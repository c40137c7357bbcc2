#pragma once
#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "game/arena/fight_dues.h"
#include "game/pvp/pvp_fight_data.h"
#include "game/state/purse/reward_box.h"
#include "game/state/purse/user_level.h"

/// A series that the backend is still to count. It lies in the save until then.
struct SeriesReport {
  std::string id;  ///< by which the backend counts it once, however often it is sent
  std::string leagueId;
  std::string opponent;  ///< user name of the first one
  ePvPResult result = ePvPResult::NONE;
  int score = 0;
  // What the player has in the league after it.
  int winStreak = 0;
  int day = -1;  ///< -1: it brought no points for a day
  int dayScore = 0;
  // His score there before and after.
  int previousScore = 0, newScore = 0;
  int milestone = 0;  ///< number of the one that he was on his way to

  void Describe(Members& m);
};

/// What a series brings when the player leaves the arena. Steel is paid at once, and the league's part is noted here
/// and for the backend; the next opening of the leagues gives the experience, and the result screen offers the bonus.
/// So everything counts once, whatever breaks off in between. Main thread only.
class PvPResult {
 public:
  static PvPResult& Instance();

  /// One more fight is over, and another follows. Saves what the series brings if that never ends.
  void FightEnded();
  /// The current fight has its winner, and its last moves are still to come: saves the same, with this result.
  void Foresee(bool isWon);
  /// The player leaves the arena, be it that he gives up.
  void SeriesEnded();
  /// The last series can't go on, or the game ended during it. The fights before that bring their steel and experience,
  /// and the league counts them unless the series would be lost.
  void SettleUnfinished();

  // ---- For the leagues' scene ----
  /// Of all its fights.
  int Steel() const { return m_steel; }
  /// The way to award experience also shows a new level. Only the first call after a series does anything.
  void GiveExperience(const UserLevel::AwardXp& award);
  /// Steel for a video; 0 when there is none, or no more.
  int Bonus() { return m_dues.Amount(kBonus); }
  void GiveBonus();

  // ---- For the online side ----
  /// After the backend's word on the leagues was read: enters what it doesn't know yet.
  void EnterUnsentSeries();
  /// The first series that is still to be sent; null when there is none. Those of leagues that are over count no more.
  const SeriesReport* NextReport();
  /// The backend has counted it. Pays the milestones that it has passed, and answers what the player got, to be shown
  /// with the number of the first one.
  struct MilestoneReward {
    RewardBox box;
    int number = 0;
  };
  std::optional<MilestoneReward> ReportAccepted(const std::string& id);
  /// It never will: the opponent's account is gone, say. The player loses the series' points on the league's board, and
  /// nothing else: streak, points of the day, steel and experience are his, and later series pass its milestones.
  /// Answers which league it was.
  std::string ReportRefused(const std::string& id);

 private:
  PvPResult();
  /// In the league that it belongs to. None when that has ended.
  std::optional<SeriesReport> ReportOfSeries();
  void Count(const SeriesReport& report);
  std::vector<SeriesReport>& Reports();
  void SaveReports() const;

  static constexpr const char* kWins = "wins";
  static constexpr const char* kDefeats = "defeats";
  static constexpr const char* kBonus = "bonus";
  FightDues m_dues;
  int m_steel = 0;
  std::vector<SeriesReport> m_reports;
  int m_readSave = 0;  // its number
};
