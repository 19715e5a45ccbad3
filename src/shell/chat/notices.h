// What the client can say to the chat server. Hand any of these to `game.chat.send`.
#pragma once

#include <cstdint>
#include <string>
#include <variant>
#include <vector>

#include "core/json.h"

namespace brimhold {

struct ChatLine {
    std::string msg;
};

struct ChannelRequest {
    int channel = 0;
};

// A word to one friend, shown in grey.
struct Whisper {
    std::int64_t frIdx = 0;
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
    std::vector<std::int64_t> frIdxList;
    std::string bName;
};

// An item was enhanced to a high level.
struct UpgradeNotice {
    int itemId = 0;
    std::string itemName;
    int itemLv = 0;
    int itemClass = 0;
    int itemUpg = 0;
};

// A fine item was crafted.
struct CraftNotice {
    int itemId = 0;
    std::string itemName;
    int itemLv = 0;
    int itemClass = 0;
    int quality = 0;
};

// Tells the opponent how an arena battle ended.
struct ArenaNotice {
    std::int64_t tarIdx = 0;
    bool win = false;  // the sender won
};

enum class SiegeResult : std::uint8_t { Failed = 1, WallLowered = 2, CastleTaken = 3 };

// Tells a castle's owner how a siege ended.
struct SiegeNotice {
    std::int64_t tarIdx = 0;
    SiegeResult etc = SiegeResult::Failed;
};

using ChatNotice = std::variant<ChatLine, ChannelRequest, Whisper, PetNotice, RaidNotice,
                                UpgradeNotice, CraftNotice, ArenaNotice, SiegeNotice>;

Json wireForm(const ChatNotice& notice);

}  // namespace brimhold
