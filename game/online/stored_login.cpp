/*
 * Keeps the player's login between runs in the preferences, and beside it a random device key.
 * `Load` and `Save` move the login as a whole, while `SaveLogin` and `SaveLocation` write just
 * their part and leave the call of `Preferences::Save` to others. `DeviceKey` stands apart: it
 * keeps an encrypted copy in two stores and fills in whichever lacks it.
 */
#include "game/online/stored_login.h"

#include <random>

#include "device/phone_memory.h"
#include "engine/storage/preferences.h"
#include "game/online/qv_async_multiplayer.h"
#include "game/state/save/save_cipher.h"

using Type = QV_AsyncEvents::QV_Login_Type;

namespace {

constexpr const char* kUserName = "QV_AM_userName";
constexpr const char* kLoginType = "QV_AM_loginType";
constexpr const char* kName = "QV_AM_name";
constexpr const char* kLatitude = "QV_AM_Latitude";
constexpr const char* kLongitude = "QV_AM_Longitude";
constexpr const char* kFBExpiry = "QV_AM_FB_Expiry";
constexpr const char* kGPExpiry = "QV_AM_GP_Expiry";
constexpr const char* kDeviceKey = "QV_AM_deviceKey";

void Log(const char* what, const StoredLogin& login) {
  QV_AsyncMultiplayer::Log(
      fmt::format("{} userName := {} loginType := {}", what, login.userName, NameOf(login.loginType)),
      QV_ExternDeclarations::LogType::Error);
}

std::string KeyByChance() {
  constexpr int kWords = 8;  // 256 bits
  std::random_device chance;
  std::string key;
  // Padding to eight digits keeps the length fixed: 0x1f gives 0000001f, and the key has 8 * 8 =
  // 64 digits.
  for (int i = 0; i < kWords; ++i) key += fmt::format("{:08x}", chance());
  return key;
}

}  // namespace

void StoredLogin::Load() {
  const Preferences& store = Preferences::Shared();
  const auto type = static_cast<Type>(store.GetInt(kLoginType));
  // The stored number may not match a login type; whatever isn't strictly between `None` and `Max`
  // is read as `None`.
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
  // Returns before anything is written, so an incomplete login leaves the stored one as it was.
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
    // `kDeviceKey` isn't among them, so the device keeps its key after the login is gone.
    for (const char* key : {kUserName, kLoginType, kName, kLatitude, kLongitude, kFBExpiry, kGPExpiry}) {
      store.DeleteKey(key);
    }
  }
  store.Save();
}

std::string StoredLogin::DeviceKey() {
  Preferences* const stores[] = {&Preferences::Shared(), &PhoneMemory()};
  std::string key;
  for (const Preferences* store : stores) {
    // The first store that yields a key wins; the second is read only if the preferences gave
    // none.
    if (key.empty()) key = Utility::Decrypt_Aes(store->GetString(kDeviceKey));
  }
  if (key.empty()) key = KeyByChance();
  const std::string encrypted = Utility::Encrypt_Aes(key);
  for (Preferences* store : stores) {
    // Compares the encrypted texts. If just one store has the key, the other gets it here; a new
    // key goes to both.
    if (store->GetString(kDeviceKey) == encrypted) continue;
    store->SetString(kDeviceKey, encrypted);
    store->Save();  // before the backend knows it
  }
  return key;
}
