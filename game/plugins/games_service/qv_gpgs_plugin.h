#pragma once
#include <functional>
#include <vector>

#include "device/games_account.h"
#include "game/plugins/games_service/gpgs_user_info.h"

namespace QVPlugins {

/// The maker's own way to the player's account at the phone's games service: who he is there. The game's achievements
/// and scores go through `GameCenter`. Main thread only.
class QV_GPGSPlugin {
 public:
  static QV_GPGSPlugin& Instance();

  /// Signs the player in, once in each run of the game. The service asks him again after each error of its own, until
  /// he is signed in or declines.
  void Initialize();
  /// `completed` learns whether he is signed in, when that is known.
  void Login(std::function<void(bool isSignedIn)> completed);

  /// Nothing when he can't be signed in.
  void GetPlayerID(std::function<void(const std::optional<std::string>& id)> callback);
  /// The last record with an id, or nothing. It takes the place of an earlier request that is still open.
  void GetUserInfo(std::function<void(const std::optional<GPGSUserInfo>& info)> callback);
  /// The service's answer: a GPGSUserInfo as JSON.
  void OnGPGSUserInfoFetched(const std::string& data);

 private:
  void ProcessAuthentication(GamesAccount::SignIn status);

  bool m_isActive = false, m_isSigningIn = false;
  std::vector<std::function<void(bool)>> m_logins;  // that wait for it
  std::optional<GPGSUserInfo> cachedUserInfo;
  std::function<void(const std::optional<GPGSUserInfo>&)> userInfoCallback;
};

}  // namespace QVPlugins
