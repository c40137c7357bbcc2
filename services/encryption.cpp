#include "services/encryption.h"

#include "engine/storage/encoding.h"
#include "generated/shared_key.h"

std::string EncryptForGame(std::string_view plain) { return EncryptAes(plain, SharedKey, SharedVector); }
std::string DecryptFromGame(std::string_view encrypted) { return DecryptAes(encrypted, SharedKey, SharedVector); }
