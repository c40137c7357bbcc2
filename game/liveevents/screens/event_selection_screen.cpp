#include "game/liveevents/screens/event_selection_screen.h"

#include "engine/content/content_check.h"
#include "engine/scene/template.h"
#include "game/liveevents/difficulty_mode.h"
#include "game/liveevents/live_event.h"
#include "game/liveevents/live_events_controller.h"
#include "game/liveevents/screens/difficulty_card.h"
#include "game/liveevents/screens/event_reward_popup.h"
#include "game/liveevents/screens/live_events_ui_controller.h"
#include "game/menu/menu_layouts.h"
#include "game/menu/screen_calls.h"
#include "game/state/globals_analytics.h"
#include "game/state/internet_cheker.h"

namespace {

const RegisterComponent<EventSelectionScreen> s_class;

constexpr const char* kCard = "menuprefabs/LiveEvents/live_event_container";
constexpr const char* kSection = "menuprefabs/LiveEvents/difficulty_section";
constexpr const char* kPair = "menuprefabs/LiveEvents/difficulty_container";
constexpr const char* kRoom = "menuprefabs/LiveEvents/dummy_container";
constexpr size_t kInPair = 2;
constexpr float kSlidesIn = 1, kSlidesOut = 0.5f;  // seconds

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* layout : {kCard, kSection, kPair, kRoom}) check.WantsAsset<Template>(layout);
  for (const char* text : {"select_events_text", "select_difficulty", "entry_condition_text"}) {
    check.Wants("text", text);
  }
});

LiveEventsController& Events() { return LiveEventsController::Instance(); }

void SendChoice(const LiveEvent& event, std::string_view choice) {
  if (Globals::gQVAEnable) {
    Globals::SendQVA("Live_Event_Difficulty_Selection", event.eventName, {std::string(choice)});
  }
}

}  // namespace

void EventSelectionScreen::Start() {
  PopupMessageScreen::Start();
  HideScreen();
}

void EventSelectionScreen::ShowScreen(int, int) {
  object->SetActive(true);
  ChangSpriteTextObject();
  UpdateScreen();
}

void EventSelectionScreen::UpdateScreen() {
  CreateEventsScrollList();
  UpdateText(m_section);
  LiveEventsUIController& controller = LiveEventsUIController::Find();
  if (!Events().HasAnyValidEvent()) return controller.GoToModeSelectionScreen();
  controller.OnInternetConnectivityStatusChange(InternetCheker::bInternetAvailable());
}

void EventSelectionScreen::UpdateText(bool isSectionOpen) {
  m_txtSelect->SetText(GetValueText(isSectionOpen ? "select_difficulty" : "select_events_text"));
  m_txtSelUnlockCondtion->SetText(isSectionOpen ? fmt::format("{} : {}", GetValueText("entry_condition_text"),
                                                              Events().selectedEvent->GetEntryConditionText())
                                                : "");
}

// ---- Events ----

void EventSelectionScreen::CreateEventsScrollList() {
  StopRoutine<&EventSelectionScreen::CloseDifficultySection>();
  m_section = nullptr;
  m_scrollEvents->Clear();
  m_scrollEvents->SetTouchScrolling(true);
  LiveEventCard* selected = nullptr;
  Events().BeginNextRuns();
  for (const auto& event : Events().EventList) {
    Object* made = event->IsEventExpired() ? nullptr : CreateFromResource(kCard);
    if (!made) continue;
    m_scrollEvents->Add(made);
    auto& card = made->Need<LiveEventCard>();
    card.SetEvent(event);
    card.event_btn->clicked.Add([this, &card](Control&) { CallbackEventSelected(card); });
    card.view_rewards_btn->clicked.Add([this, &card](Control&) { CallbackViewRewardsClicked(card); });
    if (event == Events().selectedEvent) selected = &card;
  }
  const bool reopens = std::exchange(Events().bOpenDifficultySection, false);
  if (reopens && selected && selected->Event()->IsEventRunning()) OpenDifficultySection(*selected);
}

void EventSelectionScreen::CallbackEventSelected(const LiveEventCard& card) {
  ScreenCalls::PlayTap();
  if (m_closing.IsRunning()) return;
  if (m_section) {  // also when its event is over by now
    m_closing = StartRoutine(CloseDifficultySection());
  } else if (card.Event()->IsEventRunning()) {
    Events().selectedEvent = card.Event();
    OpenDifficultySection(card);
  }
}

void EventSelectionScreen::CallbackViewRewardsClicked(const LiveEventCard& card) {
  ScreenCalls::PlayTap();
  SendChoice(*card.Event(), "View_Reward");
  LiveEventsUIController& controller = LiveEventsUIController::Find();
  if (auto* popup = controller.Screen<EventRewardPopup>()) popup->ParseMilestoneRewards(card.Event());
  controller.ShowCustomPopUp(ePopupType::EVENT_REWARD_POPUP);
}

// ---- Difficulties ----

void EventSelectionScreen::OpenDifficultySection(const LiveEventCard& card) {
  m_section = CreateFromResource(kSection);
  if (!m_section) return;
  m_scrollEvents->Insert(m_section, m_scrollEvents->IndexOf(card.object) + 1);
  auto& list = m_section->Need<ScrollList>("difficulties_scroll");
  const auto& modes = card.Event()->diffModes;
  float width = 0;
  for (size_t i = 0; i < modes.size(); i += kInPair) {
    Object* pair = CreateFromResource(kPair);
    if (!pair) return;
    list.Add(pair);
    width += pair->Need<Widget>().rules.width.value_or(0);
    for (size_t place = 0; place < kInPair; ++place) {
      auto& difficulty = pair->Need<DifficultyCard>(fmt::format("container_{}", place));
      difficulty.object->SetActive(i + place < modes.size());
      if (i + place < modes.size()) ShowDifficulty(difficulty, card.Event(), modes[i + place]);
    }
  }
  // Empty room behind them, from which they slide into the window.
  Object* room = CreateFromResource(kRoom);
  if (!room) return;
  list.Add(room);
  room->Need<Widget>().rules.width = list.object->Need<Widget>().rules.width = width;
  list.SetPosition(1);
  list.ScrollToItem(0, kSlidesIn, Ease::Linear);
  m_scrollEvents->SetTouchScrolling(false);
  m_scrollEvents->ScrollToItem(card.object, kSlidesIn);
  UpdateText(true);
}

void EventSelectionScreen::ShowDifficulty(DifficultyCard& card, const std::shared_ptr<LiveEvent>& event,
                                          const DifficultyMode& mode) {
  card.Show(*event, mode);
  card.enter_btn->clicked.Add([event, type = mode.diffType](Control&) {
    ScreenCalls::PlayTap();
    event->selectedDifficulty = type;
    SendChoice(*event, NameOf(type));
    LiveEventsUIController::Find().ShowScreen("EventPrefightScreen");
  });
}

Routine EventSelectionScreen::CloseDifficultySection() {
  UpdateText(false);
  auto& list = m_section->Need<ScrollList>("difficulties_scroll");
  list.ScrollToItem(list.Count() - 1, kSlidesOut, Ease::Linear);
  co_await Seconds(kSlidesOut);
  const int place = m_scrollEvents->IndexOf(m_section);
  m_scrollEvents->Remove(std::exchange(m_section, nullptr));
  m_scrollEvents->ScrollToItem(place - 1);
  m_scrollEvents->SetTouchScrolling(true);
}
