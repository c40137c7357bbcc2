#pragma once
#include <optional>

#include "game/daily/timed_event.h"
#include "game/menu/shortfall.h"
#include "game/state/purse/reward_box.h"

/// How far the player is with a day. UNLOCKED: he works on its objective. UNCLAIMED: its reward waits for him.
/// UNLOCKING: it opens at midnight, or earlier for videos or money.
NAMED_ENUM(CalenderRewardClaimStatus, LOCKED, UNLOCKED, UNCLAIMED, CLAIMED, UNLOCKING)

/// What a day of a calendar event asks and pays: a line of the event's table.
struct CalendarRewardData {
  explicit CalendarRewardData(const TableLine& line);

  RewardItem reward;
  int objectiveId;
  // To open it before its time.
  int iWatchAdLimit;
  eStoreType priceType = eStoreType::COIN;
  int priceValue = 0;
};

/// A calendar event, and the player's way through it. The way stands in the save alone, so that another save counts at
/// once. Days count from 1; the last one has the grand reward. Times are those of the time service. Main thread only.
class CalendarEvent : public TimedEvent {
 public:
  /// Of a line of "calendar_event/calendar_events.txt", which explains itself.
  explicit CalendarEvent(const TableLine& line);
  void ReadDailyRewardData();
  /// There must be a day before that of the grand reward.
  bool IsPlayable() const { return DayCount() > 1; }

  int iBufferDays;        ///< at its end, in which nobody can join any more
  int iUnlockTokenLimit;  ///< days that can be opened early on one day
  std::string CalendarBGImage, CalendarGrandRwdImage;
  std::vector<CalendarRewardData> dailyRewardData;

  /// The player can join it now, or has joined it.
  bool IsOpen() const;
  /// By the date, whatever the player has done.
  int CurrentDay() const;
  int DayCount() const { return static_cast<int>(dailyRewardData.size()); }
  bool IsThisGrandReward(int day) const { return day == DayCount(); }
  /// Null for a day that it doesn't have.
  const CalendarRewardData* GetRewardDataForDay(int day) const;

  // ---- The player's way ----

  CalenderRewardClaimStatus GetClaimStatus(int day) const;
  void SetClaimStatus(int day, CalenderRewardClaimStatus status);
  /// The first day of that status.
  std::optional<int> FindDay(CalenderRewardClaimStatus status) const;
  int CountDays(CalenderRewardClaimStatus status) const;
  /// The last day that he can still get to, if he opens early as many as he may.
  int ReachableDay() const;
  bool IsAllRewardsClaimed() const { return CountDays(CalenderRewardClaimStatus::CLAIMED) == DayCount(); }

  // What he has done for the objective of a day, and videos that he has watched to open it early.
  int GetObjProgressCount(int day) const;
  void SetObjProgressCount(int day, int count);
  int GetWatchAdCount(int day) const;
  void SetWatchAdCount(int day, int count);

  /// Days that he has opened early today.
  int ObjectiveUnlockTokenCount() const;
  void SetObjectiveUnlockTokenCount(int count);

  bool IsParticipated() const;
  /// When he has looked at it last; year 1 if never.
  DateTime LastParticipatedDate() const;
  /// He looks at it.
  void Participate();

 private:
  std::vector<CalenderRewardClaimStatus> Statuses() const;
  int GetCount(const char* record, int day) const;
  void SetCount(const char* record, int day, int count);
};
