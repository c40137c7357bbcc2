// The health that robots keep from one event fight to the next. In the save: percent, "_" and its time; a percent alone
// gets its time when somebody asks and the clock is known.
#include "game/liveevents/live_events_controller.h"
#include "game/state/clock/server_timer.h"
#include "game/state/labels/globals_text.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/table_lines.h"

namespace {

std::string Key(const std::string& robotName) { return robotName + "_EventHealth"; }

struct SavedHealth {
  float percent = 100;
  std::optional<int64_t> since;
};

SavedHealth Read(const std::string& robotName) {
  if (!CustomPlayerPref::HasKey(Key(robotName))) return {};
  const TableLine saved(CustomPlayerPref::GetString(Key(robotName)), 0, '_');
  SavedHealth health{saved.FloatOrZero(0), {}};
  if (saved.Count() > 1) health.since = Globals::ConvertToLong(saved.Text(1));
  return health;
}

}  // namespace

void LiveEventsController::LoadEventsData() {
  constexpr const char* kTable = "live_events/event_variables.txt";
  ReadTable(kTable, [this](const TableLine& line) {
    if (line.Number() == 2) RankToHealthCoefficients.ReadRanks(line);
    if (line.Number() == 3) RankToHealthCoefficients.ReadPercents(line);
  });
}

float LiveEventsController::GetHealthInPercent(const std::string& robotName) const {
  const SavedHealth health = Read(robotName);
  if (!health.since && ServerTimer::Instance()->IsDateKnown()) SetHealthInPercent(robotName, health.percent);
  return health.percent;
}

void LiveEventsController::SetHealthInPercent(const std::string& robotName, float percent) const {
  std::string text = CustomPlayerPref::FloatText(percent);
  const ServerTimer& clock = *ServerTimer::Instance();
  if (clock.IsDateKnown()) text += fmt::format("_{}", clock.GetCurretTimeInSeconds());
  CustomPlayerPref::SetString(Key(robotName), text, true);
}

int64_t LiveEventsController::GetHealthTimeStamp(const std::string& robotName) const {
  GetHealthInPercent(robotName);  // sees to it that there is one
  return Read(robotName).since.value_or(ServerTimer::Instance()->GetCurretTimeInSeconds());
}

float LiveEventsController::UpdateRobotHealth(const PlayerRobotInfo& robot) const {
  const float health = GetHealthInPercent(robot.m_strRobotName);
  const ServerTimer& clock = *ServerTimer::Instance();
  if (health >= 100 || !clock.IsDateKnown()) return health;
  // A clock that was put back heals nobody, and takes nothing.
  const int64_t seconds =
      std::max<int64_t>(clock.GetCurretTimeInSeconds() - GetHealthTimeStamp(robot.m_strRobotName), 0);
  const float healed = GetHealthRegenCoefficient(robot.MyAPS().Rank()) * static_cast<float>(seconds);
  const float now = std::clamp(health + healed, 0.0f, 100.0f);
  SetHealthInPercent(robot.m_strRobotName, now);
  return now;
}

TimeSpan LiveEventsController::GetTimeRemaining(int rank, float healthPercent) const {
  return TimeSpan::Seconds((100 - std::clamp(healthPercent, 0.0f, 100.0f)) / GetHealthRegenCoefficient(rank));
}

// ---- The fight ----

float LiveEventsController::GetHealth(float healthPercent) const {
  return selectedRobot ? selectedRobot->r_playerRobotInfo->MyAPS().Armor() * healthPercent / 100 : 0;
}

void LiveEventsController::AssignRemainingHealth(float remainingArmor) {
  if (!selectedRobot) return;
  const float armor = selectedRobot->r_playerRobotInfo->MyAPS().Armor();
  selectedRobot->healthPercent = std::clamp(remainingArmor * 100 / armor, 0.0f, 100.0f);
}
