#include "game/daily/event/calendar_event_popup.h"

#include "engine/content/content_check.h"
#include "engine/tween/tween.h"
#include "engine/ui/controls/taps.h"
#include "engine/ui/widget_tweens.h"
#include "game/daily/event/calendar_event_manager.h"
#include "game/daily/event/calendar_event_qva.h"
#include "game/menu/popup_host.h"
#include "game/menu/screen_calls.h"
#include "game/rewards/videos/qv_ad_support_manager.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"
#include "game/state/purse/user_data.h"

using enum CalendarFTUEStates;

namespace {

const auto s_class =
    RegisterComponent<CalendarEventPopup>().Operation("HandleBackKey", &CalendarEventPopup::HandleBackKey);

constexpr const char* kTutorialTexts[] = {"Calendat_FTUE_Step1", "Calendat_FTUE_Step2"};
constexpr const char* kGratification = "txt_CalendarGratification";
constexpr float kGrows = 0.25f;  // seconds

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text : kTutorialTexts) check.Wants("text", text);
  check.Wants("text", kGratification);
});

CalendarEventManager& Manager() { return CalendarEventManager::Instance(); }

}  // namespace

void CalendarEventPopup::Start() {
  PopUpBase::Start();
  Bind(*m_objGenericCalReference);
  Bind(*m_objSpecialCalReference);
  object->SetActive(false);
}

void CalendarEventPopup::Enabled() {
  Manager().OnDayTimerExpired.Add(this, &CalendarEventPopup::OnDayTimerExpired);
  Manager().UpdatePopupEvent.Add(this, &CalendarEventPopup::OnUpdatingObjectiveStatus);
}
void CalendarEventPopup::Disabled() {
  Manager().OnDayTimerExpired.Remove(this, &CalendarEventPopup::OnDayTimerExpired);
  Manager().UpdatePopupEvent.Remove(this, &CalendarEventPopup::OnUpdatingObjectiveStatus);
}

void CalendarEventPopup::Bind(CalendarEventReference& layout) {
  const auto bind = [this](Button& button, auto action) {
    button.clicked.Add([this, action](Control&) {
      ScreenCalls::PlayTap();
      action(*this);
    });
  };
  bind(*layout.closeBtn, std::mem_fn(&CalendarEventPopup::OnCloseBtn));
  bind(*layout.claimBtn, std::mem_fn(&CalendarEventPopup::OnClaimBtn));
  bind(*layout.watchAdBtn, std::mem_fn(&CalendarEventPopup::OnWatchAdBtn));
  bind(*layout.currencyBtn, std::mem_fn(&CalendarEventPopup::OnCurrencyBtn));
  bind(*layout.messageBtn, std::mem_fn(&CalendarEventPopup::OnTapToContinue));
  bind(*layout.overlay, std::mem_fn(&CalendarEventPopup::OnTapToContinue));
  bind(*layout.infoBtn, [](CalendarEventPopup& popup) { popup.references->ShowInfoSection(true); });
  bind(*layout.infoCloseBtn, [](CalendarEventPopup& popup) { popup.references->ShowInfoSection(false); });
}

void CalendarEventPopup::ShowScreen(int, int) {
  if (!Manager().SelectedEvent()) return OnCloseBtn();
  Manager().CheckDay();  // before this showing counts for today
  CalendarEvent& event = *Manager().SelectedEvent();
  const bool isSpecial = event.eventType == TimedEventType::Special;
  references = isSpecial ? m_objSpecialCalReference : m_objGenericCalReference;
  object->SetActive(true);
  m_objSpecialCalReference->object->SetActive(isSpecial);
  m_objGenericCalReference->object->SetActive(!isSpecial);
  ChangSpriteTextObject();
  references->ShowPictures(event);
  references->ShowInfoSection(false);
  ShowDays();
  event.Participate();
}

void CalendarEventPopup::HandleBackKey() {
  if (CalendarEventManager::IsCalendarFTUEShown && references->closeBtn->object->IsActive()) OnCloseBtn();
}

void CalendarEventPopup::OnCloseBtn() {
  if (Globals::bIsRobotDuplicated) return PopupHost::Show(ePopupType::ROBOT_DUPLICATION_POPUP);
  Close();
}

void CalendarEventPopup::LateUpdate() {
  references->SetParallax(IsInFront());
  references->ShowTimes();
}

void CalendarEventPopup::OnDayTimerExpired() {
  Manager().SelectedEvent()->Participate();  // on this day, too
  In<&CalendarEventPopup::ShowDays>(0);      // the card that has noticed it is one of them
}

void CalendarEventPopup::OnUpdatingObjectiveStatus(bool isSameDay) { isSameDay ? UpdateScreen() : ShowDays(); }

