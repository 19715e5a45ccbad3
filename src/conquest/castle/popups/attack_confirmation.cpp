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
#include "texts/module_ctfmenu.h"

namespace brimhold::conquest {
namespace {

namespace words = text::module_ctfmenu;

constexpr Millis kFormationFade = 200;

class AttackConfirmation : public Widget {
public:
    AttackConfirmation(Game& game, MapView& map, TileRef target)
        : Widget(game), map_(map), target_(std::move(target)) {
        if (target_->wall_lv == kTopLevel) {
            return;
        }
        window_ = add<CastleInfoWindow>(game_, [this] { remove(); });
        attack_ = addButtonPair(
            window_->window(), CastleInfoWindow::kButtonRow,
            {words::kAttack, [this] { attack(); }, words::kCancel, window_->closer()});
        attack_->name = "attack";
        attack_->visible = target_->truce_end_time <= game_.serverClock.t();
        api::castleInfo(game_, scope(), target_->index,
                        [this](const api::CastleInfo& info) { show(info); });
    }

private:
    // Without the information the attack stays on offer: the server has the last word on it.
    void show(const api::CastleInfo& info) {
        if (info.error != false || !info.castle) {
            return;
        }
        window_->fill(*info.castle);
        name_ = info.castle->ucc_name;
        if (info.main_yn == 1) {
            attack_->visible = false;
        }
    }

    bool anyHeroIsReady() const {
        return std::ranges::any_of(game_.data.heroes.all(), [this](const Hero& hero) {
            return restLeft(map_.war().userCooltimeArray, hero.unit_idx, game_.serverClock.t()) ==
                   0;
        });
    }

    void attack() {
        if (!anyHeroIsReady()) {
            game_.popups.notice(words::kEveryHeroRests);
            return;
        }
        route::SiegeTarget siege{.defence_castle_index = target_->index,
                                 .defence_castle_wall_lv = target_->wall_lv,
                                 .defence_castle_name = name_};
        if (const Castle* base = map_.getAttackingCastle()) {
            siege.attack_castle_index = base->ucc_idx;
            siege.lastBattlePos = {base->ucc_x, base->ucc_y};
        }
        game_.navigation.openOverlay(
            route::GuildBattlePosition{.herocooldown = map_.war().userCooltimeArray,
                                       .target = siege},
            fade(kFormationFade));
    }

    MapView& map_;
    TileRef target_;
    std::string name_;
    Handle<CastleInfoWindow> window_;
    Handle<Node> attack_;
};

}  // namespace

Handle<Widget> newConfirm(const Canvas& layer, MapView& map, TileRef tile) {
    return layer->add<AttackConfirmation>(layer.game(), map, std::move(tile));
}

}  // namespace brimhold::conquest
