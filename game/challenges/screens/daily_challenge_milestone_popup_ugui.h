#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"
#include "game/menu/named_panel.h"

/// The daily challenge: its objective, the time left, the milestones with their rewards, and over them a guide to what
/// brings points. The bar above the zones opens it.
class DailyChallengeMilestonePopup_UGUI : public NamedPanel<eUGUIScreenPanels::DailyChallengeMilestonePopupPanel> {
 public:
  NAMED_ENUM_IN_CLASS(eSection, MILESTONE, SCORING_GUIDE)

  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override;
  void UpdateScreen() override;
  void HandleBackKey();

  void Start() override;
  void Update() override;

 protected:
  void SelectSection(eSection section);

 private:
  void ShowScoringGuide();

  Child<Object> m_milestones{this, "m_milestone_scrollList"};
  Child<Object> m_milestoneTemplate{this, "DailyChallenge_MilestoneContainer"};
  Child<Object> m_objectives{this, "m_objective_scrollList"};
  Child<Object> m_objectiveTemplate{this, "DailyChallenge_ObjectiveContainer"};
  Child<Button> m_CloseBtn{this, "m_CloseBtn"};
  Child<Object> Milestone_Section{this, "Milestone_Section"};
  Child<Object> Objective_Section{this, "Objective_Section"};
  Child<Button> Milestone_Section_btnObjective{this, "Milestone_Section_btnObjective"};
  Child<Button> Objective_Section_btnObjective{this, "Objective_Section_btnObjective"};
  Child<Label> m_objective_header_text{this, "m_objective_header_text"};
  Child<Label> m_Timer_text{this, "m_Timer_text"};
};
