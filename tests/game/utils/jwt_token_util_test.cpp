/*
 * Signs tokens with fresh keys and checks which of them JWTTokenUtil opens. An Issuer encodes
 * header and payload, signs them with its key and gives out the public half as PEM; DecodePayload
 * takes the token and that text and fills a Player, or answers nothing. The refused tokens differ
 * from a good one in signer, expiry, header or form.
 */
#include "game/utils/jwt_token_util.h"

#include <gtest/gtest.h>
#include <openssl/ec.h>
#include <openssl/pem.h>

#include <ctime>

#include "engine/storage/encoding.h"

namespace {

struct Player {
  std::string name;
  void Describe(Members& m) { m("name", name); }
};

/// Signs tokens as a service does.
class Issuer {
 public:
  // The issuer owns the key and frees it. Another curve can be named to get a key that is well
  // formed but does not suit ES256.
  explicit Issuer(const char* curve = "P-256") : m_key(EVP_EC_gen(curve)) {}
  ~Issuer() { EVP_PKEY_free(m_key); }

  std::string PublicKey() const {
    BIO* text = BIO_new(BIO_s_mem());
    PEM_write_bio_PUBKEY(text, m_key);
    char* data = nullptr;
    const long size = BIO_get_mem_data(text, &data);
    // The data still belong to the BIO, so they are copied before it is freed.
    std::string pem(data, static_cast<size_t>(size));
    BIO_free(text);
    return pem;
  }
  std::string Token(const std::string& payload, const std::string& header = R"({"alg":"ES256","typ":"JWT"})") const {
    // The signature covers the encoded text with its dot, not the JSON itself.
    const std::string text = ForUrl(header) + "." + ForUrl(payload);
    return text + "." + ForUrl(Signature(text));
  }

 private:
  static std::string ForUrl(const std::string& bytes) {
    std::string text = ToBase64(bytes);
    // The URL form of Base64 has no padding and uses '-' and '_' for '+' and '/'.
    std::erase(text, '=');
    for (char& sign : text) sign = sign == '+' ? '-' : sign == '/' ? '_' : sign;
    return text;
  }
  std::string Signature(const std::string& text) const {
    unsigned char encoded[256];
    // Goes in as the room in the buffer and comes back as the length of the signature.
    size_t size = sizeof(encoded);
    EVP_MD_CTX* context = EVP_MD_CTX_new();
    EVP_DigestSignInit(context, nullptr, EVP_sha256(), nullptr, m_key);
    EVP_DigestSign(context, encoded, &size, reinterpret_cast<const unsigned char*>(text.data()), text.size());
    EVP_MD_CTX_free(context);
    const unsigned char* in = encoded;
    // OpenSSL gives the signature as DER, but a token carries its two numbers as 32 bytes each.
    // Padding keeps a shorter number in its place. The call moves the pointer it gets, so it is
    // given a copy.
    ECDSA_SIG* numbers = d2i_ECDSA_SIG(nullptr, &in, static_cast<long>(size));
    std::string signature(64, '\0');
    BN_bn2binpad(ECDSA_SIG_get0_r(numbers), reinterpret_cast<unsigned char*>(signature.data()), 32);
    BN_bn2binpad(ECDSA_SIG_get0_s(numbers), reinterpret_cast<unsigned char*>(signature.data()) + 32, 32);
    ECDSA_SIG_free(numbers);
    return signature;
  }

  EVP_PKEY* m_key;
};

TEST(JWTTokenUtil, OpensOnlyWhatIsSignedAndStillValid) {
  const Issuer issuer, other;
  const std::string key = issuer.PublicKey();
  // The lifetime is in seconds from now, so 0 makes a token that has already expired when it is
  // opened.
  const auto payload = [](int64_t lifetime) {
    return fmt::format(R"({{"name":"Zeus","exp":{}}})", std::time(nullptr) + lifetime);
  };
  const std::string token = issuer.Token(payload(60));
  const auto player = JWTTokenUtil::DecodePayload<Player>(token, key);
  ASSERT_TRUE(player);
  EXPECT_EQ(player->name, "Zeus");

  std::string changed = token;
  // Changes the third character of the payload from 'J' to 'K'. That is still valid Base64, so the
  // signature is what no longer fits.
  changed[changed.find('.') + 3] ^= 1;
  for (const std::string& wrong :
       {other.Token(payload(60)), issuer.Token(payload(0)), issuer.Token(R"({"name":"Zeus"})"), changed, token + ".",
        issuer.Token(payload(60), R"({"alg":"es256"})"), issuer.Token(payload(60), R"({"alg":"none"})"),
        std::string("a.b.c"), std::string()}) {
    EXPECT_FALSE(JWTTokenUtil::DecodePayload<Player>(wrong, key)) << wrong;
  }
  EXPECT_FALSE(JWTTokenUtil::VerifySignature(token, "no key"));
  // This key also has 256 bits, but ES256 is bound to the curve P-256.
  EXPECT_FALSE(JWTTokenUtil::VerifySignature(token, Issuer("secp256k1").PublicKey()));
}

}  // namespace
