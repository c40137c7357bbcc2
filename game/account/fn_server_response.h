#pragma once
#include <string>

#include "game/online/qv_async_multiplayer.h"
#include "game/utils/json_value.h"

/// What the login has come to, as the menu reads it: `FNPluginManager` writes it on the way, and hands out copies.
struct FNServerResponse {
  /// Bits. The first ones are steps, and each takes the place of all others; failures are added to the step.
  enum class eErrorStates {
    None = 0,
    Init = 1,
    Login = 2,
    CreateLogin = 4,
    SearchProfile = 8,
    NetworkFailure = 16,
    ServerError = 32,
    ServerUnderMaintaince = 64,
    GetUserData = 128,     ///< the saved data didn't come
    UpdateUserData = 256,  ///< they couldn't be stored
    CreateLoginFail = 512,
    SearchProfileFail = 1024,
    LinkProfileFail = 2048,
    InitNetWorkFail = 4096,  ///< there was no network at the start
  };
  /// What the menu is to show, also bits.
  enum class eUIState {
    None = 0,
    LoginFail = 1,  ///< nobody can be called so
    LoginFailWithReason = 2,
    LoginFailNoProfile = 4,  ///< the account of the last login is gone
    Welcome = 8,             ///< a new account
    WelcomeBack = 16,        ///< the saved data of a returning player are there
    ReturningUserPopup = 32,
    SyncPopup = 64,  ///< the server has newer ones
    FBDuplicatePopup = 128,
    FBLinkedPopup = 256,
    UpdateOptionScreen = 512,
    FBLoginSuccess = 1024,
    AppleLoginSuccess = 2048,
    ProfileNotMatched = 4096,
    AppleAlreadyLinked = 8192,
  };
  struct ServerFailureData {
    int errorCode = 0;
    std::string errorMsg;  ///< "E_PROFILE_EXISTS"
    std::string tag;
  };

  std::string Tag;
  double TimeInSec = 0;
  std::shared_ptr<QV_Async::QV_Player> Player;
  QV_AsyncMultiplayer::Many<QV_Async::QV_Login> LoginDetails;  ///< what the last search found
  QV_AsyncMultiplayer::QV_Login_Type LoginType{};              ///< of the last link
  std::shared_ptr<QV_Async::QV_User> User;                     ///< whose data these are
  JsonValue Data;                                              ///< a map, or null
  eErrorStates ErrorState{};
  eUIState UIState{};
  ServerFailureData FailureData;  ///< the last one
  // One of these at most.
  bool IsNewUser = false;
  bool IsReturningUser = false;          ///< found, and not yet asked whether he wants his progress back
  bool IsReturningUserWithData = false;  ///< this device's own player

  bool Has(eErrorStates failure) const { return (static_cast<int>(ErrorState) & static_cast<int>(failure)) != 0; }
  bool Has(eUIState state) const { return (static_cast<int>(UIState) & static_cast<int>(state)) != 0; }
  void Add(eErrorStates failure) {
    ErrorState = static_cast<eErrorStates>(static_cast<int>(ErrorState) | static_cast<int>(failure));
  }
  void SetNewUser() { Classify(true, false, false); }
  void SetReturningUser() { Classify(false, true, false); }
  void SetReturningUserWithData() { Classify(false, false, true); }

 private:
  void Classify(bool isNew, bool isReturning, bool hasData) {
    IsNewUser = isNew;
    IsReturningUser = isReturning;
    IsReturningUserWithData = hasData;
  }
};
