#pragma once
#include "engine/ui/controls/button.h"
#include "game/menu/i_screen.h"
#include "game/menu/popup_message_screen.h"

/// The player got a robot that he had already: shows both, and then what he was given in its place. That was paid
/// before, and `Globals::objDuplicateRoboInfo` tells of it. Each scene in which robots are given away has one.
class RobotDuplicationPopUp final : public PopupMessageScreen, public IScreen {
 public:
  void ShowScreen(int index, int subIndex) override;
  void HideScreen() override { object->SetActive(false); }
  void HandleBackKey();

  void Start() override;

 private:
  void CallbackConvertBtnClicked(Control&);
  void Close();

  Child<Object> m_transRobotSection{this, "RobotSection"};
  Child<Object> m_transRewardSection{this, "RewardSection"};
  Child<Object> m_transIAPSection{this, "IAPSection"};
  Child<Button> m_Convertbtn{this, "convert_btn"};
};
