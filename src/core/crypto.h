// Digests, Base64 and the cipher of single fields, as the server uses them.
#pragma once

#include <cstddef>
#include <optional>
#include <string>
#include <string_view>

namespace brimhold {

inline constexpr std::size_t kDigestLength = 40;
inline constexpr std::size_t kCipherKeyLength = 32;

// SHA-1 as 40 lower-case hexadecimal digits.
std::string sha1Hex(std::string_view data);

// The digest of `salt` and `data`, followed by `data`: the form of replies and signed files.
std::string withDigest(std::string_view salt, std::string_view data);
// The data of such a text; nothing when its digest is wrong.
std::optional<std::string_view> checkDigest(std::string_view salt, std::string_view signedData);

std::string base64Encode(std::string_view bytes);
// Nothing when the text is not Base64. Line ends are passed over.
std::optional<std::string> base64Decode(std::string_view text);

// AES-256-CBC with the key's 32 bytes as they are, a zero vector and PKCS#7 padding, in Base64.
// An empty text gives an empty text.
std::string aesEncode(std::string_view key, std::string_view text);
// Empty when the text is not Base64 or was not made with this key.
std::string aesDecode(std::string_view key, std::string_view base64);

}  // namespace brimhold
