#pragma once
#include "engine/ui/controls/progress_bar.h"
#include "engine/ui/controls/toggle.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/state/game_enums.h"

/// The card of one of the career's modes, free sparring, the tournament or time attack, with the player's progress in a
/// tier. `<modecard/>` puts one into a layout.
class Ugui_CareerModeContainer final : public Component {
 public:
  /// The player chose the card.
  using Callback = std::function<void(eGameModes)>;
  void EnableContainer(eGameModes gamemode, Callback callbackfunc, int selectedTier, bool isLocked);

  void Created() override;

 private:
  void ShowProgress(int tier);
  void OnContainerBtnClicked(Control& toggle);

  Callback _callbackfunc;
  eGameModes _gamemode = eGameModes::NONE;

  Child<Toggle> toggleModeBtn{this, "toggleModeBtn"};
  Child<Label> labelModeTitle{this, "labelModeTitle"};
  Child<Object> transProgressSection{this, "transProgressSection"};
  Child<ProgressBar> imgProgressBar{this, "imgProgressBar"};
  Child<Label> labelRegionTitle{this, "labelRegionTitle"};
  Child<Label> labelFightno{this, "labelFightno"};
  Child<Object> transLockedSection{this, "transLockedSection"};
  Child<Label> labelUnlockCondition{this, "labelUnlockCondition"};
  // One picture for each mode.
  Child<Object> imgfreesparringcard{this, "imgfreesparringcard"};
  Child<Object> imgtornamentcard{this, "imgtornamentcard"};
  Child<Object> imgtimeattackcard{this, "imgtimeattackcard"};
};
