#include "device/remote_configuration.h"

#include <nlohmann/json.hpp>

#include "engine/content/content_files.h"
#include "engine/core/log.h"
#include "engine/core/members.h"
#include "engine/core/routine.h"
#include "engine/core/text.h"
#include "engine/net/network.h"

using namespace RemoteConfiguration;

namespace {

constexpr const char* kFile = "services/remote_configuration.json";
constexpr double kLookAgain = 1;

Values s_fetched, s_active;

std::string Content() { return ContentFiles::Read(kFile).value_or("{}"); }

std::optional<Values> ReadValues(const std::string& content) {
  constexpr bool kMayThrow = true, kMayHoldComments = true;
  try {
    return nlohmann::json::parse(content, nullptr, kMayThrow, kMayHoldComments).get<Values>();
  } catch (const nlohmann::json::exception& error) {
    LogError("{} is no JSON object of texts: {}", kFile, error.what());
    return {};
  }
}

/// Half of a file that somebody is writing changes nothing.
Task WatchContent() {
  for (std::string known = Content();;) {
    co_await RealSeconds(kLookAgain);
    std::string now = Content();
    if (now == known) continue;
    known = std::move(now);
    if (auto values = ReadValues(known)) Change(std::move(*values));
  }
}

/// Nothing for a text that isn't written like the type.
template <class T>
std::optional<T> ReadAs(const std::string& name) {
  T value{};
  const std::string text = Text(name);
  return text.empty() || SetFromText(TypeOf<T>(), &value, text) ? std::optional(value) : std::nullopt;
}

}  // namespace

Values& RemoteConfiguration::Offered() {
  static Values values = ReadValues(Content()).value_or(Values());
  return values;
}

PhoneService<Fetch, Outcome>& RemoteConfiguration::Fetches() {
  static PhoneService<Fetch, Outcome> service([](const Fetch&) {
    if (NetworkReachability() == Reachability::None) return Outcome::FAILED;
    s_fetched = Offered();
    static const Task watch = WatchContent();
    return Outcome::SUCCESS;
  });
  return service;
}

void RemoteConfiguration::Activate() { s_active = s_fetched; }
const Values& RemoteConfiguration::All() { return s_active; }

std::string RemoteConfiguration::Text(const std::string& name) {
  const auto value = s_active.find(name);
  return value == s_active.end() ? "" : value->second;
}

std::optional<bool> RemoteConfiguration::Boolean(const std::string& name) {
  const std::string text = ToLower(Text(name));
  for (const char* yes : {"1", "true", "t", "yes", "y", "on"}) {
    if (text == yes) return true;
  }
  for (const char* no : {"", "0", "false", "f", "no", "n", "off"}) {
    if (text == no) return false;
  }
  return std::nullopt;
}
std::optional<double> RemoteConfiguration::Number(const std::string& name) { return ReadAs<double>(name); }
std::optional<int64_t> RemoteConfiguration::WholeNumber(const std::string& name) { return ReadAs<int64_t>(name); }

void RemoteConfiguration::Change(Values values) {
  Update update;
  for (const auto& [name, text] : values) update.names.push_back(name);
  s_fetched = Offered() = std::move(values);
  InLaterFrame([update] { OnUpdate(update); });
}
