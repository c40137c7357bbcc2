#include "game/tagteam/popups/tag_rewards_popup.h"

#include "engine/content/content_check.h"
#include "game/menu/popup_host.h"
#include "game/menu/screen_calls.h"
#include "game/rewards/reward_system.h"
#include "game/tagteam/tag_progression_controller.h"

namespace {

constexpr ePopupType kThis = ePopupType::TAG_REWARDS_POPUP;
const RegisterComponent<TagRewardsPopup> s_class;

const ContentQuestions s_questions([](ContentCheck& check) {
  for (const char* text :
       {"milestone_reward_chest_header_text", "milestone_reward_chest_text", "reward_chest_text", "rewards_earned_text",
        "popup_use_text", "reward_chest_popup_collected_1_text", "reward_chest_popup_collected_2_text",
        "reward_chest_popup_collected_3_text", "reward_popup_text"}) {
    check.Wants("text", text);
  }
});

/// As players count. Behind the last checkpoint boxes open after the ladder's last fight.
int FightThatOpensBoxes() {
  const TagLadderInfo& ladder = TagLadderInfo::Instance();
  const int checkpoint = ladder.GetNextCheckpoint(TagProgressionController::Instance().ladderProgress);
  return checkpoint > 0 ? checkpoint + 1 : ladder.GetTotalFights();
}

}  // namespace

void TagRewardsPopup::Start() {
  PopupMessageScreen::Start();
  for (const char* button : {"ok_btn", "popup_close_btn"}) {
    object->Need<Button>(button).clicked.Add([](Control&) { PopupHost::Hide(kThis); });
  }
  HideScreen();
}

void TagRewardsPopup::ShowEarned(const std::vector<RewardBox>& boxes) {
  for (const RewardBox& box : boxes) Scrollist->Add(box);
  Open(Topic::Earned);
}

void TagRewardsPopup::ShowMilestone(const RewardBox& box) {
  Scrollist->Add(box);
  Open(Topic::Milestone);
}

void TagRewardsPopup::ShowWaiting() { Open(Topic::Waiting); }

void TagRewardsPopup::Open(Topic topic) {
  m_popupType = topic;
  PopupHost::Show(kThis);
}

void TagRewardsPopup::ShowScreen(int, int) {
  object->SetActive(true);
  ChangSpriteTextObject();
  const bool isSummary = m_popupType == Topic::Waiting;
  item_list->SetActive(!isSummary);
  chest_summary->SetActive(isSummary);
  isSummary ? ShowSummary() : ShowItems();
}

void TagRewardsPopup::ShowItems() {
  const bool isAhead = m_popupType == Topic::Milestone;
  reward_header_text->SetText(GetValueText(isAhead ? "milestone_reward_chest_header_text" : "reward_chest_text"));
  reward_sub_header->SetText(GetValueText(isAhead ? "milestone_reward_chest_text" : "rewards_earned_text"));
  reward_msg2->SetText(GetValueText("popup_use_text"));
  Scrollist->Show(true);
}

void TagRewardsPopup::ShowSummary() {
  const size_t boxes = RewardSystem::Instance().m_PlayerRewardBoxes.size();
  reward_header_text->SetText(GetValueText("reward_chest_text"));
  reward_sub_header->SetText(GetValueText("reward_chest_popup_collected_1_text", boxes));
  reward_msg1->SetText(GetValueText("reward_chest_popup_collected_2_text"));
  reward_msg2->SetText(GetValueText("reward_chest_popup_collected_3_text"));
  reward_msg3->SetText(GetValueText("reward_popup_text", FightThatOpensBoxes()));
}
