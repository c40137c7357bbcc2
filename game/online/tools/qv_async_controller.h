#pragma once
#include "game/online/qv_async_multiplayer.h"
#include "game/online/tools/listening.h"

namespace QVPlugins::Location {
struct QVLocation;
}

/// What `QV_AsyncMenu` does at the online services. It logs a developer in, with an account of this device or a new
/// one, and turns each answer into a screen or an alert of the menu. The game has a login of its own, see
/// game/account/.
class QV_AsyncController {
 public:
  using Facade = QV_AsyncMultiplayer;
  using LoginType = Facade::QV_Login_Type;
  using Logins = Facade::Many<QV_Async::QV_Login>;

  static QV_AsyncController& Instance();

  /// Takes out what no user name may have, and notes the rest as the developer's name.
  const std::string& ValidateUserName(std::string_view name);
  static bool IsUserNameInValid(std::string_view name);
  /// What a new account of a developer or a bot begins with.
  static Facade::Account MakeAccount(const std::string& name);

  /// Makes the account for the name that he has entered.
  void CreateLogin();
  void LoginWith(const std::string& userName);
  void LoginWith(const std::shared_ptr<QV_Async::QV_Login>& profile);
  void TryGPLogin();
  void LogOut();
  void SearchProfiles_DeviceID();
  void StartPollingNotification();

  // For a source of the time or of the place: new accounts are told where they are.
  void OnCurrentTimeSuccessEvent(DateTime time);
  void OnCurrentTimeFailureEvent(const std::string& message);
  void OnGeoLocationSuccess(const QVPlugins::Location::QVLocation& location);
  void OnGeoLocationFailure(const std::string& message);

  /// Accounts of this device, with one of which he may go on.
  Logins ValidLoginDetails;
  std::string username;
  std::string Email, firstName, lastName;  ///< for his new account
  /// The social network by which the next search looks for his account, or to which it is to be linked.
  LoginType verifyLoginType{}, verifyLinkType{};

 private:
  QV_AsyncController();
  void RegisterEvents();

  void OnNetworkFailureEvent(const std::string& message);
  void OnAsyncSuccessEvent(double time);
  void OnSearchProfilesSuccessEvent(const Logins& found);
  void TakeProfiles(const Logins& found);
  void TellNobodyFound();
  void EndSearch();
  void OnLoginSuccessEvent();

  bool VerifyUser(const QV_Async::QV_Login& profile, LoginType type) const;
  void CheckSocialCondition(bool bMatched, size_t profilesFound) const;
  void VerifyAccountLinked(const Logins& found) const;

  Listening m_listening;
  LoginType loginType = LoginType::UserName;
  bool bInitialLoginCheck = false;  ///< the search was made by the menu itself, when it began
  double latitude = 0, longitude = 0;
};
