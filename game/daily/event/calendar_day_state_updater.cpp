#include "game/daily/event/calendar_day_state_updater.h"

#include "game/daily/event/calendar_event_manager.h"
#include "game/menu/base_screen.h"
#include "game/state/labels/globals_labels.h"

using enum CalenderRewardClaimStatus;

static const RegisterComponent<CalendarDayStateUpdater> s_class;

void CalendarDayStateUpdater::UpdateStatus(int day) {
  const CalendarEvent& event = *CalendarEventManager::Instance().SelectedEvent();
  const CalenderRewardClaimStatus status = event.GetClaimStatus(day);
  const bool isNext = day == 1 || event.GetClaimStatus(day - 1) == CLAIMED;
  dayText->SetText(BaseScreen::GetValueText("day_text", day));
  const RewardItem& item = event.GetRewardDataForDay(day)->reward;
  quantityText->SetText(Globals::GetQuantityText(item.m_quantity));
  reward->Show(item);
  lockedIcon->SetActive(status == LOCKED || status == UNLOCKING);
  unlockBadge->SetActive(status == UNLOCKED && !isNext);
  unclaimedBadge->SetActive(status == UNCLAIMED);
  claimedBadge->SetActive(status == CLAIMED);
  timer->object->SetActive(event.FindDay(UNLOCKING) == day);
  content->alpha = status == CLAIMED && !event.IsThisGrandReward(day) ? 0.5f : 1;
  SelectionButton().SetInteractable(status == UNCLAIMED || (status == UNLOCKED && isNext));
  Update();
}

void CalendarDayStateUpdater::Update() {
  if (timer->object->IsActive()) timer->SetText(CalendarEventManager::Instance().GetRemainingTimeOfDay());
}
