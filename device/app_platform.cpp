#include "device/app_platform.h"

#include <fmt/format.h>

#include <random>

#include "device/phone_memory.h"

namespace {

std::string InstallationId() {
  constexpr const char* kKey = "installation_id";
  if (!PhoneMemory().HasKey(kKey)) {
    std::random_device random;
    PhoneMemory().SetString(kKey, fmt::format("{:08x}{:08x}", random(), random()));
  }
  return PhoneMemory().GetString(kKey);
}

}  // namespace

PhoneService<AppPlatform::Check, AppPlatform::Dependencies>& AppPlatform::Checks() {
  static PhoneService<Check, Dependencies> service([](const Check&) {
    isRunning = true;
    return Dependencies::AVAILABLE;
  });
  return service;
}

PhoneService<AppPlatform::IdRequest, std::string>& AppPlatform::InstallationIds() {
  static PhoneService<IdRequest, std::string> service([](const IdRequest&) { return InstallationId(); });
  return service;
}
