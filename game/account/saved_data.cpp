// The player's saved data at the backend.
#include "game/account/fn_plugin_manager.h"
#include "game/online/pvp_data.h"
#include "game/state/globals.h"
#include "game/state/save/custom_player_pref.h"
#include "game/state/save/save_keys.h"

namespace {

/// What a returning player is shown of his progress there.
struct SummaryValue {
  const char* key;
  std::string& shown;
};
const SummaryValue kSummaryValues[] = {
    {PlayerPrefData::Key_USER_CASH, Globals::CASH},
    {PlayerPrefData::Key_USER_COIN, Globals::COINS},
    {PlayerPrefData::Key_USER_LEVEL, Globals::LEVEL},
    {PlayerPrefData::Key_USER_ELEMENTAL_FIRE, Globals::FIRE},
    {PlayerPrefData::Key_USER_ELEMENTAL_DARKMATTER, Globals::DARKMATTER},
    {PlayerPrefData::Key_USER_ELEMENTAL_ELECTRIC, Globals::ELECTRIC},
    {PlayerPrefData::Key_USER_ELEMENTAL_ICE, Globals::ICE},
    {"Shards_shards", Globals::SHARDS},
};

}  // namespace

QV_AsyncMultiplayer::SavedKeys FNPluginManager::GetParamList() {
  std::vector<std::string> keys;
  for (const SummaryValue& value : kSummaryValues) {
    keys.push_back(CustomPlayerPref::GetPrefKeyForGameSync_IntKey(value.key));
  }
  keys.push_back(CustomPlayerPref::GetPrefKeyForGameSync_StringKey(PlayerPrefData::Key_LAST_SAVED_TIME));
  return keys;
}

void FNPluginManager::RequestUserData(const std::string& uName, const Facade::SavedKeys& paramList,
                                      const std::string& tag, Callback next) {
  Attach(std::move(next));
  if (uName.empty()) return CallOnInitProcessComplete();
  if (!HasFacade()) return;
  Facade::OnGetUserSavedDataSuccessEvent.Assign(this, &FNPluginManager::OnGetUserSavedDataSuccessEvent);
  Facade::OnGetUserSavedDataFailureEvent.Assign(this, &FNPluginManager::OnGetUserSavedDataFailureEvent);
  Facade::Instance()->GetUserSavedData(uName, paramList, tag);
}

void FNPluginManager::OnGetUserSavedDataSuccessEvent(const std::shared_ptr<QV_Async::QV_User>& user,
                                                     const JsonValue& data, const std::string& tag) {
  m_response.User = user;
  m_response.Data = data;
  m_response.Tag = tag;
  if (tag == kSummary) {
    for (const auto& [key, shown] : kSummaryValues) {
      shown = std::to_string(CustomPlayerPref::GetPrefKeyForGameSync_IntVal(data, key));
    }
    m_response.SetReturningUser();
    m_response.UIState = eUIState::ReturningUserPopup;
  } else if (tag == kRestore) {
    isReturningUser = false;
    m_response.UIState = eUIState::WelcomeBack;
  }
  CallOnInitProcessComplete();
}

void FNPluginManager::OnGetUserSavedDataFailureEvent(int code, const std::string& message, const std::string& tag) {
  m_response.Data = {};
  if (tag == kSummary) {
    for (std::string* shown : {&Globals::CASH, &Globals::COINS}) {
      if (shown->empty()) *shown = "0";
    }
    m_response.SetReturningUser();
    m_response.UIState = eUIState::ReturningUserPopup;
  } else if (tag == kRestore) {
    isReturningUser = false;
    m_response.UIState = eUIState::WelcomeBack;
  }
  OnFailureEvent(eErrorStates::GetUserData, code, message, tag);
}
