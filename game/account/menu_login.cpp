#include "game/account/menu_login.h"

#include "game/account/fn_plugin_manager.h"
#include "game/account/login_messages.h"
#include "game/account/popups/pvp_login_controller.h"
#include "game/account/popups/pvp_welcomeback_popup.h"
#include "game/career/mode_ways.h"
#include "game/career/upper_career.h"
#include "game/home/upper_home.h"
#include "game/loading/player_consent.h"
#include "game/menu/game_controller.h"
#include "game/menu/main_controller.h"
#include "game/menu/popup_host.h"
#include "game/menu/popup_message_screen.h"
#include "game/menu/screen_calls.h"
#include "game/menu/upper_menu.h"
#include "game/online/my_face_book.h"
#include "game/pvp/pvp_data.h"
#include "game/state/clock/loading_time_test.h"
#include "game/state/globals.h"
#include "game/state/globals_saved.h"
#include "game/state/internet_cheker.h"
#include "game/state/save/save_keys.h"
#include "game/state/utility_tables.h"

using enum ePopupType;
using State = FNServerResponse::eUIState;
using Failure = FNServerResponse::eErrorStates;
using Page = PVPLoginController::PVPLoginScreens;

namespace {

constexpr Failure kConnectionFailures[] = {Failure::NetworkFailure, Failure::ServerError,
                                           Failure::ServerUnderMaintaince};

MainController* Menu() { return GameController::Instance().MainControllerHandle(); }
FNPluginManager& Manager() { return FNPluginManager::Instance(); }
void ShowNewsOfSave();

/// He fights before he is asked for his name.
bool s_isNameOpen = false;

/// Tutorials of old versions are nothing for those who played then.
void CheckExistingUsers() {
  using namespace Globals;
  if (DisableFTUE) return;
  if (TutorialScreenInfo::TutorialModeActive) {
    if (TutorialScreenInfo::TutorialNotification < eTutorialNotification::TN_6) return;
    TutorialScreenInfo::TutorialModeActive = false;
  }
  CustomPlayerPref::SetInt(PlayerPrefData::Key_Upgarde_state, 0, true);
}

void AskForOpenName() {
  if (std::exchange(s_isNameOpen, false) && Utility::CheckInternetConnection()) MenuLogin::initAsyncPlugin(false);
}

const bool s_answers = [] {
  UpperMenu::IsAccountReady = [] { return !Manager().IsInitializing(); };
  UpperMenu::LogIn = [](MainController&) {
    if (!Manager().IsInitialized()) return false;  // the menu was started alone
    Globals::IsPvPBtnClicked = false;              // he has given up his way to the leagues
    MenuLogin::initAsyncPlugin(false);
    return true;
  };
  UpperMenu::CheckExistingUsers = &CheckExistingUsers;
  UpperMenu::OnFBLogin = [] {
    Globals::IsPvPBtnClicked = false;
    MenuLogin::OnFBLogin();
  };
  UpperCareer::LogInForLeagues = [] { MenuLogin::initAsyncPlugin(true); };
  FNPluginManager::OnUnasked.Add(&ShowNewsOfSave);
  UpperMenu::OnMenuOpened.Add(&ShowNewsOfSave);
  UpperHome::AskPlayer = [](std::function<void()> goOn) {
    PlayerConsent::AskIfPutOff([goOn = std::move(goOn)] {  // one question after the other
      AskForOpenName();
      goOn();
    });
  };
  return true;
}();

void ShowLogin(Page page) {
  PVPLoginController::currentScreen = page;
  Menu()->ShowCustomPopUp(PVP_LOGIN_POPUP);
}
/// The page on which a new player chooses his name.
void AskForName() { ShowLogin(MyFaceBook::IsSessionValid() ? Page::POSTFBLOGIN : Page::LOGINHOME); }

void AskWhetherToReturn() {
  Menu()->HideCustomPopUp(PVP_LOGIN_POPUP);  // he may have logged in with the social network there
  Menu()->ShowCustomPopUp(PVP_RETURNINGUSER_POPUP);
}

void RefreshOptions() {
  if (Component* options = Menu()->FindScreen("OptionsScreen")) {
    if (options->object->HasOperation("UpdatefacebookScreen")) options->object->Call("UpdatefacebookScreen");
  }
}

/// The player's save has come from the server.
void LoadPlayerDataWithFNServerData() {
  Menu()->HideCustomPopUp(Menu()->CurrentPopUpType());
  if (!Manager().TakeSavedData()) return LoginMessages::HandleConnectionLoss(FNPluginManager::kRestore);
  const auto* login = Menu()->Screen<PVPLoginController>();
  if (login && login->welcomeScreenShown) return PVP_Welcomeback_PopUp::GoOn();
  Menu()->ShowCustomPopUp(PVP_WELCOMEBACK_POPUP);
}

/// The first of these that is set.
void ShowState(const FNServerResponse& response) {
  if (response.Has(State::LoginFail)) {
    LoginMessages::LoginFailPopup("");
  } else if (response.Has(State::Welcome)) {
    ShowLogin(Page::USER_WELCOME);
  } else if (response.Has(State::LoginFailNoProfile)) {
    AskForName();
  } else if (response.Has(State::WelcomeBack)) {
    LoadPlayerDataWithFNServerData();
  } else if (response.Has(State::ReturningUserPopup)) {
    AskWhetherToReturn();
  } else if (response.Has(State::FBDuplicatePopup)) {
    LoginMessages::OnFBLoginDuplicate();
  } else if (response.Has(State::FBLinkedPopup)) {
    RefreshOptions();
    LoginMessages::ShowAccountLinkedPopup();
  } else if (response.Has(State::UpdateOptionScreen)) {
    RefreshOptions();
  } else if (response.Has(State::FBLoginSuccess)) {
    ShowLogin(Page::POSTFBLOGIN);
    Menu()->ShowCustomPopUp(PLEASE_WAIT_POPUP);
  } else if (response.Has(State::ProfileNotMatched)) {
    LoginMessages::LoginFailPopup("Prfl_Not_Matched");
  } else if (response.Has(State::SyncPopup)) {
    PopupHost::Show(FN_SYNC_POPUP);
  }
}

/// What nobody has waited for, as after an upload. In a fight it waits for the menu. So it does in the store, which has
/// no popup for it; whoever leaves that uploads again.
void ShowNewsOfSave() {
  const IGameController* front = GameController::Instance().CurrentActiveController();
  if (front && front->Name() == eGameControllers::InAppController) return;
  const auto response = Manager().Response();
  const bool isNews = response && (response->Has(State::SyncPopup) || response->Has(State::WelcomeBack));
  if (!isNews || !Menu() || Menu()->CurrentScreenName() == ScreenNames::NONE) return;
  Manager().ResetUIstate();
  ShowState(*response);
}

void FNErrorHandler(const FNServerResponse& response) {
  const FNServerResponse::ServerFailureData& failure = response.FailureData;
  if (response.Has(Failure::NetworkFailure) || response.Has(Failure::ServerError)) {
    LoginMessages::HandleConnectionLoss(failure.tag);
  } else if (response.Has(Failure::ServerUnderMaintaince)) {
    LoginMessages::OnServerUnderMaintainenceGeneric();
  } else if (response.Has(Failure::CreateLoginFail)) {
    PvPData::Instance().userName.clear();  // one that the social network has chosen couldn't be changed
    AskForName();
    LoginMessages::LoginFailPopup(failure.errorMsg);
  } else if (response.Has(Failure::UpdateUserData) || response.Has(Failure::LinkProfileFail) ||
             (response.Has(Failure::GetUserData) && failure.tag == FNPluginManager::kRestore)) {
    LoginMessages::HandleConnectionLoss(failure.tag);
  }
}

/// Lets the player wait while the manager works. Where the backend hasn't started, as in a menu that was started alone
/// or without a network, that comes first, and may log him in by itself.
void Ask(void (*request)()) {
  if (Menu()) Menu()->ShowCustomPopUp(PLEASE_WAIT_POPUP);
  if (Manager().IsInitialized() && QV_AsyncMultiplayer::Instance()) return request();
  Manager().Intialize([request] {
    const bool hasNews = Manager().Response()->UIState != State::None;
    hasNews ? MenuLogin::OnCallBackFNPluginManager() : request();
  });
  const auto response = Manager().Response();
  if (!Menu() || !response || response->ErrorState != Failure::InitNetWorkFail) return;
  Menu()->HideCustomPopUp(PLEASE_WAIT_POPUP);
  ScreenCalls::Tell("pvp_no_internet_common_header", "pvp_no_internet_common_msg");
}

bool IsAnythingInFront() { return Menu()->CurrentPopUpType() != NONE || PopupMessageScreen::m_bIsPopUpActive(); }

/// He has tapped on the leagues, and only the login was missing: he gets in, or reads what is in the way.
void GoOnToLeagues() {
  const auto response = Manager().Response();
  const auto hasFailed = [&](Failure failure) { return response->Has(failure); };
  const bool isReady = Globals::IsUserLoggedIn && response && response->UIState == State::None &&
                       std::ranges::none_of(kConnectionFailures, hasFailed);
  if (isReady) return ModeWays::Enter(eGameModes::PVP);
  MenuLogin::initAsyncPlugin(false);
  if (!Globals::IsUserLoggedIn && !IsAnythingInFront()) {
    ScreenCalls::Tell("pvp_no_internet_common_header", "pvp_no_internet_common_msg");
  }
}

void LogInAnew(bool isForLeagues) {
  Menu()->ShowCustomPopUp(PLEASE_WAIT_POPUP);
  Manager().Intialize([isForLeagues] {
    if (!Menu()) return;
    Menu()->HideCustomPopUp(PLEASE_WAIT_POPUP);
    isForLeagues ? GoOnToLeagues() : MenuLogin::initAsyncPlugin(false);
  });
  if (!Manager().IsInitialized()) return;
  Menu()->HideCustomPopUp(PLEASE_WAIT_POPUP);  // there is no network
  MenuLogin::OpenMenuIfNothingIsOpen();
}

void ShowStart(const FNServerResponse& response) {
  MainController& menu = *Menu();
  if (response.IsNewUser && !Globals::isFirstFTUECompleted()) {
    s_isNameOpen = true;
    return menu.SetMenuScreen();
  }
  const bool isKnown = response.IsNewUser || response.IsReturningUser || response.IsReturningUserWithData;
  if (!isKnown && response.Has(Failure::NetworkFailure) && InternetCheker::bInternetAvailable()) return;
  FNErrorHandler(response);
  const bool isToldByState = response.Has(State::WelcomeBack) || response.Has(State::LoginFailNoProfile);
  if (!isKnown || isToldByState) {
    ShowState(response);
  } else if (response.IsNewUser) {
    AskForName();
  } else if (response.IsReturningUser) {
    AskWhetherToReturn();
  } else {
    if (response.Has(State::SyncPopup)) menu.ShowCustomPopUp(FN_SYNC_POPUP);
    menu.SetMenuScreen();
    LoadingTimeTest::Instance().LogEstimatedGameLoadTime("SetMenuScreen End");
  }
}

}  // namespace

