#pragma once
#include <string>
#include <string_view>

/// Standard Base64 with "=" at the end and no line breaks: how encrypted and compressed texts are stored and sent.
std::string ToBase64(std::string_view bytes);
/// Blanks and line breaks in the text don't matter. Throws std::runtime_error for anything else that is no Base64.
std::string FromBase64(std::string_view text);
