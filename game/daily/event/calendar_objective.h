#pragma once
#include <optional>
#include <string>

#include "engine/core/enum_names.h"

class FightAnalysisData;
class TableLine;

NAMED_ENUM(CalendarEventObjectiveTypes, PLAY_FIGHT, VISIT_SECTION, BLOCK_X_TIMES, USE_X_SP, RIP_OFF, WIN_FIGHT,
           UPGRADE_ROBOT, WATCH_AD)

/// What a day of a calendar event asks of the player: a line of "calendar_event/calendar_objectives.txt", which
/// explains the parameters.
struct CalendarObjective {
  explicit CalendarObjective(const TableLine& line);

  int objectiveId;
  CalendarEventObjectiveTypes objectiveType;
  std::string objectiveDescKey;
  std::string objectiveParam1, objectiveParam2, objectiveParam3;
  int countLimit;  ///< how often; 0 for what is done at once

  std::string GetText() const;
  /// It counts what happens in fights, not the fights.
  bool IsAboutMoves() const;

  // ---- What counts for it ----
  /// How much this fight adds, which has just ended. Nothing: it is no fight for it.
  std::optional<int> CountFight(const FightAnalysisData& fight) const;
  /// By the names of `WalletScreenNames`.
  bool IsVisitOf(const std::string& section) const;
  /// "Silver", "Gold" ...: what the upgrade was paid with.
  bool IsUpgradeFor(const std::string& currency) const;
};
