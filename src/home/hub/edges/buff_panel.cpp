/*
 * Shows the time left of the player's running buffs, one row for each entry of kBuffs. The
 * constructor builds the rows hidden, and buffCheckfcn then starts a countdown for each after a
 * short delay. It has to be called again when a buff's end changes, since a countdown keeps the
 * end it was given.
 */
#include "home/hub/edges/buff_panel.h"

#include "common/text/duration_text.h"
#include "data/player_data.h"
#include "engine/screen.h"
#include "shell/game.h"
#include "shell/time/server_clock.h"

namespace brimhold::home {
namespace {

struct Buff {
    // Points to the member of Personal with the buff's end, so one loop can serve all the rows.
    ServerSeconds Personal::*end;
    std::string_view icon;
    std::string_view name;
};

constexpr std::array kBuffs{
    Buff{&Personal::p_skip_buff, "images/icon/item_x10.png", "skip_buff"},
    Buff{&Personal::p_exp_buff, "images/icon/item_50per_EXP.png", "exp_buff"},
    Buff{&Personal::p_gold_buff, "images/icon/item_100per_GOLD.png", "gold_buff"},
};

// From the bottom left corner of the screen.
constexpr Point kFirstRow{30, -222};
constexpr float kRowPitch = 44;
constexpr Size kIconSize{42, 42};
// From the middle of the icon.
constexpr Point kBox{62, 0};
constexpr Size kBoxSize{108, 26};
constexpr Point kTime{66, 0};
constexpr float kTimeWidth = 82;

constexpr Millis kFirstTick = 1000;

}  // namespace

BuffPanel::BuffPanel(Game& game) : Widget(game, {game.screen.sx, game.screen.sh}) {
    Point place = kFirstRow;
    for (const Buff& buff : kBuffs) {
        const Canvas row = canvas().group(place, std::string(buff.name));
        row->visible = false;
        row.rect(kBox, kBoxSize, palette::kInk,
                 {.alpha = 0.7F, .cornerRadius = kBoxSize.height / 2});
        row.image(buff.icon, {}, {.size = kIconSize});
        const auto text = row.text("", kTime, {.size = 18, .bold = true, .maxWidth = kTimeWidth});
        rows_.push_back({.end = buff.end, .group = row, .text = text});
        // Places are fixed: the rows lie at -222, -178 and -134, and a hidden one leaves its gap.
        place.y += kRowPitch;
    }
    buffCheckfcn();
}

void BuffPanel::buffCheckfcn() {
    // Drops the running countdowns and a start still pending, so that calls in quick succession
    // never leave two countdowns writing to one label.
    countdowns_.clear();
    start_.cancel();
    start_ = scope().after(kFirstTick, [this] {
        for (const Row& row : rows_) {
            countDown(row);
        }
    });
}

void BuffPanel::countDown(const Row& row) {
    const ServerSeconds end = game_.data.player.getPersonal().*row.end;
    // A buff that ends at this very second counts as over.
    row.group->visible = end > game_.serverClock.t();
    countdowns_.add(
        {.end = end,
         .label = row.text,
         .format = [this](std::int64_t left) { return shortDuration(game_.texts, left); },
         .onExpiry = [group = row.group] { group->visible = false; }});
}

}  // namespace brimhold::home
