/*
 * Wraps OpenSSL's SHA-1, Base64 and AES for strings that hold raw bytes. withDigest puts a digest
 * in front of its data, and checkDigest computes it again and takes it off. aesEncode runs the
 * cipher first and then Base64; aesDecode goes the other way. Failures come back as an empty
 * string or as nothing, not as exceptions, so a caller of the AES pair cannot tell a failure from
 * an empty text.
 */
#include "core/crypto.h"

#include <fmt/format.h>
#include <fmt/ranges.h>
#include <openssl/evp.h>
#include <openssl/sha.h>

#include <algorithm>
#include <array>
#include <memory>

namespace brimhold {
namespace {

constexpr std::size_t kBlockLength = 16;

const unsigned char* bytesOf(std::string_view text) {
    return reinterpret_cast<const unsigned char*>(text.data());
}

unsigned char* bufferOf(std::string& text) {
    return reinterpret_cast<unsigned char*>(text.data());
}

int lengthOf(std::string_view text) {
    return static_cast<int>(text.size());
}

enum class Direction { Decrypt = 0, Encrypt = 1 };

// Empty when the key or the padding is wrong.
std::string runCipher(Direction direction, std::string_view key, std::string_view input) {
    // Padding would turn an empty input into a full block of 16 bytes, so it is turned away here
    // to stay empty.
    if (key.size() != kCipherKeyLength || input.empty()) {
        return {};
    }
    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(
        EVP_CIPHER_CTX_new(), &EVP_CIPHER_CTX_free);
    constexpr std::array<unsigned char, kBlockLength> kZeroVector{};
    // Padding adds 1 to 16 bytes, so the output may outgrow the input by a whole block.
    std::string output(input.size() + kBlockLength, '\0');
    int body = 0;
    int tail = 0;
    // The chain stops at the first step that fails. For 20 bytes to encrypt, the update writes 16
    // and the final step 16 more behind them, 32 in all. When decrypting, the final step is the
    // one that checks the padding.
    const bool done = context &&
                      EVP_CipherInit_ex(context.get(), EVP_aes_256_cbc(), nullptr, bytesOf(key),
                                        kZeroVector.data(), static_cast<int>(direction)) == 1 &&
                      EVP_CipherUpdate(context.get(), bufferOf(output), &body, bytesOf(input),
                                       lengthOf(input)) == 1 &&
                      EVP_CipherFinal_ex(context.get(), bufferOf(output) + body, &tail) == 1;
    output.resize(done ? body + tail : 0);
    return output;
}

}  // namespace

std::string sha1Hex(std::string_view data) {
    std::array<unsigned char, SHA_DIGEST_LENGTH> digest{};
    SHA1(bytesOf(data), data.size(), digest.data());
    // Two digits for each of the 20 bytes, with leading zeros kept, make up the 40 of
    // kDigestLength.
    return fmt::format("{:02x}", fmt::join(digest, ""));
}

std::string withDigest(std::string_view salt, std::string_view data) {
    return sha1Hex(std::string(salt).append(data)).append(data);
}

std::optional<std::string_view> checkDigest(std::string_view salt, std::string_view signedData) {
    // substr would throw on a shorter text. One of exactly 40 letters passes on to the comparison
    // with empty data.
    if (signedData.size() < kDigestLength) {
        return std::nullopt;
    }
    const std::string_view data = signedData.substr(kDigestLength);
    if (!signedData.starts_with(sha1Hex(std::string(salt).append(data)))) {
        return std::nullopt;
    }
    // This is a view into signedData, which must outlive it.
    return data;
}

std::string base64Encode(std::string_view bytes) {
    // Each group of up to 3 bytes takes 4 digits, and EVP_EncodeBlock ends them with a zero byte.
    // 4 bytes need 8 + 1; the resize then cuts the zero off.
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');
    text.resize(EVP_EncodeBlock(bufferOf(text), bytesOf(bytes), lengthOf(bytes)));
    return text;
}

std::optional<std::string> base64Decode(std::string_view text) {
    std::string digits(text);
    std::erase_if(digits, [](char byte) { return byte == '\r' || byte == '\n'; });
    // Without any '=', find gives npos, and min turns that into a padding of 0.
    const std::size_t firstPad = std::min(digits.find('='), digits.size());
    const std::size_t padding = digits.size() - firstPad;
    if (padding > 2 || digits.find_first_not_of('=', firstPad) != std::string::npos) {
        return std::nullopt;
    }
    std::string bytes(digits.size(), '\0');
    // OpenSSL counts the padding as bytes.
    const int length = EVP_DecodeBlock(bufferOf(bytes), bytesOf(digits), lengthOf(digits));
    // "TQ==" decodes to 3 bytes, of which 2 are padding, so 1 remains. An error gives -1, which is
    // below any padding.
    if (length < static_cast<int>(padding)) {
        return std::nullopt;
    }
    bytes.resize(static_cast<std::size_t>(length) - padding);
    return bytes;
}

std::string aesEncode(std::string_view key, std::string_view text) {
    return base64Encode(runCipher(Direction::Encrypt, key, text));
}

std::string aesDecode(std::string_view key, std::string_view base64) {
    // A text that is not Base64 becomes an empty input, which runCipher answers with an empty
    // text.
    return runCipher(Direction::Decrypt, key, base64Decode(base64).value_or(""));
}

}  // namespace brimhold
