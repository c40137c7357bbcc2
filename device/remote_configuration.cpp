#include "device/remote_configuration.h"

#include <nlohmann/json.hpp>

#include "engine/content/text_file.h"
#include "engine/core/log.h"
#include "engine/net/network.h"

using namespace RemoteConfiguration;

namespace {

Values s_fetched, s_active;

Values ReadContent() {
  constexpr const char* kFile = "services/remote_configuration";
  try {
    return nlohmann::json::parse(LoadText(kFile).value_or("{}"), nullptr, true, true).get<Values>();
  } catch (const nlohmann::json::exception& error) {
    LogError("{} is no JSON object of texts: {}", kFile, error.what());
    return {};
  }
}

}  // namespace

Values& RemoteConfiguration::Offered() {
  static Values values = ReadContent();
  return values;
}

PhoneService<Fetch, Outcome>& RemoteConfiguration::Fetches() {
  static PhoneService<Fetch, Outcome> service([](const Fetch&) {
    if (NetworkReachability() == Reachability::None) return Outcome::FAILED;
    s_fetched = Offered();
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

void RemoteConfiguration::Change(Values values) {
  Update update;
  for (const auto& [name, text] : values) update.names.push_back(name);
  s_fetched = Offered() = std::move(values);
  InLaterFrame([update] { OnUpdate(update); });
}
