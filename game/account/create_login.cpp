// A new account, by the name that the player has chosen or that the social network knows him by.
#include "game/account/fn_plugin_manager.h"
#include "game/online/own_account.h"
#include "game/online/qv_player.h"
#include "game/plugins/attribution/qv_apps_flyer.h"
#include "game/pvp/pvp_data.h"
#include "game/state/globals_analytics.h"

using namespace QV_Async;
using AccountType = QV_AsyncMultiplayer::QV_Username_Type;

void FNPluginManager::CreateLogin(AccountType uType, Callback next) {
  m_response.ErrorState = eErrorStates::CreateLogin;
  Attach(std::move(next));
  const std::string& name = PvPData::Instance().userName;
  const auto account = OwnAccount::New(name, uType);
  if (!account) {
    m_response.UIState = eUIState::LoginFail;
    return CallOnInitProcessComplete();
  }
  if (!HasFacade()) return;

  userName = name;
  isReturningUser = false;
  Facade::OnCreateLoginSuccessEvent.Assign(this, &FNPluginManager::OnCreateLoginSuccessEvent);
  Facade::OnCreateLoginFailureEvent.Assign([this](int code, const std::string& message, const std::string& tag) {
    OnFailureEvent(eErrorStates::CreateLoginFail, code, message, tag);
  });
  Facade::OnLoginFailureEvent.Assign(this, &FNPluginManager::OnLoginFailureEvent);
  Facade::OnLoginSuccessEvent.Assign(this, &FNPluginManager::OnLoginSuccessEvent);
  Facade::Instance()->CreateLogin(*account, "CREATE_LOGIN");
}

/// The facade goes on with the login.
void FNPluginManager::OnCreateLoginSuccessEvent(const std::shared_ptr<QV_Player>& player, const std::string& tag) {
  m_response.Player = player;
  m_response.Tag = tag;
  m_isNewAccount = true;
  KeepOwnSave();
  if (Globals::IsDisableAppsFlyer()) return;
  QVPlugins::QVAppsFlyer::SendCompleteRegistrationEvent(NameOf(player->uType), player->userName);
}
