#include "device/offerwall.h"

#include <set>

#include "device/phone_memory.h"
#include "engine/app/device_clock.h"
#include "engine/app/window.h"
#include "engine/net/network.h"

using namespace Offerwall;

namespace {

constexpr const char* kBalance = "offerwall_balance";
constexpr const char* kDone = "offerwall_done";  // a bit for each offer
constexpr const char* kDay = "offerwall_day";

bool s_isConnected = false;
std::set<std::string> s_available;

bool IsOnline() { return NetworkReachability() != Reachability::None; }

/// Each day has new ones.
int DoneToday() {
  const std::string today = DeviceClock::Now().Text("yyyy-M-d");
  if (PhoneMemory().GetString(kDay) != today) {
    PhoneMemory().SetString(kDay, today);
    PhoneMemory().SetInt(kDone, 0);
  }
  return PhoneMemory().GetInt(kDone);
}

std::string Request(const ContentRequest& request) {
  if (!s_isConnected || !IsOnline()) return "there is no connection to the company";
  s_available.insert(request.placement);
  return "";
}

}  // namespace

PhoneService<Connection, bool>& Offerwall::Connections() {
  static PhoneService<Connection, bool> service([](const Connection& connection) {
    return std::optional(s_isConnected = !connection.appKey.empty() && IsOnline());
  });
  return service;
}

// ---- The wall ----

PhoneService<ContentRequest, std::string>& Offerwall::ContentRequests() {
  static PhoneService<ContentRequest, std::string> service(&Request);
  return service;
}
bool Offerwall::IsContentAvailable(const std::string& placement) { return s_available.contains(placement); }

PhoneService<Showing, Left>& Offerwall::Showings() {
  static PhoneService<Showing, Left> service([](const Showing& showing) -> std::optional<Left> {
    s_available.erase(showing.placement);
    if (Window::IsOpen()) return {};
    Do(0);
    return Left();
  });
  return service;
}

const std::vector<Offer>& Offerwall::Offers() {
  static const std::vector<Offer> offers = {
      {"Old Kettle Oil", "Tell us how your joints squeak", 1},
      {"Brass & Daughters", "Look at ten kinds of bolts", 2},
      {"Night Bus", "Plan a ride to the Scrap Quarter", 3},
  };
  return offers;
}
bool Offerwall::IsDone(size_t offer) { return (DoneToday() >> offer & 1) != 0; }

void Offerwall::Do(size_t offer) {
  if (offer >= Offers().size() || IsDone(offer)) return;
  PhoneMemory().SetInt(kDone, DoneToday() | 1 << offer);
  PhoneMemory().SetInt(kBalance, PhoneMemory().GetInt(kBalance) + Offers()[offer].pay);
}

// ---- The balance ----

PhoneService<BalanceRequest, std::optional<int>>& Offerwall::Balances() {
  static PhoneService<BalanceRequest, std::optional<int>> service([](const BalanceRequest&) {
    return std::optional(s_isConnected && IsOnline() ? std::optional(PhoneMemory().GetInt(kBalance)) : std::nullopt);
  });
  return service;
}

PhoneService<Spending, bool>& Offerwall::Spendings() {
  static PhoneService<Spending, bool> service([](const Spending& spending) {
    const int balance = PhoneMemory().GetInt(kBalance);
    if (!s_isConnected || !IsOnline() || spending.amount > balance) return std::optional(false);
    PhoneMemory().SetInt(kBalance, balance - spending.amount);
    return std::optional(true);
  });
  return service;
}
