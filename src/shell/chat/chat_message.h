// A message from the chat server. Which fields it has depends on its type, and none is promised.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "core/numbers.h"
#include "engine/geometry.h"

namespace brimhold {

class Fields;

enum class ChatType : std::uint8_t {
    Talk,  // said in the channel, or whispered
    Raid,
    Announcement,
    Channel,
    Upgrade,
    Craft,
    Arena,
    Other,
};

struct ChatMessage {
    ChatType type = ChatType::Other;
    std::string msg;
    bool hasMsg = false;
    std::optional<Color> color;

    std::optional<std::string> p_username;
    std::optional<Id> p_idx;
    bool fromSystem = false;

    bool announcesPet = false;
    int pet_class = 0;
    std::string pet_name;

    std::optional<std::string> bName;
    std::optional<std::string> fromCh;

    std::optional<std::string> itemName;
    std::optional<int> itemLv;
    std::optional<int> itemClass;
    std::optional<int> itemUpg;
    int quality = 0;

    std::optional<std::string> attName;
    std::optional<int> win;
    std::optional<int> etc;  // a SiegeResult, if the server keeps to them

    std::int64_t receivedAt = 0;  // On the server's clock.

    void fields(Fields& f);
};

}  // namespace brimhold
