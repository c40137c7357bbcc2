#pragma once
#include "engine/ui/controls/scroll_list.h"
#include "game/career/screens/fight_way.h"
#include "game/challenges/ch_conditions.h"
#include "game/challenges/ch_tutorial.h"
#include "game/challenges/screens/challenge_pricing_panel.h"
#include "game/challenges/screens/ugui_challenge_container.h"
#include "game/menu/named_panel.h"
#include "game/menu/screen_names.h"

/// One challenge: its condition, its fights and its grand reward. The player goes on to a fight from here, or makes his
/// robot fit for it, and comes back after the result.
class ChallengeScreen_UGUI : public NamedPanel<eUGUIScreenPanels::ChallengeScreenPanel> {
 public:
  void ShowScreen(int index, int subIndex) override;
  /// Closes the prices first.
  std::string GetBackScreenName() override {
    return m_PricingPanel->Close() ? ScreenNames::NONE : ScreenNames::CHALLENGE_SELECTION_SCREEN;
  }

  void Created() override { m_way.fightButton = btnFightSymbol; }
  void Start() override;

  /// When the player has got something elsewhere that the challenge may ask for.
  void RefreshCondition();

 protected:
  /// Shows the one that the player has chosen. False when it can't be played now: a timed one may have run out.
  bool ShowSelectedChallenge();
  virtual void UpdateChallengeInfoSection();
  /// Why the player can't go in.
  virtual void ShowHelp(const std::string& reason);
  /// Where he is led when a timed challenge has run out; empty: he stays.
  virtual std::string WayFromExpired() const { return {}; }

  // ---- Fights, see challenge_screen_fights.cpp ----
  virtual void UpdateChallengeFightProgress();
  void SelectFight(int index);
  /// How a victory opens the next one.
  virtual void ShowProgress();

  // ---- Tutorial ----
  /// Answers whether it is on.
  virtual bool SetupTutorial();

  ChChallenge* selectedChallenge = nullptr;
  ChConditions::Answer m_answer;
  Child<Label> ch_about_text{this, "ch_about_text"};

 private:
  bool InitSelectedChallenge();
  void OpenList();
  void UpdateHeader();

  // ---- Buttons ----
  void ClickedGoButton();
  void ClickedEquipButton();
  void ClickedHelpButton();

  // ---- Getting what is asked for, see challenge_screen_instant.cpp ----
  void ClickedInstantButton();

  void OnFightNodeSelect(int index);
  bool CheckReplayFight() const;
  Routine Animate(int wonFight);
  void HideTutorial();

  FightWay m_way;
  int SelectedFightIndex = 0;                // the one that Go plays
  static inline bool isReplayFight = false;  // the player had won it before he last went to it
  ChTutorial::eTUTORIAL_STEPS eTutorialStatus = ChTutorial::eTUTORIAL_STEPS::eGRAND_REWARD;

  Child<Ugui_ChallengeContainer> ChallengeContainer{this, "ChallengeContainer"};
  Child<Label> LabelChallengeName{this, "LabelChallengeName"};
  Child<Label> RewardEarned_text{this, "RewardEarned_text"};
  Child<ScrollList> FightsScrollRect{this, "FightsScrollRect"};
  Child<Ugui_CareerFightContainer> RefFightContainer{this, "RefFightContainer"};
  Child<Button> btnFightSymbol{this, "btnFightSymbol"};
  Child<Object> ch_InfoSection{this, "ch_InfoSection"};
  Child<Label> ch_cond_text{this, "ch_cond_text"};
  Child<Button> m_objGoBtn{this, "m_objGoBtn"};
  Child<Button> m_objEquip{this, "m_objEquip"};
  Child<Button> m_objInstant{this, "m_objInstant"};
  Child<Label> labelInstant{this, "labelInstant"};
  Child<Object> m_objInstantHelp{this, "m_objInstantHelp"};
  Child<Button> m_objHelp{this, "m_objHelp"};
  Child<ChallengePricingPanel> m_PricingPanel{this, "m_PricingPanel"};
  Child<Object> m_Tut{this, "m_Tut"};
  Child<Object> t_tut_gr{this, "t_tut_gr"};
  Child<Object> t_tut_intro{this, "t_tut_intro"};
  Child<Button> overlaybg1{this, "overlaybg1"};
};
