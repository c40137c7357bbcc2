#include "game/account/popups/fn_sync_popup.h"

#include "game/account/fn_plugin_manager.h"
#include "game/account/menu_login.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_host.h"
#include "game/menu/screen_calls.h"

// If the back key only closed it, what is played until it comes back would be lost.
static const auto s_class = RegisterComponent<FNSyncPopup>().Operation("HandleBackKey", &FNSyncPopup::FetchProgress);

void FNSyncPopup::Start() {
  BaseScreen::Start();
  m_OkButton->clicked.Add([this](Control&) { FetchProgress(); });
  HideScreen();
}

void FNSyncPopup::FetchProgress() {
  ScreenCalls::PlayTap();
  PopupHost::Hide(ePopupType::FN_SYNC_POPUP);
  ScreenCalls::Menu().ShowCustomPopUp(ePopupType::PLEASE_WAIT_POPUP);
  FNPluginManager::Instance().RequestUserData(QV_AsyncMultiplayer::UserName(), {}, FNPluginManager::kRestore,
                                              &MenuLogin::OnCallBackFNPluginManager);
}

void FNSyncPopup::ShowScreen(int, int) {
  object->SetActive(true);
  ChangSpriteTextObject();
}
