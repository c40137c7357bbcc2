#include "game/liveevents/event_result.h"

#include "engine/storage/preferences.h"
#include "game/liveevents/event_reports.h"
#include "game/liveevents/live_events_controller.h"
#include "game/reports/fight_reports.h"
#include "game/reports/reward_reports.h"
#include "game/rewards/reward_system.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals_analytics.h"

EventResult& EventResult::Instance() {
  static EventResult instance;
  return instance;
}

// Early, so that the menu's first start finds what an earlier run of the game has left to do.
static const bool s_isThere = (EventResult::Instance(), true);

EventResult::EventResult() : m_dues("EventFightResult", [this] { GiveExperience(UserLevel::Award); }) {}

void EventResult::FightEnded(bool isFightEnd) {
  const LiveEventsController& events = LiveEventsController::Instance();
  if (!events.selectedEvent || !events.selectedRobot) return;
  LiveEvent& event = *events.selectedEvent;
  const Preferences::Hold together(Preferences::Shared());
  m_last = {.isWon = FightAnalysisData::Instance().m_ePlayerWon == ePlayerType::USER_ROBOT,
            .box = {},
            .milestone = event.GetCurrentMileStoneNumber(),
            .winStreak = event.winsteak,
            .multiplier = event.GetMultiplier(),
            .fightsPlayed = event.fightsPlayed};
  Globals::SendBuffQVA(fmt::format("{}.{}", event.eventName, event.fightsPlayed));
  using enum UserLevel::eXPCategory;
  m_dues.Owe({eGameModes::LIVE_EVENTS, 0, event.fightsPlayed, m_last.isWon, event.eventName},
             {{kExperience, static_cast<int>(m_last.isWon ? LIVE_EVENT_WIN : LIVE_EVENT_LOSE)}});
  events.SetHealthInPercent(events.selectedRobot->r_playerRobotInfo->m_strRobotName,
                            events.selectedRobot->healthPercent);
  m_last.isWon ? event.EventFightWon() : event.EventFightLost();
  if (event.mileStoneReward) m_last.box = RewardSystem::Instance().Claim(*event.mileStoneReward, false);
  EventReports::SendResult(m_last);
  PlayerWalletQVA::SetFightModePlayed();
  if (m_last.box) PlayerWalletQVA::SendMileStoneQVA(*m_last.box);
  EventReports::SendLEModeFightEndQVA(isFightEnd);
}

void EventResult::GiveExperience(const UserLevel::AwardXp& award) {
  m_dues.Pay(kExperience, [&](int category) { award(static_cast<UserLevel::eXPCategory>(category)); });
}
