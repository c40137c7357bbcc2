#pragma once
#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>

class JsonValue;

/// A setting or server value whose kind only shows at run time; the first one is null. It keeps its kind in the
/// plugins' preference file, and is converted when it is read as another.
using LooseValue = std::variant<std::monostate, bool, int32_t, int64_t, float, double, std::string>;

/// A value that is not to be had as the kind that was asked for.
struct ConversionError : std::runtime_error {
  using std::runtime_error::runtime_error;
};

// All throw ConversionError, also for null. Texts are read and written with a decimal point and without regard to the
// device's language; blanks around them don't matter. A fraction becomes the nearest whole number, a half the even one.
bool ToBool(const LooseValue& value);
int64_t ToWholeNumber(const LooseValue& value, int64_t lowest, int64_t highest);
double ToDouble(const LooseValue& value);
std::string ToText(const LooseValue& value);

/// `Convert<int>(value)`, for numbers of any width, bool and std::string.
template <class T>
T Convert(const LooseValue& value) {
  if constexpr (std::is_same_v<T, bool>) {
    return ToBool(value);
  } else if constexpr (std::is_integral_v<T>) {
    return static_cast<T>(
        ToWholeNumber(value, std::numeric_limits<T>::min(), static_cast<int64_t>(std::numeric_limits<T>::max())));
  } else if constexpr (std::is_floating_point_v<T>) {
    return static_cast<T>(ToDouble(value));
  } else {
    return ToText(value);
  }
}

/// Throws ConversionError for a list or map.
LooseValue LooseFromJson(const JsonValue& json);
JsonValue ToJson(const LooseValue& value);
