#include "shell/chat/chat_message.h"

#include <algorithm>
#include <array>

#include "core/json.h"

namespace brimhold {
namespace {

constexpr int kSystemClass = 666;

constexpr std::array<std::pair<std::string_view, ChatType>, 8> kTypes{{
    {"chat", ChatType::Talk},
    {"whisp", ChatType::Talk},
    {"raid", ChatType::Raid},
    {"noti", ChatType::Announcement},
    {"chan", ChatType::Channel},
    {"upg", ChatType::Upgrade},
    {"reci", ChatType::Craft},
    {"arena", ChatType::Arena},
}};

ChatType typeOf(const Json& type) {
    for (const auto& [name, kind] : kTypes) {
        if (name == type.text()) {
            return kind;
        }
    }
    return ChatType::Other;
}

std::optional<std::string> textIn(const Json& value) {
    return value.isNull() ? std::nullopt : std::optional(value.asText());
}

std::optional<int> numberIn(const Json& value) {
    return value.isNull() ? std::nullopt : std::optional(value.asInt());
}

std::optional<Color> colorIn(const Json& value) {
    if (!value.isList()) {
        return std::nullopt;
    }
    const auto part = [&](int index) {
        return static_cast<float>(std::clamp(value[index].asDouble(1), 0.0, 1.0));
    };
    return Color{part(0), part(1), part(2)};
}

}  // namespace

ChatMessage readChatMessage(const Json& json) {
    return {.type = typeOf(json["type"]),
            .msg = json["msg"].asText(),
            .hasMsg = json.has("msg"),
            .color = colorIn(json["color"]),
            .p_username = textIn(json["p_username"]),
            .p_idx = json["p_idx"].integer(),
            .fromSystem = json["class"].asInt() == kSystemClass,
            .announcesPet = json.has("recallType"),
            .pet_class = json["pet_class"].asInt(),
            .pet_name = json["pet_name"].asText(),
            .bName = textIn(json["bName"]),
            .fromCh = textIn(json["fromCh"]),
            .itemName = textIn(json["itemName"]),
            .itemLv = numberIn(json["itemLv"]),
            .itemClass = numberIn(json["itemClass"]),
            .itemUpg = numberIn(json["itemUpg"]),
            .quality = json["quality"].asInt(),
            .attName = textIn(json["attName"]),
            .win = numberIn(json["win"]),
            .etc = numberIn(json["etc"])};
}

}  // namespace brimhold
