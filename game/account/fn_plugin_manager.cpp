// The start of the backend, and the login.
#include "game/account/fn_plugin_manager.h"

#include "engine/core/routine.h"
#include "game/loading/upper_start.h"
#include "game/online/globals_online.h"
#include "game/online/my_face_book.h"
#include "game/online/own_account.h"
#include "game/online/qv_player.h"
#include "game/pvp/pvp_data.h"
#include "game/state/globals.h"
#include "game/state/globals_analytics.h"
#include "game/state/internet_cheker.h"
#include "game/state/upper_game.h"
#include "game/utils/qv_unity_main_thread_helper.h"

using namespace QV_Async;
using LoginType = QV_AsyncMultiplayer::QV_Login_Type;

namespace {

const bool s_answers = [] {
  UpperStart::StartBackend = [] { FNPluginManager::Instance().Intialize({}); };
  UpperGame::IsSaveToComeBack = [] { return FNPluginManager::Instance().IsSaveToComeBack(); };
  UpperGame::UploadProgressionData = [] { FNPluginManager::Instance().UploadProgressionData(); };
  return true;
}();

/// Seconds for the backend's first answer when the game starts: the menu doesn't wait for a server that is silent.
constexpr double kFirstPatience = 2;

}  // namespace

FNPluginManager& FNPluginManager::Instance() {
  static FNPluginManager manager;
  return manager;
}

FNPluginManager::FNPluginManager() {
  MyFaceBook::Instance();  // its session is to be there before the first search
  const auto onFailure = [this](eErrorStates failure) {
    return [this, failure](int code, const std::string& message, const std::string& tag) {
      OnFailureEvent(failure, code, message, tag);
    };
  };
  Facade::OnNetworkFailureEvent.Add(onFailure(eErrorStates::NetworkFailure));
  Facade::OnServerErrorEvent.Add(onFailure(eErrorStates::ServerError));
  Facade::OnServerUnderMaintenanceEvent.Add([this](const std::string& message, const std::string& tag) {
    OnFailureEvent(eErrorStates::ServerUnderMaintaince, -1, message, tag);
  });
  Facade::OnLinkAccountSuccessEvent.Add(this, &FNPluginManager::OnLinkAccountSuccessEvent);
  Facade::OnLinkAccountFailureEvent.Add(onFailure(eErrorStates::LinkProfileFail));
}

// ---- The start ----

void FNPluginManager::Intialize(Callback onFNInit) {
  if (isFNInitInProgress) return;
  m_response = {};
  callback = {};
  m_isInitialized = !InternetCheker::bInternetAvailable();
  if (m_isInitialized) {
    m_response.ErrorState = eErrorStates::InitNetWorkFail;
    return;
  }
  isFNInitInProgress = true;
  FNInitcallback = std::move(onFNInit);
  m_response.ErrorState = eErrorStates::Init;
  // A facade that knows the time answers inside `Init`.
  Facade::OnAsyncFailedEvent.Assign([this](int code, const std::string& message, const std::string& tag) {
    OnFailureEvent(eErrorStates::None, code, message, tag);
  });
  Facade::OnAsyncSuccessEvent.Assign(this, &FNPluginManager::StartLoginProcess);
  [](int start, bool isAwaited) -> Task {
    FNPluginManager& manager = Instance();
    if (!isAwaited) {
      co_await RealSeconds(kFirstPatience);
      if (start == manager.m_start && manager.m_response.ErrorState == eErrorStates::Init) manager.EndInit();
    }
    co_await RealSeconds(isAwaited ? kPatience : kPatience - kFirstPatience);
    if (start == manager.m_start) manager.EndInit();
  }(++m_start, FNInitcallback != nullptr);
  Globals::QV_AsyncConfigureSettings();
  Facade::Init();
}

void FNPluginManager::EndInit() {
  if (!std::exchange(isFNInitInProgress, false)) return;
  m_isInitialized = true;
  QVUnityMainThreadHelper::ExecuteActionOnMainThread([call = std::exchange(FNInitcallback, {})] {
    if (call) call();
  });
}

std::optional<FNServerResponse> FNPluginManager::Response() const {
  return m_isInitialized ? std::optional(m_response) : std::nullopt;
}

// ---- How an operation ends ----

void FNPluginManager::Attach(Callback next) {
  if (next) callback = std::move(next);
}

void FNPluginManager::CallOnInitProcessComplete() {
  if (const Callback call = std::exchange(callback, {})) return call();
  isFNInitInProgress ? EndInit() : OnUnasked();
}

void FNPluginManager::Notify(eUIState state) {
  m_response.UIState = state;
  if (const Callback call = callback) return call();
  EndInit();
}

void FNPluginManager::OnFailureEvent(eErrorStates failure, int code, const std::string& message,
                                     const std::string& tag) {
  if (tag == kReturn || tag == kRestore) isReturningUser = false;  // he plays on with the save that is here
  if (tag == kTimeCheck) m_answerDue = 0;
  m_response.Add(failure);
  m_response.FailureData = {.errorCode = code, .errorMsg = message, .tag = tag};
  CallOnInitProcessComplete();
}

bool FNPluginManager::HasFacade() {
  if (Facade::Instance()) return true;
  CallOnInitProcessComplete();
  return false;
}

// ---- Login ----

void FNPluginManager::StartLoginProcess(double timeInsec, const std::string& tag) {
  m_response.Tag = tag;
  m_response.TimeInSec = timeInsec;
  if (!Facade::IsLoginCreated()) {
    return MyFaceBook::IsSessionValid() ? SearchProfileWithFacebook() : SearchProfileWithDeviceId();
  }
  userName = PvPData::Instance().userName = Facade::UserName();
  m_response.SetReturningUserWithData();  // unless the answers say otherwise
  StartLogin(userName, Facade::LoginType(), "LOGIN", false);
}

void FNPluginManager::StartLogin(const std::string& username, LoginType ltype, const std::string& tag,
                                 bool bReturningUser, Callback next) {
  m_response.ErrorState = eErrorStates::Login;
  Attach(std::move(next));
  isReturningUser = bReturningUser;
  m_isNewerSaveThere = false;
  if (!HasFacade()) return;
  Facade::OnLoginFailureEvent.Assign(this, &FNPluginManager::OnLoginFailureEvent);
  Facade::OnLoginSuccessEvent.Assign(this, &FNPluginManager::OnLoginSuccessEvent);
  Facade::Instance()->Login(username, ltype, tag);
}

void FNPluginManager::OnLoginSuccessEvent(const std::shared_ptr<QV_Player>& player, const std::string& tag) {
  m_response.Player = player;
  m_response.Tag = tag;
  Globals::IsUserLoggedIn = true;
  OwnAccount::TakeDevice(std::exchange(ValidLoginDetails, {}));
  MyFaceBook::LogCompletedRegistrationEvent("Setting");
  if (std::exchange(m_isNewAccount, false)) {
    m_response.UIState = eUIState::Welcome;
    CallOnInitProcessComplete();
  } else if (IsReturning()) {
    RequestUserData(Facade::UserName(), {}, kRestore);
  } else {
    RequestUserData(Facade::UserName(), GetParamList(), kTimeCheck);
  }
}

void FNPluginManager::OnLoginFailureEvent(int code, const std::string& message, const std::string& tag) {
  isReturningUser = false;
  if (message.find("E_NO_PROFILE") != message.npos) {
    KeepOwnSave();  // what the account had is gone with it
    Facade::Instance()->Logout();
    m_response.UIState = eUIState::LoginFailNoProfile;
  }
  OnFailureEvent(eErrorStates::None, code, message, tag);
}
