#pragma once
#include <vector>

#include "engine/ui/controls/scroll_list.h"
#include "game/challenges/ch_category.h"
#include "game/challenges/screens/ugui_challenge_container.h"
#include "game/menu/named_panel.h"
#include "game/menu/screen_names.h"

/// The challenges of the zone that the player has chosen, a tile for each.
class ChallengeSelectionScreen_UGUI : public NamedPanel<eUGUIScreenPanels::ChallengeSelectionPanel> {
 public:
  void ShowScreen(int index, int subIndex) override;
  void UpdateScreen() override;
  std::string GetBackScreenName() override { return ScreenNames::CHALLENGE_MODE_SELECTION; }

  void Start() override { HideScreen(); }

 protected:
  virtual void LoadChallenges(const ChCategory::Challenges& challenges);
  virtual void SetupTutorial();

 private:
  void OpenChallenge();

  std::vector<Ref<Ugui_ChallengeContainer>> ChallengeObjects;  // kept for the next zone

  Child<Label> LabelSelectMode{this, "LabelSelectMode"};
  Child<ScrollList> m_ScrollRect{this, "m_ScrollRect"};
  Child<Object> t_tut_congrats{this, "t_tut_congrats"};
  Child<Label> tav_text{this, "tav_text"};
};
