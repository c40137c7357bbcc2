#include "game/loading/device_class.h"

#include <algorithm>
#include <charconv>

#include "engine/core/text.h"

namespace {

constexpr int kWeakMemory = 1024;
constexpr int kEnoughForTegra = 1500;

/// The first number in the name; 0 without one.
int VersionOf(const std::string& chip) {
  const size_t start = chip.find_first_of("0123456789");
  int version = 0;
  if (start != chip.npos) std::from_chars(chip.data() + start, chip.data() + chip.size(), version);
  return version;
}

bool IsWeakChip(const DeviceClass& device) {
  const std::string chip = ToLower(device.chip);
  const int version = VersionOf(device.chip);
  const auto is = [&chip](const char* family) { return chip.find(family) != chip.npos; };
  if (is("tegra")) return version <= 2 && device.memoryMegabytes <= kEnoughForTegra;
  const bool isOldMali = is("mali") && device.chip.find_first_of("GT") == device.chip.npos;
  return (is("adreno") && version <= 205) || (is("sgx") && version <= 535) || (isOldMali && version <= 399);
}

}  // namespace

bool IsLowEnd(const DeviceClass& device) {
  if (IsWeakChip(device)) return true;
  // This one has 1 GB in some countries, and is strong enough all the same.
  return device.memoryMegabytes <= kWeakMemory && device.model.find("samsung SM-N900") == device.model.npos;
}
