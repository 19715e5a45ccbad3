/*
 * Builds the JSON object for a notice. wireForm visits the variant, and overload resolution picks
 * the encode function for the kind it holds, so a new kind needs an overload here before it
 * compiles. The item notices share one template, and a siege builds on the arena form.
 */
#include "shell/chat/notices.h"

namespace brimhold {
namespace {

constexpr double kWhisperGrey = 0.51;

Json encode(const ChatLine& line) {
    return Json::object({{"type", "chat"}, {"msg", line.msg}});
}

Json encode(const ChannelRequest& request) {
    return Json::object({{"type", "toCh"}, {"channel", request.channel}});
}

Json encode(const Whisper& whisper) {
    return Json::object({{"type", "whisp"},
                         {"frIdx", whisper.frIdx},
                         {"msg", whisper.msg},
                         {"color", Json::list({kWhisperGrey, kWhisperGrey, kWhisperGrey})}});
}

// Shares the type "chat" with a plain line. The recallType field sets the two apart: ChatMessage
// takes its presence as the sign of a pet.
Json encode(const PetNotice& notice) {
    return Json::object({{"type", "chat"},
                         {"recallType", notice.recallType},
                         {"msg", notice.msg},
                         {"pet_class", notice.pet_class},
                         {"pet_name", notice.pet_name}});
}

Json encode(const RaidNotice& notice) {
    Json receivers = Json::list();
    for (const Id p_idx : notice.frIdxList) {
        // Receivers travel as decimal strings, so 42 becomes "42", as does tarIdx in an arena
        // notice. A whisper's frIdx is passed on as it is.
        receivers.push(std::to_string(p_idx));
    }
    return Json::object(
        {{"type", "raid"}, {"frIdxList", receivers}, {"bName", notice.bName}, {"bLv", ""}});
}

template <class Notice>
Json encodeItem(const char* type, const Notice& notice) {
    return Json::object({{"type", type},
                         {"itemId", notice.itemId},
                         {"itemName", notice.itemName},
                         {"itemLv", notice.itemLv},
                         {"itemClass", notice.itemClass}});
}

Json encode(const UpgradeNotice& notice) {
    return encodeItem("upg", notice).set("itemUpg", notice.itemUpg);
}

Json encode(const CraftNotice& notice) {
    return encodeItem("reci", notice).set("quality", notice.quality);
}

Json encode(const ArenaNotice& notice) {
    return Json::object({{"type", "arena"},
                         {"tarIdx", std::to_string(notice.tarIdx)},
                         {"win", notice.win ? 1 : 0}});
}

Json encode(const SiegeNotice& notice) {
    // Only the target is given, so win keeps its default and goes out as 0. The outcome is in etc,
    // as the number of the enum: CastleTaken is sent as 3.
    return encode(ArenaNotice{.tarIdx = notice.tarIdx}).set("etc", static_cast<int>(notice.etc));
}

}  // namespace

Json wireForm(const ChatNotice& notice) {
    return std::visit([](const auto& kind) { return encode(kind); }, notice);
}

}  // namespace brimhold
