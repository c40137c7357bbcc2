// A new account, by the name that the player has chosen or that the social network knows him by.
#include "game/account/fn_plugin_manager.h"
#include "game/online/my_face_book.h"
#include "game/online/qv_player.h"
#include "game/pvp/pvp_data.h"
#include "game/state/game_debug.h"
#include "game/state/globals_analytics.h"
#include "game/state/upper_game.h"

using namespace QV_Async;
using AccountType = QV_AsyncMultiplayer::QV_Username_Type;

bool FNPluginManager::IsUserNameInValid(const std::string& uName, size_t minl, size_t maxl) {
  return uName.size() < minl || uName.size() > maxl;
}

void FNPluginManager::CreateLogin(AccountType uType, Callback next) {
  constexpr size_t kShortest = 3, kLongest = 20;
  m_response.ErrorState = eErrorStates::CreateLogin;
  Attach(std::move(next));
  const FriendInfo& person = MyFaceBook::Instance().MySelf();
  const std::string& name = PvPData::Instance().userName;
  if (IsUserNameInValid(name, kShortest, name == person.id ? person.id.size() : kLongest)) {
    m_response.UIState = eUIState::LoginFail;
    return CallOnInitProcessComplete();
  }
  if (!HasFacade()) return;

  userName = name;
  isReturningUser = false;
  if (uType == AccountType::Facebook && person.id.empty()) uType = AccountType::Custom;
  Facade::Account account{.userName = name, .uType = uType, .customData = "", .extras = ""};
  const std::pair<const char*, const std::string&> values[] = {
      {"userName", name},          {"firstName", person.first_name}, {"lastName", person.last_name},
      {"FB_ID", person.id},        {"FB_Email", person.email},       {"email", person.email},
      {"FB_PicUrl", person.picURL}};
  for (const auto& [key, value] : values) {
    if (!value.empty()) account.profileData[key] = value;
  }
  account.profileData["language"] = "English";
  account.gameData = std::make_shared<QV_GameData>();
  account.gameData->userName = name;
  using Role = Facade::QV_Role_Type;
  account.roles = {QV::Debug::Debug::isDebugBuild() ? Role::Test : Role::Normal};

  Facade::OnCreateLoginSuccessEvent.Assign(this, &FNPluginManager::OnCreateLoginSuccessEvent);
  Facade::OnCreateLoginFailureEvent.Assign([this](int code, const std::string& message, const std::string& tag) {
    OnFailureEvent(eErrorStates::CreateLoginFail, code, message, tag);
  });
  Facade::OnLoginFailureEvent.Assign(this, &FNPluginManager::OnLoginFailureEvent);
  Facade::OnLoginSuccessEvent.Assign(this, &FNPluginManager::OnLoginSuccessEvent);
  Facade::Instance()->CreateLogin(account, "CREATE_LOGIN");
}

/// The facade goes on with the login.
void FNPluginManager::OnCreateLoginSuccessEvent(const std::shared_ptr<QV_Player>& player, const std::string& tag) {
  m_response.Player = player;
  m_response.Tag = tag;
  m_isNewAccount = true;
  KeepOwnSave();
  if (!Globals::IsDisableAppsFlyer()) UpperGame::CompleteRegistrationEvent(NameOf(player->uType), player->userName);
}
