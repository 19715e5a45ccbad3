// What the client can say to the chat server. Hand any of these to `game.chat.send`.
#pragma once

#include <array>
#include <string>
#include <variant>
#include <vector>

#include "core/fields.h"

namespace brimhold {

struct ChatLine {
    static constexpr auto kType = "chat";

    std::string msg;
    BRIMHOLD_FIELDS(msg)
};

struct ChannelRequest {
    static constexpr auto kType = "toCh";

    int channel = 0;
    BRIMHOLD_FIELDS(channel)
};

// A word to one friend, shown in grey.
struct Whisper {
    static constexpr auto kType = "whisp";

    Id frIdx = 0;
    std::string msg;
    std::array<double, 3> color{0.51, 0.51, 0.51};
    BRIMHOLD_FIELDS(frIdx, msg, color)
};

// A rare pet was summoned or fused.
struct PetNotice {
    static constexpr auto kType = "chat";

    int recallType = 0;  // the pet's pet_index
    std::string msg;     // the finished sentence for the ticker, without the player's name
    int pet_class = 0;
    std::string pet_name;
    BRIMHOLD_FIELDS(recallType, msg, pet_class, pet_name)
};

// A raid boss came out. Chat::announceRaid fills in who is told.
struct RaidNotice {
    static constexpr auto kType = "raid";

    std::vector<std::string> frIdxList;
    std::string bName;
    std::string bLv;  // always empty
    BRIMHOLD_FIELDS(frIdxList, bName, bLv)
};

// An item was enhanced to a high level.
struct UpgradeNotice {
    static constexpr auto kType = "upg";

    Id itemId = 0;
    std::string itemName;
    int itemLv = 0;
    int itemClass = 0;
    int itemUpg = 0;
    BRIMHOLD_FIELDS(itemId, itemName, itemLv, itemClass, itemUpg)
};

// A fine item was crafted.
struct CraftNotice {
    static constexpr auto kType = "reci";

    Id itemId = 0;
    std::string itemName;
    int itemLv = 0;
    int itemClass = 0;
    int quality = 0;
    BRIMHOLD_FIELDS(itemId, itemName, itemLv, itemClass, quality)
};

enum class SiegeResult : std::uint8_t { Failed = 1, WallLowered = 2, CastleTaken = 3 };

// Tells the opponent how an arena battle ended, or a castle's owner how a siege did.
struct ArenaNotice {
    static constexpr auto kType = "arena";

    Id tarIdx = 0;
    int win = 0;  // 1 when the sender won an arena battle
    std::optional<SiegeResult> etc;

    void fields(Fields& f) {
        std::string target = std::to_string(tarIdx);
        f("tarIdx", target);
        BRIMHOLD_EACH_FIELD(f, win, etc)
    }
};

using ChatNotice = std::variant<ChatLine, ChannelRequest, Whisper, PetNotice, RaidNotice,
                                UpgradeNotice, CraftNotice, ArenaNotice>;

}  // namespace brimhold
