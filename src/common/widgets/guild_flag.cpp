/*
 * Draws a guild's flag from a row of the flag table. addGuildFlag looks the row up, has its
 * picture names turned into paths, and lays the pattern over the cloth.
 */
#include "common/widgets/guild_flag.h"

#include <fmt/core.h>

#include "core/storage/files.h"
#include "core/text/text.h"
#include "data/player_data.h"
#include "shell/game.h"

namespace brimhold {
namespace {

// The cloths narrow towards their foot.
constexpr Point kPatternOnCloth{0, -4};

std::string iconPath(const std::vector<std::string>& names, std::size_t index) {
    // A row may name fewer than two pictures. The missing one gets an empty path, which
    // addGuildFlag skips.
    const bool sound = index < names.size() && files::isBareName(names[index]);
    return sound ? fmt::format("images/icon/{}.png", names[index]) : std::string();
}

}  // namespace

const ConquerGuildFlagSpec* findGuildFlag(std::span<const ConquerGuildFlagSpec> flags,
                                          int scgf_idx) {
    // Tries the wanted flag, then flag 1, and at last the first row. 0 is passed over even if a
    // row has that number.
    for (const int wanted : {scgf_idx, 1}) {
        const auto flag = std::ranges::find(flags, wanted, &ConquerGuildFlagSpec::scgf_idx);
        if (wanted != 0 && flag != flags.end()) {
            return &*flag;
        }
    }
    return flags.empty() ? nullptr : &flags.front();
}

GuildFlagArt guildFlagArt(const ConquerGuildFlagSpec& flag) {
    const std::vector<std::string> names = split(flag.img_name, ",");
    return {.cloth = iconPath(names, 0), .pattern = iconPath(names, 1)};
}

Canvas addGuildFlag(const Canvas& parent, Point at, int scgf_idx, GuildFlagOptions options) {
    const Canvas group = parent.group(at);
    group->setScale(options.scale);
    const auto* flag = findGuildFlag(parent.game().data.specs.specConquerGuildFlag(), scgf_idx);
    if (flag == nullptr) {
        return group;
    }
    // Uses the number of the row that was found, so a choice that fell back to flag 1 is named
    // "guild_flag_1".
    group->name = fmt::format("guild_flag_{}", flag->scgf_idx);
    const GuildFlagArt art = guildFlagArt(*flag);
    if (!art.cloth.empty()) {
        group.image(art.cloth);
    }
    if (!art.pattern.empty()) {
        group.image(art.pattern, kPatternOnCloth, {.scale = options.patternScale});
    }
    return group;
}

}  // namespace brimhold
