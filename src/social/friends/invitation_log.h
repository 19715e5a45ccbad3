// The stored copy of whom the player has invited, and when they may be invited again.
#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>

#include "core/fields.h"

namespace brimhold {
class PlayerData;
}

namespace brimhold::social {

// All times are seconds of the server's clock.
struct InvitationLog {
    std::int64_t lastUpdate = 0;
    std::map<std::string, std::int64_t> logs;  // the end of the cooldown, by platform id

    void fields(Fields& f);
};

// Nothing when the file is missing, altered or incomplete.
std::optional<InvitationLog> readInvitationLog(PlayerData& data);
void writeInvitationLog(PlayerData& data, const InvitationLog& log);

}  // namespace brimhold::social
