/*
 * Builds the exploration's three popups and the small drawing helpers they share with the page.
 * openHeroChoice(), openFinds() and openLevelUp() each get a framed modal from
 * openExplorationPopup() and place their parts from its middle. The outcome goes back through the
 * caller's callback, be it a chosen hero, the closing or a confirmation. addYields() and
 * addLevelPrice() both draw through addFigure(), so that an icon and its number look alike in the
 * popups and on the page.
 */
#include "social/exploration/popups.h"

#include <fmt/core.h>

#include "common/heroes/hero_tile.h"
#include "common/widgets/reward_icon.h"
#include "common/widgets/tap_list.h"
#include "core/text/text.h"
#include "shell/sound/sound.h"
#include "texts/inquiry.h"

namespace brimhold::social {
namespace {

namespace words = text::inquiry;

// All from the middle of the popup.
constexpr Point kTitle{0, -172};
// Paired buttons mirror this: the accepting one stands at -84, the cancelling one at 84.
constexpr float kButtonX = 84;
constexpr float kButtonY = 166;

// 420 by 268: three lanes of 130 take 390 of the width and two rows 260 of the height, so further
// heroes are reached by scrolling.
constexpr Box kHeroGrid{-210, -142, 210, 126};
constexpr Size kHeroPitch{130, 130};
constexpr Point kTileInCell{0, -10};
constexpr Point kNameInCell{0, 54};

constexpr Point kHeroPanel{0, -82};
constexpr Point kPortrait{-140, -82};
constexpr float kHeroTextX = -76;
constexpr Point kFindsPanel{0, 56};
constexpr float kFindPitch = 136;
constexpr float kFindIconY = 38;
constexpr float kFindAmountY = 100;

constexpr Point kLevelBox{0, -34};
constexpr float kColumnX = 110;
constexpr float kLevelY = -112;
// With columns at -110 and 110, the icons stand at x -162 and 58, and their lines at y -68, -32
// and 4.
constexpr Point kYieldsFromColumn{-52, -68};
constexpr float kYieldPitch = 36;
constexpr float kChanceY = 44;
constexpr float kPriceY = 106;

constexpr Size kFigureIcon{28, 28};
constexpr float kFigureBesideIcon = 4;

Handle<Modal> openExplorationPopup(Game& game, std::string name, std::string_view title,
                                   bool closeOnTapOutside = true) {
    const auto popup = openModal(game, {.frame = "images/layer/popup_explore.png",
                                        .closeOnTapOutside = closeOnTapOutside,
                                        .dim = 0.5F,
                                        .name = std::move(name)});
    popup->window().image(title, kTitle);
    return popup;
}

// Gold comes as one picture. An item needs its box drawn first, as the icon is laid over it. Other
// types show their reward icon without a box.
void addDropIcon(const Canvas& window, const Reward& drop, Point at) {
    switch (drop.type) {
        case RewardType::Gold:
            window.image("images/icon/battle_i_box_take_gold.png", at);
            break;
        case RewardType::Item:
            window.image("images/icon/box_take_item.png", at, {.scale = 0.84F});
            addRewardIcon(window, drop, at, RewardArt::Large, 0.9F);
            break;
        default:
            addRewardIcon(window, drop, at, RewardArt::Large);
    }
}

void addLevelColumn(const Canvas& window, const ExplorationLevel& level, float x, Color ink) {
    window.text(fmt::format("LV.{}", level.i_lv), {x, kLevelY},
                {.size = 28, .bold = true, .fill = ink});
    addYields(window, level, Point{x, 0} + kYieldsFromColumn, kYieldPitch, ink);
}

}  // namespace

void openHeroChoice(Game& game, const std::vector<Hero>& heroes,
                    const std::function<void(Id unit_idx)>& onChosen) {
    const auto popup = openExplorationPopup(game, "hero_choice", "images/layer/text_03.png");
    const Canvas window = popup->window();
    const auto grid = window->add<TapList>(game, TapListOptions{.area = kHeroGrid,
                                                                .pitch = kHeroPitch,
                                                                .lanes = 3,
                                                                .padding = 6,
                                                                .tolerance = Size{10, 10},
                                                                .scrollBar = true});
    // Shared because the cells' taps and the OK button outlive this function and must see one and
    // the same choice. front() needs a list that is not empty; chooseHero() on the page stops
    // before that case.
    const auto chosen = std::make_shared<Id>(heroes.front().unit_idx);
    // The frame belongs to the grid's content, so that it moves with the cells, and starts on cell
    // 0 to match the hero chosen above.
    const auto selection =
        grid->content().image("images/icon/frame_item.png", grid->cellCenter(0) + kTileInCell);
    // Lying over a cell, the frame would otherwise take the taps meant for the hero.
    selection->touchable = false;
    for (const Hero& hero : heroes) {
        const Canvas cell = grid->addCell();
        cell.image("images/icon/box_take_item.png", kTileInCell);
        addHeroTile(cell, hero, kTileInCell, {.stars = false});
        cell.text(hero.s_name, kNameInCell,
                  {.size = 16, .fill = palette::kCream, .maxWidth = kHeroPitch.width - 6});
        grid->onTap(cell, [&game, chosen, selection, cell, unit_idx = hero.unit_idx] {
            *chosen = unit_idx;
            selection->setPosition(cell->position() + kTileInCell);
            game.sound.ePlay("select");
        });
    }
    // The cells were added after the frame and would cover it.
    selection->toFront();

    // onChosen is copied into the handler, because the reference given to this function need not
    // last until the tap.
    window.imageButton("images/button/button_ok.png", {-kButtonX, kButtonY},
                       [popup, chosen, onChosen] {
                           popup->close();
                           onChosen(*chosen);
                       });
    window.imageButton("images/button/button_cancel.png", {kButtonX, kButtonY}, popup->closer(),
                       {.sound = Click::Out});
}

void openFinds(Game& game, const Hero& hero, const Finds& finds, bool levelledUp, Action onClose) {
    game.sound.ePlay("Popup");
    // The last argument turns off closing by a tap outside, which the other two popups allow.
    const auto popup =
        openExplorationPopup(game, "finds", "images/icon/text_popup_title_03.png", false);
    popup->onClose = std::move(onClose);
    const Canvas window = popup->window();

    window.image("images/layer/popup_explore_02.png", kHeroPanel);
    addPortrait(window, hero.s_img, kPortrait);
    window.image("images/menu/text_hero.png", {kHeroTextX, kPortrait.y - 32},
                 {.anchor = anchor::kLeft});
    window.text(
        hero.s_name, {kHeroTextX, kPortrait.y},
        {.size = 24, .bold = true, .align = Align::Left, .fill = palette::kCream, .maxWidth = 270});
    window.text(fmt::format("Lv. {}", hero.u_lev), {kHeroTextX, kPortrait.y + 30},
                {.size = 20, .align = Align::Left, .fill = palette::kGold});

    window.image("images/icon/box_explore_get.png", kFindsPanel);
    window.image("images/icon/icon_exp2.png", {-kFindPitch, kFindIconY});
    window.image("images/icon/friendship.png", {0, kFindIconY});
    addDropIcon(window, finds.drop(), {kFindPitch, kFindIconY});
    float x = -kFindPitch;
    // The amounts must follow the order of the icons above, at x -136, 0 and 136, with the drop's
    // number last. All three need the same type, or the braced list could not be deduced.
    for (const std::int64_t amount : {finds.exp, finds.point, finds.num}) {
        window.text(numberFormat(amount), {x, kFindAmountY},
                    {.size = 22, .bold = true, .maxWidth = kFindPitch});
        x += kFindPitch;
    }
    window.imageButton("images/button/button_ok.png", {0, kButtonY}, popup->soleCloser());
    // Runs in the popup's own scope and not the page's. With the portrait at y -82, the banner
    // starts at -52 and rises 70, to -122.
    if (levelledUp) {
        playLevelUp(window, popup->scope(), kPortrait + Point{0, 30}, 0.6F, 70, 1000);
    }
}

// Sets the present level in cream on the left against the next in yellow on the right. The caller
// needs the returned handle to remove the popup once its request is answered.
Handle<Modal> openLevelUp(Game& game, const ExplorationLevel& now, const ExplorationLevel& next,
                          Action onConfirm) {
    const auto popup =
        openExplorationPopup(game, "level_up_popup", "images/menu/explore_levup.png");
    const Canvas window = popup->window();
    window.image("images/layer/box_explore_level_up.png", kLevelBox);
    addLevelColumn(window, now, -kColumnX, palette::kCream);
    addLevelColumn(window, next, kColumnX, palette::kYellow);
    window.text(words::kBetterFinds, {kColumnX, kChanceY},
                {.size = 17, .fill = palette::kYellow, .maxWidth = 190});

    // The price of rising is kept with the level being left, hence `now` and not `next`.
    addLevelPrice(window, now, {0, kPriceY});

    window.labelledButton({.text = words::kLevelUp}, {-kButtonX, kButtonY}, std::move(onConfirm),
                          {.name = "confirm"});
    window.labelledButton({.face = "button_127x43_orange", .text = words::kCancel},
                          {kButtonX, kButtonY}, popup->closer(),
                          {.sound = Click::Out, .name = "cancel"});
    return popup;
}

// y grows downwards, so the target is at.y less the rise. The tween removes the banner at its end,
// so no caller has to keep or clear it.
void playLevelUp(const Canvas& parent, Scope& scope, Point at, float scale, float rise,
                 Millis time) {
    parent.game().sound.ePlay("Hero_Levelup");
    const auto banner = parent.image("images/icon/battle_i_level_up.png", at, {.scale = scale});
    scope.tween(banner,
                {.y = at.y - rise, .time = time, .ease = Ease::OutElastic, .removeAtEnd = true});
}

// The number starts size + 4 to the right of `at`, so the distance follows the text while the icon
// stays 28 wide: 26 for size 22, 21 for size 17.
void addFigure(const Canvas& parent, std::string_view icon, const Words& figure, Point at,
               float size, Color ink) {
    parent.image(icon, at, {.size = kFigureIcon});
    parent.text(figure, at + Point{size + kFigureBesideIcon, 0},
                {.size = size, .bold = true, .align = Align::Left, .fill = ink, .outline = 1.5F});
}

// Takes three lines, at 0, 1 and 2 pitches; the page counts on that when it adds its own at 3 and
// 4.
void addYields(const Canvas& parent, const ExplorationLevel& level, Point at, float pitch,
               Color ink) {
    addFigure(parent, "images/icon/box_gold.png", numberFormat(level.i_gold), at, 22, ink);
    addFigure(parent, "images/icon/box_ap_ea.png", level.i_ap, at + Point{0, pitch}, 22, ink);
    addFigure(parent, "images/icon/box_bp_ea.png", level.i_bp, at + Point{0, 2 * pitch}, 22, ink);
}

void addLevelPrice(const Canvas& parent, const ExplorationLevel& level, Point at) {
    const Canvas price = parent.group(at);
    addFigure(price, "images/icon/icon_gold.png", numberFormat(level.i_upgrade), {}, 22,
              palette::kGold);
    // The number's width varies, so the figure is drawn first and the group then moved by the
    // middle of its bounds. With bounds from -14 to 66 the middle is 26, and the group goes 26 to
    // the left.
    price->x -= price->localBounds().center().x;
}

}  // namespace brimhold::social
