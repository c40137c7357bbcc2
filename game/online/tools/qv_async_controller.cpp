/*
 * Turns events of the online facade into logins, screens and alerts of the developers' menu. When
 * the services are ready, it logs in the account that the facade knows, or else searches for
 * accounts by the device's ID. The answer to a search ends in a login, a choice of profiles, the
 * login screen or an alert, and a successful login starts the polling and fetches leagues, friend
 * requests and fights. verifyLoginType, verifyLinkType and bInitialLoginCheck describe the running
 * search: they must be set before its answer comes, and EndSearch resets them afterwards.
 */
#include "game/online/tools/qv_async_controller.h"

#include "engine/app/platform.h"
#include "engine/core/ref.h"
#include "engine/ui/utf8.h"
#include "game/online/qv_player.h"
#include "game/online/qv_sessions.h"
#include "game/online/tools/qv_async_menu.h"
#include "game/plugins/location/qv_location.h"
#include "game/state/globals.h"

using namespace QV_Async;
using Screen = QV_AsyncMenu::eMenuScreens;
using QV_ExternDeclarations::LogType;
using QV_ExternDeclarations::NativeLog;

namespace {

Ref<QV_AsyncMultiplayer> Online() { return QV_AsyncMultiplayer::Instance(); }
void Show(Screen screen) { Ref(QV_AsyncMenu::Instance())->ShowScreen(screen); }
void Alert(const std::string& message, const std::string& title = "Alert") {
  Ref(QV_AsyncMenu::Instance())->ConfigurePopup(message, title);
}

bool IsOfPlayer(const std::shared_ptr<QV_Login>& profile) {
  // The check for an empty name keeps a profile without one from matching when the facade has no
  // name either.
  return !profile->userName.empty() && profile->userName == QV_AsyncMultiplayer::UserName();
}

bool IsSocial(QV_AsyncMultiplayer::QV_Login_Type type) {
  using enum QV_AsyncMultiplayer::QV_Login_Type;
  return type == Facebook || type == Google;
}

}  // namespace

QV_AsyncController& QV_AsyncController::Instance() {
  // Built at the first call, and the constructor registers the listeners. Events raised before
  // that call pass it by, so it has to come before the facade is started.
  static QV_AsyncController controller;
  return controller;
}

QV_AsyncController::QV_AsyncController() { RegisterEvents(); }

void QV_AsyncController::RegisterEvents() {
  // These events share one signature, so one loop gives them the same alert. The failures of the
  // profile search and of the user list get a second listener below, which does more than alert.
  for (Facade::Failure* failure :
       {&Facade::OnServerErrorEvent, &Facade::OnAsyncFailedEvent, &Facade::OnCreateLoginFailureEvent,
        &Facade::OnLoginFailureEvent, &Facade::OnSearchProfilesFailureEvent, &Facade::OnGetWalletFailureEvent,
        &Facade::OnGetGameScoresFailureEvent, &Facade::OnLinkAccountFailureEvent, &Facade::OnGetUsersFailureEvent,
        &Facade::OnGetSessionsFailureEvent, &Facade::OnOpponentSelectedFailureEvent,
        &Facade::OnSetFacebookTokenFailureEvent, &Facade::OnSetGooglePlusTokenFailureEvent}) {
    m_listening.To(*failure, [](int, const std::string& message, auto&&) { Alert(message); });
  }
  m_listening.To(Facade::OnUserLockedEvent, [](const std::string& message, auto&&) { Alert(message); });
  m_listening.To(Facade::OnNetworkFailureEvent,
                 [this](int, const std::string& message, auto&&) { OnNetworkFailureEvent(message); });
  m_listening.To(Facade::OnNetworkSuccessEvent, [](auto&&) { Alert("Network Available!"); });
  m_listening.To(Facade::OnStartIndicatorEvent, [] { Ref(QV_AsyncMenu::Instance())->bShowIndicator = true; });
  m_listening.To(Facade::OnStopIndicatorEvent, [] { Ref(QV_AsyncMenu::Instance())->bShowIndicator = false; });

  m_listening.To(Facade::OnAsyncSuccessEvent, [this](double time, auto&&) { OnAsyncSuccessEvent(time); });
  m_listening.To(Facade::OnSearchProfilesSuccessEvent,
                 [this](const Logins& found, auto&&) { OnSearchProfilesSuccessEvent(found); });
  // A failed search must reset its flags too, or the next answer would be judged by the old ones.
  m_listening.To(Facade::OnSearchProfilesFailureEvent, [this](auto&&...) { EndSearch(); });
  m_listening.To(Facade::OnCreateLoginSuccessEvent, [](auto&&...) {
    Ref(QV_AsyncMenu::Instance())->bShowWelcomeMessage = false;
    NativeLog("OnCreateLoginSuccessEvent", LogType::Error);
  });
  m_listening.To(Facade::OnLoginSuccessEvent, [this](auto&&...) { OnLoginSuccessEvent(); });
  m_listening.To(Facade::OnLinkAccountSuccessEvent, [](LoginType type, auto&&) {
    // Stays silent when the player is already gone by the time the answer arrives.
    if (Facade::CurrentPlayer) Alert(NameOf(type) + " linked successfully!", "Account Linked");
  });

  m_listening.To(Facade::OnGetWalletSuccessEvent, [](const std::shared_ptr<QV_Wallet>& wallet, auto&&) {
    if (wallet) NativeLog(wallet->ToJson());
  });
  m_listening.To(Facade::OnGetUsersFailureEvent, [](auto&&...) { Show(Screen::MatchMakingScreen); });
  m_listening.To(Facade::OnOpponentSelectedSuccessEvent, [](auto&&...) {
    NativeLog("OnOpponentSelectedSuccessEvent");
    Show(Screen::VsScreen);
  });
  m_listening.To(Facade::OnSendSessionSuccessEvent, [](auto&&...) { Show(Screen::ProfileScreen); });
  m_listening.To(Facade::OnSendSessionFailureEvent, [](int, const std::string& message, auto&&) {
    Show(Screen::ProfileScreen);
    Alert(message);
  });
  m_listening.To(Facade::OnGetSessionsSuccessEvent, [](const std::shared_ptr<QV_Sessions>& fights, auto&&...) {
    if (fights) fights->ClearRecentSessionList();
  });
}

