#pragma once
#include <string>
#include <string_view>

namespace Utility {

/// Encrypts a text for the save, as Base64. The same text always gives the same result: that is how the save finds its
/// names again.
std::string Encrypt_Aes(std::string_view plainText);
/// Empty for anything that `Encrypt_Aes` did not make with this build's key. Characters 0 are lost.
std::string Decrypt_Aes(std::string_view base64EncodedCipherText);

}  // namespace Utility
