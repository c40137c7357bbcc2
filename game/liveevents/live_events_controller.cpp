#include "game/liveevents/live_events_controller.h"

#include "game/career/upper_career.h"
#include "game/menu/game_controller.h"
#include "game/menu/popup_host.h"
#include "game/state/clock/server_timer.h"
#include "game/state/labels/globals_text.h"
#include "game/state/save/up_to_date.h"
#include "game/state/table_lines.h"
#include "game/store/upper_store.h"

namespace {

LiveEventsController& Events() { return LiveEventsController::Instance(); }

const bool s_answers = [] {
  UpperCareer::GetLiveEvents = [] {
    std::vector<UpperCareer::LiveEvent> events;
    Events().BeginNextRuns();
    if (!Events().HasAnyValidEvent()) return events;
    Events().LoadOwnedRobotData();
    for (const auto& event : Events().EventList) {
      const bool isLocked = !event->IsEventUnlocked() || event->GetEligibleRobots().empty();
      events.push_back({event->GetEventHorzImage(), event->IsEventRunning(), event->IsEventUpcomming(), isLocked});
    }
    return events;
  };
  // Leagues answer too.
  static const auto otherRobots = UpperStore::GetRobots;
  UpperStore::GetRobots = [](eGameModes mode) {
    return mode == eGameModes::LIVE_EVENTS ? Events().m_lstOwnedRobots : otherRobots(mode);
  };
  static const auto otherPlace = UpperStore::GetPlaceOfRobotOffer;
  UpperStore::GetPlaceOfRobotOffer = [] {
    const IGameController* host = PopupHost::Find();
    const bool isHere = host && host->Name() == eGameControllers::LiveEventsController;
    return isHere && Events().selectedEvent ? Events().selectedEvent->eventName : otherPlace();
  };
  return true;
}();

}  // namespace

LiveEventsController& LiveEventsController::Instance() {
  static LiveEventsController instance;
  UpToDate(instance, &LiveEventsController::Forget);
  if (!instance.m_areEventsLoaded && ServerTimer::Instance()->IsDateKnown()) instance.LoadEvents();
  return instance;
}

void LiveEventsController::ClearInstance() { Instance().Forget(); }

// ---- Events ----

void LiveEventsController::LoadEvents() {
  constexpr const char* kTable = "live_events/event_list.txt";
  m_areEventsLoaded = true;
  EventList.clear();
  ReadTable(kTable, [this](const TableLine& line) {
    const LECustomConfig config(line);
    if (!config.isEventFileAvailable) return;
    const auto event = std::make_shared<LiveEvent>(line.Text(0), config);
    event->IsEventExpired() ? event->CleanupOnEventExpier() : EventList.push_back(event);
  });
  EventSorting();
}

void LiveEventsController::BeginNextRuns() {
  for (auto& event : EventList) {
    if (event->IsEventExpired()) event = std::make_shared<LiveEvent>(event->eventName, event->customData);
  }
  EventSorting();
}

void LiveEventsController::EventSorting() {
  std::ranges::stable_sort(EventList, {}, [](const auto& event) { return event->IsEventUpcomming(); });
}

bool LiveEventsController::HasAnyValidEvent() const {
  return std::ranges::any_of(EventList, [](const auto& event) { return !event->IsEventExpired(); });
}

std::shared_ptr<LiveEvent> LiveEventsController::GetLiveEventInfo(const std::string& eventName) const {
  const auto event =
      std::ranges::find_if(EventList, [&](const auto& each) { return Globals::Equals(each->eventName, eventName); });
  return event == EventList.end() ? nullptr : *event;
}
