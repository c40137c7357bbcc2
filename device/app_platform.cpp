#include "device/app_platform.h"

#include "device/phone_memory.h"

PhoneService<AppPlatform::Check, AppPlatform::Dependencies>& AppPlatform::Checks() {
  static PhoneService<Check, Dependencies> service([](const Check&) {
    isRunning = true;
    return Dependencies::AVAILABLE;
  });
  return service;
}

PhoneService<AppPlatform::IdRequest, std::string>& AppPlatform::InstallationIds() {
  static PhoneService<IdRequest, std::string> service(
      [](const IdRequest&) { return RememberedId("installation_id", {16}); });
  return service;
}
