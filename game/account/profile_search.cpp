// Finds out who the player is: by his person on the social network, else by his device.
#include <algorithm>

#include "game/account/fn_plugin_manager.h"
#include "game/online/my_face_book.h"
#include "game/online/own_account.h"
#include "game/online/qv_player.h"
#include "game/pvp/pvp_data.h"
#include "game/state/globals_saved.h"

using namespace QV_Async;

namespace {

// The tags tell what was searched by, also to the menu when it shows an error.
constexpr const char* kBySocialId = "SEARCH_FB_PROFILE";
constexpr const char* kByDevice = "device_id";

const std::string& SocialId() { return MyFaceBook::Instance().MySelf().id; }

}  // namespace

// ---- Searches ----

void FNPluginManager::SearchProfileWithFacebook(Callback next) {
  Attach(std::move(next));
  SearchProfile("fbid", SocialId(), kBySocialId);
}

void FNPluginManager::SearchProfileWithDeviceId() { SearchProfile("device_id", Facade::DeviceID(), kByDevice); }

void FNPluginManager::SearchProfile(const std::string& attribute, const std::string& value, const char* tag) {
  m_response.ErrorState = eErrorStates::SearchProfile;
  if (value.empty()) return CallOnInitProcessComplete();
  if (!HasFacade()) return;
  Facade::OnSearchProfilesSuccessEvent.Assign(this, &FNPluginManager::OnSearchProfilesSuccessEvent);
  Facade::OnSearchProfilesFailureEvent.Assign(this, &FNPluginManager::OnSearchProfilesFailureEvent);
  OrderedMap<std::string> query;
  query[attribute] = value;
  Facade::Instance()->SeachProfiles(query, tag);
}

void FNPluginManager::OnSearchProfilesFailureEvent(int code, const std::string& message, const std::string& tag) {
  OnFailureEvent(eErrorStates::SearchProfileFail, code, message, tag);
}

// ---- What they found ----

void FNPluginManager::OnSearchProfilesSuccessEvent(const Logins& found, const std::string& tag) {
  m_response.LoginDetails = found;
  m_response.Tag = tag;
  const bool isSocial = tag == kBySocialId;
  if (Facade::IsLoginCreated()) return isSocial ? CheckSocialCondition(found) : CallOnInitProcessComplete();
  if (found.empty()) return isSocial ? CreateSocialLogin() : BeginAsNewUser();

  ValidLoginDetails.clear();
  for (const auto& login : found) {
    if (OwnAccount::IsOwn(*login, userName, isSocial)) ValidLoginDetails.push_back(login);
  }
  // The last one decides, whoever came before it.
  if (OwnAccount::IsOwn(*found.back(), userName, isSocial)) return ComeBackAs(*found.back(), isSocial);
  if (!isSocial) return BeginAsNewUser();
  m_response.UIState = eUIState::ProfileNotMatched;
  CallOnInitProcessComplete();
}

void FNPluginManager::ComeBackAs(const QV_Login& login, bool isSocial) {
  PvPData& names = PvPData::Instance();
  names.userName = userName = login.userName;
  names.DisplayName = PvPData::GetDisplayName(login.userName, login.name, login.Email);
  // Who has hardly begun loses nothing; others choose which progress they want.
  const bool isClear = isSocial && ValidLoginDetails.size() == 1 && !Globals::isFirstFTUECompleted();
  if (isClear) return StartLogin(userName, Facade::QV_Login_Type::UserName, kReturn, true);
  RequestUserData(userName, GetParamList(), kSummary);
}

/// The menu asks him for a name.
void FNPluginManager::BeginAsNewUser() {
  m_response.SetNewUser();
  CallOnInitProcessComplete();
}

/// His id on the network becomes his user name.
void FNPluginManager::CreateSocialLogin() {
  const FriendInfo& person = MyFaceBook::Instance().MySelf();
  PvPData& names = PvPData::Instance();
  names.userName = person.id;
  names.DisplayName = PvPData::GetDisplayName(person.id, person.first_name, person.email);
  if (callback) Notify(eUIState::FBLoginSuccess);
  CreateLogin(Facade::QV_Username_Type::Facebook);
}

// ---- A player with an account, who has logged in there ----

void FNPluginManager::CheckSocialCondition(const Logins& found) {
  if (found.empty()) return LinkFBAccount();
  if (std::ranges::find(found, Facade::UserName(), &QV_Login::userName) == found.end()) {
    Notify(eUIState::FBDuplicatePopup);
    return FBLogout();
  }
  OwnAccount::UpdatePlayerSocialData() ? Notify(eUIState::UpdateOptionScreen) : CallOnInitProcessComplete();
}

void FNPluginManager::LinkFBAccount(Callback next) {
  Attach(std::move(next));
  m_response.ErrorState = eErrorStates::None;
  if (SocialId().empty() || !Facade::isPlayerValid()) return CallOnInitProcessComplete();
  OwnAccount::LinkFBAccount();
}

void FNPluginManager::OnLinkAccountSuccessEvent(Facade::QV_Login_Type loginType, const std::string& tag) {
  m_response.Tag = tag;
  m_response.LoginType = loginType;
  if (loginType == Facade::QV_Login_Type::Facebook) OwnAccount::UpdatePlayerSocialData();
  Notify(eUIState::FBLinkedPopup);
}

void FNPluginManager::FBLogout() { MyFaceBook::Instance().Logout(); }
