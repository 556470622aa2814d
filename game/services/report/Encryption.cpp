/*
 * Wraps OpenSSL so that callers pass and receive whole strings of bytes, with no state kept
 * between calls. Check turns a failed step into an exception, and the unique_ptrs free OpenSSL's
 * objects on that way out, too. Run does both directions of AES for texts of any usual length,
 * while Seal takes only a few bytes, such as an AES key.
 */
#include "game/services/report/Encryption.h"
#include <fmt/format.h>
#include <openssl/evp.h>
#include <openssl/rand.h>
#include <openssl/rsa.h>
#include <openssl/x509.h>
#include <memory>
#include <stdexcept>

static const unsigned char* BytesOf(std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); }
static unsigned char* BytesOf(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }

static void Check(bool isFine, const char* problem) { if (!isFine) throw std::runtime_error(problem); }

std::string Encryption::MakeRandomBytes(int count) {
    std::string bytes(std::size_t(count), '\0');
    Check(RAND_bytes(BytesOf(bytes), count) == 1, "this machine has no random numbers");
    return bytes;
}

std::string Encryption::ToBase64(std::string_view bytes) {
    // Every 3 bytes, or the rest of them, become 4 characters: 32 bytes need 44, plus the zero.
    // EVP_EncodeBlock returns 44 without counting the zero, so the resize cuts it off.
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');  // it ends with a zero
    text.resize(std::size_t(EVP_EncodeBlock(BytesOf(text), BytesOf(bytes), int(bytes.size()))));
    return text;
}

std::string Encryption::FromBase64(std::string_view text) {
    std::string bytes(text.size() / 4 * 3, '\0');
    // EVP_DecodeBlock counts padding as bytes: 44 characters give 33, and the loop below drops one
    // for each '=', which leaves 32. It skips white space at the ends, so such a text yields fewer
    // bytes than expected and is refused.
    Check(!text.empty() && EVP_DecodeBlock(BytesOf(bytes), BytesOf(text), int(text.size())) == int(bytes.size()), "this is no Base64");
    for (; text.ends_with('='); text.remove_suffix(1)) bytes.pop_back();
    return bytes;
}

std::string Encryption::ToHex(std::string_view bytes) {
    std::string text;
    for (unsigned char byte : bytes) text += fmt::format("{:02x}", byte);
    return text;
}

static std::string Run(bool encrypts, std::string_view from, std::string_view key, std::string_view iv) {
    // OpenSSL gets bare pointers and reads 32 and 16 bytes from them, whatever the strings hold.
    Check(key.size() == 32 && iv.size() == 16, "the key for reports is missing or malformed");
    std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> cipher(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    // Padding adds 1 to 16 bytes: 20 become 32, and 32 become 48.
    std::string to(from.size() + 16, '\0');
    int length = 0, rest = 0;
    bool isFine = EVP_CipherInit_ex(cipher.get(), EVP_aes_256_cbc(), nullptr, BytesOf(key), BytesOf(iv), encrypts) == 1 &&
                  EVP_CipherUpdate(cipher.get(), BytesOf(to), &length, BytesOf(from), int(from.size())) == 1 &&
                  EVP_CipherFinal_ex(cipher.get(), BytesOf(to) + length, &rest) == 1;
    Check(isFine, "the text does not fit the key");
    to.resize(std::size_t(length + rest));
    return to;
}

std::string Encryption::Encrypt(std::string_view plain, std::string_view key, std::string_view iv) { return Run(true, plain, key, iv); }
std::string Encryption::Decrypt(std::string_view secret, std::string_view key, std::string_view iv) { return Run(false, secret, key, iv); }

std::string Encryption::Seal(std::string_view fewBytes, std::string_view publicKey) {
    const unsigned char* from = BytesOf(publicKey);
    // d2i_PUBKEY moves the pointer it is given, hence the separate variable.
    std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> key(d2i_PUBKEY(nullptr, &from, long(publicKey.size())), EVP_PKEY_free);
    Check(key && EVP_PKEY_is_a(key.get(), "RSA"), "the support's key is no public RSA key");
    std::unique_ptr<EVP_PKEY_CTX, decltype(&EVP_PKEY_CTX_free)> cipher(EVP_PKEY_CTX_new(key.get(), nullptr), EVP_PKEY_CTX_free);
    std::string secret(std::size_t(EVP_PKEY_get_size(key.get())), '\0');
    std::size_t size = secret.size();
    bool isFine = EVP_PKEY_encrypt_init(cipher.get()) == 1 && EVP_PKEY_CTX_set_rsa_padding(cipher.get(), RSA_PKCS1_OAEP_PADDING) == 1 &&
                  EVP_PKEY_CTX_set_rsa_oaep_md(cipher.get(), EVP_sha256()) == 1 &&
                  EVP_PKEY_encrypt(cipher.get(), BytesOf(secret), &size, BytesOf(fewBytes), fewBytes.size()) == 1;
    Check(isFine, "the support's key can't be used");
    return secret;
}
