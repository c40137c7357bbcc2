#include "game/online/stored_login.h"

#include "engine/storage/preferences.h"
#include "game/online/qv_async_multiplayer.h"

using Type = QV_AsyncEvents::QV_Login_Type;

namespace {

constexpr const char* kUserName = "QV_AM_userName";
constexpr const char* kLoginType = "QV_AM_loginType";
constexpr const char* kName = "QV_AM_name";
constexpr const char* kLatitude = "QV_AM_Latitude";
constexpr const char* kLongitude = "QV_AM_Longitude";
constexpr const char* kFBExpiry = "QV_AM_FB_Expiry";
constexpr const char* kGPExpiry = "QV_AM_GP_Expiry";

void Log(const char* what, const StoredLogin& login) {
  QV_AsyncMultiplayer::Log(
      fmt::format("{} userName := {} loginType := {}", what, login.userName, NameOf(login.loginType)),
      QV_ExternDeclarations::LogType::Error);
}

}  // namespace

void StoredLogin::Load() {
  const Preferences& store = Preferences::Shared();
  const auto type = static_cast<Type>(store.GetInt(kLoginType));
  const bool isKnown = type > Type::None && type < Type::Max;
  loginType = isKnown ? type : Type::None;
  userName = store.GetString(kUserName);
  name = store.GetString(kName);
  latitude = store.GetFloat(kLatitude);
  longitude = store.GetFloat(kLongitude);
  FB_Expiry = store.GetString(kFBExpiry);
  GP_Expiry = store.GetString(kGPExpiry);
  Log("Load", *this);
}

void StoredLogin::Save() const {
  Log("Save", *this);
  Preferences& store = Preferences::Shared();
  {
    const Preferences::Hold hold(store);
    store.SetString(kUserName, userName);
    store.SetInt(kLoginType, static_cast<int>(loginType));
    store.SetString(kName, name);
    store.SetString(kFBExpiry, FB_Expiry);
    store.SetString(kGPExpiry, GP_Expiry);
    SaveLocation();
  }
  store.Save();
}

void StoredLogin::SaveLocation() const {
  Preferences::Shared().SetFloat(kLatitude, latitude);
  Preferences::Shared().SetFloat(kLongitude, longitude);
}

void StoredLogin::SaveLogin(const std::string& uName, const std::string& dName, Type lType) {
  if (uName.empty() || lType == Type::None) return;
  Preferences& store = Preferences::Shared();
  const Preferences::Hold hold(store);
  store.SetString(kUserName, uName);
  store.SetInt(kLoginType, static_cast<int>(lType));
  store.SetString(kName, dName);
}

void StoredLogin::Clear() {
  Preferences& store = Preferences::Shared();
  {
    const Preferences::Hold hold(store);
    for (const char* key : {kUserName, kLoginType, kName, kLatitude, kLongitude, kFBExpiry, kGPExpiry}) {
      store.DeleteKey(key);
    }
  }
  store.Save();
}
