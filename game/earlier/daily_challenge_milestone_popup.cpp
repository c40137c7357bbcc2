#include "engine/ui/controls/progress_bar.h"
#include "engine/ui/controls/toggle.h"
#include "game/challenges/daily_challenge.h"
#include "game/challenges/screens/daily_challenge_milestone_popup_ugui.h"
#include "game/menu/base_screen.h"
#include "game/menu/screen_calls.h"

/// The daily challenge in the earlier menu: tabs for milestones and guide, and one bar over all milestones.
class DailyChallengeMilestonePopup final : public DailyChallengeMilestonePopup_UGUI {
 public:
  void ShowScreen(int index, int subIndex) override;
  void UpdateScreen() override;

  void Start() override;

 private:
  Child<RadioButton> m_btnMilestone{this, "milestone_btn"};
  Child<RadioButton> m_btnObjective{this, "objective_btn"};
  Child<Object> ProgressSection{this, "progress_section"};
};

static const RegisterComponent<DailyChallengeMilestonePopup> s_class;

void DailyChallengeMilestonePopup::Start() {
  const auto bind = [this](RadioButton& tab, eSection section) {
    tab.changed.Add([this, section](Control& changed) {
      if (!changed.IsOn()) return;
      ScreenCalls::PlayTap();
      SelectSection(section);
    });
  };
  bind(*m_btnMilestone, eSection::MILESTONE);
  bind(*m_btnObjective, eSection::SCORING_GUIDE);
  DailyChallengeMilestonePopup_UGUI::Start();
}

void DailyChallengeMilestonePopup::ShowScreen(int index, int subIndex) {
  m_btnMilestone->SetOnSilently(true);
  DailyChallengeMilestonePopup_UGUI::ShowScreen(index, subIndex);
}

void DailyChallengeMilestonePopup::UpdateScreen() {
  DailyChallengeMilestonePopup_UGUI::UpdateScreen();
  m_btnMilestone->SetText(BaseScreen::GetValueText("DC_milestoneBtn_text"));
  m_btnObjective->SetText(BaseScreen::GetValueText("DC_objectiveBtn_text"));
  int milestone = 0;
  for (auto* part : ProgressSection->GetAllBelow<ProgressBar>(true)) {
    part->SetValue(DailyChallenge::Instance().ShareDone(milestone++));
  }
}
