#pragma once
#include <string>
#include <string_view>

/// 40 lower-case hexadecimal digits: the checksum of a cloud save. Not for secrets.
std::string Sha1Of(std::string_view bytes);
