#include "engine/net/network.h"

#include <fmt/core.h>

#include <atomic>
#include <cstdlib>

namespace {

std::atomic<Reachability> g_reachability = Reachability::LocalNetwork;

}  // namespace

Reachability NetworkReachability() { return g_reachability; }
void SetNetworkReachability(Reachability reachability) { g_reachability = reachability; }

std::string ServicesAddress() {
  const char* setting = std::getenv("ROBOT_BOXING_SERVICES");
  return setting && *setting ? setting : fmt::format("http://127.0.0.1:{}", kServicesPort);
}

std::string WithServicesAddress(std::string url) {
  const std::string_view rest = std::string_view(url).substr(std::min(url.size(), kServicesHost.size()));
  const bool isPlaced = url.starts_with(kServicesHost) && (rest.empty() || rest[0] == '/' || rest[0] == '?');
  return isPlaced ? ServicesAddress() + std::string(rest) : url;
}
