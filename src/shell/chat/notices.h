// What the client can say to the chat server. Hand any of these to `game.chat.send`.
#pragma once

#include <cstdint>
#include <string>
#include <variant>
#include <vector>

#include "core/json.h"
#include "core/numbers.h"

namespace brimhold {

struct ChatLine {
    std::string msg;
};

struct ChannelRequest {
    int channel = 0;
};

// A word to one friend, shown in grey.
struct Whisper {
    Id frIdx = 0;
    std::string msg;
};

// A rare pet was summoned or fused.
struct PetNotice {
    int recallType = 0;  // the pet's pet_index
    std::string msg;     // the finished sentence for the ticker, without the player's name
    int pet_class = 0;
    std::string pet_name;
};

// A raid boss came out. Chat::announceRaid fills in who is told.
struct RaidNotice {
    std::vector<Id> frIdxList;
    std::string bName;
};

// An item was enhanced to a high level.
struct UpgradeNotice {
    Id itemId = 0;
    std::string itemName;
    int itemLv = 0;
    int itemClass = 0;
    int itemUpg = 0;
};

// A fine item was crafted.
struct CraftNotice {
    Id itemId = 0;
    std::string itemName;
    int itemLv = 0;
    int itemClass = 0;
    int quality = 0;
};

// Tells the opponent how an arena battle ended.
struct ArenaNotice {
    Id tarIdx = 0;
    bool win = false;  // the sender won
};

enum class SiegeResult : std::uint8_t { Failed = 1, WallLowered = 2, CastleTaken = 3 };

// Tells a castle's owner how a siege ended.
struct SiegeNotice {
    Id tarIdx = 0;
    SiegeResult etc = SiegeResult::Failed;
};

using ChatNotice = std::variant<ChatLine, ChannelRequest, Whisper, PetNotice, RaidNotice,
                                UpgradeNotice, CraftNotice, ArenaNotice, SiegeNotice>;

Json wireForm(const ChatNotice& notice);

}  // namespace brimhold
