/*
 * Draws one hero with the name, the experience and the worn items in their slots, and plays short
 * effects over them. show() empties body_ and builds it anew from the hero and the player's items,
 * so it has to be called again when either changes. The ground, the flashes and the lines of
 * changes_ are kept outside body_ and so survive a show(). Taps go to the two callbacks from the
 * constructor.
 */
#include "items/inventory/hero_panel.h"

#include <fmt/core.h>

#include "common/heroes/hero_tile.h"
#include "common/items/item_tile.h"
#include "common/widgets/reveal.h"
#include "core/numbers.h"
#include "data/player_data.h"
#include "items/inventory/bag_rules.h"
#include "shell/tutorial/tutorial.h"
#include "texts/inventory.h"

namespace brimhold::items {
namespace {

constexpr Size kGround{340, 476};
constexpr Point kName{0, -212};
constexpr float kNameWidth = 310;
constexpr Point kFeet{0, 128};
constexpr Point kPedestal{0, 100};
constexpr float kFigureScale = 1.1F;
constexpr Point kExperience{0, 158};
constexpr Point kInfoButton{0, 204};

struct SlotPlace {
    EquipSlot slot;
    Point at;
};

constexpr SlotPlace kSlots[] = {
    {EquipSlot::Ring, {-114, -136}},    {EquipSlot::Helmet, {0, -136}},
    {EquipSlot::Necklace, {114, -136}}, {EquipSlot::Weapon, {-114, -28}},
    {EquipSlot::Shield, {114, -28}},    {EquipSlot::Armour, {-114, 80}},
    {EquipSlot::Boots, {114, 80}}};

constexpr Millis kLineInterval = 400;
constexpr float kLineRise = 55;
constexpr Millis kLineRiseTime = 450;
constexpr Millis kLineFadeTime = 100;

// Empty for a slot that kSlots does not list; both callers then leave it out.
std::optional<Point> placeOf(EquipSlot slot) {
    const auto* place = std::ranges::find(kSlots, slot, &SlotPlace::slot);
    return place == std::end(kSlots) ? std::nullopt : std::optional(place->at);
}

}  // namespace

HeroPanel::HeroPanel(Game& game, Point at, Action onHeroInfo,
                     std::function<void(const Item&)> onItem)
    : Widget(game, at), onHeroInfo_(std::move(onHeroInfo)), onItem_(std::move(onItem)) {
    name = "hero_panel";
    canvas().image("images/layer/inven_hero_ground.png", {}, {.size = kGround});
    body_ = canvas().group();
    changes_ = canvas().group({}, "stat_changes");
}

void HeroPanel::show(const Hero& hero) {
    body_->removeChildren();
    addFigure(hero);
    body_.text(fmt::format("{} Lv.{}", hero.s_name, hero.u_lev), kName,
               {.size = 24,
                .bold = true,
                .fill = palette::kGoldGradient,
                .maxWidth = kNameWidth,
                .outline = 2,
                .name = "hero_name"});
    addExperience(hero);
    // The slot pictures come before the worn items, so that the tiles lie on top of them.
    addSlots(hero);
    addWorn(hero);
    body_.labelledButton(
        {.face = "button_157x43_green", .text = text::inventory::kHeroInfo, .size = 20},
        kInfoButton, onHeroInfo_, {.name = "hero_info"});
}

void HeroPanel::addFigure(const Hero& hero) {
    body_.image("images/layer/inven_pedestal.png", kPedestal);
    addHeroFigure(body_, hero.s_img, kFeet, kFigureScale);
}

void HeroPanel::addExperience(const Hero& hero) {
    // No further experience needed means the top level. The test also keeps the division below
    // from dividing by 0.
    const bool atTop = hero.u_nextexp <= 0;
    const auto has = static_cast<double>(hero.u_exp);
    const auto needs = static_cast<double>(hero.u_nextexp);
    // Rounded down, so 100% does not show before the level is full: 450 of 1200 is 37.5 and shows
    // as 37%, with 750 still to go.
    const int percent = atTop ? 100 : floorToInt(has / needs * 100);
    body_.image("images/layer/inven_exp_bar.png", kExperience);
    // The clamp holds the bar between empty and full even if the experience exceeds what is
    // needed; the text keeps the unclamped percentage.
    body_.image("images/layer/inven_exp_fill.png", kExperience)->wipe = {
        .kind = Wipe::Kind::Linear,
        .progress = static_cast<float>(std::clamp(percent, 0, 100)) / 100};
    body_.text(atTop ? "Max" : fmt::format("{}% ( {} )", percent, numberText(needs - has)),
               kExperience, {.size = 16, .bold = true, .outline = 2, .name = "experience"});
}

void HeroPanel::addSlots(const Hero& hero) {
    const bool carriesNoShield = hero.s_job == Job::Magician || hero.s_job == Job::Thief;
    for (const auto& [slot, at] : kSlots) {
        body_.image(fmt::format("images/icon/equip_slot_{}.png", codeOf(slot)), at);
        // These two jobs keep the shield's slot, so the layout is the same for each hero, but it
        // is crossed out.
        if (slot == EquipSlot::Shield && carriesNoShield) {
            body_.image("images/icon/x.png", at);
        }
    }
}

void HeroPanel::addWorn(const Hero& hero) {
    bool first = true;
    for (const Item& item : wornItems(game_.data.items, hero)) {
        const std::optional<Point> at = placeOf(item.item_put_type);
        // An item without a place on the panel, or one that is not equipment, is passed over and
        // does not use up `first`.
        if (!at || item.item_inven_type != InventoryTab::Equipment) {
            continue;
        }
        const Canvas tile = showItem(
            body_, item, *at - kItemTileCenter,
            {.newBadge = false, .name = fmt::format("worn_{}", codeOf(item.item_put_type))});
        // The item is captured by value, because the list from wornItems() ends with this loop.
        body_.button(tile, [this, item] { onItem_(item); }, {.bounce = false});
        // std::exchange yields true just once, so the target is the first tile really drawn,
        // whatever slot it is in.
        if (std::exchange(first, false)) {
            game_.tutorial.getTarget("Icon_EquipWeapon", tile);
        }
    }
}

void HeroPanel::flashSlot(EquipSlot slot) {
    if (const auto at = placeOf(slot)) {
        playFlash(canvas(), *at,
                  {.time = 50,
                   .delay = 180,
                   .ease = Ease::Linear,
                   .toScale = 0.8F,
                   .fromAlpha = 0.7F,
                   .toAlpha = 0.1F});
    }
}

void HeroPanel::playChanges(const std::vector<StatChange>& changes) {
    // Lines still on their way from an earlier call are removed, so two sets do not mix.
    changes_->removeChildren();
    Millis start = 0;
    for (const StatChange& change : changes) {
        const auto line = changes_.text(change.text, {},
                                        {.size = 26,
                                         .bold = true,
                                         .fill = change.gain ? palette::kGreen : palette::kRed,
                                         .maxWidth = kNameWidth,
                                         .outline = 3});
        // All lines are created at once and in the same spot, so each stays invisible until its
        // own rise begins.
        line->alpha = 0;
        scope().tween(line,
                      {.y = -kLineRise, .time = kLineRiseTime, .delay = start, .onStart = [line] {
                           line->alpha = 1;
                       }});
        // `start` moves on between the two tweens, so a line begins to fade just as the next one
        // begins to rise. The first rises from 0 to 450 and fades from 400 to 500; the second
        // starts at 400.
        start += kLineInterval;
        scope().tween(line,
                      {.alpha = 0, .time = kLineFadeTime, .delay = start, .removeAtEnd = true});
    }
}

}  // namespace brimhold::items
