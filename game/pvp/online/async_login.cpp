// How the scene of the leagues finds out who the player is. Mostly the menu has logged him in, and he goes on from
// there.
#include <algorithm>

#include "game/menu/popup_message_screen.h"
#include "game/online/my_face_book.h"
#include "game/online/own_account.h"
#include "game/online/qv_leagues.h"
#include "game/online/qv_player.h"
#include "game/pvp/online/async_controller.h"
#include "game/pvp/pvp_tags.h"
#include "game/pvp/screens/pvp_ui_controller.h"
#include "game/state/globals.h"
#include "game/state/globals_analytics.h"
#include "game/state/globals_saved.h"
#include "game/state/upper_game.h"
#include "game/state/utility_tables.h"

using namespace QV_Async;
using AccountType = QV_AsyncMultiplayer::QV_Username_Type;
using LoginType = QV_AsyncMultiplayer::QV_Login_Type;

namespace {

constexpr double kPause = 0.5;  // seconds behind the message that he has to wait
constexpr int kSecondsOfPolling = 120;

const std::string& SocialId() { return MyFaceBook::Instance().MySelf().id; }

void ReportLogin(const char* type, const char* result) {
  if (!Globals::gQVAEnable) return;
  const std::string name = PvPData::Instance().userName;
  UpperGame::SendEvent("PVP_Login", fmt::format("Login_Screen;{};{};{};;;;;;;;", type, name, result), "", "", "");
}

const char* TypeForReport() { return QV_AsyncMultiplayer::LoginType() == LoginType::UserName ? "Custom" : "Facebook"; }

}  // namespace

// ---- The way in ----

/// The online services are ready.
void AsyncController::OnAsyncSuccessEvent(double, const std::string&) {
  if (Facade::IsInitialized()) {
    ShowPleaseWait();
    return In<&AsyncController::LoginAgain>(kPause);
  }
  if (Facade::IsLoginCreated()) {
    PvPData::Instance().userName = Facade::UserName();
    Facade::Instance()->Login(Facade::UserName(), Facade::LoginType(), PVPTags::LOGIN);
  } else {
    SearchProfiles(MyFaceBook::IsSessionValid() ? Search::BySocialId : Search::ByDevice);
  }
  Globals::isUserDidFBLoggin = false;
}

void AsyncController::OnAsyncFailedEvent(int code, const std::string& message, const std::string& tag) {
  IsConnectionLost(code) ? HandleConnectionLoss(code, message, tag) : EndWithoutLogin();
}

void AsyncController::LoginAgain() { OnLoginSuccessEvent(Facade::CurrentPlayer, PVPTags::ALREADY_LOGGED_IN); }

void AsyncController::OnLoginSuccessEvent(const Player& player, const std::string& tag) {
  if (!player) return EndWithoutLogin();
  ReportLogin(TypeForReport(), "Success");
  Globals::IsUserLoggedIn = true;
  OwnAccount::TakeDevice(std::exchange(ValidLoginDetails, {}));
  if (MyFaceBook::IsSessionValid() && !OwnAccount::UpdatePlayerSocialData() && !std::exchange(m_isLinkTried, true)) {
    return SearchProfiles(Search::BySocialId);  // which ends here again
  }
  Facade& facade = *Facade::Instance();
  PvPData::Instance().ReadPlayerAttributes();
  if (!std::exchange(m_isPolling, true)) {
    facade.StartPollingNotifications(kSecondsOfPolling, PVPTags::POLL_NOTIFICATIONS);
  }
  if (tag != PVPTags::ALREADY_LOGGED_IN) return;  // the first messages bring the leagues
  // A league that is over may have a successor, and owe him something.
  const LeagueList& known = player->leagues->leagueList;
  const bool areKnown = !known.empty() && std::ranges::none_of(known, [](const League& league) {
    return league->Status() == Status::Completed;
  });
  if (std::exchange(PvPData::Instance().bProcessRewards, false) || !areKnown) {
    facade.GetRunningLeagues_QV(PVPTags::GET_LEAGUES);
  } else {
    OnGetRunningLeaguesSuccessEvent(player->leagues, player->leagues->RunningLeagues(), tag);
  }
}

/// Whatever else tells the player of the failure does so in this frame.
void AsyncController::OnFailureEvent(const Fenwright::FNException&, const std::string& tag) {
  if (tag == PVPTags::POLL_NOTIFICATIONS) In<&AsyncController::GoOnWithoutMessages>(0);
}

