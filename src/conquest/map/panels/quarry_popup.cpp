/*
 * Fills a window with two cards, the notes and the buttons, then refreshes the countdown and the
 * choice of collect button in each frame. A press on the collect button asks the server for the
 * stones; the record in its reply is first compared with the old one, to show the gain, and then
 * handed to the war state. The yield and the table are written once, when the popup opens.
 */
#include "conquest/map/panels/quarry_popup.h"

#include <fmt/core.h>

#include "conquest/map/api.h"
#include "conquest/map/panels/wait_text.h"
#include "core/text/text.h"
#include "data/player_data.h"
#include "engine/screen.h"
#include "shell/language/texts.h"
#include "shell/popups/help_popup.h"
#include "shell/time/server_clock.h"
#include "shell/toolkit/text_styles.h"
#include "texts/ctf_battle.h"

namespace brimhold::conquest {
namespace {

namespace words = text::ctf_battle;

// From the middle of the window.
constexpr Size kWindowSize{680, 530};
constexpr Point kHelpButton{300, -227};
constexpr Point kYieldCard{-160, -66};
constexpr Point kTableCard{160, -66};
constexpr Size kCardSize{304, 240};
// The notes begin at -304 and may be 608 wide, so they reach 304 at most. With four of them the
// last stands at 82 + 3 * 26 = 160, above the buttons at 214.
constexpr Point kFirstNote{-304, 82};
constexpr float kNotePitch = 26;
constexpr float kNoteWidth = 608;
constexpr Point kCollectButton{-95, 214};
constexpr Point kCloseButton{95, 214};

// From the middle of a card.
constexpr Point kPicture{0, -44};
constexpr Point kWait{0, 52};
constexpr Point kYield{0, 92};
constexpr Point kTableTitle{0, -96};
constexpr float kCardTextWidth = 276;
constexpr Point kFirstRow{0, -56};
// Rows of 33 in a pitch of 37 leave 4 between them. A card has room for five: the fifth is centred
// on -56 + 4 * 37 = 92 and ends at 108.5, within the card's half height of 120. A sixth would run
// over the edge.
constexpr float kRowPitch = 37;
constexpr Size kRowSize{280, 33};
constexpr float kLevelX = -126;
constexpr float kArrowX = -44;
// The text is aligned to the right and may be 146 wide, so it begins at -20 at the earliest and
// stays clear of the arrow at -44.
constexpr float kRowYieldX = 126;
constexpr float kRowYieldWidth = 146;

// From the middle of the screen.
constexpr Point kGainStone{-170, 0};
constexpr Point kGainText{46, 0};
constexpr float kGainWidth = 320;
constexpr Millis kGainTime = 1000;

constexpr std::array kNotes{words::kQuarryNoteYield, words::kQuarryNoteTotal,
                            words::kQuarryNoteWait, words::kQuarryNoteUse};

// Returns the card's own group, so what is added to it is placed from the middle of the card and
// not of the window.
Canvas addCard(const Canvas& window, Point at) {
    const Canvas card = window.group(at);
    card.image("images/layer/box_quarry_card.png", {}, {.size = kCardSize});
    return card;
}

}  // namespace

QuarryPopup::QuarryPopup(Game& game, WarState& war)
    : Modal(game, {.frame = "images/layer/popup_quarry.png",
                   .size = kWindowSize,
                   .title = words::kQuarry,
                   .dim = 0.5F,
                   .name = "quarry_popup"}),
      war_(war) {
    addYield();
    addLevelTable();
    addNotes();
    addButtons();
    // Has to come after addYield and addButtons, which make the text and the two buttons that it
    // changes.
    showWait();
    scope().eachFrame([this] { showWait(); });
}

void QuarryPopup::addYield() {
    const Canvas card = addCard(window(), kYieldCard);
    card.image("images/ctfsprite/quarry.png", kPicture);
    wait_ = card.text("", kWait,
                      {.size = text_size::kHeading,
                       .bold = true,
                       .maxWidth = kCardTextWidth,
                       .name = "quarry_countdown"});
    // Worked out from the castles held at this moment; the text keeps this number for as long as
    // the popup is open.
    const auto stones = quarryYield(game_.data.specs.getConquerQuarry(), war_.userCastleArray);
    card.text(game_.texts(words::kYield) + std::to_string(stones), kYield,
              {.size = text_size::kBody,
               .bold = true,
               .fill = palette::kGold,
               .maxWidth = kCardTextWidth,
               .name = "quarry_yield"});
}

void QuarryPopup::addLevelTable() {
    const Canvas card = addCard(window(), kTableCard);
    card.text(words::kYieldByLevel, kTableTitle,
              {.size = text_size::kBody,
               .bold = true,
               .fill = palette::kGold,
               .maxWidth = kCardTextWidth});
    const auto& levels = game_.data.specs.getConquerQuarry();
    // Stops at whichever comes first, the top level or the end of the list, so a shorter list
    // gives fewer rows and an empty one only the title. The signed size keeps the comparison with
    // the int index free of conversions.
    for (int index = 0; index < kTopLevel && index < std::ssize(levels); ++index) {
        const Canvas row = card.group(kFirstRow + Point{0, kRowPitch} * index);
        row.rect({}, kRowSize, palette::kPanel, {.cornerRadius = 6});
        row.text(fmt::format("Lv. {}", levels[index].quarry_lv), {kLevelX, 0},
                 {.size = text_size::kBody,
                  .bold = true,
                  .align = Align::Left,
                  .fill = palette::kCream});
        row.image("images/menu/arrow_quarry_level.png", {kArrowX, 0});
        row.text(game_.texts(words::kStones) + std::to_string(levels[index].make_s_cnt),
                 {kRowYieldX, 0},
                 {.size = text_size::kBody,
                  .align = Align::Right,
                  .fill = palette::kCream,
                  .maxWidth = kRowYieldWidth});
    }
}

void QuarryPopup::addNotes() {
    Point at = kFirstNote;
    for (const TextId note : kNotes) {
        window().text(note, at,
                      {.size = text_size::kLabel,
                       .align = Align::Left,
                       .fill = palette::kMuted,
                       .maxWidth = kNoteWidth});
        at.y += kNotePitch;
    }
}

void QuarryPopup::addButtons() {
    window().imageButton("images/icon/button_info.png", kHelpButton,
                         [this] { helpInfofcn(game_, HelpTopic::Quarry); },
                         {.name = "quarry_help"});
    // Only the conquest record is taken from the reply; the rest of the work is done in collected.
    const auto collect = [this] {
        api::getStone(game_, scope(),
                      [this](const StoneReply& reply) { collected(reply.conquer); });
    };
    collect_ = window().labelledButton({.face = "button_157x43_green", .text = words::kCollect},
                                       kCollectButton, collect, {.name = "collect"});
    // Stands in the same place as the collect button but has no action. showWait makes one of the
    // two visible, so during the wait the player sees a muted label that does nothing.
    notYet_ = window().labelledButton(
        {.face = "button_157x43", .text = words::kCollect, .fill = palette::kMuted},
        kCollectButton);
    window().labelledButton({.face = "button_157x43_orange", .text = words::kClose}, kCloseButton,
                            closer(), {.sound = Click::Out, .name = "quarry_close"});
}

// Reads the end time afresh on each call, so after a collection the text and the buttons follow
// whatever end time the war state then holds.
void QuarryPopup::showWait() {
    const std::int64_t left = secondsLeft(war_.quarryWaitEnd, game_.serverClock.t());
    wait_->setText(quarryWaitText(game_.texts, left));
    wait_->fill = left > 0 ? palette::kCream : palette::kGreen;
    collect_->visible = left == 0;
    notYet_->visible = left > 0;
}

void QuarryPopup::collected(const ConquerRecord& conquer) {
    // The gain is a difference, so it has to be taken while the war state still has the old
    // record: 120 stones before and 150 in the reply show a gain of 30.
    showGain(conquer.s_cnt - war_.conquer.s_cnt);
    war_.replaceConquer(conquer, game_.serverClock.t());
}

void QuarryPopup::showGain(int stones) {
    // Added to the popup's canvas and not to its window, and placed by the middle of the screen.
    Canvas banner = canvas().group(game_.screen.center(), "stone_gain");
    banner.image("images/layer/box_stone_gain.png");
    banner.image("images/icon/box_take_item.png", kGainStone, {.scale = 0.8F});
    banner.image("images/icon/icon_stone.png", kGainStone, {.size = Size{60, 60}});
    banner.text(
        game_.texts(words::kGainBefore) + std::to_string(stones) + game_.texts(words::kGainAfter),
        kGainText,
        {.size = text_size::kLead, .bold = true, .fill = palette::kCream, .maxWidth = kGainWidth});
    // The lambda keeps its own copy of the banner's canvas, so each banner removes itself and no
    // other. It is mutable because a captured copy is otherwise const.
    scope().after(kGainTime, [banner]() mutable { banner.remove(); });
}

}  // namespace brimhold::conquest