// ---- User names ----

const std::string& QV_AsyncController::ValidateUserName(std::string_view name) {
  // Works on whole characters, not bytes, so that a letter of several bytes is kept or dropped as
  // one.
  std::u32string letters = FromUtf8(name);
  std::erase_if(letters, [](char32_t letter) {
    // The lower bound drops blanks, hyphens and dots: "Jo-hn @1" becomes "John1". The underscore
    // stands behind the digits and stays.
    constexpr std::u32string_view kUnwanted = U"@\\\u0085\u00a0\u1680";  // the last three are blanks
    // Of what stands before the digits and behind the old Greek letters nothing is wanted, and so no emoji.
    return letter < U'0' || letter > U'\u1f6f' || kUnwanted.find(letter) != kUnwanted.npos;
  });
  // The result is a reference to the member, so it changes with the next call or login. It can be
  // empty or too short; CreateLogin checks the length.
  return username = ToUtf8(letters);
}

bool QV_AsyncController::IsUserNameInValid(std::string_view name) {
  size_t length = 0;
  // A character above 0xffff takes two units in UTF-16. One letter and one emoji thus count 3 and
  // are long enough.
  for (const char32_t letter : FromUtf8(name)) length += letter > 0xffff ? 2 : 1;  // as the backend counts
  return length < 3 || length > 20;
}

// ---- Account ----

QV_AsyncMultiplayer::Account QV_AsyncController::MakeAccount(const std::string& name) {
  // The login type is not set here; CreateLogin and the maker of the test bots add theirs.
  // Development builds mark their accounts with the test role.
  Facade::Account account{
      .userName = name,
      .uType = Facade::QV_Username_Type::Custom,
      .customData = "",
      .extras = "",
      .roles = {Platform::kIsDevelopmentBuild ? Facade::QV_Role_Type::Test : Facade::QV_Role_Type::Normal}};
  account.profileData["userName"] = name;
  account.profileData["language"] = "English";
  return account;
}

void QV_AsyncController::CreateLogin() {
  // Nothing is sent for a bad name, and the entered values stay for another try.
  if (IsUserNameInValid(username)) return Alert("Invalid UserName !!");
  Facade::Account account = MakeAccount(username);
  account.loginType = loginType;
  for (const auto& [key, value] : {std::pair("firstName", firstName), {"lastName", lastName}, {"Email", Email}}) {
    // Fields that were left empty are not sent at all, rather than as empty texts.
    if (!value.empty()) account.profileData[key] = value;
  }
  // Zero stands for a place that is not known. The two values are sent together or not at all.
  if (latitude != 0 && longitude != 0) {
    account.profileData["latitude"] = fmt::to_string(static_cast<float>(latitude));
    account.profileData["longitude"] = fmt::to_string(static_cast<float>(longitude));
  }
  Online()->CreateLogin(account, "");
}

void QV_AsyncController::LoginWith(const std::string& userName) {
  // Stored as well as sent, because VerifyUser later compares profiles with this name.
  username = userName;
  loginType = LoginType::UserName;
  Online()->Login(username, loginType, "");
}

void QV_AsyncController::LoginWith(const std::shared_ptr<QV_Login>& profile) {
  if (profile) LoginWith(profile->userName);
}

