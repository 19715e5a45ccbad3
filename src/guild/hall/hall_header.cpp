#include "guild/hall/hall_header.h"

#include <fmt/core.h>

#include "common/widgets/guild_flag.h"
#include "shell/language/texts.h"
#include "shell/toolkit/text_styles.h"
#include "texts/guild.h"

namespace brimhold::guild {
namespace {

namespace words = text::guild;

constexpr Box kPanel{32, 132, 312, 606};
constexpr float kMiddle = kPanel.center().x;
constexpr Point kFlag{kMiddle, 192};
constexpr float kFlagScale = 1.1F;
constexpr Point kFlagButton{kMiddle + 76, 216};
constexpr Point kName{kMiddle, 262};
constexpr Point kCount{kMiddle, 291};

constexpr float kIntroTop = 326;
constexpr float kNoticeTop = 472;
constexpr float kEditButtonX = kPanel.right - 30;
// From the middle of a text's title.
constexpr float kTextBelowTitle = 22;
constexpr float kPlaceholderBelowTitle = 40;
constexpr Size kTextSize{248, 104};

}  // namespace

TextTitle introTitle() {
    return {
        words::kIntroduction, {Color::hex(0x5ff0e0), kWhite}, "images/layer/band_guild_intro.png"};
}

TextTitle noticeTitle() {
    return {words::kNotice, {palette::kGold, kWhite}, "images/layer/band_guild_notice.png"};
}

void addTextTitle(const Canvas& parent, Point at, const TextTitle& title, float size) {
    // The band is drawn for the hall's labels.
    parent.image(title.band, at, {.scale = size / text_size::kBody});
    parent.text(title.label, at, {.size = size, .bold = true, .fill = title.fill, .outline = 2});
}

HallHeader::HallHeader(Game& game, int member_max_cnt, HeaderActions actions)
    : Widget(game), member_max_cnt_(member_max_cnt) {
    name = "header";
    canvas().image("images/layer/win_guild_header.png", kPanel.center());
    content_ = canvas().group();
    addButton("images/button/button_flag_change.png", kFlagButton, std::move(actions.changeFlag),
              "change_flag");
    addButton("images/button/button_guild_edit.png", {kEditButtonX, kIntroTop},
              std::move(actions.editIntro), "edit_intro");
    addButton("images/button/button_guild_edit.png", {kEditButtonX, kNoticeTop},
              std::move(actions.editNotice), "edit_notice");
}

void HallHeader::show(const GuildInfo& guild) {
    content_->removeChildren();
    addGuildFlag(content_, kFlag, guild.scgf_idx, {.scale = kFlagScale});
    content_.text(guild.ucg_name, kName,
                  {.size = text_size::kHeading,
                   .bold = true,
                   .fill = palette::kGoldGradient,
                   .maxWidth = kTextSize.width,
                   .outline = 2,
                   .systemFont = true,
                   .name = "guild_name"});
    content_.text(
        fmt::format("{}{}/{}", game_.texts(words::kMemberCount), guild.member_cnt, member_max_cnt_),
        kCount, {.size = text_size::kLabel, .fill = palette::kCream, .name = "member_count"});
    addText(kIntroTop, introTitle(), guild.ucg_intro, "intro");
    addText(kNoticeTop, noticeTitle(), guild.ucg_notice, "notice");
}

void HallHeader::addText(float top, const TextTitle& title, const std::string& text,
                         std::string textName) {
    addTextTitle(content_, {kMiddle, top}, title, text_size::kBody);
    const auto label = content_.text(text, {kMiddle, top + kTextBelowTitle},
                                     {.size = text_size::kLabel,
                                      .fill = palette::kCream,
                                      .width = kTextSize.width,
                                      .fromTop = true,
                                      .systemFont = true,
                                      .name = std::move(textName)});
    limitHeight(*label, kTextSize.height);
    if (text.empty()) {
        content_.image("images/icon/text_guild_blank.png", {kMiddle, top + kPlaceholderBelowTitle});
    }
}

void HallHeader::addButton(std::string_view picture, Point at, Action action,
                           std::string buttonName) {
    if (action) {
        canvas().imageButton(picture, at, std::move(action), {.name = std::move(buttonName)});
    }
}

}  // namespace brimhold::guild
