#pragma once
#include <string>

/// The desktop's clipboard; without a window one of the program's own.
namespace Clipboard {

void SetText(const std::string& text);
std::string Text();

}  // namespace Clipboard