// ---- Days ----

void CalendarEventPopup::ShowDays() {
  currentSelDayIndex = Manager().ActiveCalenderDay();
  references->CreateCalenderList(CalendarEventManager::IsCalendarFTUEShown ? currentSelDayIndex : 0,
                                 [this](int day) { OnDaySelection(day); });
  UpdateScreen();
  ShowTutorialStep();
}

void CalendarEventPopup::UpdateScreen() { references->ShowDay(currentSelDayIndex); }

void CalendarEventPopup::OnDaySelection(int day) {
  ScreenCalls::PlayTap();
  if (CalendarEventManager::IsCalendarFTUEShown) {
    currentSelDayIndex = day;
    return UpdateScreen();
  }
  if (curCalendarFtueState == STEP1) return;
  curCalendarFtueState = STEP1;  // for another player
  CalendarEventManager::IsCalendarFTUEShown = true;
  CalendarEventQVA::SendFTUEQVA(*Manager().SelectedEvent(), CalendarEventQVAEvents::FTUE_STEP_2);
  ShowTutorialStep();
}

void CalendarEventPopup::OnClaimBtn() {
  const int day = currentSelDayIndex;
  if (!Manager().ClaimReward(day)) return;
  PopupHost::UpdateUserData();
  ShowDays();
  const CalendarEvent& event = *Manager().SelectedEvent();
  if (event.IsThisGrandReward(day)) {
    StartRoutine(StartGratification());
  } else if (Globals::bIsRobotDuplicated) {
    PopupHost::Show(ePopupType::ROBOT_DUPLICATION_POPUP);
  } else if (event.GetClaimStatus(day + 1) == CalenderRewardClaimStatus::UNLOCKED) {
    // The next objective blinks for three seconds.
    Tweens::Fade(references->objective, 0.2f, {.seconds = 0.5f, .loops = 6, .isBackAndForth = true});
  }
}

// ---- Opening a day early ----

void CalendarEventPopup::OnWatchAdBtn() {
  using namespace QVAdSupportManager;
  if (!IsVideoAvailable(PLACEMENT_UNLOCK_CALENDAR_OBJECTIVE)) return ScreenCalls::Tell("", "adcolony_no_video");
  ShowVideoRewardAd(PLACEMENT_UNLOCK_CALENDAR_OBJECTIVE);
}

void CalendarEventPopup::OnCurrencyBtn() {
  const CalendarRewardData* day = Manager().SelectedEvent()->GetRewardDataForDay(currentSelDayIndex);
  if (!day) return;
  const PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  const int missing = day->priceValue - (day->priceType == eStoreType::CASH ? purse.Cash() : purse.Coins());
  if (missing > 0) return Shortfall::Show(day->priceType, missing, "CalendarEventPopup", "Unlocking Objective");
  Manager().BuyUnlock();
  PopupHost::UpdateUserData();
}

// ---- Tutorial, and the moment of the grand reward ----

void CalendarEventPopup::ShowTutorialStep() {
  const bool isOver = CalendarEventManager::IsCalendarFTUEShown;
  references->dayList->SetTouchScrolling(isOver);
  if (isOver) {
    references->Spotlight({});
    references->ShowMessage(nullptr);
  } else if (curCalendarFtueState == STEP1) {
    references->Spotlight({references->title.Get(), references->objectivePanel.Get()});
    references->ShowMessage(kTutorialTexts[0], true);
  } else {
    Object* firstDay = references->dayList->ItemAt(0);
    firstDay->Need<CalendarDayStateUpdater>().SelectionButton().SetInteractable(true);
    references->Spotlight({firstDay, references->objectivePanel.Get()});
    references->ShowMessage(kTutorialTexts[1]);
  }
}

Routine CalendarEventPopup::StartGratification() {
  const TapBlock canvas(this, Kit::Canvas), sprites(this, Kit::Sprites);
  references->Spotlight({references->grandReward->object, references->objectivePanel.Get()});
  references->ShowMessage(kGratification, true);
  Tweens::PunchScale(references->grandReward->object, {0.15f, 0.15f, 0}, 2 * kGrows, 2);
  co_await RealSeconds(kGrows);
  references->grandEffect->Play();
}

void CalendarEventPopup::OnTapToContinue() {
  if (CalendarEventManager::IsCalendarFTUEShown) return OnCloseBtn();
  if (curCalendarFtueState != STEP1) return;
  curCalendarFtueState = STEP2;
  CalendarEventQVA::SendFTUEQVA(*Manager().SelectedEvent(), CalendarEventQVAEvents::FTUE_STEP_1);
  ShowTutorialStep();
}
