// The hall's left panel: the guild's flag, name, size, introduction and notice.
#pragma once

#include "data/player/guild_record.h"
#include "shell/toolkit/canvas.h"

namespace brimhold::guild {

// What sets the guild's two texts apart, in the hall, in their editor and on their way.
struct GuildText {
    std::string GuildInfo::*text;
    TextId title;
    Fill fill;
    std::string_view band;
    std::string_view operation;
    std::string_view field;
    std::string_view editor;
    TextId changed;
};

extern const GuildText kIntroduction;
extern const GuildText kNotice;

void addTextTitle(const Canvas& parent, Point at, const GuildText& subject, float size);

// Without these actions the panel has no buttons.
struct HeaderActions {
    Action changeFlag;
    std::function<void(const GuildText&)> editText;
};

void addHallHeader(const Canvas& parent, const GuildInfo& guild, int member_max_cnt,
                   const HeaderActions& actions);

}  // namespace brimhold::guild
