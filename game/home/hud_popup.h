#pragma once
#include "engine/ui/controls/button.h"
#include "engine/ui/label.h"
#include "game/home/battery_pop_up_screen.h"
#include "game/menu/popup_message_screen.h"

/// What the top bar's buttons for energy and modules tell: how to get more energy, or how many modules of each element
/// the player has. The menu, the store and the modes beside it share one.
class Hud_Popup final : public PopupMessageScreen {
 public:
  /// The energy that the top bar shows.
  void ShowBatteryPopup();
  /// The energy of the leagues.
  void ShowPVPBatteryPopup() { ShowBattery(eGameModes::PVP); }
  void ShowModulePopup();
  void HideScreen();

  void Start() override;

 private:
  void ShowBattery(eGameModes fights);

  Child<BatteryPopUpScreen> m_objBatteryPopUp{this, "battery_popup"};
  Child<Object> m_objModulePopUp{this, "module_popup"};
  Child<Button> m_moduleClose{this, "module_popup_close_btn"};
};
