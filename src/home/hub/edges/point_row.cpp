/*
 * Shows three point counters in a row, and opens the matching popup when one is tapped. The
 * constructor builds them through addCounter(), which leaves the value empty, and refresh() then
 * writes the player's numbers into the three text handles it kept. Nothing here watches the
 * numbers, so refresh() has to be called after they change.
 */
#include "home/hub/edges/point_row.h"

#include "core/text/text.h"
#include "data/player_data.h"
#include "engine/screen.h"
#include "home/hub/how_to_get_popup.h"
#include "home/rewards/legend_box.h"
#include "shell/game.h"

namespace brimhold::home {
namespace {

// From the top left corner of the screen. The chat's latest line shows above the row.
constexpr Point kFirstCounter{76, 92};
// The places run from 0, so the third counter lies at 76 + 2 * 134 = 344.
constexpr float kCounterPitch = 134;
// From the middle of a counter.
constexpr Point kIcon{-48, 0};
constexpr Size kIconSize{32, 32};
constexpr Point kButton{50, 0};
// The value is centred and reaches from -32 to 32, and the icon ends at -32, so a wider value
// would run into it.
constexpr float kValueWidth = 64;

constexpr std::string_view kQuestionButton = "images/icon/button_question.png";

}  // namespace

PointRow::PointRow(Game& game, const Canvas& popupLayer)
    : Widget(game, {game.screen.sx, game.screen.sy}) {
    honor_ = addCounter(0, {"honor", "images/icon/honor_icon.png", kQuestionButton,
                            [popupLayer] { powerUpPopup(popupLayer, PointKind::Honor); }});
    friendPoint_ =
        addCounter(1, {"friendPoint", "images/icon/icon_friendship_point.png", kQuestionButton,
                       [popupLayer] { powerUpPopup(popupLayer, PointKind::Friendship); }});
    // The legend box gets refresh() as a callback, with which it can bring the row up to date
    // itself.
    firePoint_ =
        addCounter(2, {"firePoint", "images/icon/box_fire.png", "images/icon/button_exchange.png",
                       [this, popupLayer] { showLegendBox(popupLayer, [this] { refresh(); }); }});
    refresh();
}

void PointRow::refresh() {
    const Personal& personal = game_.data.player.getPersonal();
    honor_->setText(numberFormat(personal.p_f_point));
    friendPoint_->setText(numberFormat(personal.p_s_point));
    firePoint_->setText(numberFormat(personal.p_b_point));
}

Handle<Text> PointRow::addCounter(int place, const Counter& counter) {
    const Canvas group = canvas().group(kFirstCounter + Point{kCounterPitch * place, 0});
    group.imageButton("images/layer/bar_point.png", {}, counter.action,
                      {.name = counter.name + "Bg"});
    group.image(counter.icon, kIcon, {.size = kIconSize});
    group.imageButton(counter.button, kButton, counter.action, {.name = counter.name + "Plus"});
    return group.text("", {},
                      {.size = 19,
                       .bold = true,
                       .fill = palette::kCream,
                       .maxWidth = kValueWidth,
                       .name = counter.name});
}

}  // namespace brimhold::home
