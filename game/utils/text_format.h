#pragma once
#include <fmt/core.h>

#include <concepts>
#include <exception>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/enum_names.h"

/// A value as it reads in a text with numbered places: "True", "3", "0.1", an enumerator's name, nothing for null.
struct TextArgument {
  std::string text;

  template <std::convertible_to<std::string_view> T>
  TextArgument(const T& value) : text(std::string_view(value)) {}
  template <class T>
  requires std::is_arithmetic_v<T> TextArgument(T value) : text(fmt::to_string(value)) {}
  TextArgument(bool value) : text(value ? "True" : "False") {}
  template <NamedEnum E>
  TextArgument(E value) : text(NameOf(value)) {}
  TextArgument(const std::exception& error) : text(error.what()) {}
  template <class T>
  TextArgument(const std::optional<T>& value) : text(value ? TextArgument(*value).text : std::string()) {}
};

/// Fills the places {0}, {1}, ... of a text that comes from a table, a server or a log call. A brace that stands for
/// itself is written twice. Throws std::runtime_error for a stray brace or a place without an argument.
std::string FormatText(std::string_view format, const std::vector<TextArgument>& arguments);
