/*
 * Shows what the server tells of a castle and carries the same details into the map's tile. The
 * popup at the end asks for them when it is built, refreshes the tile on the reply, and then opens
 * the window with an OK button. Window and refresh stand apart from that popup because the attack
 * confirmation uses them too.
 */
#include "conquest/castle/popups/castle_info.h"

#include <fmt/core.h>

#include "conquest/castle/castle_menus.h"
#include "conquest/castle/popups/messages.h"
#include "shell/time/server_clock.h"
#include "texts/module_ctfmenu.h"

namespace brimhold::conquest {
namespace {

namespace words = text::module_ctfmenu;

constexpr Point kTitle{0, -176};
// Five rows at this pitch lie at -108, -56, -4, 48 and 100, which leaves the button row at 168
// free. A sixth would come to 152 and run into it.
constexpr float kFirstRow = -108;
constexpr float kRowPitch = 52;
constexpr Point kLabel{-172, 0};
constexpr Point kValue{172, 0};
// Labels grow right from -172 to at most -42, values left from 172 to at most -33. The two widths
// therefore leave a gap of 9 and should be changed together.
constexpr float kLabelWidth = 130;
constexpr float kValueWidth = 205;

struct Row {
    TextId label;
    const char* name;
    std::string value;
};

// Tests whether the coordinates are present, not their values, so a castle at 0 and 12 reads "(0,
// 12)". If either is missing the text is empty.
std::string placeOf(const api::CastleDetails& castle) {
    return castle.ucc_x && castle.ucc_y ? fmt::format("({}, {})", *castle.ucc_x, *castle.ucc_y)
                                        : "";
}

}  // namespace

// `whenClosed` is handed to the modal as its close action, so an owner can remove itself along
// with the window.
CastleInfoWindow::CastleInfoWindow(Game& game, const api::CastleDetails& castle, Action whenClosed)
    : Modal(game, {.frame = "images/castle/window_info.png",
                   .dim = kCastleMenuDim,
                   .onClose = std::move(whenClosed),
                   .name = "castle_info"}) {
    newShadowText(window(), words::kInfoTitle, kTitle,
                  {.size = 26, .bold = true, .fill = palette::kGoldGradient});
    // The second entry names the value's text node, not the label's.
    const Row rows[] = {{words::kPlaceLabel, "place", placeOf(castle)},
                        {words::kNameLabel, "name", castle.ucc_name},
                        {words::kOwnerLabel, "owner", castle.user_name},
                        {words::kGuildLabel, "guild", castle.ucg_name},
                        {words::kWallLabel, "wall", std::to_string(castle.wall_lv)}};
    Point at{0, kFirstRow};
    for (const Row& each : rows) {
        const Canvas row = window().group(at);
        row.image("images/castle/box_row.png");
        newShadowText(row, each.label, kLabel,
                      {.size = 20,
                       .bold = true,
                       .align = Align::Left,
                       .fill = palette::kGold,
                       .maxWidth = kLabelWidth});
        newShadowText(row, {}, kValue,
                      {.size = 20,
                       .bold = true,
                       .align = Align::Right,
                       .maxWidth = kValueWidth,
                       .name = each.name})
            ->setText(each.value);
        at.y += kRowPitch;
    }
}

// `now` must be the server's time at the reply, since `truce_ct` counts the seconds from then.
void refreshTile(TileRecord& tile, const api::CastleDetails& castle, const WarState& war,
                 std::int64_t now) {
    tile.user_index = castle.user_index;
    tile.truce_end_time = endAfter(castle.truce_ct, now);
    tile.wall_lv = castle.wall_lv;
    tile.scgf_idx = castle.scgf_idx;
    tile.ucg_idx = castle.ucg_idx;
    // Worked out from the owner and guild just received, so it has to be renewed whenever they
    // are.
    tile.ownertype = war.classify(castle.user_index, castle.ucg_idx);
}

namespace {

// The popup of a castle that is neither the player's nor about to be attacked.
class CastleInfoPopup : public Widget {
public:
    // Nothing is visible before the reply. `wayOn` removes the widget, so that no empty one stays
    // on the map.
    CastleInfoPopup(Game& game, MapView& map, TileRef tile)
        : Widget(game), map_(map), tile_(std::move(tile)) {
        api::castleInfo(
            game_, scope(), tile_->index,
            {[this](const api::CastleInfo& info) { show(info); }, {.wayOn = [this] { remove(); }}});
    }

private:
    void show(const api::CastleInfo& info) {
        refreshTile(*tile_, *info.castle, map_.war(), game_.serverClock.t());
        // The window is a child of this widget, and closing it takes the whole popup away.
        const auto window = add<CastleInfoWindow>(game_, *info.castle, [this] { remove(); });
        addOkButton(window->window(), CastleInfoWindow::kButtonRow, window->soleCloser());
    }

    MapView& map_;
    TileRef tile_;
};

}  // namespace

Handle<Widget> newInfoPopup(const Canvas& layer, MapView& map, TileRef tile) {
    return layer->add<CastleInfoPopup>(layer.game(), map, std::move(tile));
}

}  // namespace brimhold::conquest
