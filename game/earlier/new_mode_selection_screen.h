#pragma once
#include "game/career/screens/new_mode_selection_screen_ugui.h"
#include "game/earlier/career_rewards.h"

/// The hub of the earlier menu. It also shows what the career pays and marks the challenges while one of their zones is
/// open for a time; teams and leagues are announced with one message.
class NewModeSelectionScreen final : public NewModeSelectionScreen_UGUI {
 public:
  void ShowScreen(int index, int subIndex) override;
  void UpdateScreen() override;
  void HandleBackKey() override;

  void Start() override;
  void Update() override { ShowNewTag(); }

 private:
  void ShowNewTag();
  void AnnounceTeamsAndLeagues() override;

  Child<Button> m_objCareerModeRewardBtn{this, "rewards_button"};
  Child<CareerRewards> CareerRewardPoup{this, "CareerRewardPoup"};
  Child<Object> m_transNew_Tag{this, "new_tag"};
  Child<Object> m_objcareer_arrow{this, "m_objcareer_arrow"};
};
