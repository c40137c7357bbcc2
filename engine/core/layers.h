#pragma once
#include <cstdint>
#include <string_view>

/// Layers sort objects for cameras, ray casts and collisions. They have names and numbers from 0 ("Default") to 31.
namespace Layers {

/// A new name takes the next free number.
int Of(std::string_view name);
std::string_view Name(int layer);
/// Bits for several layers: `Layers::Mask("Ring") | Layers::Mask("CharacterCapsule")`.
inline uint32_t Mask(std::string_view name) { return 1u << Of(name); }
constexpr uint32_t kAll = 0xffffffffu;

}  // namespace Layers
