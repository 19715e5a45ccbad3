// The four buttons around one of the player's castles: wall, quarry, attack and garrison.
#include "common/flows/offer_shop.h"
#include "conquest/castle/castle_menus.h"
#include "conquest/castle/popups/castle_info.h"
#include "conquest/castle/popups/garrison_popup.h"
#include "conquest/castle/popups/messages.h"
#include "conquest/castle/widgets/info_button.h"
#include "data/player_data.h"
#include "shell/navigation/back_key.h"
#include "shell/time/server_clock.h"
#include "texts/module_ctfmenu.h"

namespace brimhold::conquest {
namespace {

namespace words = text::module_ctfmenu;

// From the castle.
constexpr Point kWallButton{-132, -96};
constexpr Point kQuarryButton{-132, 72};
constexpr Point kAttackButton{132, -96};
constexpr Point kGarrisonButton{132, 72};
constexpr Point kGarrisonPopup{0, -30};

// The castle's details are requested first, and the buttons are built only when the reply shows
// the same owner that the tile has on record. From then on each step works on the castle that
// tile_->index names in the war state.
class OwnCastlePopup : public Widget {
public:
    OwnCastlePopup(Game& game, MapView& map, SideMenu& sideMenu, TileRef tile, PopupStart start)
        : Widget(game), map_(map), sideMenu_(sideMenu), tile_(std::move(tile)), start_(start) {
        name = "castle_popup";
        // The request's other way out removes the popup, which would otherwise stay on the layer
        // without a single button.
        api::castleInfo(game_, scope(), tile_->index,
                        {[this](const api::CastleInfo& info) { receive(info); },
                         {.wayOn = [this] { remove(); }}});
    }

private:
    // Looked up by index at each use instead of being kept as a pointer, so a castle that has left
    // the war state shows up as null.
    Castle* castle() const { return map_.war().castle(tile_->index); }
    std::int64_t now() const { return game_.serverClock.t(); }

    // A tile recorded with owner 7 and a reply that says 9 mean that the castle is lost. With the
    // same owner but no such castle in the war state, nothing is built and the button handles stay
    // empty.
    void receive(const api::CastleInfo& info) {
        if (info.castle->user_index != tile_->user_index) {
            loseCastle(*info.castle);
        } else if (castle() != nullptr) {
            refreshCastle(*info.castle);
            addButtons();
        }
    }

    // The hero list is refreshed only after the castle has left the war state, so that it does not
    // count the lost castle's defenders. Removing the popup comes last, as the steps before it
    // still use its members.
    void loseCastle(const api::CastleDetails& details) {
        refreshTile(*tile_, details, map_.war(), now());
        sideMenu_.close();
        map_.releaseObjectColors();
        map_.war().loseCastle(tile_->index);
        sideMenu_.refreshHerolist();
        remove();
    }

    void refreshCastle(const api::CastleDetails& details) {
        map_.war().takeWallLevel(tile_->index, details.wall_lv);
        map_.war().refreshCastlePoints();
        // The reply gives a time that counts from now. It is stored as an end on the server's
        // clock, which stays right as time goes by.
        tile_->truce_end_time = endAfter(details.truce_ct, now());
        sideMenu_.refreshHerolist();
    }

    void addButtons() {
        buttons_ = canvas().group();
        wall_ = buttons_->add<InfoButton>(game_, kWallButton, "images/castle/button_wall.png",
                                          [this] { offerWall(); });
        wall_->name = "wall";
        quarry_ = buttons_->add<InfoButton>(game_, kQuarryButton, "images/castle/button_quarry.png",
                                            [this] { offerQuarry(); });
        quarry_->name = "quarry";
        buttons_.imageButton("images/castle/button_attack.png", kAttackButton,
                             [this] { startTargeting(); }, {.name = "attack"});
        buttons_.imageButton("images/castle/button_garrison.png", kGarrisonButton,
                             [this] { openGarrison(); }, {.name = "garrison"});
        // It hangs on the popup's own canvas and not in buttons_, because it has to stay in view
        // while that group is hidden.
        close_ =
            canvas().imageButton("images/icon/button_close.png", {}, [this] { stopTargeting(); },
                                 {.sound = Click::Out, .name = "stop_attack"});

        // This comes after both the group and the cancel button are made, since it switches the
        // one against the other.
        showTargeting(start_ == PopupStart::Targeting);
        showBuildings();
        scope().eachFrame([this] { showBuildings(); });
    }

