#pragma once
#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <variant>
#include <vector>

/// An object of the phone's Java side that the game only hands on, such as the activity. Empty is Java's null.
struct JavaInstance {
  std::string className;
};
using JavaObject = std::shared_ptr<const JavaInstance>;

/// What can cross between the game and a Java method: null (also "no result"), bool, int, long, String, String[],
/// int[], byte[] and objects.
using JavaValue = std::variant<std::monostate, bool, int32_t, int64_t, std::string, std::vector<std::string>,
                               std::vector<int32_t>, std::vector<uint8_t>, JavaObject>;
using JavaArguments = std::vector<JavaValue>;

/// A text that may be null.
inline JavaValue ToJava(const std::optional<std::string>& text) { return text ? JavaValue(*text) : JavaValue(); }

/// The value as T, or T's zero (false, 0, an empty text) for null and anything else. A text that may be null is
/// `std::optional<std::string>`.
template <class T>
T FromJava(const JavaValue& value) {
  if constexpr (std::is_same_v<T, std::optional<std::string>>) {
    const auto* text = std::get_if<std::string>(&value);
    return text ? std::optional(*text) : std::nullopt;
  } else {
    const T* wanted = std::get_if<T>(&value);
    return wanted ? *wanted : T();
  }
}
