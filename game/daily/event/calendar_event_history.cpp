#include "game/daily/event/calendar_event_history.h"

#include "engine/storage/preferences.h"
#include "game/state/clock/server_timer.h"
#include "game/state/save/custom_player_pref.h"
#include "game/utils/qv_json_helper.h"

using namespace CalendarEventKeys;

namespace {

/// The device's own list, in the plain preferences: ids with the ticks of their ends.
constexpr const char* kHistory = "CalendarEventHistory";

void DeleteSave(const std::string& eventId) {
  for (const char* record : {kStatus, kObjectiveProgress, kObjectiveWatchAdCount, kDayUnlockTokenCount,
                             kParticipationTime, kLastParticipateDate}) {
    CustomPlayerPref::DeleteKey(eventId + record);
  }
}

}  // namespace

void CalendarEventHistory::AddData(const std::string& eventId, DateTime endTime) {
  using Ends = std::map<std::string, int64_t>;
  Preferences& preferences = Preferences::Shared();
  const std::string json = preferences.GetString(kHistory);
  Ends ends = json.empty() ? Ends() : QVJsonHelper::Deserialize<Ends>(json).value_or(Ends());
  ends[eventId] = endTime.Ticks();
  const int64_t now = ServerTimer::Instance()->GetEpochCurrentDateTime().Ticks();
  std::erase_if(ends, [now](const auto& event) {
    const auto& [id, end] = event;
    if (end <= now) DeleteSave(id);
    return end <= now;
  });
  preferences.SetString(kHistory, QVJsonHelper::Serialize(ends));
}
