/*
 * Reads a server message into one flat record, whatever its type. Plain fields go straight to
 * their members, while type, class, recallType and color pass through locals from which the
 * members that screens need are derived.
 */
#include "shell/chat/chat_message.h"

#include <algorithm>
#include <array>

#include "core/fields.h"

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

ChatType typeOf(const std::string& type) {
    // The match is exact. Both "chat" and "whisp" give Talk, and an unknown name gives Other
    // instead of failing.
    const auto found = std::ranges::find(kTypes, type, &decltype(kTypes)::value_type::first);
    return found == kTypes.end() ? ChatType::Other : found->second;
}

Color colorOf(const std::vector<double>& parts) {
    const auto part = [&parts](std::size_t i) {
        // Parts are clamped to 0 to 1, and absent ones count as 1: [0.51, 2] becomes 0.51, 1, 1.
        return i < parts.size() ? static_cast<float>(std::clamp(parts[i], 0.0, 1.0)) : 1;
    };
    return {part(0), part(1), part(2)};
}

}  // namespace

void ChatMessage::fields(Fields& f) {
    std::string typeName;
    int senderClass = 0;
    std::optional<std::string> recallType;
    std::vector<double> colorParts;
    f("type", typeName);
    f("class", senderClass);
    f("recallType", recallType);
    f("color", colorParts);
    BRIMHOLD_EACH_FIELD(f, msg, p_username, p_idx, pet_class, pet_name, bName, fromCh, itemName,
                        itemLv, itemClass, itemUpg, quality, attName, win, etc)
    type = typeOf(typeName);
    // Tells a message with an empty text from one without the field.
    hasMsg = f.has("msg");
    fromSystem = senderClass == kSystemClass;
    announcesPet = recallType.has_value();
    // An empty list leaves the color unset, rather than white.
    if (!colorParts.empty()) {
        color = colorOf(colorParts);
    }
}

}  // namespace brimhold