/// The next messages are minutes away, and he would look at an empty scene until then.
void AsyncController::GoOnWithoutMessages() {
  const bool isTold = PopupMessageScreen::m_bIsPopUpActive();
  if (Ui() && !Ui()->HasOpenScreen() && !isTold) Facade::Instance()->GetRunningLeagues_QV(PVPTags::GET_LEAGUES);
}

void AsyncController::OnLoginFailureEvent(int, const std::string&, const std::string&) {
  ReportLogin(Facade::LoginType() == LoginType::None ? "" : TypeForReport(), "Fail");
  EndWithoutLogin();
}

/// Without an account there are no leagues. The menu asks him for one.
void AsyncController::EndWithoutLogin() {
  HidePleaseWait();
  const bool isTold = PopupMessageScreen::m_bIsPopUpActive();  // of the reason
  if (Ui() && !Ui()->HasOpenScreen() && !isTold) Ui()->OnGetRunningLeagueFailure();
}

// ---- Searches ----

void AsyncController::SearchProfiles(Search search) {
  const bool isSocial = search == Search::BySocialId;
  const std::string& value = isSocial ? SocialId() : Facade::DeviceID();
  m_search = search;
  if (value.empty()) return OnSearchProfilesFailureEvent(0, "", "");
  OrderedMap<std::string> query;
  query[isSocial ? "fbid" : "device_id"] = value;
  Facade::Instance()->SeachProfiles(query, isSocial ? PVPTags::SEARCH_FB_PROFILE : "device_id");
}

void AsyncController::OnSearchProfilesSuccessEvent(const Logins& found, const std::string&) {
  const Search search = std::exchange(m_search, Search::None);
  if (search == Search::None) return;
  const bool isSocial = search == Search::BySocialId;
  Facade::IsLoginCreated() ? CheckSocialCondition(found) : LogInAs(found, isSocial);
}

void AsyncController::OnSearchProfilesFailureEvent(int, const std::string&, const std::string&) {
  if (std::exchange(m_search, Search::None) == Search::None) return;
  Facade::IsInitialized() ? LoginAgain() : EndWithoutLogin();
}

/// These are all accounts of the person as whom the player is logged in at the social network.
void AsyncController::CheckSocialCondition(const Logins& found) {
  if (found.empty()) return OwnAccount::LinkFBAccount();
  if (std::ranges::find(found, Facade::UserName(), &QV_Login::userName) == found.end()) {
    FBLogout();
    isFBlinked = true;
  }
  LoginAgain();
}

void AsyncController::OnLinkAccountSuccessEvent(LoginType, const std::string&) { LoginAgain(); }
void AsyncController::OnLinkAccountFailureEvent(int, const std::string&, const std::string&) { LoginAgain(); }

/// He has no login on this device. Of several accounts only he can say which one he wants, and the menu asks him.
void AsyncController::LogInAs(const Logins& found, bool isSocial) {
  std::string& name = PvPData::Instance().userName;
  if (found.empty() && isSocial) {
    name = SocialId();
    return CreateLogin(AccountType::Facebook);
  }
  if (found.empty()) return name.empty() ? EndWithoutLogin() : CreateLogin(AccountType::Custom);

  const auto isOwn = [&](const auto& login) { return OwnAccount::IsOwn(*login, name, isSocial); };
  ValidLoginDetails.clear();
  std::ranges::copy_if(found, std::back_inserter(ValidLoginDetails), isOwn);
  if (!isSocial || ValidLoginDetails.size() != 1) return EndWithoutLogin();
  name = ValidLoginDetails.front()->userName;
  Facade::Instance()->Login(name, LoginType::UserName, PVPTags::LOGIN);
}

void AsyncController::CreateLogin(AccountType type) {
  const auto account = OwnAccount::New(PvPData::Instance().userName, type);
  account ? Facade::Instance()->CreateLogin(*account, PVPTags::CREATE_LOGIN) : EndWithoutLogin();
}

void AsyncController::OnCreateLoginFailureEvent(int, const std::string&, const std::string&) { EndWithoutLogin(); }

// ---- Social network ----

void AsyncController::OnFBLink() {
  if (!Utility::CheckInternetConnection()) return;
  if (MyFaceBook::IsSessionValid()) return SearchProfiles(Search::BySocialId);
  MyFaceBook::Instance().Login([](bool hasSucceeded) {
    if (!hasSucceeded) return;
    MyFaceBook::LogCompletedRegistrationEvent("AsyncScreen");
    if (Instance()) Instance()->SearchProfiles(Search::BySocialId);
  });
}

void AsyncController::FBLogout() { MyFaceBook::Instance().Logout(); }
