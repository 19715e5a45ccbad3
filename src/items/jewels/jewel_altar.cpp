/*
 * Draws the target jewel and the jewels picked as material, and plays the effect of their merging.
 * show rebuilds the jewels_ group from a JewelChoice each time, while the ring, boxes and headings
 * made in the constructor stay. Taps are passed on through onTarget_ and onPick_, and the new
 * choice comes back by way of show. merge fades the images that the last show left in materials_,
 * so show has to come first.
 */
#include "items/jewels/jewel_altar.h"

#include <fmt/core.h>

#include "common/items/item_tile.h"
#include "items/workbench/bench_page.h"
#include "shell/particles/particles.h"
#include "shell/toolkit/sheets.h"
#include "texts/jewel_upgrade.h"

namespace brimhold::items {
namespace {

namespace label = text::jewel_upgrade;

constexpr Point kTargetHeading{kWorkX, 146};
constexpr Point kTarget{kWorkX, 236};
constexpr Size kTargetTapArea{100, 100};
constexpr float kRingScale = 0.58F;
constexpr float kTargetBoxScale = 0.82F;
constexpr Point kTargetPlate{kWorkX, 322};
constexpr Size kTargetPlateSize{270, 32};

constexpr Point kMaterialHeading{kWorkX, 362};
constexpr Point kMaterialPanel{kWorkX, 460};
constexpr Point kFirstPlace{kWorkX - 140, 436};
constexpr Point kPlaceStep{140, 0};
constexpr Size kPickTapArea{90, 90};
// The hint at y 516 lies where the name of a pick would be, at 436 + 86 = 522, so show adds it
// only while there are no picks.
constexpr Point kHint{kWorkX, 516};
constexpr float kHintWidth = 400;
// From a place.
constexpr Point kPickLevel{0, 62};
constexpr Point kPickName{0, 86};
// Less than the step of 140, so the names of neighbours keep 8 apart.
constexpr float kPickWidth = 132;

constexpr Size kEffectRange{100, 100};
constexpr Millis kLightTime = 300;

// Places count from 0: 0, 1 and 2 give x kWorkX - 140, kWorkX and kWorkX + 140.
Point placeAt(int place) {
    return kFirstPlace + kPlaceStep * place;
}

void addHeading(const Canvas& parent, std::string_view ground, TextId words, Point at, float size) {
    parent.image(ground, at);
    parent.text(words, at, {.size = size, .bold = true, .outline = 1});
}

}  // namespace

JewelAltar::JewelAltar(Game& game, Action onTarget, std::function<void(int)> onPick)
    : Widget(game), onTarget_(std::move(onTarget)), onPick_(std::move(onPick)) {
    const Canvas altar = canvas();
    altar.image("images/layer/frame_icon_reinforce.png", kTarget, {.scale = kRingScale});
    glow_ = altar.image("images/layer/frame_icon_reinforce_02.png", kTarget,
                        {.scale = kRingScale, .alpha = 0});
    glow_->blend = Blend::Add;
    altar.image("images/icon/box_item_forge.png", kTarget, {.scale = kTargetBoxScale});
    addHeading(altar, "images/menu/bg_text_blue.png", label::kTargetHeading, kTargetHeading, 22);
    altar.image("images/layer/box_reinforce_material_02.png", kMaterialPanel);
    addHeading(altar, "images/menu/bg_text_orange.png", label::kMaterialHeading, kMaterialHeading,
               19);
    for (int place = 0; place < kJewelsNeeded; ++place) {
        altar.image("images/icon/box_item_02.png", placeAt(place));
    }
    jewels_ = altar.group();
    // Made after jewels_, so the particles lie above the jewels, and kept apart from it, so show
    // does not remove them.
    effects_ = altar.group();
}

void JewelAltar::show(const JewelChoice& choice) {
    jewels_->removeChildren();
    // These handles belong to the children just removed; left in place, they would push the new
    // images to indexes that no longer match their places.
    materials_.clear();
    light(choice.target().has_value());
    // Without a target the picks are not drawn, and materials_ stays empty.
    if (!choice.target()) {
        jewels_.image("images/icon/text_choose_jewel.png", kTargetPlate);
        return;
    }
    addTarget(*choice.target());
    for (int place = 0; place < std::ssize(choice.picks()); ++place) {
        addPick(choice.pickAt(place), place);
    }
    if (choice.picks().empty()) {
        jewels_.text(label::kPickThree, kHint,
                     {.size = 20, .fill = palette::kCream, .maxWidth = kHintWidth});
    }
}

void JewelAltar::light(bool lit) {
    // exchange stores the new state and returns the old one. An unchanged state ends here, so
    // repeated calls of show do not restart the fade.
    if (std::exchange(lit_, lit) == lit) {
        return;
    }
    // A fade still running would go on raising alpha, so it is cancelled before the reset. Going
    // dark is instant; only lighting up takes kLightTime.
    scope().cancelTweens(glow_);
    glow_->alpha = 0;
    if (lit) {
        scope().tween(glow_, {.alpha = 1, .time = kLightTime});
    }
}

void JewelAltar::addTarget(const Item& jewel) {
    addItemImage(jewels_, jewel.item_image, kTarget);
    jewels_.image("images/icon/btn_back.png", kTargetPlate, {.size = kTargetPlateSize});
    jewels_.text(fmt::format("Lv. {} {}", jewel.item_level, jewel.name), kTargetPlate,
                 {.size = 20, .bold = true, .maxWidth = kTargetPlateSize.width - 20});
    jewels_.button(jewels_.area(kTarget, kTargetTapArea, "target"), onTarget_);
}

void JewelAltar::addPick(const Item& jewel, int place) {
    const Canvas pick = jewels_.group(placeAt(place));
    pick.image("images/icon/box_take_item.png", {}, {.scale = 0.9F});
    // show adds picks from place 0 upwards, so the index in materials_ is the place, as merge
    // expects.
    materials_.push_back(addItemImage(pick, jewel.item_image));
    pick.text(fmt::format("Lv. {}", jewel.item_level), kPickLevel, {.size = 20, .bold = true});
    pick.text(jewel.name, kPickName, {.size = 20, .fill = palette::kCream, .maxWidth = kPickWidth});
    // The name counts from 1 and the callback from 0: the first pick is pick_1 and calls onPick_
    // with 0.
    pick.button(pick.area({}, kPickTapArea, fmt::format("pick_{}", place + 1)),
                [this, place] { onPick_(place); });
}

void JewelAltar::merge() {
    // Removes what an earlier merge left before new flows start.
    effects_->removeChildren();
    newFlow(effects_, kTarget,
            {.look = {.imageSheet = wholePicture(game_, "images/icon/twinkle.png"),
                      .scale = {0.7, 0.7},
                      .scaleVar = 0.5F,
                      .blendMode = Blend::Add},
             .range = kEffectRange,
             .angle = -90,
             .spreadAngle = 20,
             .velocity = 0.5F,
             .randomVelocity = 1,
             .rotateVelocity = 2,
             .bombCount = 50});
    for (int place = 0; place < std::ssize(materials_); ++place) {
        newFlow(effects_, placeAt(place),
                {.look = {.imageSheet = wholePicture(game_, "images/effect/ash.png"),
                          .scale = {0.2, 0.2},
                          .scaleVar = 0.2F,
                          .maxAlpha = 0.5F,
                          .blendMode = Blend::Add,
                          .amount = 1,
                          .time = 300},
                 .range = kEffectRange,
                 .angle = 270,
                 .randomTurnRange = 5,
                 .offsetAngle = 90,
                 .velocity = 1.8F,
                 .randomVelocity = 0.4F});
        // The images fade out but stay in jewels_ until the next show rebuilds it.
        scope().tween(materials_[place], {.alpha = 0, .time = kMergeTime});
    }
}

}  // namespace brimhold::items
