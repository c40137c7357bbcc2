#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/date_time.h"

/// Challenges that can be played for a day or a weekend only. When the player has learnt about the challenges, five
/// such times are fixed: the first one begins some days later, the others at the four weekends after it. Those who have
/// paid for something get other challenges. All of this goes by the device's clock; who sets it back before a time that
/// had begun has lost that one.
///
/// The timetable is in data/timeBasedChallenges, what became of it in the save. Main thread only.
class TimeBasedChallenges {
 public:
  static constexpr int kSlots = 5;

  static TimeBasedChallenges& Instance();
  explicit TimeBasedChallenges(std::string_view timetable);

  /// Fixes the five times.
  void SetTimeBasedChallenges();
  bool AreTimesFixed() const;
  /// The key of the challenge that can be played now; empty when there is none.
  std::string ProcessTimeBasedChallenges();
  /// Ends times that had begun and are still to come: somebody has set the clock back.
  void StopSpamming();

  /// At which of the five times this challenge can be played; -1 for others.
  int GetChallengeIndex(std::string_view id) const;
  /// For screens that lead on to its fights: a timed challenge that can't be played any more. False for all others.
  bool IsTimeUp(std::string_view id) const;

  // ---- The five times, by their number from 0. There are none before they are fixed ----

  std::optional<DateTime> GetChallengeStartTime(int slot) const;
  std::optional<DateTime> GetChallengeEndTime(int slot) const;
  /// For good.
  bool IsChallengeExpired(int slot) const;
  /// Whether the player was there when it was open, and whether the home screen has told him of it.
  enum TimerActivated { NeverSeen, Seen, Announced };
  TimerActivated IsChallengeTimerActivatedStatus(int slot) const;
  void SetChallengeTimerActivated(int slot, TimerActivated activated);

 private:
  void SetXDayChallengeFromLaunch();
  void SetAllWeekEndChallenges();
  std::string CheckSlot(int slot);
  int DaysLeftWeekend(int weekday) const;
  const std::vector<std::string>& ListFor(bool isPaying) const;

  int m_StartChallengesAfterXDay = 3;
  int m_StartTimeForADay = 7;                 // o'clock, for all
  int m_EndTimeForChallengesAfterXDays = 24;  // hours
  int m_EndTimeForWeekendChallenge = 48;      // hours
  int m_MinIntervalDays = 3;                  // from the end of the first one to the next
  int WeekDayChallengeDay = 6;                // 0 is Sunday
  std::vector<std::string> m_NPUTimeBasedChallenges;
  std::vector<std::string> m_PUTimeBasedChallenges;
};