void QV_AsyncController::TryGPLogin() { Alert("Google+ Not Enabled!", "Google+ Error"); }

void QV_AsyncController::OnAsyncSuccessEvent(double time) {
  NativeLog(fmt::format("OnAsyncSuccessEvent {}", time));
  // The event can come again while somebody is logged in. Then the profile is shown, and no second
  // login or search begins.
  if (Facade::IsLoginCreated() && Online()->IsUserLoggedIn()) return Show(Screen::ProfileScreen);
  // With a time of 0 neither login nor search is tried; just the network check below is started.
  if (time != 0) {
    if (Facade::IsLoginCreated()) {
      NativeLog("IsLoginCreated");
      username = Facade::UserName();
      loginType = Facade::LoginType();
      Online()->Login(username, loginType, "LOGIN");
    } else {
      // Set before the request, since the answer reads it: if nobody is found at the start, the
      // login screen opens instead of an alert.
      bInitialLoginCheck = true;
      SearchProfiles_DeviceID();
    }
  }
  Online()->StartAutoNetworkCheck(10);
}

void QV_AsyncController::OnLoginSuccessEvent() {
  NativeLog("OnLoginSuccessEvent", LogType::Error);
  // The token for push messages may not have arrived yet; without one nothing is registered.
  if (!Globals::PNAccessToken.empty()) Online()->RegisterDeviceToken(Globals::PNAccessToken, "");
  Show(Screen::ProfileScreen);
  Online()->GetRunningLeagues_QV("GET_LEAGUES");
  Online()->GetPendingFriendRequests("");
  StartPollingNotification();
  constexpr int kFights = 25;
  Online()->GetSessions(kFights, "");  // messages bring only new ones
  // The next search on this device is to find this account alone.
  for (const auto& profile : ValidLoginDetails) {
    // The account that has just logged in keeps the device. If A, B and C were found and he chose
    // B, the update goes to A and C.
    if (profile->userName == Facade::UserName()) continue;
    Online()->UpdateDeviceID("", profile->userName, LoginType::UserName, "");
  }
}

void QV_AsyncController::StartPollingNotification() {
  constexpr int kSeconds = 120;
  Online()->StartPollingNotifications(kSeconds, "");
}

void QV_AsyncController::LogOut() {
  if (Facade::Instance()) Online()->Logout();
  verifyLoginType = verifyLinkType = LoginType::None;
  // Back to the value that the member starts with, not None: CreateLogin passes it on for the next
  // account.
  loginType = LoginType::UserName;
  for (std::string* text : {&username, &Email, &firstName, &lastName}) text->clear();
  latitude = longitude = 0;
  // OnLoginSuccessEvent walks through this list, so without clearing it the next login would
  // update accounts found for the previous user.
  ValidLoginDetails.clear();
}

void QV_AsyncController::OnNetworkFailureEvent(const std::string& message) {
  Alert(message);
  const Screen current = Ref(QV_AsyncMenu::Instance())->currentScreen;
  // On the main menu and in a fight the alert is enough, and the screen stays. Elsewhere a player
  // who is logged in is taken back to his profile.
  const bool isFree = current != Screen::MainMenuScreen && current != Screen::IngameScreen;
  if (isFree && Facade::IsLoginCreated() && Facade::CurrentPlayer) Show(Screen::ProfileScreen);
}

// ---- Accounts of this device ----

void QV_AsyncController::SearchProfiles_DeviceID() {
  OrderedMap<std::string> query;
  query["deviceid"] = Facade::DeviceID();
  // Without an ID no request is sent, and so no answer follows.
  if (!Facade::DeviceID().empty()) Online()->SeachProfiles(query, "");
}

// The order of the cases counts. An empty result comes first, then a menu without a login, which
// may take a profile; with a login the profiles are merely checked, for a link before a social
// login.
void QV_AsyncController::OnSearchProfilesSuccessEvent(const Logins& found) {
  if (found.empty()) {
    TellNobodyFound();
  } else if (!Facade::IsLoginCreated()) {
    TakeProfiles(found);
  } else if (verifyLinkType != LoginType::None) {
    VerifyAccountLinked(found);
  } else if (IsSocial(verifyLoginType)) {
    CheckSocialCondition(std::ranges::any_of(found, &IsOfPlayer), found.size());
  }
  // Comes last, because the branches above still read the flags that it resets.
  EndSearch();
}

