#pragma once
#include "game/garage/moves/animations_selection_screen_ugui.h"
#include "game/garage/moves/robot_moves.h"

/// The moves screen of the earlier menu: the robot plays only what the player taps.
class AnimationsSelectionScreen final : public AnimationsSelectionScreen_UGUI {
 public:
  int GetIndex() override { return static_cast<int>(m_iIndex); }

  // ---- What the robot has ----
  static bool IsSpecificAnimSelected(eCustomRobotAnimTypes type);
  static bool AllHeavyMovesSelected();
  static bool AllSpecialMovesSelected();
  static bool AllAnimationsSelected();
  static bool IsUserHasEquipedAnyAnim();
  static std::string GetDefaultAnimName(eTier, eCustomRobotAnimTypes) { return RobotMoves::kCommon; }

  // ---- Other ways out, called by name ----
  void CallbackSaveComplete();
  /// The answer to the question whether to paint the new robot too.
  void CallbackNewPaint(Control* button);
  void LoadScreen();

 private:
  eCustomRobotAnimTypes FirstType() const override;
  void CallbackAnimTypeSelected(Control& tab) override;
  void ShowFitted(const Tile& own) override;
  void ShowOffer(const RobotAnimData& move) override;

  static inline eCustomRobotAnimTypes m_iIndex = eCustomRobotAnimTypes::INTRO;  // the last one that he chose

  Child<Label> m_objBuyAnimNameText{this, "m_objBuyAnimNameText"};
  Child<Object> or_text{this, "or_text"};
};
