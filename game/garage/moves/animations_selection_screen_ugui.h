#pragma once
#include <optional>
#include <string>
#include <vector>

#include "engine/ui/controls/scroll_list.h"
#include "engine/ui/controls/taps.h"
#include "game/garage/moves/move_buy_section.h"
#include "game/garage/moves/ugui_byor_anim_container.h"
#include "game/menu/named_panel.h"
#include "game/state/game_enums.h"

class CustomRobotData;

/// The garage screen on which the player chooses the moves of the built robot that he has selected: of each type one. A
/// tap on a move shows it on the robot in 3D, and takes the one out that the robot used until then.
class AnimationsSelectionScreen_UGUI : public NamedPanel<eUGUIScreenPanels::AnimationSelectionScreenPanel> {
 public:
  // ---- As a screen ----
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override;
  void UpdateScreen() override;
  void ShowPanel() override { object->SetActive(true); }
  bool OnBackButtonPressed() override;
  std::string GetBackScreenName() override;
  void HandleBackKey();

  /// The player has seen a video to its end: the move for which he watched it is his.
  void AddFreeMoveReward();

  void Created() override;
  void Start() override;
  void Update() override;

 protected:
  struct Tile {
    const RobotAnimData* move;
    Ugui_byor_anim_container* tile;
  };

  /// Whose moves the player sees when the screen opens.
  virtual eCustomRobotAnimTypes FirstType() const { return eCustomRobotAnimTypes::INTRO; }
  virtual void CallbackAnimTypeSelected(Control& tab);
  /// The list has just been made, and this move is the robot's own.
  virtual void ShowFitted(const Tile& own) { Choose(*own.move); }
  virtual void ShowOffer(const RobotAnimData& move) { m_transPricingSection->Show(move); }

  eCustomRobotAnimTypes eSelAnimType = eCustomRobotAnimTypes::INTRO;
  Child<MoveBuySection> m_transPricingSection{this, "m_transPricingSection"};
  Child<ScrollList> m_objAnimsScroll{this, "m_objAnimsScroll"};

 private:
  /// A move for one of the player's robots. He may look at other moves or leave before a video ends.
  struct Offer {
    int slot = 0;  ///< the robot's
    const RobotAnimData* move = nullptr;
  };

  void CreateAnimsScrollList(eCustomRobotAnimTypes type);
  void UpdateAnimsScrollList();
  void Choose(const RobotAnimData& move);
  void CallbackStoreAnimSelected(const RobotAnimData& move);
  void CallbackEquipBtnClicked(const RobotAnimData& move);
  void ShowTutorial(bool isOn);
  void LeaveTo(const char* screenName, const char* nameInEvents);

  // ---- The shop, see move_purchases.cpp ----
  void CallbackBuyBtnClicked(const RobotAnimData& move);
  void CloseBuySection();
  void Buy(const MoneyPrice& price);
  void Give(const Offer& offer);
  void CallbackVideoPlayBtnClicked();

  std::vector<Tile> m_tiles;
  const RobotAnimData* m_chosen = nullptr;  // the last one that he looked at
  std::optional<Offer> m_offer;             // while the buy section is open
  std::optional<Offer> m_videoReward;       // for a video that he watches
  TapBlock m_untouchable;                   // while the buy section slides in

  Child<Label> m_txtRobotName{this, "m_txtRobotName"};
  Child<Label> m_txtRobotRank{this, "m_txtRobotRank"};
  Child<Button> m_btnBuild{this, "m_btnBuild"};
  Child<Button> m_btnPaint{this, "m_btnPaint"};
  Child<Object> paintbadge{this, "paintbadge"};
  Child<Object> m_moves{this, "m_moves"};
  Child<Object> m_types{this, "m_types"};
  Child<Object> m_transHeaderSection{this, "m_transHeaderSection"};
  Child<Label> m_objStoreBtnHeader{this, "m_objStoreBtnHeader"};
  Child<Object> refObjAnimContainer{this, "refObjAnimContainer"};

  Child<Button> m_transTutorialBg{this, "m_transTutorialBg"};
  Child<Object> m_transMovesTut{this, "m_transMovesTut"};
};

/// What analytics hear of a robot's move: "Move_Buy" or "Move_Equipped", and the rest of their event "Custom_Moves".
std::string MoveEventDetails(const char* what, CustomRobotData& robot, const RobotAnimData& move);
