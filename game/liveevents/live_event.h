#pragma once
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/date_time.h"
#include "game/liveevents/difficulty_mode.h"
#include "game/liveevents/le_custom_config.h"
#include "game/state/purse/reward_box.h"

class PlayerRobotInfo;
class Texture;

/// What the player must have done before an event opens, and with which robots he may enter it.
NAMED_ENUM(eEventUnlockCond, XP, ChampProgress, Part)
NAMED_ENUM(eEventEntryCond, ByorElement, Rating, Legend, OwnedCount)

/// A score that pays, once in each event. The prices are those of a heal while it is the next one to reach.
struct MileStoneData {
  int mileSotnePoints = 0;
  RewardBox rewardBox;
  int goldHPvalue = 0;  ///< cash
  int mpHPvalue = 0;    ///< points of the event
};

/// One live event with the player's progress in it: when it runs, who may enter, what a fight scores and which
/// milestones that reaches. `LiveEventsController` has the list of them. Milestones count from 1, in the order of the
/// table. Main thread only.
class LiveEvent {
 public:
  /// Throws with the reason when the tables or the save don't make an event.
  LiveEvent(const std::string& eventName, const LECustomConfig& config);

  // ---- Its time, by the clock of the time service ----
  bool IsEventRunning() const;
  bool IsEventUpcomming() const;
  bool IsEventExpired() const;
  /// In less than two hours.
  bool IsAboutToExpire() const;
  /// To its end and to its start, in ticks of 100 ns; below zero when that is past.
  int64_t RemainingTicks() const;
  int64_t UpcommingTicks() const;
  /// The same as players read it: "1D:6H".
  std::string RemainingTicksFomated() const;
  std::string UpcommingTicksFomated() const;

  // ---- Who may take part ----
  bool IsEventUnlocked() const;
  std::string GetUnlockConditionText() const;
  bool CanEnterEvent() const { return !GetEligibleRobots().empty(); }
  std::string GetEntryConditionText() const;
  /// Of the robots that `LiveEventsController` has loaded, in their order.
  std::vector<std::shared_ptr<PlayerRobotInfo>> GetEligibleRobots() const;

  // ---- Difficulties ----
  /// The one chosen for the next fight.
  DifficultyMode& SelectedMode();
  /// Of a won fight, before streak and bonus.
  int GetDifficultyPoints(eEventDifficulty type) const;
  /// The number of the milestone that opens it; 0: it is open from the start.
  int GetDifficultyUnlockCondition(eEventDifficulty type) const;
  /// 0 for a number below 1. No score reaches what stands for a milestone that there isn't.
  int GetDifficultyUnlockMileStonePoints(int milestone) const;
  bool IsDifficultyUnlocked(eEventDifficulty type) const;

  // ---- Score and streak; these save ----
  /// A won fight scores the points of its difficulty so many times, and then its bonus.
  float GetMultiplier() const;
  /// `mileStoneReward` is then still to be paid, under the same `Preferences::Hold`.
  void EventFightWon();
  void EventFightLost();
  /// For a heal.
  void SubtractScorePoints(int amount);

  // ---- Milestones: the next one to reach. -1 and nothing when all are reached ----
  int GetCurrentMileStoneNumber() const;
  int GetCurrentAchivableMileStonePoints() const;
  const RewardBox* GetCurrentAchivableMileStoneReward() const;
  /// Of a heal, in cash and in points. Those of the last milestone stay when all are reached; without milestones heals
  /// aren't for sale.
  std::optional<int> GetHPCostInGold() const;
  std::optional<int> GetHPCostInMP() const;

  /// The event is over: its progress leaves the save.
  void CleanupOnEventExpier() const;

  // ---- Pictures. One that the maker has put online shows once it is on the device ----
  std::shared_ptr<Texture> GetEventImage() const;
  std::shared_ptr<Texture> GetEventHorzImage() const;

  std::string eventName;  ///< known to the save: an event that comes back under it goes on
  std::string eventDispKey;
  LECustomConfig customData;
  DateTime startTime, endTime;

  eEventUnlockCond unlockCond = eEventUnlockCond::XP;
  int unlockXPlevel = 0;
  int unlockTier = 0, unlockFightNo = 0;  ///< from 0: that fight must be won
  std::string m_sUnlockPartName;
  eBodyPartType m_eUnlockPartType = eBodyPartType::HEAD;
  eLeague m_eUnlockPartLeague = eLeague::NONE;
  eElement m_eUnlockPartElement = eElement::NONE;
  eEventEntryCond entryCond = eEventEntryCond::OwnedCount;
  int entrySubCond = 0;  ///< an element, a rank, a league or a count

  // Parts of this robot, in this league, bring more points each.
  std::string m_sBonusScoreRoboName;  ///< empty: none does
  eLeague m_eBonusScoreRoboLeague = eLeague::NONE;
  int m_iBonusScore = 0;

  int noOfDiffModes = 4;
  float multiplierCap = 5;
  float scorePointsMultiplier = 0.25f;  ///< for each win in a row
  std::vector<std::string> diffFileNames;
  std::vector<DifficultyMode> diffModes;
  std::vector<int> diffPoints, diffUnlockCond;  ///< by type of difficulty
  std::vector<MileStoneData> milestonesData;
  int goldHealPercent = 0, scorePointsHealPercent = 0, adHealPercent = 0;
  std::string defaultImage, serverImage, defaultHorzImage, serverHorzImage;

  // ---- Progress, saved ----
  int winsteak = 0;
  int maxMilestoneReached = 0;  ///< the highest score ever; milestones go by it
  int TotalScorePoints = 0;     ///< heals can lower it
  int fightsPlayed = 0;         ///< and won

  // ---- The fight that is prepared, or was the last one ----
  eEventDifficulty selectedDifficulty = eEventDifficulty::DIFF_0;
  int currentFightScore = 0;
  int currFightBonusScore = 0;
  bool isMileStoneAchived = false;
  std::optional<RewardBox> mileStoneReward;  ///< of all milestones that it has reached; still to be paid

 private:
  using Key = const char*;
  std::string GetString(Key key) const;
  std::vector<int> GetInts(Key key) const;
  void SetUnlockCondition(Key key);
  void SetEntryCondition(Key key);
  void SetBonusData(Key key);
  void SetMileStoenData(Key points, Key rewards, Key goldPrices, Key scorePrices);

  void TakeCurrentRun(int days);
  void LoadPrefValues();
  void UpdatePrefValues() const;

  bool Admits(const PlayerRobotInfo& robot) const;
  void CalculateCurrentScorePoints();
  void CalculateCurrFightBonusScore();
  void UpdateMilestone();
  const MileStoneData* NextMilestone() const;
  std::optional<int> PriceOf(int MileStoneData::*currency) const;

  std::string eventPrefKey;
  std::string m_run;  // the day on which it began, "20270104", if it comes back again and again
};
