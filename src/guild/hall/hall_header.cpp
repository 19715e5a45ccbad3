/*
 * Draws the left panel of the hall from a guild's data and defines the two texts, introduction and
 * notice, that it shows. Each text is described by one GuildText, whose member pointer picks the
 * string out of the guild, so addText() serves both without telling them apart. The caller decides
 * by the actions it passes whether the panel can be edited. Nothing is kept here between calls: a
 * change shows only when the panel is drawn again.
 */
#include "guild/hall/hall_header.h"

#include <fmt/core.h>

#include "common/widgets/guild_flag.h"
#include "shell/game.h"
#include "shell/language/texts.h"
#include "shell/toolkit/text_styles.h"
#include "texts/guild.h"

namespace brimhold::guild {
namespace {

namespace words = text::guild;

constexpr Box kPanel{32, 132, 312, 606};
// Halfway between 32 and 312, so 172; everything centred in the panel hangs on it.
constexpr float kMiddle = kPanel.center().x;
constexpr Point kFlag{kMiddle, 192};
constexpr float kFlagScale = 1.1F;
constexpr Point kFlagButton{kMiddle + 76, 216};
constexpr Point kName{kMiddle, 262};
constexpr Point kCount{kMiddle, 291};

constexpr Point kIntroTitle{kMiddle, 326};
constexpr Point kNoticeTitle{kMiddle, 472};
constexpr float kEditButtonX = kPanel.right - 30;
// From the middle of a text's title.
constexpr float kTextBelowTitle = 22;
constexpr float kPlaceholderBelowTitle = 40;
// The width leaves 16 free on each side of the 280 wide panel. The height keeps the texts apart:
// the introduction starts at 326 + 22 = 348 and ends by 452, above the notice's title at 472, and
// the notice ends by 598, within the panel's 606.
constexpr Size kTextSize{248, 104};

void addText(const Canvas& panel, Point at, const GuildText& subject, const GuildInfo& guild,
             const HeaderActions& actions) {
    addTextTitle(panel, at, subject, text_size::kBody);
    const std::string& text = guild.*subject.text;
    const auto label = panel.text(text, at + Point{0, kTextBelowTitle},
                                  {.size = text_size::kLabel,
                                   .fill = palette::kCream,
                                   .width = kTextSize.width,
                                   .fromTop = true,
                                   .systemFont = true,
                                   .name = std::string(subject.field)});
    limitHeight(*label, kTextSize.height);
    // The label is made even for an empty text, so it can still be found by its name; the picture
    // is added in its place on screen.
    if (text.empty()) {
        panel.image("images/icon/text_guild_blank.png", at + Point{0, kPlaceholderBelowTitle});
    }
    // `edit` is copied because the button outlives this call. `subject` is held by reference, so
    // it must be an object that lasts, as kIntroduction and kNotice do.
    if (actions.editText) {
        panel.imageButton("images/button/button_guild_edit.png", {kEditButtonX, at.y},
                          [edit = actions.editText, &subject] { edit(subject); },
                          {.name = fmt::format("edit_{}", subject.field)});
    }
}

}  // namespace

// `field` also forms the names of the widgets: "intro" for the label and "edit_intro" for its
// button.
const GuildText kIntroduction{.text = &GuildInfo::ucg_intro,
                              .title = words::kIntroduction,
                              .fill = {Color::hex(0x5ff0e0), kWhite},
                              .band = "images/layer/band_guild_intro.png",
                              .operation = "guildIntro",
                              .field = "intro",
                              .editor = "guild_Popup_Info",
                              .changed = words::kIntroChanged};
const GuildText kNotice{.text = &GuildInfo::ucg_notice,
                        .title = words::kNotice,
                        .fill = {palette::kGold, kWhite},
                        .band = "images/layer/band_guild_notice.png",
                        .operation = "guildNotice",
                        .field = "notice",
                        .editor = "guild_Popup_Notice",
                        .changed = words::kNoticeChanged};

// At text_size::kBody the band keeps its own size; a title twice as large gets a band twice as
// large.
void addTextTitle(const Canvas& parent, Point at, const GuildText& subject, float size) {
    // The band is drawn for the hall's labels.
    parent.image(subject.band, at, {.scale = size / text_size::kBody});
    parent.text(subject.title, at,
                {.size = size, .bold = true, .fill = subject.fill, .outline = 2});
}

void addHallHeader(const Canvas& parent, const GuildInfo& guild, int member_max_cnt,
                   const HeaderActions& actions) {
    parent.image("images/layer/win_guild_header.png", kPanel.center());
    addGuildFlag(parent, kFlag, guild.scgf_idx, {.scale = kFlagScale});
    // An empty action would leave a button that does nothing, so none is drawn.
    if (actions.changeFlag) {
        parent.imageButton("images/button/button_flag_change.png", kFlagButton, actions.changeFlag,
                           {.name = "change_flag"});
    }
    parent.text(guild.ucg_name, kName,
                {.size = text_size::kHeading,
                 .bold = true,
                 .fill = palette::kGoldGradient,
                 .maxWidth = kTextSize.width,
                 .outline = 2,
                 .systemFont = true,
                 .name = "guild_name"});
    parent.text(fmt::format("{}{}/{}", parent.game().texts(words::kMemberCount), guild.member_cnt,
                            member_max_cnt),
                kCount,
                {.size = text_size::kLabel, .fill = palette::kCream, .name = "member_count"});
    addText(parent, kIntroTitle, kIntroduction, guild, actions);
    addText(parent, kNoticeTitle, kNotice, guild, actions);
}

}  // namespace brimhold::guild
