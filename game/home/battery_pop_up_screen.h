#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"
#include "game/menu/popup_message_screen.h"
#include "game/state/game_enums.h"

/// Refills the energy that fights cost, or that of the leagues: all of it, once for free, then from the player's cards
/// and without any for cash, or a part for a video. It is a part of `Hud_Popup`, which opens for the top bar's energy
/// and for players who have too little for a fight.
class BatteryPopUpScreen final : public PopupMessageScreen {
 public:
  /// The leagues (PVP) have an energy of their own, all other fights share one.
  void Show(eGameModes fights);

  /// Asks friends for energy, for scenes that have a button for it.
  void FacebookInvite();

  void Start() override;
  void Update() override;

 private:
  void FullCharge();
  void Refill(bool isFree);
  void RefillFromCards();
  void CallAdColony();
  /// The popup waits unseen behind the question: "no" leads back to it.
  void Ask(const std::string& message, void (BatteryPopUpScreen::*onYes)());
  void RefillForFree() { Refill(true); }
  void RefillForCash() { Refill(false); }

  eGameModes m_fights = eGameModes::NONE;

  Child<Label> m_objbattery_popup_title{this, "battery_popup_title"};
  Child<Label> m_level{this, "battery_level"};
  Child<Label> m_objWaitForTimeText{this, "wait_time"};
  Child<Button> m_objFullCharge{this, "battery_popup_btn_fullcharge"};
  Child<Label> m_price{this, "fullcharge_price"};
  Child<Button> m_objAdColony{this, "battery_popup_btn_adcolony"};
  Child<Button> m_objClose{this, "battery_popup_close_btn"};
  Child<Object> m_bubbleTip{this, "battery_bubble_2"};
};
