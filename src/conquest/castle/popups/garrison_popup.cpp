/*
 * Lets the player page through the parties of monsters and hire one for a castle. The page number
 * `md_idx_` drives the display: the arrows change it through `step`, and `refresh` redraws from it
 * and from the castle's record. Buying sends a request, and its success writes the new garrison
 * into the war state before the side menu and this popup are drawn again. The popup needs at least
 * one party, which `newBuyMonster` checks before it builds one.
 */
#include "conquest/castle/popups/garrison_popup.h"

#include "conquest/castle/api.h"
#include "conquest/castle/popups/messages.h"
#include "conquest/castle/widgets/shadow_text.h"
#include "core/text/text.h"
#include "data/player_data.h"
#include "engine/screen.h"
#include "shell/language/texts.h"
#include "shell/navigation/back_key.h"
#include "shell/popups/help_popup.h"
#include "shell/toolkit/text_styles.h"
#include "texts/module_ctfmenu.h"

namespace brimhold::conquest {
namespace {

namespace words = text::module_ctfmenu;

constexpr float kDim = 0.5F;
constexpr Point kTitle{0, -176};
constexpr float kTitleWidth = 280;
constexpr Point kHelpButton{180, -174};
constexpr float kSelectorRow = -112;
constexpr float kArrowBesideCenter = 80;
constexpr Point kLevelLine{0, -62};
constexpr Point kFirstMonster{-141, 6};
// From -141 this puts four monsters at -141, -47, 47 and 141, centred in the window.
constexpr float kMonsterPitch = 94;
constexpr float kMonsterScale = 0.8F;
constexpr Point kOffer{0, 96};
constexpr Point kPriceBox{-82, 0};
constexpr Point kGoldIcon{-154, 0};
constexpr Point kPrice{0, 0};
// The price is aligned right at 0, so its text reaches left to -130 at most and stops short of the
// icon's centre at -154.
constexpr float kPriceWidth = 130;
constexpr Point kBuyButton{104, 0};
constexpr Point kCloseButton{0, 168};

class GarrisonPopup : public Widget {
public:
    // The war state and the side menu are held by reference and must outlive the popup.
    GarrisonPopup(Game& game, Point at, WarState& war, SideMenu& sideMenu, Id ucc_idx)
        : Widget(game, at), war_(war), sideMenu_(sideMenu), ucc_idx_(ucc_idx) {
        name = "garrison_popup";
        addWindow();
        addSelector();
        monsters_ = canvas().group(kFirstMonster, "monsters");
        addOffer();
        // Comes after the parts are built, because it writes to the texts and groups that they
        // create.
        refresh();
        game_.backKey.reserve(*this, [this] { remove(); });
    }

private:
    // The popup around this one closes with the loss of the castle.
    Castle& castle() const { return *war_.castle(ucc_idx_); }
    const std::vector<ConquerMonsterSpec>& parties() const {
        return game_.data.specs.getConquerMonsterDepoly();
    }
    // Pages count from 1, so party 1 is the first element. There is no check here; `step` keeps
    // the number within the list.
    const ConquerMonsterSpec& party() const { return parties()[md_idx_ - 1]; }

    void addWindow() {
        // The popup follows its castle, so this has to cover the screen from anywhere on it.
        const Size cover{2 * game_.screen.smw, 2 * game_.screen.smh};
        // Taking the touches keeps a tap beside the window from reaching the map below.
        canvas().rect({}, cover, kBlack, {.alpha = kDim, .name = "dim"})->swallowTouches();
        canvas().image("images/castle/window_info.png");
        newShadowText(canvas(), words::kGarrisonTitle, kTitle,
                      {.size = text_size::kHeading,
                       .bold = true,
                       .fill = palette::kGoldGradient,
                       .maxWidth = kTitleWidth});
        canvas().imageButton("images/icon/button_info.png", kHelpButton,
                             [this] { helpInfofcn(game_, HelpTopic::MonsterGarrison); });
        canvas().labelledButton({.face = "button_127x43_orange", .text = words::kClose},
                                kCloseButton, [this] { remove(); },
                                {.sound = Click::Out, .name = "close"});
    }

