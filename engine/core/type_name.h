#pragma once
#include <string_view>

/// The name of a class as it is written in its header, without namespaces: "HomeScreen".
template <class T>
constexpr std::string_view TypeName() {
  std::string_view text = __PRETTY_FUNCTION__;  // "std::string_view TypeName() [T = game::HomeScreen]"
  text = text.substr(text.find("[T = ") + 5);
  text.remove_suffix(1);
  if (auto templated = text.find('<'); templated != text.npos) text = text.substr(0, templated);
  if (auto scope = text.rfind("::"); scope != text.npos) text = text.substr(scope + 2);
  return text;
}

/// The name of an operation: `OperationName<&Screen::Hide>()` is "Hide".
template <auto Operation>
constexpr std::string_view OperationName() {
  std::string_view text = __PRETTY_FUNCTION__;  // "... [Operation = &Screen::Hide]"
  text = text.substr(text.find("[Operation = ") + 13);
  text.remove_suffix(1);
  if (auto scope = text.rfind("::"); scope != text.npos) text = text.substr(scope + 2);
  return text;
}
