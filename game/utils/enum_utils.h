#pragma once
#include <string>
#include <string_view>

#include "engine/core/enum_names.h"

/// An enumeration whose values carry a text: a rich-text tag, a store name. It has a function that tells it, an empty
/// one for a value without:
///
///     inline std::string_view DescriptionOf(eFontSymbols symbol) { ... }
template <class E>
concept DescribedEnum = NamedEnum<E> && requires(E value) {
  std::string_view(DescriptionOf(value));
};

namespace EnumUtils {

/// "None" for a value without a text.
template <DescribedEnum E>
std::string GetDescription(E enumValue) {
  const std::string_view text = DescriptionOf(enumValue);
  return std::string(text.empty() ? "None" : text);
}
/// The first value with that text, or the one of number 0.
template <DescribedEnum E>
E FromDescription(std::string_view description) {
  for (const auto& [name, number] : NamesOf(E{}).All()) {
    const std::string_view text = DescriptionOf(static_cast<E>(number));
    if (!text.empty() && text == description) return static_cast<E>(number);
  }
  return E{};
}

}  // namespace EnumUtils

namespace Util {

/// Empty for a value without a text.
template <DescribedEnum E>
std::string GetDescription(E value) {
  return std::string(DescriptionOf(value));
}

}  // namespace Util
