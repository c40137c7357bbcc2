#pragma once
#include <string>

#include "game/online/qv_async_events.h"

/// As whom the player logged in on this device the last time. It lies in the plain preferences, outside the save: the
/// next start logs him in by it, also when the save is lost.
struct StoredLogin {
  std::string userName;
  std::string name;  ///< to show
  QV_AsyncEvents::QV_Login_Type loginType{};
  float latitude = 0, longitude = 0;
  std::string FB_Expiry, GP_Expiry;  ///< until when the tokens of his social networks are good

  StoredLogin() { Load(); }
  bool IsCreated() const { return !userName.empty() && loginType != QV_AsyncEvents::QV_Login_Type::None; }

  void Load();
  void Save() const;
  void SaveLocation() const;
  /// Lets the next start log in somebody else; this one goes on as it is.
  static void SaveLogin(const std::string& uName, const std::string& dName, QV_AsyncEvents::QV_Login_Type lType);
  /// Forgets it on the disk. What stands here stays.
  static void Clear();

  /// What only this device knows, made by chance at its first start: by it the backend tells the players who log in
  /// here from others who use their names. Encrypted like the save. The phone remembers it too, for who installs the
  /// game anew.
  static std::string DeviceKey();
};
