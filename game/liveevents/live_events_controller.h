#pragma once
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/date_time.h"
#include "game/liveevents/live_event.h"
#include "game/robots/health_regeneration.h"
#include "game/robots/player_robot_info.h"

/// The robot that the player has chosen for his next event fight, and how healthy it is: before the fight, and after
/// it.
struct EventRobot {
  std::shared_ptr<PlayerRobotInfo> r_playerRobotInfo;
  float healthPercent = 100;
};

/// The live events, what the player has chosen among them, and the event health of his robots. That is a percentage of
/// the armor with which a robot goes into all event fights; it keeps its wounds from one to the next, and they heal
/// while time passes. The save has it under the robot's name. Main thread only.
class LiveEventsController {
 public:
  /// Has no events before the time service has told the time: nobody knows then which are over.
  static LiveEventsController& Instance();
  static void Init() { Instance(); }
  /// The next use reads tables and save anew. Choices are forgotten.
  static void ClearInstance();

  // ---- Events ----
  /// Those that run, then those to come. One that ends while the game runs stays.
  std::vector<std::shared_ptr<LiveEvent>> EventList;
  /// Before the player sees them: those that have ended and come back give way to their next run. The chosen one stays
  /// as it was, for a fight that is to be counted yet.
  void BeginNextRuns();
  /// One runs, or is to come.
  bool HasAnyValidEvent() const;
  /// Null when there is none of that name, in any letter case.
  std::shared_ptr<LiveEvent> GetLiveEventInfo(const std::string& eventName) const;

  // ---- What the player has chosen ----
  std::shared_ptr<LiveEvent> selectedEvent;
  std::optional<EventRobot> selectedRobot;
  /// The list of events shows the difficulties of the chosen one when it opens next.
  bool bOpenDifficultySection = false;

  // ---- His robots ----
  /// Takes them as they are now; to be called by screens that open, and after purchases and upgrades.
  void LoadOwnedRobotData() { m_lstOwnedRobots = PlayerRobotInfo::AllThatCanFight(); }
  std::vector<std::shared_ptr<PlayerRobotInfo>> m_lstOwnedRobots;

  // ---- Event health, in percent ----
  /// As the save has it, without what has healed since.
  float GetHealthInPercent(const std::string& robotName) const;
  /// From now on it heals. Who takes money or points for that does both under one `Preferences::Hold`.
  void SetHealthInPercent(const std::string& robotName, float percent) const;
  /// Seconds since 2000, when the save got it.
  int64_t GetHealthTimeStamp(const std::string& robotName) const;
  /// With what has healed since, which goes into the save. Screens that show robots ask every `healthUpdateFreq`
  /// seconds.
  float UpdateRobotHealth(const PlayerRobotInfo& robot) const;
  static constexpr int healthUpdateFreq = 10;
  /// Percent per second. Stronger robots heal faster.
  float GetHealthRegenCoefficient(int rank) const { return RankToHealthCoefficients.CoefficientFor(rank); }
  /// Until a robot is well.
  TimeSpan GetTimeRemaining(int rank, float healthPercent) const;

  // ---- The fight ----
  /// Of the selected robot, as points of its armor.
  float GetHealth(float healthPercent) const;
  /// So much armor is left to it. Nothing is saved.
  void AssignRemainingHealth(float remainingArmor);
  /// A new one each time, as the event's selected difficulty wants it.
  static std::shared_ptr<RobotInfo> GetOpponentRobot(const RobotInfo& player, LiveEvent& event);

 private:
  LiveEventsController() { LoadEventsData(); }
  void Forget() { *this = LiveEventsController(); }
  void LoadEventsData();
  void LoadEvents();
  void EventSorting();

  HealthRegeneration RankToHealthCoefficients{{0.1f, 0.125f, 0.15f, 0.175f, 0.2f}};
  bool m_areEventsLoaded = false;
};
