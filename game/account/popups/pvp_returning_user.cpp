#include "game/account/popups/pvp_returning_user.h"

#include "game/account/menu_login.h"
#include "game/account/popups/pvp_login_controller.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_type.h"
#include "game/menu/screen_calls.h"
#include "game/online/qv_async_multiplayer.h"
#include "game/pvp/pvp_data.h"
#include "game/state/globals.h"
#include "game/state/labels/globals_symbols.h"

using Facade = QV_AsyncMultiplayer;
using enum ePopupType;

static const auto s_class =
    RegisterComponent<PVPReturningUser>().Operation("HandleBackKey", &PVPReturningUser::HandleBackKey);

/// The next start looks for his account anew.
static void LogOut() {
  Facade* facade = Facade::Instance();
  if (facade && facade->IsUserLoggedIn()) facade->Logout();
}

void PVPReturningUser::Start() {
  BaseScreen::Start();
  const std::pair<Ref<Button>, void (*)()> buttons[] = {
      {m_objLoadProfileBtn, &MenuLogin::LoadProfile}, {m_objCreateNewBtn, &CreateNew}, {m_objSkipBtn, &Skip}};
  for (const auto& [button, call] : buttons) {
    button->clicked.Add([call = call](Control&) {
      ScreenCalls::PlayTap();
      ScreenCalls::Menu().HideCustomPopUp(PVP_RETURNINGUSER_POPUP);
      call();
    });
  }
  HideScreen();
}

void PVPReturningUser::ShowScreen(int, int) {
  object->SetActive(true);
  ChangSpriteTextObject();
  m_LoadProfileBtnText->SetText(PvPData::Instance().DisplayName);
  m_textGoldCoins->SetText(Globals::GOLD_SYMBOL + Globals::CASH);
  m_textSilverCoins->SetText(Globals::SILVER_SYMBOL + Globals::COINS);
  m_skipSection->SetActive(!Globals::IsPvPBtnClicked);  // leagues are only for players with an account
}

void PVPReturningUser::HandleBackKey() {
  ScreenCalls::Menu().HideCustomPopUp(PVP_RETURNINGUSER_POPUP);
  Skip();
}

void PVPReturningUser::CreateNew() {
  LogOut();
  PVPLoginController::currentScreen = PVPLoginController::PVPLoginScreens::LOGINHOME;
  ScreenCalls::Menu().ShowCustomPopUp(PVP_LOGIN_POPUP);
}

void PVPReturningUser::Skip() {
  LogOut();
  ScreenCalls::Menu().InitScreen();
}
