/*
 * Keeps the layer names in one growing list, where a name's place is its number, and turns either
 * into the other.
 */
#include "engine/core/layers.h"

#include <algorithm>
#include <string>
#include <vector>

#include "engine/core/log.h"

namespace {

std::vector<std::string>& Names() {
  static std::vector<std::string> names{"Default", "UI"};
  return names;
}

}  // namespace

int Layers::Of(std::string_view name) {
  auto& names = Names();
  const auto found = std::find(names.begin(), names.end(), name);
  if (found != names.end()) return static_cast<int>(found - names.begin());
  // A mask has 32 bits, so 31 is the last number a new name can get.
  if (names.size() == 32) {
    LogError("layer {}: there are 32 layers already, it counts as Default", name);
    return 0;
  }
  // With only the two first names there, "Ring" gets 2.
  names.emplace_back(name);
  return static_cast<int>(names.size()) - 1;
}

std::string_view Layers::Name(int layer) {
  return layer >= 0 && layer < static_cast<int>(Names().size()) ? std::string_view(Names()[static_cast<size_t>(layer)])
                                                                : std::string_view();
}
