// What the tables of the calendar events must keep. Runs with the tests.
#include "engine/content/content_check.h"
#include "game/analytics/player_wallet_qva.h"
#include "game/daily/event/calendar_event.h"
#include "game/daily/event/calendar_objective.h"
#include "game/rewards/reward_lines.h"
#include "game/state/table_lines.h"

namespace {

void CheckObjective(ContentCheck& check, const CalendarObjective& objective, const ContentCheck::Place& place) {
  check.Defines("calendar objective", std::to_string(objective.objectiveId), place);
  check.Wants("text", objective.objectiveDescKey, place);
  if (objective.objectiveType == CalendarEventObjectiveTypes::VISIT_SECTION &&
      !EnumOf<WalletScreenNames>(objective.objectiveParam1)) {
    check.Complain("there is no section " + objective.objectiveParam1, place);
  }
}

void CheckEvent(ContentCheck& check, CalendarEvent& event, const ContentCheck::Place& place) {
  event.ReadDailyRewardData();
  if (!event.IsPlayable()) check.Complain(event.eventId + " needs two days", place);
  for (const CalendarRewardData& day : event.dailyRewardData) {
    check.Wants("calendar objective", std::to_string(day.objectiveId), place);
    CheckReward(check, day.reward, place);
  }
}

const ContentQuestions s_questions([](ContentCheck& check) {
  const auto read = [](const std::string& table, const auto& checkLine) {
    ReadTable(table, [&](const TableLine& line) { checkLine(line, ContentCheck::Place(table, line.Number())); });
  };
  read("calendar_event/calendar_objectives.txt", [&](const TableLine& line, const ContentCheck::Place& place) {
    CheckObjective(check, CalendarObjective(line), place);
  });
  read("calendar_event/calendar_events.txt", [&](const TableLine& line, const ContentCheck::Place& place) {
    CalendarEvent event(line);
    CheckEvent(check, event, place);
  });
});

}  // namespace
