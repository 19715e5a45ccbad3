#include "conquest/castle/popups/castle_info.h"

#include <fmt/core.h>

#include "conquest/castle/castle_menus.h"
#include "conquest/castle/popups/messages.h"
#include "shell/time/server_clock.h"
#include "texts/module_ctfmenu.h"

namespace brimhold::conquest {
namespace {

namespace words = text::module_ctfmenu;

enum Row { kPlace, kName, kOwner, kGuild, kWall };
constexpr std::array kLabels{words::kPlaceLabel, words::kNameLabel, words::kOwnerLabel,
                             words::kGuildLabel, words::kWallLabel};
constexpr std::array kValueNames{"place", "name", "owner", "guild", "wall"};

constexpr Point kTitle{0, -176};
constexpr float kFirstRow = -108;
constexpr float kRowPitch = 52;
constexpr Point kLabel{-172, 0};
constexpr Point kValue{172, 0};
constexpr float kLabelWidth = 130;
constexpr float kValueWidth = 205;

}  // namespace

CastleInfoWindow::CastleInfoWindow(Game& game, Action whenClosed)
    : Modal(game, {.frame = "images/castle/window_info.png",
                   .dim = kCastleMenuDim,
                   .onClose = std::move(whenClosed),
                   .name = "castle_info"}) {
    newShadowText(window(), words::kInfoTitle, kTitle,
                  {.size = 26, .bold = true, .fill = palette::kGoldGradient});
    for (std::size_t i = 0; i < values_.size(); ++i) {
        const Canvas row = window().group({0, kFirstRow + kRowPitch * i});
        row.image("images/castle/box_row.png");
        newShadowText(row, kLabels[i], kLabel,
                      {.size = 20,
                       .bold = true,
                       .align = Align::Left,
                       .fill = palette::kGold,
                       .maxWidth = kLabelWidth});
        values_[i] = newShadowText(row, "-", kValue,
                                   {.size = 20,
                                    .bold = true,
                                    .align = Align::Right,
                                    .maxWidth = kValueWidth,
                                    .name = kValueNames[i]});
    }
}

void CastleInfoWindow::fill(const api::CastleDetails& castle) {
    if (castle.ucc_x && castle.ucc_y) {
        values_[kPlace]->setText(fmt::format("({}, {})", *castle.ucc_x, *castle.ucc_y));
    }
    values_[kName]->setText(castle.ucc_name);
    values_[kOwner]->setText(castle.user_name);
    values_[kGuild]->setText(castle.ucg_name);
    values_[kWall]->setText(std::to_string(castle.wall_lv));
}

void refreshTile(TileRecord& tile, const api::CastleDetails& castle, const WarState& war,
                 std::int64_t now) {
    tile.user_index = castle.user_index;
    tile.truce_end_time = endAfter(castle.truce_ct, now);
    tile.wall_lv = castle.wall_lv;
    tile.scgf_idx = castle.scgf_idx;
    tile.ucg_idx = castle.ucg_idx;
    tile.ownertype = war.classify(castle.user_index, castle.ucg_idx);
}

namespace {

// The popup of a castle that is neither the player's nor about to be attacked.
class CastleInfoPopup : public Widget {
public:
    CastleInfoPopup(Game& game, MapView& map, TileRef tile)
        : Widget(game), map_(map), tile_(std::move(tile)) {
        api::castleInfo(
            game_, scope(), tile_->index,
            {[this](const api::CastleInfo& info) { show(info); }, {.wayOn = [this] { remove(); }}});
    }

private:
    void show(const api::CastleInfo& info) {
        if (info.error == true || !info.castle) {
            remove();
            return;
        }
        refreshTile(*tile_, *info.castle, map_.war(), game_.serverClock.t());
        if (!info.error) {
            remove();
            commonMessagePopup(game_, info.msg);
            return;
        }
        const auto window = add<CastleInfoWindow>(game_, [this] { remove(); });
        window->fill(*info.castle);
        addOkButton(window->window(), CastleInfoWindow::kButtonRow, window->closer());
    }

    MapView& map_;
    TileRef tile_;
};

}  // namespace

Handle<Widget> newInfoPopup(const Canvas& layer, MapView& map, TileRef tile) {
    return layer->add<CastleInfoPopup>(layer.game(), map, std::move(tile));
}

}  // namespace brimhold::conquest
