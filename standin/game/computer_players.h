// The made-up players who fill rankings, the arena, raids and friend lists. Nothing of them is
// saved: each is the same whenever it is asked for.
#pragma once

#include "standin/context.h"

namespace brimhold::standin {

// The p_idx of the first row of ComputerPlayer.tsv; the others follow, then ComputerLord.tsv.
inline constexpr int kFirstComputerPlayer = 9001;

struct ComputerPlayer {
    int p_idx = 0;
    std::string p_user_id;
    std::string p_username;
    int level = 0;  // of its heroes
    ServerSeconds lastLogin = 0;
};

// Those who are met everywhere, the strongest first.
std::vector<ComputerPlayer> computerPlayers(const Context& c);
// The same, followed by the lords who are met only in the war and its guilds.
std::vector<ComputerPlayer> warPlayers(const Context& c);
std::optional<ComputerPlayer> findComputerPlayer(const Context& c, std::string_view nameOrUserId);
// These refuse when there is no such player.
ComputerPlayer computerPlayer(const Context& c, int p_idx);
ComputerPlayer computerPlayerNamed(const Context& c, std::string_view nameOrUserId);

// Its four heroes in arena order with their gear, one formation and, from some level on, a pet.
Account computerAccount(const Context& c, int p_idx);

}  // namespace brimhold::standin
