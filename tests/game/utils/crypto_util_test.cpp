/*
 * Encrypts texts, bytes and files, turns them back, and compares one block with a known AES
 * result. Texts are trimmed and become Base64, bytes stay raw, and files are converted in place.
 * Whatever cannot be converted gives an empty optional, or false for a file.
 */
#include "game/utils/crypto_util.h"

#include <gtest/gtest.h>

#include "engine/storage/data_folder.h"
#include "engine/storage/files.h"
#include "generated/shared_key.h"

namespace {

using enum PaddingMode;

TEST(CryptoUtil, TextsAndBytesSurviveTheRoundTrip) {
  const std::string text = "robots from Zürich";
  const std::string secret = CryptoUtil::EncryptData(" " + text + "\n").value();
  EXPECT_EQ(secret, CryptoUtil::EncryptData(text)) << "blanks around the text are left out";
  EXPECT_EQ(CryptoUtil::DecryptData(secret + "\n"), text);
  // The short calls must keep meaning the shared key, the shared vector and PKCS7, or this would
  // not read their secret.
  EXPECT_EQ(CryptoUtil::DecryptData(secret, SharedKey, SharedVector, PKCS7), text);
  EXPECT_EQ(CryptoUtil::EncryptData(""), "");
  EXPECT_FALSE(CryptoUtil::DecryptData(""));
  EXPECT_FALSE(CryptoUtil::DecryptData("no Base64!"));
  // With all arguments given, an empty text is encrypted too: padding makes a block of 16 bytes,
  // which is 24 characters of Base64.
  EXPECT_EQ(CryptoUtil::EncryptData("", SharedKey, SharedVector, PKCS7)->size(), 24u);

  const std::string whole(16, '\0');
  // Padding adds at least one byte, so 16 bytes grow to 32 while 15 fit into 16. The zeros at the
  // end must survive its removal.
  EXPECT_EQ(CryptoUtil::EncryptBytes(whole)->size(), 32u);
  EXPECT_EQ(CryptoUtil::EncryptBytes(whole.substr(1))->size(), 16u);
  EXPECT_EQ(CryptoUtil::DecryptBytes(*CryptoUtil::EncryptBytes(whole)), whole);
}

TEST(CryptoUtil, SpeaksAesAsOthersDo) {
  // From the standard's own examples of CBC: one block without padding.
  const std::string key = "\x2b\x7e\x15\x16\x28\xae\xd2\xa6\xab\xf7\x15\x88\x09\xcf\x4f\x3c";
  // Written as a list, because a string made from a literal would end at the leading zero byte.
  const std::string vector = {0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15};
  const std::string plain = "\x6b\xc1\xbe\xe2\x2e\x40\x9f\x96\xe9\x3d\x7e\x11\x73\x93\x17\x2a";
  const std::string secret = "\x76\x49\xab\xac\x81\x19\xb2\x46\xce\xe9\x8e\x9b\x12\xe9\x19\x7d";
  EXPECT_EQ(CryptoUtil::EncryptBytes(plain, key, vector, None), secret);
  EXPECT_FALSE(CryptoUtil::EncryptBytes(plain, "short", vector, None));
  // Without padding the data must fill whole blocks of 16 bytes.
  EXPECT_FALSE(CryptoUtil::EncryptBytes("short", key, vector, None));
  for (const PaddingMode mode : {PKCS7, Zeros, ANSIX923, ISO10126}) {
    // Only the round trip is compared, since ISO10126 pads with random bytes and gives no fixed
    // secret.
    const auto encrypted = CryptoUtil::EncryptData("text", key, vector, mode);
    EXPECT_EQ(CryptoUtil::DecryptData(encrypted.value(), key, vector, mode), "text");
  }
}

TEST(CryptoUtil, LeavesFilesThatItCannotConvert) {
  const auto file = DataFolder() / "file";
  EXPECT_FALSE(CryptoUtil::EncryptFile(file));
  EXPECT_FALSE(std::filesystem::exists(file));
  WriteFile(file, "plain");
  // A plain text is no valid secret, and the failed attempt must leave the file as it was.
  EXPECT_FALSE(CryptoUtil::DecryptFile(file));
  EXPECT_EQ(ReadFile(file), "plain");
  EXPECT_TRUE(CryptoUtil::EncryptFile(file));
  EXPECT_NE(ReadFile(file), "plain");
  // This reads the file without converting it, so DecryptFile still finds a secret afterwards.
  EXPECT_EQ(CryptoUtil::DecryptDataFromFile(file, "test->>"), "plain");
  EXPECT_TRUE(CryptoUtil::DecryptFile(file));
  EXPECT_EQ(ReadFile(file), "plain");
}

}  // namespace
