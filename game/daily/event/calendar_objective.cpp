#include "game/daily/event/calendar_objective.h"

#include "game/analytics/player_wallet_qva.h"
#include "game/arena/fight_mode.h"
#include "game/arena/result/fight_series.h"
#include "game/menu/base_screen.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/labels/globals_text.h"
#include "game/state/labels/player_text.h"
#include "game/state/table_lines.h"

using enum CalendarEventObjectiveTypes;

namespace {

/// Where the objective says how often. 0: it doesn't.
size_t ColumnOfCount(CalendarEventObjectiveTypes type) {
  switch (type) {
    case PLAY_FIGHT:
    case RIP_OFF:
    case WIN_FIGHT:
      return 6;
    case BLOCK_X_TIMES:
    case USE_X_SP:
    case WATCH_AD:
      return 4;
    default:
      return 0;
  }
}

int ReadCount(const TableLine& line, CalendarEventObjectiveTypes type) {
  const size_t column = ColumnOfCount(type);
  return column == 0 || Globals::IsNullorEmpty(line.Text(column)) ? 0 : line.Int(column);
}

bool IsOfMode(const CalendarObjective& objective, eGameModes mode) {
  const std::string& name = objective.objectiveParam1;
  if (name == "Career") {
    if (!Globals::IsNullorEmpty(objective.objectiveParam2)) {
      return Globals::Equals(objective.objectiveParam2, NameOf(mode));
    }
    return mode == eGameModes::FREESPARRING || mode == eGameModes::TOURNAMENT || mode == eGameModes::LADDER;
  }
  constexpr std::pair<std::string_view, eGameModes> kModes[] = {{"Versus", eGameModes::PVP},
                                                                {"Live Event", eGameModes::LIVE_EVENTS},
                                                                {"Challenge", eGameModes::CHALLENGE},
                                                                {"Tag", eGameModes::TAG_MODE}};
  const auto* wanted = std::ranges::find(kModes, name, &std::pair<std::string_view, eGameModes>::first);
  return wanted == std::end(kModes) || wanted->second == mode;
}

/// A series is won with its last fight.
bool IsWon(const FightAnalysisData& fight) {
  const FightSeries* series = FightMode::Current().Series();
  if (!series) return fight.m_ePlayerWon == ePlayerType::USER_ROBOT;
  return series->IsOver() && std::ranges::count(series->m_listResult, true) * 2 > std::ssize(series->m_listResult);
}

int CountSpecialMoves(const RobotFightAnalysis& robot, const std::string& which) {
  constexpr std::string_view kMoves[] = {"sp1", "sp2", "sp3"};
  for (size_t i = 0; i < std::size(kMoves); ++i) {
    if (Globals::Equals(which, kMoves[i])) return robot.SPDataList.at(i).m_iSPPerformed;
  }
  return robot.TotalSPPerformed();
}

}  // namespace

CalendarObjective::CalendarObjective(const TableLine& line)
    : objectiveId(line.Int(0)),
      objectiveType(line.Enum<CalendarEventObjectiveTypes>(1)),
      objectiveDescKey(line.Text(2)),
      objectiveParam1(line.Text(4)),
      objectiveParam2(line.Text(5)),
      objectiveParam3(line.Text(6)),
      countLimit(ReadCount(line, objectiveType)) {}

std::string CalendarObjective::GetText() const {
  std::string text = BaseScreen::GetValueText(objectiveDescKey);
  for (int i = 0; i < 3; ++i) {
    const size_t place = text.find('^');
    if (place == text.npos) break;
    text.replace(place, 1, objectiveParam1);
  }
  return PlayerText::InCapitals(text);
}

bool CalendarObjective::IsAboutMoves() const { return objectiveType == BLOCK_X_TIMES || objectiveType == USE_X_SP; }

std::optional<int> CalendarObjective::CountFight(const FightAnalysisData& fight) const {
  const RobotFightAnalysis& robot = fight.m_objUserRobotAnalysisData;
  if (objectiveType == BLOCK_X_TIMES) return robot.m_iTotalHitsBlocked;
  if (objectiveType == USE_X_SP) return CountSpecialMoves(robot, objectiveParam2);
  const bool counts = objectiveType == PLAY_FIGHT || (objectiveType == RIP_OFF && robot.m_bRipOffPerformed) ||
                      (objectiveType == WIN_FIGHT && IsWon(fight));
  return counts && IsOfMode(*this, fight.m_eFightModePlayed) ? std::optional(1) : std::nullopt;
}

bool CalendarObjective::IsVisitOf(const std::string& section) const {
  return objectiveType == VISIT_SECTION && section == objectiveParam1 && EnumOf<WalletScreenNames>(section).has_value();
}

bool CalendarObjective::IsUpgradeFor(const std::string& currency) const {
  if (objectiveType != UPGRADE_ROBOT) return false;
  if (Globals::IsNullorEmpty(objectiveParam1)) return true;
  return (Globals::Equals(currency, "Silver") && Globals::Equals(objectiveParam1, "coin")) ||
         (Globals::Equals(currency, "Gold") && Globals::Equals(objectiveParam1, "cash"));
}
