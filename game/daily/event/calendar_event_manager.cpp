#include "game/daily/event/calendar_event_manager.h"

#include "engine/core/object.h"
#include "engine/storage/preferences.h"
#include "game/daily/event/calendar_event_qva.h"
#include "game/reports/reward_reports.h"
#include "game/rewards/give_reward.h"
#include "game/state/clock/server_timer.h"
#include "game/state/fight_analysis_data.h"
#include "game/state/globals_saved.h"
#include "game/state/labels/utility_text.h"
#include "game/state/purse/user_data.h"
#include "game/state/table_lines.h"
#include "game/state/utility_tables.h"

using enum CalenderRewardClaimStatus;

namespace {

const auto s_class = RegisterComponent<CalendarEventManager>()
                         .Operation("OnWatchAdResult", &CalendarEventManager::OnWatchAdResult)
                         .Operation("CheckForWatchFreeAd", &CalendarEventManager::CheckForWatchFreeAd);

Ref<CalendarEventManager> s_instance;

DateTime Now() { return ServerTimer::Instance()->GetEpochCurrentDateTime(); }

}  // namespace

CalendarEventManager& CalendarEventManager::Instance() {
  return s_instance ? *s_instance : *Object::Make("CalendarEventManager")->Add<CalendarEventManager>();
}

void CalendarEventManager::Created() {
  if (s_instance) return Remove();
  s_instance = this;
  object->MakePersistent();
  CustomPlayerPref::OnSaveReplaced.Add(this, &CalendarEventManager::MarkUnlockNodes);
}

void CalendarEventManager::Initialize() {
  if (!std::exchange(m_isInitialized, true)) StartRoutine(ReadTables());
}

void CalendarEventManager::BeginNextEvent() {
  if (m_isInitialized && (!SelectedEvent() || SelectedEvent()->GivesWay())) StartRoutine(ReadTables());
}

Routine CalendarEventManager::ReadTables() {
  co_await Until([] { return ServerTimer::Instance()->IsInitialized(); });
  calendarObjectives = ReadRecords<CalendarObjective>("calendar_event/calendar_objectives.txt");
  calendarEvents = ReadRunningEvents<CalendarEvent>("calendar_event/calendar_events.txt");
  m_today = Now().Date();
  MarkUnlockNodes();
  if (IsAnyCalendarEventRunning() && !std::exchange(m_isLoginSent, true)) {
    CalendarEventQVA::SendUserLogInQVA(*SelectedEvent());
  }
}

bool CalendarEventManager::IsAnyCalendarEventRunning() const {
  const auto running = std::ranges::find_if(calendarEvents, &CalendarEvent::IsEventActive);
  return running != calendarEvents.end() && running->IsOpen();
}

bool CalendarEventManager::IsAnyUnclaimedReward() const {
  const CalendarEvent* event = SelectedEvent();
  return event && event->FindDay(UNCLAIMED);
}

// ---- Days ----

int CalendarEventManager::ActiveCalenderDay() const {
  const CalendarEvent& event = *SelectedEvent();
  const bool isSkippable = IsSkippable();
  int lastClaimed = -1;
  for (int day = 1; day <= event.DayCount(); ++day) {
    const CalenderRewardClaimStatus status = event.GetClaimStatus(day);
    if (status == UNLOCKED || status == UNCLAIMED || (status == UNLOCKING && isSkippable)) return day;
    if (status == CLAIMED) lastClaimed = day;
  }
  return lastClaimed;
}

const CalendarObjective* CalendarEventManager::GetObjective(int day) const {
  const CalendarRewardData* data = SelectedEvent()->GetRewardDataForDay(day);
  if (!data) return nullptr;
  const auto found = std::ranges::find(calendarObjectives, data->objectiveId, &CalendarObjective::objectiveId);
  return found == calendarObjectives.end() ? nullptr : &*found;
}

/// The player has not looked at the event today.
bool CalendarEventManager::IsThisNextDay() const {
  return Now().Date() > SelectedEvent()->LastParticipatedDate().Date();
}

/// On a new date: opens the day that waits for it, or else the next one, unless the player still has one to do.
void CalendarEventManager::MarkUnlockNodes() {
  CalendarEvent* event = SelectedEvent();
  if (!event || !event->IsEventActive()) return;
  // After a look under a clock that was far ahead no day would open until then.
  if (event->LastParticipatedDate() > Now().AddDays(1)) event->Participate();
  if (!IsThisNextDay()) return;
  const Preferences::Hold together(Preferences::Shared());
  event->SetObjectiveUnlockTokenCount(0);
  if (const auto waiting = event->FindDay(UNLOCKING)) event->SetClaimStatus(*waiting, UNLOCKED);
  for (int day = 1; day <= event->DayCount(); ++day) {
    const CalenderRewardClaimStatus status = event->GetClaimStatus(day);
    if (status == UNCLAIMED || status == UNLOCKED) return;
    if (status == LOCKED) return event->SetClaimStatus(day, UNLOCKED);
  }
}

void CalendarEventManager::CheckDay() {
  const DateTime today = Now().Date();
  if (std::exchange(m_today, today) == today) return;
  MarkUnlockNodes();
  OnDayTimerExpired();
}

std::string CalendarEventManager::GetRemainingTimeOfDay() {
  CheckDay();
  return Utility::GetTimeRemainingText((m_today.AddDays(1) - Now()).TotalSeconds());
}

// ---- Opening a day early ----

