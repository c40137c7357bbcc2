#include "device/attribution.h"

#include <fstream>

#include "device/later.h"
#include "engine/core/date_time.h"
#include "engine/core/log.h"
#include "engine/net/network.h"
#include "engine/storage/data_folder.h"

namespace {

using namespace Attribution;

constexpr size_t kRemembered = 200;
constexpr int kOk = 200;
constexpr const char* kNoNetwork = "there is no network";

std::deque<std::string> s_calls;
std::string s_receiver;

/// One line, whatever a player calls himself.
std::string InOneLine(std::string text) {
  std::ranges::replace_if(
      text, [](char sign) { return static_cast<unsigned char>(sign) < ' '; }, ' ');
  return text;
}

void Note(const std::string& call, const Values& values = {}) {
  std::string line = call;
  for (const auto& [name, value] : values)
    line += fmt::format("{}{}={}", &name == &values[0].first ? ": " : ", ", name, value);
  line = InOneLine(std::move(line));

  static std::ofstream record(DataFolder() / "attribution.txt");
  const DateTime now = DateTime::Now();
  record << fmt::format("{:02}:{:02}:{:02} {}", now.Hour(), now.Minute(), now.Second(), line) << std::endl;
  s_calls.push_back(std::move(line));
  if (s_calls.size() > kRemembered) s_calls.pop_front();
}

std::string YesOrNo(bool value) { return value ? "yes" : "no"; }

bool HasNetwork() { return NetworkReachability() != Reachability::None; }

void Answer(const Event<int, const std::string&>& event) {
  InLaterFrame([&event] { HasNetwork() ? event(kOk, "") : event(0, kNoNetwork); });
}

}  // namespace

void Attribution::Initialize(const App& app) {
  s_receiver = app.receiver;
  Note("initialized", {{"app", app.id}, {"has key", YesOrNo(!app.developerKey.empty())}});
}
void Attribution::SetDebug(bool isOn) { Note("debug", {{"on", YesOrNo(isOn)}}); }
void Attribution::CollectConsentData(bool isOn) { Note("consent data of advertisers", {{"on", YesOrNo(isOn)}}); }

void Attribution::SetConsent(const Consent& consent) {
  if (!consent.isProtected) return Note("consent", {{"protected", "no"}});
  Note("consent", {{"protected", "yes"},
                   {"data usage", YesOrNo(consent.hasDataUsage)},
                   {"ads personalization", YesOrNo(consent.hasAdsPersonalization)}});
}

/// Nobody here has followed an advertisement.
void Attribution::Start() {
  Note("started");
  Answer(OnRequestAnswered);
  if (HasNetwork()) {
    SendEngineMessage(s_receiver, "onConversionDataSuccess", R"({"af_status":"Organic"})");
  } else {
    SendEngineMessage(s_receiver, "onConversionDataFail", kNoNetwork);
  }
}

void Attribution::SetCustomerUserId(const std::string& id) { Note("customer user id", {{"id", id}}); }
void Attribution::SetUninstallToken(const std::string& token) {
  Note("uninstall token", {{"given", YesOrNo(!token.empty())}});
}

void Attribution::SendEvent(const std::string& name, const Values& values) {
  Note("event " + name, values);
  Answer(OnEventAnswered);
}

void Attribution::SendAdRevenue(const AdRevenue& revenue, const Values& facts) {
  Values values = {{"network", revenue.monetizationNetwork},
                   {"mediation", NameOf(revenue.mediationNetwork)},
                   {"revenue", fmt::format("{} {}", revenue.revenue, revenue.currency)}};
  values.insert(values.end(), facts.begin(), facts.end());
  Note("ad revenue", values);
}

const std::deque<std::string>& Attribution::Calls() { return s_calls; }