void MenuLogin::initAsyncPlugin(bool isForced) {
  if (!Menu()) return;
  const auto response = Manager().Response();
  if (isForced || !response || response->ErrorState == Failure::InitNetWorkFail) return LogInAnew(isForced);
  Manager().ResetUIstate();
  ShowStart(*response);
  OpenMenuIfNothingIsOpen();
}

void MenuLogin::OnCallBackFNPluginManager() {
  const auto response = Manager().Response();
  if (!Menu() || !response) return;
  Manager().ResetUIstate();
  Menu()->HideCustomPopUp(PLEASE_WAIT_POPUP);
  FNErrorHandler(*response);
  ShowState(*response);
  OpenMenuIfNothingIsOpen();
}

void MenuLogin::OpenMenuIfNothingIsOpen() {
  MainController* menu = Menu();
  const bool isOpen = !menu || menu->CurrentScreenName() != ScreenNames::NONE || IsAnythingInFront();
  if (!isOpen) menu->SetMenuScreen();
}

void MenuLogin::CreateLogin() {
  Ask([] {
    using Type = QV_AsyncMultiplayer::QV_Username_Type;
    const bool isOfNetwork = PvPData::Instance().userName == MyFaceBook::Instance().MySelf().id;
    Manager().CreateLogin(isOfNetwork ? Type::Facebook : Type::Custom, &OnCallBackFNPluginManager);
  });
}

void MenuLogin::LoadProfile() {
  Ask([] {
    Manager().StartLogin(PvPData::Instance().userName, QV_AsyncMultiplayer::QV_Login_Type::UserName,
                         FNPluginManager::kReturn, true, &OnCallBackFNPluginManager);
  });
}

void MenuLogin::OnFBLogin() {
  if (!Utility::CheckInternetConnection()) return LoginMessages::OnFBLoginOffline();
  const auto search = [] { Ask([] { Manager().SearchProfileWithFacebook(&OnCallBackFNPluginManager); }); };
  if (MyFaceBook::IsSessionValid()) return search();
  MyFaceBook::Instance().Login([search](bool hasSucceeded) {
    if (!hasSucceeded) return LoginMessages::LoginFailPopup("Facebook_Error");
    MyFaceBook::LogCompletedRegistrationEvent("OptionScreen");
    search();
  });
}
