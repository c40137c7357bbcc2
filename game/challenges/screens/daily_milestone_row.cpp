#include "game/challenges/screens/daily_milestone_row.h"

#include "engine/ui/widget.h"
#include "game/challenges/daily_challenge.h"
#include "game/home/tool_tip_ugui.h"
#include "game/menu/base_screen.h"
#include "game/state/labels/globals_labels.h"
#include "game/state/labels/globals_text.h"

namespace {

const RegisterComponent<DC_Milestone_RewardItem_UGUI> s_tileClass;
const RegisterComponent<DailyChallenge_MilestoneContainer_ugui> s_rowClass;

constexpr float kLeastOfFirst = 0.6f;  // it looks well begun from the start

}  // namespace

// ---- Rewards ----

void DC_Milestone_RewardItem_UGUI::Created() {
  RewardItem_Button->clicked.Add([this](Control&) {
    std::vector<std::string> lines = Globals::Split(Globals::GetTooltipText(m_reward.m_type, m_reward.m_name), '\n');
    lines.resize(2);
    if (ToolTip_UGUI* tooltip = ToolTip_UGUI::Instance()) tooltip->ShowTooltip(object, lines[0], lines[1]);
  });
}

void DC_Milestone_RewardItem_UGUI::Show(const RewardItem& reward, bool isLast) {
  object->SetActive(true);
  m_reward = reward;
  m_badge->Show(reward);
  qty->SetText("X " + std::to_string(reward.m_quantity));
  Seperator->SetActive(!isLast);
}

// ---- The milestone ----

void DailyChallenge_MilestoneContainer_ugui::Describe(Members& m) { m("reachedAlpha", m_reachedAlpha); }

void DailyChallenge_MilestoneContainer_ugui::Show(int milestone) {
  const DailyChallenge& daily = DailyChallenge::Instance();
  const auto place = static_cast<size_t>(milestone);
  const int score = daily.m_objDailyChallengeSO.m_listMilestone.at(place), total = daily.m_iObjectiveTotalScore;
  const bool isReached = milestone < daily.m_iCurrMilestone, isNext = milestone == daily.m_iCurrMilestone;
  object->SetActive(true);
  milestone_no_text->SetText(fmt::format("{} {}", BaseScreen::GetValueText("milestone_text"), milestone + 1));
  milestone_score_text->SetText(fmt::format("{}/{}", isReached ? score : total, score));
  bg_selection->SetActive(isNext);
  ScoreText->object->Parent()->SetActive(isNext);
  ScoreText->SetText(std::to_string(total));
  complete_tick->SetActive(isReached);
  object->Need<Widget>().alpha = isReached ? m_reachedAlpha : 1;
  m_slider->SetValue(std::max(daily.ShareDone(milestone), milestone == 0 ? kLeastOfFirst : 0));

  const DailyChallengeSO::RewardList& rewards = daily.GetRewardSet().at(place);
  for (const RewardItem& reward : rewards) {
    Object* tile = Object::Copy(*m_rewardTemplate, RewardContainers);
    tile->Need<DC_Milestone_RewardItem_UGUI>().Show(reward, &reward == &rewards.back());
  }
}