    void addSelector() {
        canvas().imageButton("images/castle/arrow_left.png", {-kArrowBesideCenter, kSelectorRow},
                             [this] { step(-1); }, {.name = "previous"});
        canvas().imageButton("images/castle/arrow_right.png", {kArrowBesideCenter, kSelectorRow},
                             [this] { step(1); }, {.name = "next"});
        // Both texts start empty and get their content from `refresh`.
        number_ = newShadowText(
            canvas(), "", {0, kSelectorRow},
            {.size = text_size::kTitle, .bold = true, .fill = palette::kYellow, .name = "party"});
        level_ = newShadowText(canvas(), "", kLevelLine,
                               {.size = text_size::kBody, .bold = true, .name = "level"});
    }

    void addOffer() {
        offer_ = canvas().group(kOffer);
        offer_.image("images/castle/box_price.png", kPriceBox);
        offer_.image("images/icon/icon_gold.png", kGoldIcon);
        price_ = newShadowText(offer_, "", kPrice,
                               {.size = text_size::kBody,
                                .bold = true,
                                .align = Align::Right,
                                .fill = palette::kGold,
                                .maxWidth = kPriceWidth,
                                .name = "price"});
        offer_.labelledButton({.text = words::kBuy}, kBuyButton, [this] { buy(); },
                              {.name = "buy"});
        // Shares its place with the offer but hangs on the canvas, not in the offer's group.
        // Otherwise hiding the offer would hide it as well.
        bought_ = newShadowText(canvas(), words::kBought, kOffer,
                                {.size = text_size::kLead, .bold = true, .fill = palette::kGreen});
    }

    void step(int by) {
        // The arrows do not wrap: where no party has the new number, the page stays as it is.
        if (monsterParty(parties(), md_idx_ + by) != nullptr) {
            md_idx_ += by;
            refresh();
        }
    }

    void refresh() {
        // The pictures are added anew each time, so without this those of the last page would
        // remain beneath.
        monsters_->removeChildren();
        Point at;
        for (const std::string& image : party().images) {
            monsters_.image("images/castle/slot_monster.png", at);
            monsters_.serverImage(image + ".png", at, {.scale = kMonsterScale});
            at.x += kMonsterPitch;
        }
        number_->setText(std::to_string(md_idx_));
        level_->setText(game_.texts(words::kMonsterLevel) + std::to_string(party().m_lv));
        price_->setText(numberFormat(party().md_gold));
        // A castle without hired monsters has 0 here, which matches no page since they begin with
        // 1. Only the page of the party on guard hides its offer.
        bought_->visible = castle().md_idx == md_idx_;
        offer_->visible = !bought_->visible;
    }

    // Unlike the upgrades, this must leave the player some gold.
    void buy() {
        // Equal is not enough: a party for 500 needs at least 501 gold, and with 500 the shop is
        // offered.
        if (balance(game_.data.player.getPersonal(), Currency::Gold) <= party().md_gold) {
            offerGoldShop(game_, scope());
            return;
        }
        // The number is copied into the handler, because the player may turn the page before the
        // reply. What is stationed is then still the party that was paid for.
        api::monsterDeploy(game_, scope(), ucc_idx_, md_idx_,
                           [this, md_idx = md_idx_] { station(md_idx); });
    }

    // Brings the local record in line with the purchase, without asking the server again.
    void station(int md_idx) {
        castle().md_idx = md_idx;
        // Heroes and pet fall back to empty and only the position is carried over. The right side
        // is read before the assignment, so it still sees the old position.
        castle().deployment = {.position = castle().deployment.position};
        // The side menu is refreshed after both writes, so that it shows the heroes who have just
        // become free.
        sideMenu_.refreshHerolist();
        sideMenu_.setData(ucc_idx_);
        refresh();
    }

    WarState& war_;
    SideMenu& sideMenu_;
    Id ucc_idx_;
    // The popup opens on the first party, whichever one is on guard.
    int md_idx_ = 1;
    Handle<ShadowText> number_;
    Handle<ShadowText> level_;
    Canvas monsters_;
    Canvas offer_;
    Handle<ShadowText> price_;
    Handle<ShadowText> bought_;
};

}  // namespace

// With an empty list the first `refresh` would already read a party that does not exist, hence the
// check before building.
void newBuyMonster(const Canvas& castlePopup, Point at, WarState& war, SideMenu& sideMenu,
                   Id ucc_idx) {
    Game& game = castlePopup.game();
    if (!game.data.specs.getConquerMonsterDepoly().empty()) {
        castlePopup->add<GarrisonPopup>(game, at, war, sideMenu, ucc_idx);
    }
}

}  // namespace brimhold::conquest
