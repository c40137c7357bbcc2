#pragma once
#include "game/utils/enum_utils.h"

/// Short ways for screens. Those to the menu's panels and controllers stand with the menu.
namespace KDMExtMethods {

/// The text that belongs to an enumerator, like the sign of a font symbol.
template <DescribedEnum T>
std::string GetDescription(T value) {
  return Util::GetDescription(value);
}

}  // namespace KDMExtMethods
