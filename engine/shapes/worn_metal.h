#pragma once
#include <cstdint>
#include <vector>

/// The traces of use that all painted metal shares, worked out at start: `kSize` by `kSize` pixels that repeat. Red is
/// the brightness of dirt, green brushed scratches, blue chips in the paint, alpha lines between sheets and rivets.
namespace WornMetal {

constexpr int kSize = 512;
std::vector<uint8_t> MakePixels();

}  // namespace WornMetal
