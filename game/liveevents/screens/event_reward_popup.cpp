#include "game/liveevents/screens/event_reward_popup.h"

#include "engine/content/content_check.h"
#include "engine/scene/template.h"
#include "game/liveevents/live_event.h"
#include "game/menu/menu_layouts.h"
#include "game/menu/popup_host.h"
#include "game/menu/screen_calls.h"
#include "game/rewards/milestone_row.h"
#include "game/rewards/reward_badge.h"
#include "game/state/globals_rewards.h"
#include "game/state/labels/globals_labels.h"

namespace {

const auto s_class = RegisterComponent<EventRewardPopup>()
                         .Operation("ShowPopUp", &EventRewardPopup::ShowPopUp)
                         .Operation("HideScreen", &EventRewardPopup::HideScreen);

constexpr const char* kMilestone = "menuprefabs/LiveEvents/EventMilestoneRewardsContainer";
constexpr const char* kTopReward = "menuprefabs/LiveEvents/EventTopRewardsContainer";
constexpr float kScrolls = 5;  // seconds to the next milestone

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* layout : {kMilestone, kTopReward}) check.WantsAsset<Template>(layout);
  check.Wants("text", "milestone_text");
});

void ShowMilestone(Object& row, const LiveEvent& event, const MileStoneData& milestone, int number, bool isNext) {
  const int points = milestone.mileSotnePoints;
  const bool isReached = event.maxMilestoneReached >= points;
  const std::string name = fmt::format("{} {}", BaseScreen::GetValueText("milestone_text"), number);
  const std::string title = isReached
                                ? fmt::format("[#129c22]{} :", name)
                                : fmt::format("[#FBBC48FF]{} : [#ffffff]{}/{}", name, event.TotalScorePoints, points);
  const float progress = isReached ? 1 : static_cast<float>(event.TotalScorePoints) / static_cast<float>(points);
  row.Need<MilestoneRow>().Show(title, progress, isNext, milestone.rewardBox.m_rewardItems);
}

}  // namespace

void EventRewardPopup::Start() {
  PopupMessageScreen::Start();
  m_CloseBtn->clicked.Add([](Control&) {
    ScreenCalls::PlayTap();
    PopupHost::Hide(ePopupType::EVENT_REWARD_POPUP);
  });
  HideScreen();
}

void EventRewardPopup::ShowPopUp() {
  object->SetActive(true);
  ChangSpriteTextObject();
  DisplayPopupType();
}

void EventRewardPopup::DisplayPopupType() {
  PopulateRewardsScrollList();
  PopulateTopRewardsScrollList();
  winsteak_value->SetText(std::to_string(m_liveEvent->winsteak));
  multiplier_value->SetText(fmt::format("X {:.2f}", m_liveEvent->GetMultiplier()));
  milestonepoints_value->SetText(std::to_string(m_liveEvent->TotalScorePoints));
  event_name->SetText(GetValueText(m_liveEvent->eventDispKey));
  header2_bg->SetEvent(m_liveEvent);
}

void EventRewardPopup::PopulateRewardsScrollList() {
  m_scrollList->Clear();
  int number = 0;
  Object* next = nullptr;
  for (const MileStoneData& milestone : m_liveEvent->milestonesData) {
    Object* row = CreateFromResource(kMilestone);
    if (!row) return;
    m_scrollList->Add(row);
    const bool isNext = !next && m_liveEvent->maxMilestoneReached < milestone.mileSotnePoints;
    if (isNext) next = row;
    ShowMilestone(*row, *m_liveEvent, milestone, ++number, isNext);
  }
  ChangSpriteTextObject(m_scrollList->Holder());  // fonts of the language
  m_scrollList->SetOffset(0);
  m_scrollList->ScrollToItem(next ? m_scrollList->IndexOf(next) : number - 1, kScrolls);
}

void EventRewardPopup::PopulateTopRewardsScrollList() {
  m_topRewardScrollList->Clear();
  if (m_liveEvent->milestonesData.empty()) return;
  const std::vector<RewardItem>& items = m_liveEvent->milestonesData.back().rewardBox.m_rewardItems;
  for (const RewardItem& item : items) {
    Object* made = CreateFromResource(kTopReward);
    if (!made) return;
    m_topRewardScrollList->Add(made);
    made->Need<RewardBadge>().Show(item);
    made->Need<Label>("qty_text").SetText(Globals::GetQuantityText(item.m_quantity));
    made->Need<Label>("name_text").SetText(Globals::GetRewardItemName(item));
  }
  ChangSpriteTextObject(m_topRewardScrollList->Holder());
  m_topRewardScrollList->SetOffset(0);
}
