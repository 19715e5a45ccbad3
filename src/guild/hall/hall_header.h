// The hall's left panel: the guild's flag, name, size, introduction and notice.
#pragma once

#include "data/player/guild_record.h"
#include "shell/toolkit/widget.h"

namespace brimhold::guild {

// How one of the guild's two texts is titled, in the hall and in its editor.
struct TextTitle {
    TextId label;
    Fill fill;
    std::string_view band;
};

TextTitle introTitle();
TextTitle noticeTitle();
void addTextTitle(const Canvas& parent, Point at, const TextTitle& title, float size);

// Without these actions the panel has no buttons.
struct HeaderActions {
    Action changeFlag;
    Action editIntro;
    Action editNotice;
};

class HallHeader : public Widget {
public:
    HallHeader(Game& game, int member_max_cnt, HeaderActions actions);

    void show(const GuildInfo& guild);

private:
    void addText(float top, const TextTitle& title, const std::string& text, std::string textName);
    void addButton(std::string_view picture, Point at, Action action, std::string buttonName);

    int member_max_cnt_;
    Canvas content_;
};

}  // namespace brimhold::guild
