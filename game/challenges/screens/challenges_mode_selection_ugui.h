#pragma once
#include <map>

#include "engine/core/date_time.h"
#include "game/challenges/screens/ugui_challenge_mode_container.h"
#include "game/menu/named_panel.h"
#include "game/menu/screen_names.h"

/// The entrance of the challenges, behind their card in the hub: the player chooses a zone, and sees
/// how far he is with the challenge of the day.
class ChallengesModeSelection_UGUI : public NamedPanel<eUGUIScreenPanels::ChallengesModeSelectionPanel> {
 public:
  void ShowScreen(int index, int subIndex) override;
  void UpdateScreen() override;
  std::string GetBackScreenName() override { return ScreenNames::MODE_SELECTION_SCREEN; }

  void Start() override;
  void Update() override;

 protected:
  /// Puts the zones into the order of their cards.
  virtual void Arrange(std::vector<int>& zones) const;
  /// The player has chosen it.
  virtual void OpenZone();
  /// Of the challenge of the day.
  virtual std::string TextOf(const TimeSpan& left) const;

  std::map<int, Ref<Ugui_ChallengeModeContainer>> mode_container;  // by zone, from 0

 private:
  void ShowDailyChallenge();
  void SetupTutorial();

  Child<Object> m_ObjChModeList{this, "m_ObjChModeList"};
  Child<Ugui_ChallengeModeContainer> refModeContainer{this, "refModeContainer"};
  Child<Button> m_BtnDailyChallengeMode{this, "m_BtnDailyChallengeMode"};
  Child<Label> m_DC_progress_text{this, "m_DC_progress_text"};
  Child<Label> m_timer_text{this, "m_timer_text"};
  Child<Object> t_tut_congrats{this, "t_tut_congrats"};
  Child<Label> tav_text{this, "tav_text"};
};
