// The popup of a castle that is neither the player's nor about to be attacked.
#include "conquest/castle/castle_menus.h"
#include "conquest/castle/popups/castle_info.h"
#include "conquest/castle/popups/messages.h"
#include "shell/time/server_clock.h"

namespace brimhold::conquest {
namespace {

// Asks for the castle's details as soon as it is built; the window follows with the reply.
class CastleInfoPopup : public Widget {
public:
    CastleInfoPopup(Game& game, MapView& map, TileRef tile)
        : Widget(game), map_(map), tile_(std::move(tile)) {
        // Bound to the widget's scope, because the handlers use `this`.
        api::castleInfo(
            game_, scope(), tile_->index,
            {[this](const api::CastleInfo& info) { show(info); }, {.wayOn = [this] { remove(); }}});
    }

private:
    void show(const api::CastleInfo& info) {
        if (info.castle && info.error != true) {
            // Done before any window opens, so the map's tile is current by the time the player
            // reads the details.
            refreshTile(*tile_, *info.castle, map_.war(), game_.serverClock.t());
        }
        if (!info.confirmed()) {
            remove();
            // The message opens through the game, not as a child of this widget, so it stays when
            // the widget goes. An empty message opens nothing.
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