void QV_AsyncController::TakeProfiles(const Logins& found) {
  ValidLoginDetails.clear();
  bool isVerified = false;  // the last one decides
  for (const auto& profile : found) {
    isVerified = VerifyUser(*profile, verifyLoginType);
    if (isVerified) ValidLoginDetails.push_back(profile);
  }
  // A search made for linking ends with an alert about the link and logs nobody in.
  if (verifyLinkType != LoginType::None) return VerifyAccountLinked(found);
  if (!isVerified) return bInitialLoginCheck ? Show(Screen::LoginScreen) : Alert("Profile Not Matched!");
  Ref(QV_AsyncMenu::Instance())->bShowWelcomeMessage = true;
  NativeLog(fmt::format("OnSearchProfilesSuccessEvent {}", ValidLoginDetails.size()), LogType::Error);
  // A single match by a social network leaves nothing to choose, so he is logged in at once, by
  // user name. In the other cases the developer picks from ValidLoginDetails, even if it holds one
  // profile.
  if (IsSocial(verifyLoginType) && ValidLoginDetails.size() == 1) return LoginWith(ValidLoginDetails[0]);
  Show(Screen::SelectProfileScreen);
}

void QV_AsyncController::TellNobodyFound() {
  // Nobody has the social account yet, so there is no conflict to report.
  if (verifyLinkType != LoginType::None) return;
  if (bInitialLoginCheck) return Show(Screen::LoginScreen);
  if (!IsSocial(verifyLoginType)) return Alert("Profile Not Matched!");
  // With 0 profiles found CheckSocialCondition returns without an alert, so a player who is logged
  // in sees nothing here.
  if (Facade::IsLoginCreated()) return CheckSocialCondition(false, 0);
  Alert("New User!\nNeed to create a Unique User Name.");
  Show(Screen::CreateUserNameScreen);
}

void QV_AsyncController::EndSearch() {
  // Runs after success and failure alike, so whoever starts a search has to set its types anew
  // each time.
  bInitialLoginCheck = false;
  verifyLoginType = verifyLinkType = LoginType::None;
}

bool QV_AsyncController::VerifyUser(const QV_Login& profile, LoginType type) const {
  // Empty values do not count as equal, or a profile without a name would match before anything is
  // entered.
  const bool isNamed = !username.empty() && username == profile.userName;
  const bool isOfDevice = !profile.deviceID.empty() && profile.deviceID == Facade::DeviceID();
  if (type == LoginType::UserName) return isNamed;
  // A guest is known by his device alone, a login by user name by the name alone, and for the
  // other types either will do. At the first search the type is None, so with no name entered the
  // device decides.
  return isOfDevice || (type != LoginType::Guest && isNamed);
}

void QV_AsyncController::CheckSocialCondition(bool bMatched, size_t profilesFound) const {
  LogInfo("CheckSocialCondition bMatched {} profilesFound {}", bMatched ? "True" : "False", profilesFound);
  // An alert is left for one case: somebody is logged in, the social account has profiles, and
  // none of them is his.
  if (!Facade::IsLoginCreated() || verifyLoginType == LoginType::None || profilesFound < 1 || bMatched) return;
  Alert(verifyLoginType == LoginType::Facebook
            ? "Facebook Account Already Linked With Some Other Proflie!\nUse a different Facebook Account."
            : "Google+ Account Already Linked With Other Proflie!\nUse a different Google+ Account.");
}

void QV_AsyncController::VerifyAccountLinked(const Logins& found) const {
  // Just reports. An empty result or a type that is no social network gives no message, and the
  // link itself is not made here.
  if (found.empty() || !IsSocial(verifyLinkType)) return;
  const bool isFacebook = verifyLinkType == LoginType::Facebook;
  // One profile of the player is enough to call the account linked, even if others were found
  // beside it.
  if (std::ranges::any_of(found, &IsOfPlayer)) {
    return Alert(isFacebook ? "Facebook Account Already Linked!" : "Google+ Account Already Linked!");
  }
  Alert(isFacebook ? "Facebook Account Already Linked With Some Proflie!\nUse a different Facebook Account."
                   : "Google+ Account Already Linked With Other Proflie!\nUse a different Google+ Account.");
}

// ---- Time and place ----

void QV_AsyncController::OnCurrentTimeSuccessEvent(DateTime time) {
  NativeLog("Current Time := " + time.Text());
  // The time is logged and not kept; its arrival is what opens the login screen.
  Show(Screen::LoginScreen);
}
void QV_AsyncController::OnCurrentTimeFailureEvent(const std::string& message) { Alert(message); }

void QV_AsyncController::OnGeoLocationSuccess(const QVPlugins::Location::QVLocation& location) {
  // Kept for the next CreateLogin, which adds the place to the new account. LogOut sets both
  // values back to 0.
  latitude = location.latitude;
  longitude = location.longitude;
  NativeLog(fmt::format("latitude := {}", latitude));
  NativeLog(fmt::format("longitude := {}", longitude));
}
void QV_AsyncController::OnGeoLocationFailure(const std::string& message) { Alert(message); }
