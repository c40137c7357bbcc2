#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "game/utils/text_format.h"

/// The game's texts in the player's language, for those who stand below the menu and can't ask `BaseScreen`.
namespace PlayerText {

std::string Text(const std::string& key);
/// With values in the places {0} to {4}. A translation with a slip in its places is shown as it is.
std::string Text(const std::string& key, const std::vector<TextArgument>& values);
/// Letters of all alphabets.
std::string InCapitals(std::string_view text);

}  // namespace PlayerText
