#pragma once
#include <functional>
#include <optional>

#include "game/account/fn_server_response.h"

/// Brings the player online: starts the backend with the game, logs him in or finds out whether he has played before,
/// makes his account, links it with the social network, and fetches his saved data. The menu reads what has come of it
/// in `Response`, and shows it (menu_login.h). Main thread only.
///
/// Each of its operations ends with one call of the callback, which may come inside the operation. Those that take one
/// keep a callback that still waits when they get none. Links tell of their steps and call it more than once.
///
/// The facade's events go to who asked last: before each request this manager takes the place of all other handlers.
class FNPluginManager {
 public:
  using Facade = QV_AsyncMultiplayer;
  using Callback = std::function<void()>;

  static FNPluginManager& Instance();

  // ---- The start ----
  /// Starts the backend and logs in. Without a network it is initialized at once, and nobody is called; nor is anybody
  /// for a call while it still works. It gives up when the backend takes too long.
  void Intialize(Callback onFNInit);
  bool IsInitializing() const { return isFNInitInProgress; }
  /// It has come to an end, be it good or bad.
  bool IsInitialized() const { return m_isInitialized; }

  /// What has come of it all; nothing until it is initialized.
  std::optional<FNServerResponse> Response() const;
  /// The menu has shown it.
  void ResetUIstate() { m_response.UIState = FNServerResponse::eUIState::None; }

  // ---- Logging in ----
  /// `bReturningUser`: he wants the progress of that account, and all of its saved data come too.
  void StartLogin(const std::string& username, Facade::QV_Login_Type ltype, const std::string& tag, bool bReturningUser,
                  Callback callback = {});
  /// The tag of such a login.
  static constexpr const char* kReturn = "LOGIN_RETURNING_USER";
  /// Makes an account by the name in `PvPData`, and logs in.
  void CreateLogin(Facade::QV_Username_Type uType, Callback callback = {});
  /// The player's save at the server is still to take the place of the one here. Until then nothing is sent there.
  bool IsReturning() const;
  /// So is one that the player is offered: what he is paid now would be gone with the save here. While the server is
  /// asked for one, nobody knows; a silent server doesn't keep his goods from him for long.
  bool IsSaveToComeBack() const;

  // ---- The social network ----
  /// Looks for accounts of the person who is logged in there. Who has an account here gets it linked, if no other one
  /// has the link; else that person's account is the player's from now on, or a new one is made.
  void SearchProfileWithFacebook(Callback callback = {});
  void LinkFBAccount(Callback callback = {});
  static void FBLogout();

  /// Something has come of what nobody waits for, like the check before an upload.
  static inline Event<> OnUnasked;

  // ---- Saved data (saved_data.cpp) ----
  /// Sends the save to the server, if the player is logged in and the server has no newer one, of another device. What
  /// doesn't come there goes with the next one.
  void UploadProgressionData();
  /// Puts the save that has come in the place of the one here, unless the server has none. False: it can't be used, and
  /// the next login asks for it again.
  bool TakeSavedData();
  /// Fetches those of an account: all, or only these values. The tags tell what for.
  void RequestUserData(const std::string& uName, const Facade::SavedKeys& paramList, const std::string& tag,
                       Callback callback = {});
  /// For the returning player's choice: his money and level there.
  static constexpr const char* kSummary = "GameSync_ReturningUserProgress";
  static constexpr const char* kRestore = "GameSync_RestoreProgress";
  /// Whether the server has newer ones than this device.
  static constexpr const char* kTimeCheck = "GameSync_TimeMismatch";
  /// The values for the first and the last of these.
  static Facade::SavedKeys GetParamList();

 private:
  using eErrorStates = FNServerResponse::eErrorStates;
  using eUIState = FNServerResponse::eUIState;
  using Logins = Facade::Many<QV_Async::QV_Login>;

  FNPluginManager();

  // ---- How an operation ends. Each way through the code below sends another request, notifies or completes ----
  void Attach(Callback next);
  void CallOnInitProcessComplete();
  /// Tells of a step; the callback goes on waiting.
  void Notify(eUIState state);
  void OnFailureEvent(eErrorStates failure, int code, const std::string& message, const std::string& tag);
  /// False, and the operation is over, when there is no backend to ask.
  bool HasFacade();
  void EndInit();

  // ---- Login ----
  void StartLoginProcess(double timeInsec, const std::string& tag);
  void OnLoginSuccessEvent(const std::shared_ptr<QV_Async::QV_Player>& player, const std::string& tag);
  void OnLoginFailureEvent(int code, const std::string& message, const std::string& tag);
  void OnCreateLoginSuccessEvent(const std::shared_ptr<QV_Async::QV_Player>& player, const std::string& tag);

  // ---- Searches (profile_search.cpp) ----
  void SearchProfileWithDeviceId();
  void SearchProfile(const std::string& attribute, const std::string& value, const char* tag);
  void OnSearchProfilesSuccessEvent(const Logins& found, const std::string& tag);
  void OnSearchProfilesFailureEvent(int code, const std::string& message, const std::string& tag);
  void CheckSocialCondition(const Logins& found);
  void ComeBackAs(const QV_Async::QV_Login& login, bool isSocial);
  void BeginAsNewUser();
  void CreateSocialLogin();
  void OnLinkAccountSuccessEvent(Facade::QV_Login_Type loginType, const std::string& tag);

  // ---- Saved data ----
  bool CompareSaves(const JsonValue& data);
  void SendSave(int64_t there);
  void KeepOwnSave();
  void OnGetUserSavedDataSuccessEvent(const std::shared_ptr<QV_Async::QV_User>& user, const JsonValue& data,
                                      const std::string& tag);
  void OnGetUserSavedDataFailureEvent(int code, const std::string& message, const std::string& tag);

  /// Seconds that a player waits for the backend before he goes on without it.
  static constexpr double kPatience = 15;

  FNServerResponse m_response;
  Callback callback;
  Callback FNInitcallback;
  bool isFNInitInProgress = false;
  bool m_isInitialized = false;
  int m_start = 0;  // counts the calls of `Intialize`

  std::string userName;             // who is to log in
  bool isReturningUser = false;     // he is getting his save back
  bool m_isNewerSaveThere = false;  // he is asked to take it
  double m_answerDue = 0;           // when to wait no longer for the answer whether there is one
  bool m_isNewAccount = false;      // made, and not yet logged in
  Logins ValidLoginDetails;         // the player's own among those of the last search
};
