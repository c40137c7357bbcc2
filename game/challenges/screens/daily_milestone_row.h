#pragma once
#include "engine/core/object.h"
#include "engine/ui/controls/button.h"
#include "engine/ui/controls/progress_bar.h"
#include "engine/ui/label.h"
#include "game/rewards/reward_badge.h"

/// One reward of a milestone in the popup of the daily challenge; a tap tells what it is good for.
class DC_Milestone_RewardItem_UGUI final : public Component {
 public:
  void Show(const RewardItem& reward, bool isLast);

  void Created() override;

 private:
  RewardItem m_reward;
  Child<Button> RewardItem_Button{this, "RewardItem_Button"};
  Child<RewardBadge> m_badge{this, "badge"};
  Child<Label> qty{this, "qty"};
  Child<Object> Seperator{this, "Seperator"};
};

/// A milestone of the daily challenge with its rewards: reached, the next one, or still to come.
class DailyChallenge_MilestoneContainer_ugui final : public Component {
 public:
  /// Milestones count from 0.
  void Show(int milestone);

  void Describe(Members& m) override;

 private:
  float m_reachedAlpha = 0.5f;
  Child<Label> milestone_no_text{this, "milestone_no_text"};
  Child<Label> milestone_score_text{this, "milestone_score_text"};
  Child<Object> bg_selection{this, "bg_selection"};
  Child<Object> complete_tick{this, "complete_tick"};
  Child<Label> ScoreText{this, "ScoreText"};
  Child<ProgressBar> m_slider{this, "Slider"};
  Child<Object> RewardContainers{this, "RewardContainers"};
  Child<Object> m_rewardTemplate{this, "DC_Milestone_RewardItem"};
};
