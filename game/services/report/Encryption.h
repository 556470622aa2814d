// AES-256 in CBC mode with PKCS#7 padding, and the texts that bytes travel as. To read what came out of it:
//   openssl enc -d -aes-256-cbc -a -A -K <key in hex> -iv <iv in hex> -in report.data
#pragma once
#include <string>
#include <string_view>

namespace Encryption {
std::string MakeRandomBytes(int count);  // from a source for secrets
std::string ToBase64(std::string_view bytes);
std::string FromBase64(std::string_view text);  // throws for anything else
std::string ToHex(std::string_view bytes);

// With a key of 32 bytes and a vector of 16; both throw for others, and for a text that was not encrypted with them.
std::string Encrypt(std::string_view plain, std::string_view key, std::string_view iv);
std::string Decrypt(std::string_view secret, std::string_view key, std::string_view iv);

/// Encrypts with RSA, OAEP and SHA-256, so that only the owner of the private key can read it. publicKey holds the
/// bytes of a PEM file's text.
std::string Seal(std::string_view fewBytes, std::string_view publicKey);
}  // namespace Encryption