    // Reading the war state on each frame lets an upgrade that has just begun appear with no
    // message from offerUpgrade. If the castle is gone, the buttons keep what they showed last.
    void showBuildings() {
        if (const Castle* own = castle()) {
            wall_->setData(own->wall_lv, own->wallUpgradeEnd);
            quarry_->setData(own->quarry_lv, own->quarryUpgradeEnd);
        }
    }

    void showTargeting(bool targeting) {
        buttons_->visible = !targeting;
        close_->visible = targeting;
        if (targeting) {
            // While a target is being chosen, the back key does the same as the cancel button.
            game_.backKey.reserve(close_, [this] { stopTargeting(); });
        }
    }

    void startTargeting() {
        showTargeting(true);
        map_.showAttackable();
    }

    void stopTargeting() {
        showTargeting(false);
        map_.releaseObjectColors();
    }

    void openGarrison() {
        newBuyMonster(canvas(), kGarrisonPopup, map_.war(), sideMenu_, tile_->index);
    }

    // A level that the game data has no price for cannot be bought.
    bool canPayFor(const std::optional<UpgradeCost>& cost) {
        if (!cost) {
            return false;
        }
        // Gold is checked before stones, so a player who is short of both is sent to the gold shop
        // and hears nothing of the stones.
        if (!canAfford(game_, {Currency::Gold, cost->gold})) {
            offerGoldShop(game_, scope());
            return false;
        }
        // A price without stones skips this test. With a price of 30, a stock of 30 passes and one
        // of 29 does not.
        if (cost->stone && map_.war().conquer.s_cnt < *cost->stone) {
            commonMessagePopup(game_, words::kTooFewStones);
            return false;
        }
        return true;
    }

    void offerWall() {
        offerUpgrade(wallUpgradeCost(game_.data.specs.getConquerWall(), castle()->wall_lv),
                     words::kUpgradeWall, api::wallUpgrade, &Castle::wallUpgradeEnd);
    }

    void offerQuarry() {
        offerUpgrade(quarryUpgradeCost(game_.data.specs.getConquerQuarry(), castle()->quarry_lv),
                     words::kUpgradeQuarry, api::quarryUpgrade, &Castle::quarryUpgradeEnd);
    }

    // Both upgrades take this path: `request` is the call to send, and `upgradeEnd` is the field
    // of the castle that the reply fills. Neither the end time nor the stones change before that
    // reply.
    void offerUpgrade(const std::optional<UpgradeCost>& cost, TextId question,
                      decltype(&api::wallUpgrade) request, EndTime Castle::*upgradeEnd) {
        if (!canPayFor(cost)) {
            return;
        }
        // The stone price is copied here because `cost` is only a reference and the reply comes
        // after this function has returned. No stone price counts as 0; a stock of 50 and a price
        // of 20 leave 30.
        const auto begin = [this, upgradeEnd,
                            stones = cost->stone.value_or(0)](const api::CastlePurchase& reply) {
            castle()->*upgradeEnd = endAfter(reply.upg_ct, now());
            map_.war().conquer.s_cnt -= stones;
        };
        const auto refuse = [this](const std::string& message) {
            remove();
            commonMessagePopup(game_, message);
        };
        // It runs when the player confirms, so it holds copies of the two reply handlers and not
        // references to locals.
        const auto send = [this, request, begin, refuse] {
            request(game_, scope(), tile_->index, {begin, {.onRefused = refuse}});
        };
        // The cost can be dereferenced here because canPayFor has turned an empty one away.
        commonConfirmationPopup(game_, scope(), question, send, *cost);
    }

    // Both are held by reference, so the map and the side menu must outlive the popup.
    MapView& map_;
    SideMenu& sideMenu_;
    TileRef tile_;
    PopupStart start_;
    // These exist only for a castle of the war state, which no one but this popup takes out of it.
    Canvas buttons_;
    Handle<InfoButton> wall_;
    Handle<InfoButton> quarry_;
    Handle<Node> close_;
};

}  // namespace

Handle<Widget> newPopup(const Canvas& layer, MapView& map, SideMenu& sideMenu, TileRef tile,
                        PopupStart start) {
    return layer->add<OwnCastlePopup>(layer.game(), map, sideMenu, std::move(tile), start);
}

}  // namespace brimhold::conquest
