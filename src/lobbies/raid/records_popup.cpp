/*
 * Shows who has fought a raid boss and with what damage, in a popup over the raid list. The
 * heading is shared with the rows of that list, and the HP bar comes from the boss popup. All
 * figures are read from the RaidBoss passed in, once, when the popup opens; nothing is requested
 * or updated afterwards.
 */
#include "lobbies/raid/records_popup.h"

#include <fmt/core.h>

#include "common/widgets/tap_list.h"
#include "core/text/text.h"
#include "lobbies/raid/boss_popup.h"
#include "shell/game.h"
#include "shell/language/texts.h"
#include "shell/popups/modal.h"
#include "texts/raid_list.h"

namespace brimhold::lobbies {
namespace {

constexpr float kPictureScale = 0.76F;
constexpr Point kEpithetOffset{66, -30};
constexpr Point kNameOffset{66, -3};

constexpr Point kHeading{-340, -208};
// Starts at the same x as the boss name above it: -340 + 66 = -274.
constexpr Point kFinder{-274, -178};
constexpr Point kHpBar{210, -216};
constexpr float kHpBarWidth = 208;
constexpr Point kHpFigures{210, -182};
constexpr Box kMembers{-400, -142, 400, 206};
constexpr float kMemberPitch = 105;
constexpr Point kOkButton{0, 243};

// Positions are relative to the row's middle. The name starts at -276 and may be 230 wide, so it
// ends by -46, before the damage at -20.
void addMember(const Canvas& row, const RaidMember& member) {
    const Texts& texts = row.game().texts;
    row.image("images/layer/box_raid_member.png");
    row.image("images/icon/image_friends_92x92.png", {-336, 0}, {.scale = 0.9F});
    row.text(member.username, {-276, 0},
             {.size = 28, .bold = true, .align = Align::Left, .maxWidth = 230, .systemFont = true});
    row.text(texts(text::raid_list::kDamage) + numberFormat(member.dmg), {-20, 0},
             {.size = 24, .bold = true, .align = Align::Left, .fill = palette::kGold});
    row.text(texts(text::raid_list::kAttacks, member.num), {364, 0},
             {.size = 22, .align = Align::Right, .fill = palette::kCream});
}

}  // namespace

// The texts are placed relative to the picture, so a caller gives one point. In a list row at x
// -366 both start at -300, in line with the finder's name below.
void addBossHeading(const Canvas& parent, const RaidBoss& boss, Point at) {
    // The scale option sets both axes; the negative `xScale` then mirrors the picture at the same
    // size.
    parent.serverImage(boss.smallImage(), at, {.scale = kPictureScale})->xScale = -kPictureScale;
    parent.text(text::raid_list::kFallen, at + kEpithetOffset,
                {.size = 18, .bold = true, .align = Align::Left, .fill = palette::kOrange});
    parent.text(boss.b_bossname, at + kNameOffset,
                {.size = 27,
                 .bold = true,
                 .align = Align::Left,
                 .fill = palette::kGoldGradient,
                 .maxWidth = 256,
                 .outline = 1.5F});
}

void openRaidRecords(Game& game, const RaidBoss& boss) {
    const auto popup = openModal(game, {.frame = "images/layer/popup_boss_record.png",
                                        .closeButton = true,
                                        .closeOnTapOutside = true,
                                        .dim = 0.5F,
                                        .name = "raid_records"});
    // With `from` set, the tween runs from transparent to the popup's present look, which makes it
    // a fade-in.
    popup->scope().tween(popup, {.alpha = 0, .time = 150, .from = true});
    const Canvas window = popup->window();
    addBossHeading(window, boss, kHeading);
    window.text(game.texts(text::raid_list::kFinder) + boss.p_username, kFinder,
                {.size = 20, .align = Align::Left, .fill = palette::kCream, .maxWidth = 300});
    addBossHpBar(window, kHpBar, kHpBarWidth, boss.hpShare());
    // Present HP before full HP, the figures to the bar above.
    window.text(fmt::format("{} / {}", numberFormat(boss.r_hp), numberFormat(boss.b_hp)),
                kHpFigures, {.size = 22, .bold = true});

    // A dark ground slightly larger than the list, added before it so that the rows lie on top.
    window.rect(kMembers.center(), kMembers.grown(4).size(), kBlack,
                {.alpha = 0.35F, .cornerRadius = 8});
    const auto list = window->add<TapList>(
        game, TapListOptions{.area = kMembers, .pitch = {0, kMemberPitch}, .name = "members"});
    for (const RaidMember& member : boss.member) {
        addMember(list->addCell(), member);
    }
    // The empty list stays in place, and the note takes the middle of its area.
    if (boss.member.empty()) {
        window.text(text::raid_list::kNobodyYet, kMembers.center(),
                    {.size = 26, .fill = palette::kMuted});
    }
    window.labelledButton({.text = text::raid_list::kOk}, kOkButton, popup->soleCloser(),
                          {.name = "ok"});
}

}  // namespace brimhold::lobbies
