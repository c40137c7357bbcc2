#pragma once
#include <string>

/// Set by the game before `main`, so that the phone speaks the language that the game does.
inline std::string (*FillPhoneText)(const std::string& key, const std::string& first, const std::string& second) =
    [](const std::string& key, const std::string&, const std::string&) { return key; };

/// What the phone says in its own questions, with values in the places {0} and {1}.
inline std::string PhoneText(const std::string& key, const std::string& first = "", const std::string& second = "") {
  return FillPhoneText(key, first, second);
}
