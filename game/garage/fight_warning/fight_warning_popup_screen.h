#pragma once
#include <string>

#include "engine/ui/controls/button.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"
#include "game/menu/popup_message_screen.h"

/// Warns the player before a fight against a stronger robot, and sells what helps: a boost, upgrades, or for cash equal
/// terms in this fight. It opens between the fight button and the fight, also in a rematch, and leads on into it.
class FightWarningPopupScreen final : public PopupMessageScreen {
 public:
  void ShowPopUp();
  void HideScreen() { object->SetActive(false); }

  void Start() override;

 private:
  void UpdatePopUpData();
  void LoadOpponentBoisCard();
  void CallbackClosePopup();
  void CallbackContinue();
  void CallbackBuffScreen();
  void CallbackUpgradeScreen();
  void CallbackEqualize();
  void BuyEqualTerms();
  void GoToFight();

  int m_EqualizePrice = 0;  // cash, as the player has seen it

  Child<Label> m_objpopup_header_txt{this, "popup_header"};
  Child<Label> m_objpopup_desc_txt{this, "popup_desc_text"};
  Child<Object> m_TransOpponentRobot{this, "opponent_robot"};
  Child<Button> m_objPopupCloseButton{this, "popup_close_btn"};
  Child<Button> m_objFightButton{this, "fightbutton"};
  Child<Button> m_objBuffShopButton{this, "buffscreen_btn"};
  Child<Button> m_objUpgradeButton{this, "upgradescreen_btn"};
  Child<Button> m_objEqualizeButton{this, "equalize_btn"};
  Child<Label> m_objEqualizeButton_txt{this, "equalize_caption"};
  Child<Label> m_objEqualizeprice_txt{this, "rewardvalue_txt"};
};
