#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/core/date_time.h"
#include "game/challenges/ch_challenge.h"

/// A zone of the challenges, a card on the screen that the player enters them by. Some are open for a time only, by the
/// clock that the player can't change.
class ChCategory {
 public:
  using Challenges = std::vector<std::shared_ptr<ChChallenge>>;

  ChCategory(const std::string& table, const TableLine& line);

  std::string GetCatName() const;
  /// What can be played now, in the order of the table, with a timed challenge in front while it runs.
  const Challenges& GetAllChallenges() const { return m_Challenges; }
  // Null when there is none.
  ChChallenge* GetChallenge(std::string_view key) const;
  /// The first timed challenge whose key contains the id, whether it runs or not.
  ChChallenge* GiveTimeBasedChallenge(std::string_view id) const;

  /// Before the challenges are shown: puts the timed one of now in front, in place of the one that ran.
  void AddActiveTimeBasedChallenge();
  void RemoveUnactiveTimeBasedChallenge();

  bool IsCategoryTimeBased() const;
  /// Also for one without a time.
  bool IsTimeOver() const;
  bool IsCategoryTimeValid() const;
  /// The player can play there now: it has no time, or this is the time.
  bool IsOpen() const { return !IsCategoryTimeBased() || IsCategoryTimeValid(); }
  /// "01D:00H:00M:05S", "03H:00M:00S", "00M:59S"
  std::string GetRemainingTimeInString() const;
  bool GetRemaingHoursofEndTime(int hours) const;

  std::string m_Key;         ///< "RC1"
  std::string m_CatNameKey;  ///< with "_i_1_text" and "_i_2_text" behind it, what the back of its card tells
  std::string m_StartTime = "NA";
  std::string m_EndTime = "01/01/1970 00:00:00";  ///< over, if the table has no end
  bool m_HasSubCat = false;
  Challenges m_Challenges;
  Challenges m_TimeBasedChallenges;

 private:
  TimeSpan RemainingTime() const;
};
