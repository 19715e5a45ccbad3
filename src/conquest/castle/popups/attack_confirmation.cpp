// The last look at a castle before the party for its siege is chosen.
#include "conquest/castle/castle_menus.h"
#include "conquest/castle/popups/castle_info.h"
#include "conquest/castle/popups/messages.h"
#include "conquest/siege/siege_rules.h"
#include "data/player_data.h"
#include "shell/navigation/navigation.h"
#include "shell/popups/popups.h"
#include "shell/routes/conquest.h"
#include "shell/time/server_clock.h"
#include "shell/toolkit/text_styles.h"
#include "texts/module_ctfmenu.h"

namespace brimhold::conquest {
namespace {

namespace words = text::module_ctfmenu;

constexpr Millis kFormationFade = 200;
// In the place of the button that it explains away.
constexpr Point kObstacle{-92, CastleInfoWindow::kButtonRow};
constexpr float kObstacleWidth = 180;

// Asks for the castle's state when it is built and shows a window once the reply is there. The
// window offers the attack or names what bars it, and closing it removes this widget.
class AttackConfirmation : public Widget {
public:
    AttackConfirmation(Game& game, MapView& map, TileRef target)
        : Widget(game), map_(map), target_(std::move(target)) {
        // The handlers capture `this`, so the request is tied to the widget's own scope. `wayOn`
        // removes the widget, which would otherwise stay with nothing to show.
        api::castleInfo(
            game_, scope(), target_->index,
            {[this](const api::CastleInfo& info) { show(info); }, {.wayOn = [this] { remove(); }}});
    }

private:
    void show(const api::CastleInfo& info) {
        // The tile comes first, because `attack` later takes the wall level from it.
        refreshTile(*target_, *info.castle, map_.war(), game_.serverClock.t());
        // Kept for `attack`, which runs on a later click, when the reply is no longer at hand.
        name_ = info.castle->ucc_name;
        const auto popup = add<CastleInfoWindow>(game_, *info.castle, [this] { remove(); });
        auto button =
            addButtonPair(popup->window(), CastleInfoWindow::kButtonRow,
                          {words::kAttack, [this] { attack(); }, words::kCancel, popup->closer()});
        button->name = "attack";
        // Both buttons are built in any case. An obstacle then takes the place of the attack
        // button, and cancel stays.
        if (const std::optional<TextId> obstacle = obstacleTo(info)) {
            button.remove();
            newShadowText(popup->window(), *obstacle, kObstacle,
                          {.size = text_size::kNote,
                           .bold = true,
                           .fill = palette::kGold,
                           .width = kObstacleWidth,
                           .fixedAlign = true,
                           .name = "obstacle"});
        }
    }

    // Why the castle cannot be attacked. Nothing for one that can.
    std::optional<TextId> obstacleTo(const api::CastleInfo& info) const {
        // The first match wins, so a main castle with a truce is shown only as a main castle.
        if (info.main_yn == 1) {
            return words::kIsMainCastle;
        }
        if (info.castle->wall_lv >= kTopLevel) {
            return words::kHasHighestWall;
        }
        // Judged once, when the reply comes. With 40 seconds left the truce still bars the attack
        // after they have passed, until the popup is opened anew.
        if (info.castle->truce_ct > 0) {
            return words::kHasTruce;
        }
        return std::nullopt;
    }

    // A hero is ready when no rest is left. Without any heroes this is false, so the player gets
    // the notice.
    bool anyHeroIsReady() const {
        return std::ranges::any_of(game_.data.heroes.all(), [this](const Hero& hero) {
            return restLeft(map_.war().userCooltimeArray, hero.unit_idx, game_.serverClock.t()) ==
                   0;
        });
    }

    void attack() {
        // Tested at the click, so a hero whose rest ended while the window stood open counts.
        if (!anyHeroIsReady()) {
            game_.popups.notice(words::kEveryHeroRests);
            return;
        }
        route::SiegeTarget siege{.defence_castle_index = target_->index,
                                 .defence_castle_wall_lv = target_->wall_lv,
                                 .defence_castle_name = name_};
        // Without a castle to attack from, the fields for it keep their defaults.
        if (const Castle* base = map_.getAttackingCastle()) {
            siege.attack_castle_index = base->ucc_idx;
            siege.lastBattlePos = {base->ucc_x, base->ucc_y};
        }
        // The formation opens as an overlay, and this popup is not removed here.
        game_.navigation.openOverlay(
            route::GuildBattlePosition{.herocooldown = map_.war().userCooltimeArray,
                                       .target = siege},
            fade(kFormationFade));
    }

    MapView& map_;
    TileRef target_;
    std::string name_;
};

}  // namespace

Handle<Widget> newConfirm(const Canvas& layer, MapView& map, TileRef tile) {
    return layer->add<AttackConfirmation>(layer.game(), map, std::move(tile));
}

}  // namespace brimhold::conquest
