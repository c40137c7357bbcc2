/*
 * Waits until the list of live events has something in it, then picks an event and a robot, and
 * either begins the fight or writes down an outcome and leaves for the menu scene. Start asks for
 * the server's timer details and sets a deadline; Update polls the list and acts just once. The
 * choice itself lives in the shared LiveEventsController, not in this component.
 */
#include "game/gallery/gallery_event.h"

#include "engine/core/clock.h"
#include "engine/core/log.h"
#include "game/gallery/gallery_result.h"
#include "game/liveevents/event_fight.h"
#include "game/liveevents/live_events_controller.h"
#include "game/robots/robots_info.h"
#include "game/state/clock/server_timer.h"
#include "game/state/scene_change.h"

static const RegisterComponent<GalleryEvent> s_class;

static constexpr double kPatience = 10;  // seconds

void GalleryEvent::Describe(Members& m) { m("isFought", isFought)("isWon", isWon); }

bool GalleryEvent::ChooseFirst() {
  LiveEventsController& events = LiveEventsController::Instance();
  events.LoadOwnedRobotData();
  const auto& robots = events.m_lstOwnedRobots;
  if (robots.empty() || events.EventList.empty()) return false;
  events.selectedEvent = events.EventList.front();
  // Of several robots with the same highest rank, the first in the list is taken.
  events.selectedRobot = {
      *std::ranges::max_element(robots, {}, [](const auto& robot) { return robot->MyAPS().Rank(); })};
  return true;
}

bool GalleryEvent::Begin() const {
  CRobotsInfo::Instance().LoadNow();
  if (!ChooseFirst() || !EventFight::FindOpponent()) return false;
  EventFight::Begin();
  return true;
}

void GalleryEvent::Start() {
  ServerTimer::Instance()->GetCurrentTimerDetails();
  m_end = Time::Real() + kPatience;
}

void GalleryEvent::Update() {
  const bool hasEvents = !LiveEventsController::Instance().EventList.empty();
  // The deadline matters only while the list is empty: events that come after 3 seconds are used
  // at once, and after 10 seconds without one the error branch runs.
  if (m_isOver || (!hasEvents && Time::Real() < m_end)) return;
  m_isOver = true;
  if (!hasEvents) {
    LogError("there are no live events without the online services: ./run starts them, too");
    return ChangeScene(eLoadingType::LOADING3, "Menu3Dscene");
  }
  if (!Begin()) return LogError("the player has no robot: tools/make_player writes a save with one");
  if (isFought) return;
  LiveEventsController& events = LiveEventsController::Instance();
  // 62 is also the health that GalleryResult::EndFight notes for a winner, so change the two
  // together.
  events.AssignRemainingHealth(isWon ? events.GetHealth(62) : 0);
  GalleryResult::EndFight(isWon);
  ChangeScene(eLoadingType::LOADING3, "Menu3Dscene");
}
