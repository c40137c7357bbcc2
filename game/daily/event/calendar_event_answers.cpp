// Where the calendar event hears of what the player does, and what it tells the home screen.
#include "game/analytics/player_wallet_qva.h"
#include "game/arena/upper_arena.h"
#include "game/daily/event/calendar_event_manager.h"
#include "game/garage/upper_garage.h"
#include "game/home/upper_home.h"
#include "game/menu/upper_menu.h"

namespace {

CalendarEventManager& Manager() { return CalendarEventManager::Instance(); }

std::optional<UpperHome::RunningEvent> GetCalendarEvent() {
  const CalendarEvent* event = Manager().SelectedEvent();
  if (!event) return {};  // in a pause between events the next menu looks again, not each frame
  Manager().BeginNextEvent();
  if (!event->IsOpen()) return {};
  Manager().CheckDay();
  return UpperHome::RunningEvent{.isSpecial = event->eventType == TimedEventType::Special,
                                 .isAllClaimed = event->IsAllRewardsClaimed(),
                                 .timeLeft = event->GetRemainingTime()};
}

const bool s_answers = [] {
  UpperHome::GetCalendarEvent = &GetCalendarEvent;
  UpperHome::HasCalendarNews = [] {
    return !CalendarEventManager::IsCalendarFTUEShown || Manager().IsAnyUnclaimedReward();
  };
  UpperMenu::OnStarted.Add([] { Manager().BeginNextEvent(); });
  UpperArena::OnFightCompletion.Add([] { Manager().CheckFightObjectives(); });
  UpperGarage::CheckForUpgradeObjectives = [](const std::string& currency) {
    Manager().CheckForUpgradeObjectives(currency);
  };
  PlayerWalletQVA::OnVisitingSection.Add([](const std::string& section) { Manager().CheckVisitObjectives(section); });
  return true;
}();

}  // namespace
