/*
 * Turns a device id into the digits of an account id. Both functions read hexadecimal through
 * readHex, which yields nothing for text that is empty or holds any other character; guestUserId
 * then writes 0, while numericDeviceId hands back its input.
 */
#include "login/device_ids.h"

#include <cstdlib>
#include <optional>

#include "core/numbers.h"

namespace brimhold::login {
namespace {

constexpr std::size_t kGroupLength = 6;
constexpr std::size_t kPairLength = 2;

// The digits are checked first because strtod alone would stop at a bad one and return what came
// before it.
std::optional<double> readHex(std::string_view digits) {
    if (digits.empty() || digits.find_first_not_of("0123456789abcdefABCDEF") != digits.npos) {
        return std::nullopt;
    }
    return std::strtod(("0x" + std::string(digits)).c_str(), nullptr);
}

}  // namespace

std::string guestUserId(std::string_view deviceId) {
    std::string id;
    // For "0a1b2c3d", 8 / 6 gives one pair, 0a = 10, and the rest of two gives 3d = 61, so the id
    // is "1061". A single leftover digit is dropped.
    for (std::size_t i = 0; i < deviceId.size() / kGroupLength; ++i) {
        id += numberText(readHex(deviceId.substr(i * kPairLength, kPairLength)).value_or(0));
    }
    const std::size_t rest = deviceId.size() % kGroupLength;
    if (rest >= kPairLength) {
        id += numberText(readHex(deviceId.substr(deviceId.size() - rest)).value_or(0));
    }
    return id;
}

std::string numericDeviceId(std::string_view deviceId) {
    const std::optional<double> number = readHex(deviceId);
    return number ? numberText(*number) : std::string(deviceId);
}

}  // namespace brimhold::login
