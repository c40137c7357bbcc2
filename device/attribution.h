#pragma once
#include <deque>
#include <string>
#include <utility>
#include <vector>

#include "engine/core/enum_names.h"
#include "engine/core/event.h"

/// The company that finds out which advertisement brought the player, and what he does and pays afterwards. This
/// stand-in writes what it is told into "attribution.txt" in the data folder, anew at each start of the game. Keys and
/// tokens never stand there. Main thread only.
namespace Attribution {

struct App {
  std::string developerKey;
  std::string id;
  std::string receiver;  ///< the object of the engine that hears which advertisement it was
};
void Initialize(const App& app);
void SetDebug(bool isOn);
/// What the player has said to the form of the advertisers goes along.
void CollectConsentData(bool isOn);

/// A law protects some players: of them only what they allow may be used.
struct Consent {
  bool isProtected = false;
  bool hasDataUsage = false, hasAdsPersonalization = false;
};
void SetConsent(const Consent& consent);
/// Nothing leaves the device before.
void Start();

void SetCustomerUserId(const std::string& id);
/// With this token of the phone's messages the company notices when the game is removed.
void SetUninstallToken(const std::string& token);

using Values = std::vector<std::pair<std::string, std::string>>;
void SendEvent(const std::string& name, const Values& values);

NAMED_ENUM(MediationNetwork, IRONSOURCE, UNITY, GOOGLE_ADMOB, APPLOVIN_MAX, CHARTBOOST, CUSTOM)
struct AdRevenue {
  std::string monetizationNetwork;
  MediationNetwork mediationNetwork = MediationNetwork::CUSTOM;
  std::string currency;
  double revenue = 0;
};
void SendAdRevenue(const AdRevenue& revenue, const Values& facts);

/// How the company has taken the start of the game, and an event: a status as in HTTP, and what went wrong.
constinit inline Event<int, const std::string&> OnRequestAnswered, OnEventAnswered;

/// The last lines of the record: "event af_login: UserId=robin, af_level=3".
const std::deque<std::string>& Calls();

}  // namespace Attribution
