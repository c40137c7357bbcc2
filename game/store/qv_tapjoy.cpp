#include "game/store/qv_tapjoy.h"

#include "device/offerwall.h"
#include "engine/core/routine.h"
#include "engine/storage/preferences.h"
#include "game/plugins/ads/ad_mediation_config.h"
#include "game/plugins/plugins_manager.h"
#include "game/state/game_debug.h"
#include "game/state/save/saved_value.h"
#include "game/state/upper_game.h"

namespace Log = QV::Debug::Debug;

namespace {

constexpr double kConnectAgain = 5;

/// What the player has got of the balance that the company still holds: it is there from his payment until the company
/// has taken it off.
SavedValue<int> s_paid("OfferwallPaid");

Task After(double seconds, std::function<void()> action) {
  co_await RealSeconds(seconds);
  action();
}

}  // namespace

QVTapjoy& QVTapjoy::Instance() {
  static QVTapjoy instance;
  return instance;
}

QVTapjoy::QVTapjoy() {
  PluginsManager::OnApplicationPaused.Add([this](bool isPaused) {
    if (!isPaused) GetPendingReward();
  });
}

// ---- The connection ----

std::string QVTapjoy::GetSDKKey(const std::string& androidKey) {
  return androidKey.empty() ? AdMediationConfig::GetConfigKeyForSDK("TapjoyAndroidKey") : androidKey;
}

void QVTapjoy::Initialize(const std::string& androidKey) {
  const std::string key = GetSDKKey(androidKey);
  if (key.empty()) return Log::Log("Not Initialized, SDK key is null or empty");
  Connect(key);
}

void QVTapjoy::Connect(const std::string& key) {
  Offerwall::Connections().Ask({key}, [this, key](bool isConnected) {
    Log::Log("The offerwall is connected: {0}", isConnected);
    if (!isConnected) After(kConnectAgain, [this, key] { Connect(key); });
  });
}

// ---- The wall ----

bool QVTapjoy::IsOfferwallAvailable(const std::string& placement) const {
  return Offerwall::IsContentAvailable(placement);
}

void QVTapjoy::ShowOfferwall(const std::string& placement, std::function<void(bool)> completion) {
  if (IsOfferwallAvailable(placement)) return Show(placement);
  if (completion) ongoingRequestCache[placement] = std::move(completion);
  Request(placement);
}

void QVTapjoy::Preloadofferwall(const std::string& placement) {
  if (!IsOfferwallAvailable(placement)) Request(placement);
}

void QVTapjoy::Request(const std::string& placement) {
  Offerwall::ContentRequests().Ask({placement}, [this, placement](const std::string& error) {
    if (error.empty()) {
      Show(placement);
    } else {
      Log::Log("There is no offerwall {0}: {1}", placement, error);
    }
    const auto waiting = ongoingRequestCache.extract(placement);
    if (waiting) waiting.mapped()(error.empty());
  });
}

void QVTapjoy::Show(const std::string& placement) {
  Offerwall::Showings().Ask({placement}, [this](Offerwall::Left) { GetPendingReward(); });
}

// ---- What the player has earned ----

void QVTapjoy::GetPendingReward() {
  if (std::exchange(isPendingCurrencyRequestInProgress, true)) return;
  Offerwall::Balances().Ask({}, [this](std::optional<int> balance) {
    // A save that comes back from the server would take the place of the one that was paid.
    const bool canPay = OnRewardRequestCallback && !UpperGame::IsSaveToComeBack();
    if (balance && canPay) return OnBalance(*balance);
    isPendingCurrencyRequestInProgress = false;
  });
}

void QVTapjoy::OnBalance(int balance) {
  {
    const Preferences::Hold together(Preferences::Shared());
    // A smaller balance than what was paid is a new one: the company had taken the old one off without saying so.
    const int due = balance < s_paid ? balance : balance - s_paid;
    s_paid = balance;
    OnRewardRequestCallback(Offerwall::kCurrency, due);
  }
  if (!Preferences::Shared().Save()) {  // the company keeps it until the player's money is safe
    isPendingCurrencyRequestInProgress = false;
    return;
  }
  Offerwall::Spendings().Ask({balance}, [this](bool isSpent) {
    Log::Log("The offerwall's balance is spent: {0}", isSpent);
    if (isSpent) s_paid = 0;
    isPendingCurrencyRequestInProgress = false;
  });
}
