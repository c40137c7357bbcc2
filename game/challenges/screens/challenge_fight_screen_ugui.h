#pragma once
#include <array>
#include <optional>

#include "engine/ui/controls/button.h"
#include "engine/ui/controls/taps.h"
#include "game/career/ad_monetization_info.h"
#include "game/career/screens/fight_preview.h"
#include "game/menu/named_panel.h"

/// The last screen before a fight of a challenge: both robots, what is different about this fight, and its objectives.
/// It builds the opponent, and its fight button takes the energy and loads the arena.
class ChallengeFightScreen_UGUI : public NamedPanel<eUGUIScreenPanels::ChallengeFightScreenPanel> {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override;
  void UpdateScreen() override;
  std::string GetBackScreenName() override;

  /// The result calls it too, for a rematch. Then this screen is hidden, and the robots are those of the last fight.
  void ClickedFightButton();
  /// The player may have another boost.
  void ShowPlayerBuffSectionContents() { m_preview->ShowPlayerBuffSectionContents(); }

  // ---- The video before the fight, for its popups; see challenge_fight_video.cpp ----
  /// The player wants to see what is on offer, `UpperOffers::m_currAdmoneInfo`.
  void ShowVideoAd();
  /// He has seen it to its end.
  void AddFreeReward();
  /// On from the popups: into the fight, if they came in place of it.
  void FightFunctionality();

  void Start() override;

 protected:
  /// The selected one, with a new opponent if there has to be one. False: nobody can fight there, and the player goes
  /// back.
  bool ShowFight();
  virtual void HideTutorial();

 private:
  void CallOff();
  void StartFight();

  void ShowHideAdMonetization();
  /// Now, and by that button.
  static bool IsVideoOffered(eButtonMode button);
  void CallbackVideoPlayBtnClicked();

  // ---- Tutorial ----
  /// Answers whether it is on.
  bool SetupTutorial();
  std::vector<Object*> RaisedInTutorial() const;

  bool m_isLeaving = false;  // the energy is taken
  std::array<TapBlock, 2> m_untouchable;
  std::optional<AdMonetizationInfo> m_promised;  // for the running video, whatever becomes of the offer meanwhile

  Child<FightPreview> m_preview{this, "m_preview"};
  Child<Button> m_objPlayVideoBtn{this, "m_objPlayVideoBtn"};
  Child<Button> m_objFightButton{this, "m_objFightButton"};
  Child<Object> m_trans_DC_ft_reward{this, "m_trans_DC_ft_reward"};
  Child<Object> warning_section{this, "warning_section"};
  Child<Object> m_Tut{this, "m_Tut"};
};
