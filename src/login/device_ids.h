// The forms in which the device's id becomes an account's id.
#pragma once

#include <string>
#include <string_view>

namespace brimhold::login {

// The first third of the id, in pairs of hexadecimal digits, and what is left over when the id is
// cut into sixes, each written in decimal. A piece that is not hexadecimal counts as 0.
std::string guestUserId(std::string_view deviceId);

// The whole id as one number with 14 significant digits: the messenger edition's form. An id that
// is not hexadecimal stays as it is.
std::string numericDeviceId(std::string_view deviceId);

}  // namespace brimhold::login
