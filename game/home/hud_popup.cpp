#include "game/home/hud_popup.h"

#include "game/analytics/tolmar_mobile_analytics_manager.h"
#include "game/home/user_battery_ugui.h"
#include "game/menu/popup_host.h"
#include "game/menu/screen_calls.h"
#include "game/state/labels/globals_text.h"
#include "game/state/purse/user_data.h"

static const auto s_class = RegisterComponent<Hud_Popup>()
                                .Operation("ShowBatteryPopup", &Hud_Popup::ShowBatteryPopup)
                                .Operation("ShowPVPBatteryPopup", &Hud_Popup::ShowPVPBatteryPopup)
                                .Operation("ShowModulePopup", &Hud_Popup::ShowModulePopup)
                                .Operation("HideScreen", &Hud_Popup::HideScreen);

void Hud_Popup::Start() {
  PopupMessageScreen::Start();
  m_moduleClose->clicked.Add([](Control&) {
    ScreenCalls::PlayTap();
    PopupHost::Hide(ePopupType::MODULE);
  });
  object->SetActive(false);
}

void Hud_Popup::ShowBatteryPopup() { ShowBattery(UserBattery_ugui::ShownFights()); }

void Hud_Popup::ShowBattery(eGameModes fights) {
  object->SetActive(true);
  m_objModulePopUp->SetActive(false);
  m_objBatteryPopUp->Show(fights);
}

void Hud_Popup::ShowModulePopup() {
  object->SetActive(true);
  m_objBatteryPopUp->object->SetActive(false);
  m_objModulePopUp->SetActive(true);
  const PlayerGameCurrency& purse = UserData::Instance().m_objBalance;
  for (const eElement element : {eElement::FIRE, eElement::DARKMATTER, eElement::ELECTRIC, eElement::ICE}) {
    m_objModulePopUp->Need<Label>(Globals::ToLower(NameOf(element)) + "_value")
        .SetText(std::to_string(purse.GetElementalCurrency(element)));
  }
  TolmarMobileAnalyticsManager::getInstance().SendEvent("Modules", "Main_Menu");
}

void Hud_Popup::HideScreen() { object->SetActive(false); }