bool CalendarEventManager::IsValidTokenChance() const {
  return SelectedEvent()->ObjectiveUnlockTokenCount() < SelectedEvent()->iUnlockTokenLimit;
}

bool CalendarEventManager::IsSkippable() const {
  const CalendarEvent& event = *SelectedEvent();
  const int toDo = event.CountDays(LOCKED) + event.CountDays(UNLOCKED) + event.CountDays(UNLOCKING);
  return event.IsEventActive() && (event.endTime - Now()).Days() < toDo && IsValidTokenChance();
}

bool CalendarEventManager::CanUnlockEarly() const {
  const CalendarEvent* event = SelectedEvent();
  return event && event->GetClaimStatus(ActiveCalenderDay()) == UNLOCKING && IsValidTokenChance();
}

void CalendarEventManager::OnWatchAdResult() {
  if (!CanUnlockEarly()) return;
  CalendarEvent& event = *SelectedEvent();
  const int day = ActiveCalenderDay();
  const int watched = event.GetWatchAdCount(day) + 1;
  const Preferences::Hold together(Preferences::Shared());
  event.SetWatchAdCount(day, watched);
  watched < event.GetRewardDataForDay(day)->iWatchAdLimit ? UpdatePopupEvent(true) : Unlock(day, "Watch_Ads");
}

void CalendarEventManager::BuyUnlock() {
  if (!CanUnlockEarly()) return;
  const int day = ActiveCalenderDay();
  const CalendarRewardData& data = *SelectedEvent()->GetRewardDataForDay(day);
  PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  const Preferences::Hold together(Preferences::Shared());
  const bool isCash = data.priceType == eStoreType::CASH;
  isCash ? purse.SubtractCash(data.priceValue) : purse.SubtractCoins(data.priceValue);
  Unlock(day, isCash ? "Gold" : "Silver");
}

void CalendarEventManager::Unlock(int day, const std::string& unlockedBy) {
  CalendarEvent& event = *SelectedEvent();
  event.SetClaimStatus(day, UNLOCKED);
  event.SetObjectiveUnlockTokenCount(event.ObjectiveUnlockTokenCount() + 1);
  UpdatePopupEvent(false);
  CalendarEventQVA::SendObjectiveUnlockedQVA(event, day, unlockedBy);
}

// ---- Objectives ----

/// Null when there is nothing to do now.
const CalendarObjective* CalendarEventManager::ObjectiveInWork() {
  if (!IsAnyCalendarEventRunning()) return nullptr;
  CheckDay();  // the first fight after midnight counts for the new day
  const int day = ActiveCalenderDay();
  return SelectedEvent()->GetClaimStatus(day) == UNLOCKED ? GetObjective(day) : nullptr;
}

void CalendarEventManager::CheckFightObjectives() {
  const CalendarObjective* objective = ObjectiveInWork();
  if (!objective || !(IsCalendarFTUEShown || objective->IsAboutMoves())) return;
  if (const auto count = objective->CountFight(FightAnalysisData::Instance())) AddProgress(*objective, *count);
}

void CalendarEventManager::CheckVisitObjectives(const std::string& section) {
  const CalendarObjective* objective = ObjectiveInWork();
  if (objective && IsCalendarFTUEShown && objective->IsVisitOf(section)) SetObjectiveCompleted();
}

void CalendarEventManager::CheckForUpgradeObjectives(const std::string& currency) {
  const CalendarObjective* objective = ObjectiveInWork();
  if (objective && IsCalendarFTUEShown && objective->IsUpgradeFor(currency)) SetObjectiveCompleted();
}

void CalendarEventManager::CheckForWatchFreeAd() {
  const CalendarObjective* objective = ObjectiveInWork();
  if (!objective || !IsCalendarFTUEShown) return;
  if (objective->objectiveType == CalendarEventObjectiveTypes::WATCH_AD) AddProgress(*objective, 1);
}

void CalendarEventManager::AddProgress(const CalendarObjective& objective, int count) {
  CalendarEvent& event = *SelectedEvent();
  const int day = ActiveCalenderDay();
  const int progress = std::min(event.GetObjProgressCount(day) + count, objective.countLimit);
  const Preferences::Hold together(Preferences::Shared());
  event.SetObjProgressCount(day, progress);
  if (progress == objective.countLimit) SetObjectiveCompleted();
}

/// The reward waits for the player, and the next day for midnight.
void CalendarEventManager::SetObjectiveCompleted() {
  if (Globals::BYORTutorialModeActive) return;
  CalendarEvent& event = *SelectedEvent();
  const int day = ActiveCalenderDay();
  const Preferences::Hold together(Preferences::Shared());
  event.SetClaimStatus(day, UNCLAIMED);
  event.SetClaimStatus(day + 1, UNLOCKING);
  CalendarEventQVA::SendObjectiveAchievedQVA(event, day);
}

bool CalendarEventManager::ClaimReward(int day) {
  CalendarEvent* event = SelectedEvent();
  if (!event || event->GetClaimStatus(day) != UNCLAIMED) return false;
  const Preferences::Hold together(Preferences::Shared());
  const auto given = GiveReward(event->GetRewardDataForDay(day)->reward);
  event->SetClaimStatus(day, CLAIMED);
  CalendarEventQVA::SendRewardClaimedQVA(*event, day);
  if (given) PlayerWalletQVA::SendCalendarObjectiveRewards(day, *given);
  return true;
}
