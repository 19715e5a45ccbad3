/*
 * Stores one invitation log per player as a JSON file, converting the struct to JSON on writing
 * and back on reading.
 */
#include "social/friends/invitation_log.h"

#include "core/storage/signed_files.h"
#include "data/player_data.h"

namespace brimhold::social {
namespace {

// The player's id is part of the name, so accounts on the same device keep separate cooldowns.
std::string fileName(const PlayerData& data) {
    return "ruvozInviteLog:" + data.player->p_user_id;
}

}  // namespace

void InvitationLog::fields(Fields& f) {
    f.required("lastUpdate", lastUpdate);
    f.required("logs", logs);
}

std::optional<InvitationLog> readInvitationLog(PlayerData& data) {
    return fromJson<std::optional<InvitationLog>>(data.files().readJson(fileName(data)),
                                                  Place("the invitation log"));
}

void writeInvitationLog(PlayerData& data, const InvitationLog& log) {
    data.files().writeJson(fileName(data), toJson(log));
}

}  // namespace brimhold::social
