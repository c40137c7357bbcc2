#include "game/account/popups/fn_sync_popup.h"

#include "game/account/fn_plugin_manager.h"
#include "game/account/menu_login.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_host.h"
#include "game/menu/screen_calls.h"

static const RegisterComponent<FNSyncPopup> s_class;

void FNSyncPopup::Start() {
  BaseScreen::Start();
  m_OkButton->clicked.Add([](Control&) {
    MainController& menu = ScreenCalls::Menu();
    ScreenCalls::PlayTap();
    PopupHost::Hide(ePopupType::FN_SYNC_POPUP);
    menu.ShowCustomPopUp(ePopupType::PLEASE_WAIT_POPUP);
    FNPluginManager::Instance().RequestUserData(QV_AsyncMultiplayer::UserName(), {}, FNPluginManager::kRestore,
                                                &MenuLogin::OnCallBackFNPluginManager);
  });
  HideScreen();
}

void FNSyncPopup::ShowScreen(int, int) {
  object->SetActive(true);
  ChangSpriteTextObject();
}
