/*
 * Compares digests, the cipher and Base64 with values from the command-line tools named below,
 * then feeds them damaged input. A failed checkDigest or base64Decode gives an empty optional,
 * whereas a failed aesDecode gives an empty string, the same as for an empty text.
 */
#include "core/crypto.h"

#include <gtest/gtest.h>

namespace brimhold {
namespace {

// AES-256 needs exactly these 32 bytes.
constexpr std::string_view kKey = "0123456789abcdefghijklmnopqrstuv";

// printf TEXT | sha1sum
TEST(Digest, AgreesWithSha1sum) {
    EXPECT_EQ(sha1Hex(""), "da39a3ee5e6b4b0d3255bfef95601890afd80709");
    // The length is given because a string_view made from the bare literal would end at the zero
    // byte.
    EXPECT_EQ(sha1Hex(std::string_view("a\0b", 3)), "4a3dec2d1f8245280855c42db0ee4239f917fdb8");
    EXPECT_EQ(withDigest("salt", "{}"), "9b7d9e707869161d64fff0873b12902aaa4bac47{}");
}

TEST(Digest, RefusesWhatIsShortAlteredOrSaltedOtherwise) {
    const std::string sound = withDigest("salt", "{}");
    EXPECT_EQ(checkDigest("salt", sound), "{}");
    EXPECT_FALSE(checkDigest("pepper", sound));
    EXPECT_FALSE(checkDigest("salt", sound + ' '));
    // A SHA-1 digest in hex takes 40 characters, so 39 cannot hold even that.
    EXPECT_FALSE(checkDigest("salt", sound.substr(0, 39)));
}

// printf TEXT | openssl enc -aes-256-cbc -K HEX_OF_KEY -iv 0 -base64 -A
TEST(Cipher, AgreesWithOpenssl) {
    const std::pair<std::string_view, std::string_view> cases[] = {
        {"http://example.org/me.png", "qucS7notw/e65LwkKJ32N0wrenMQ5Ip3XLAipcQasiE="},
        {"exactly 16 bytes", "htZxoF6E+61BWYSTjsT+/6FD53N6MUbv94We4KeezhU="},
        {"", ""},
    };
    // A text of exactly 16 bytes grows to two blocks, as the padding needs one of its own. An
    // empty text stays empty and gets no padding block.
    for (const auto& [plain, encoded] : cases) {
        EXPECT_EQ(aesEncode(kKey, plain), encoded);
        EXPECT_EQ(aesDecode(kKey, encoded), plain);
    }
}

TEST(Cipher, GivesNothingForWhatItDidNotMake) {
    EXPECT_EQ(aesDecode(kKey, "not Base64!"), "");
    // This is sound Base64, but its three bytes are not a whole cipher block.
    EXPECT_EQ(aesDecode(kKey, "YWJj"), "");
    EXPECT_EQ(aesDecode(std::string(32, 'x'), aesEncode(kKey, "secret")), "");
}

TEST(Base64, HandlesEveryPaddingAndRefusesMalformedText) {
    for (const auto& [bytes, text] :
         {std::pair{"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}}) {
        EXPECT_EQ(base64Encode(bytes), text);
        EXPECT_EQ(base64Decode(text), bytes);
    }
    EXPECT_EQ(base64Decode("Zm9v\r\nZg==\n"), "foof");
    for (const char* text : {"Zg", "Z=g=", "====", "Zm9*", "="}) {
        EXPECT_FALSE(base64Decode(text)) << text;
    }
}

}  // namespace
}  // namespace brimhold
