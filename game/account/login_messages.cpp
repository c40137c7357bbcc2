#include "game/account/login_messages.h"

#include "game/account/fn_plugin_manager.h"
#include "game/account/menu_login.h"
#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_message_screen.h"
#include "game/menu/popup_type.h"
#include "game/menu/screen_calls.h"
#include "game/state/internet_cheker.h"

namespace {

using Box = PopupMessageScreen;
using Step = void (*)();

void Close() {
  ScreenCalls::PlayTap();
  Box::ClosePopUpMessage();
}

/// The menu's first screen, also over a popup that stood behind the message.
void GoToMenu() {
  MainController& menu = ScreenCalls::Menu();
  menu.HideCustomPopUp(menu.CurrentPopUpType());
  menu.InitScreen();
}

Box::ButtonCallback After(Step next) {
  return [next](Control&) {
    Close();
    next();
  };
}

// ---- What is tried again, by the tag of the request that failed ----

void LogInAgain() {
  using Facade = QV_AsyncMultiplayer;
  MainController& menu = ScreenCalls::Menu();
  menu.HideCustomPopUp(menu.CurrentPopUpType());
  menu.ShowCustomPopUp(ePopupType::PLEASE_WAIT_POPUP);
  FNPluginManager::Instance().StartLogin(Facade::UserName(), Facade::LoginType(), "LOGIN", false,
                                         &MenuLogin::OnCallBackFNPluginManager);
}

void CreateAgain() {
  // Only the login after it has failed: his name is taken now, by himself.
  if (QV_AsyncMultiplayer::IsLoginCreated()) return LogInAgain();
  MainController& menu = ScreenCalls::Menu();
  menu.HideCustomPopUp(menu.CurrentPopUpType());
  MenuLogin::CreateLogin();
}

void LinkAgain() {
  ScreenCalls::Menu().ShowCustomPopUp(ePopupType::PLEASE_WAIT_POPUP);
  FNPluginManager::Instance().LinkFBAccount(&MenuLogin::OnCallBackFNPluginManager);
}

void RestoreAgain() {
  ScreenCalls::Menu().ShowCustomPopUp(ePopupType::PLEASE_WAIT_POPUP);
  FNPluginManager::Instance().RequestUserData(QV_AsyncMultiplayer::UserName(), {}, FNPluginManager::kRestore,
                                              &MenuLogin::OnCallBackFNPluginManager);
}

struct Retry {
  std::string_view tag;
  Step retry;
  Step otherwise;
};
constexpr Retry kRetries[] = {
    {"CREATE_LOGIN", &CreateAgain, &GoToMenu},
    {"LOGIN", &LogInAgain, &GoToMenu},
    {FNPluginManager::kReturn, &MenuLogin::LoadProfile, &GoToMenu},
    {"LINK_FB_ACCOUNT", &LinkAgain, &MenuLogin::OpenMenuIfNothingIsOpen},
    {"SEARCH_FB_PROFILE", &MenuLogin::OnFBLogin, &MenuLogin::OpenMenuIfNothingIsOpen},
};

}  // namespace

void LoginMessages::LoginFailPopup(const std::string& message) {
  constexpr std::pair<std::string_view, const char*> kTexts[] = {
      {"E_PROFILE_EXISTS", "usernameexist_text"},
      {"Prfl_Not_Matched", "profile_not_matching_text"},
      {"Facebook_Error", "fb_error_text"},
  };
  const auto known = std::ranges::find(kTexts, message, &std::pair<std::string_view, const char*>::first);
  const char* text = known == std::end(kTexts) ? "invalidusername_text" : known->second;
  ScreenCalls::Tell("", text, &MenuLogin::OpenMenuIfNothingIsOpen);
}

void LoginMessages::OnFBLoginOffline() {
  ScreenCalls::Tell("pvp_no_internet_common_header", "pvp_no_internet_common_msg", &MenuLogin::OpenMenuIfNothingIsOpen);
}

void LoginMessages::OnFBLoginDuplicate() {
  ScreenCalls::Tell("fb_profile_found_hdr", "fb_profile_found_mesg_text", &MenuLogin::OpenMenuIfNothingIsOpen);
}

void LoginMessages::ShowAccountLinkedPopup() {
  ScreenCalls::Tell("", "fb_account_link_success", &MenuLogin::OpenMenuIfNothingIsOpen);
}

void LoginMessages::OnServerUnderMaintainenceGeneric() {
  ScreenCalls::Tell("warning_title", "server_under_maintenece_text", &GoToMenu);
}

void LoginMessages::HandleConnectionLoss(const std::string& tag) {
  for (const Retry& known : kRetries) {
    if (known.tag != tag) continue;
    return ScreenCalls::AskToRetry("pvp_no_internet_common_msg", After(known.retry), After(known.otherwise));
  }
  const Step retry = tag == FNPluginManager::kRestore ? &RestoreAgain : &GoToMenu;
  const auto onceOnline = [retry](Control& button) {
    if (InternetCheker::bInternetAvailable()) After(retry)(button);
  };
  ScreenCalls::AskToRetry("no_internet_msg", onceOnline, After(&GoToMenu));
}
