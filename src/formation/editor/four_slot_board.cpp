/*
 * Draws a party of four as a diamond of bases, each with a hero or a silhouette on it and a plate
 * that tells the buff the chosen formation gives there. The bases are made once, small and unseen,
 * and arrive() spreads them out before it calls back. After that show() can run on every change,
 * since it clears and rebuilds the figures and plates but leaves the bases alone. Taps change no
 * hero here: they go out through onRemove and onPlace, and the owner calls show() again with the
 * changed draft.
 */
#include "formation/editor/four_slot_board.h"

#include <fmt/format.h>

#include "data/player_data.h"
#include "engine/screen.h"
#include "formation/rules/buff_rules.h"
#include "shell/game.h"
#include "shell/language/texts.h"
#include "shell/tutorial/tutorial.h"
#include "texts/battle_position.h"

namespace brimhold::formation {
namespace {

namespace words = text::battle_position;

// From the middle of the screen.
constexpr Point kSlots[] = {{-180, 75}, {59, -60}, {59, 200}, {305, 65}};
constexpr Point kBasesStart{32, 70};

// From a slot's point.
constexpr Point kPlate{0, 50};
constexpr Point kRemoveButton{90, 50};
constexpr Point kFrontTag{0, 94};
constexpr Point kSilhouetteFoot{0, 4};
constexpr Point kArrow{0, -170};
constexpr Point kHint{0, -100};
constexpr Box kFigureArea = Box::around({0, -65}, {80, 150});
constexpr Box kBaseTarget = Box::around({0, -15}, {120, 100});
constexpr Box kFigureTarget = Box::around({0, -60}, {80, 150});

// From the middle of a plate, or of the hint.
constexpr Point kName{-80, -11};
constexpr Point kLevel{68, -11};
constexpr Point kBuffUnderName{-6, 12};
// A name starts at -80 and so reaches 16 at most, which leaves 52 for the level that ends at 68.
constexpr float kNameWidth = 96;
constexpr float kBuffWidth = 148;
constexpr Point kHintText{0, -28};
constexpr float kHintWidth = 150;

constexpr float kBasesStartScale = 0.2F;
constexpr float kBulkyHeroScale = 0.9F;
constexpr float kHintStartScale = 0.1F;
constexpr float kUnseen = 0.01F;
constexpr Millis kArrivalTime = 200;
constexpr Millis kFirstFade = 150;
constexpr Millis kHintGrowth = 1000;

void addBuffLine(const Canvas& plate, const SlotBuff& buff, Point at) {
    const int stat = codeOf(buff.position_stat);
    // Only the stats from Attack to Dodge get a line. Their codes run one ahead of the list, so
    // code 1 takes entry 0.
    if (stat < codeOf(SlotStat::Attack) || stat > codeOf(SlotStat::Dodge)) {
        return;
    }
    // The list of short texts begins with the names of the stats.
    const std::string& name = plate.game().texts(words::kShort[stat - 1]);
    plate.text(name + " " + buffValue(buff, "+ "), at,
               {.size = 18, .bold = true, .fill = palette::kGreen, .maxWidth = kBuffWidth});
}

}  // namespace

FourSlotBoard::FourSlotBoard(Game& game, HeroMarks::Painter mark)
    : SlotBoard(game, kSlots), mark_(std::move(mark)) {
    // The order counts: arrive() finds the base of a slot as the child with the same index.
    for (int slot = 0; slot < slotCount(); ++slot) {
        bases_.image("images/icon/image_arrange_box.png", kContentCenter + kBasesStart,
                     {.scale = kBasesStartScale, .alpha = 0});
    }
    drawings_->alpha = 0;
}

void FourSlotBoard::arrive(const Action& then) {
    for (int slot = 0; slot < slotCount(); ++slot) {
        const Point at = slotPoint(slot);
        scope().tween(bases_->child(slot),
                      {.x = at.x, .y = at.y, .scale = 1, .alpha = 1, .time = kArrivalTime});
    }
    // Waits as long as the tweens run, so the heroes appear on bases that have come to rest.
    scope().after(kArrivalTime, then);
}

void FourSlotBoard::show(const Draft& draft) {
    // Every slot puts something into figures_, so it is empty only before the first call. Later
    // calls swap the drawings without another fade.
    if (figures_->numChildren() == 0) {
        scope().tween(drawings_, {.alpha = 1, .time = kFirstFade});
    }
    figures_->removeChildren();
    plates_->removeChildren();

    const PlayerData& data = game_.data;
    const Formation formation = data.formations.formationOrFirst(draft.formation);
    for (int slot = 0; slot < slotCount(); ++slot) {
        // A slot whose id finds no hero is drawn as vacant, and the draft stays as it is.
        if (const auto hero = data.heroes.find(draft.heroes[slot])) {
            addHero(slot, *hero, formation.position[slot]);
        } else {
            addVacancy(slot, formation.position[slot]);
        }
    }
    // Added again each time because it lies in plates_, which was cleared above.
    plates_.image("images/icon/tag_front.png", slotPoint(0) + kFrontTag);
    if (const auto slot = slotToFill(draft.heroes, static_cast<int>(data.heroes.all().size()))) {
        addPlacementHint(*slot);
    }
}

void FourSlotBoard::addHero(int slot, const Hero& hero, const SlotBuff& buff) {
    const Canvas place = figures_.group(slotPoint(slot));
    place.image("images/icon/image_arrange_box_02.png");
    // Both the job and the name must match. The picture then shrinks to 0.9, while the area for
    // taps keeps its size.
    const bool bulky = hero.s_job == Job::Warrior && hero.s_name == game_.texts(words::kBulkyHero);
    addFigure(place, hero, bulky ? kBulkyHeroScale : 1);
    place.button(place.area(kFigureArea.center(), kFigureArea.size()), remover(slot),
                 {.bounce = false, .name = fmt::format("figure_{}", slot + 1)});

    const Canvas plate = plates_.group(slotPoint(slot) + kPlate, fmt::format("slot_{}", slot + 1));
    plate.image("images/icon/box_battle_arrange.png");
    plate.text(hero.s_name, kName,
               {.size = 20,
                .bold = true,
                .align = Align::Left,
                .fill = palette::kCream,
                .maxWidth = kNameWidth});
    plate.text(fmt::format("Lv.{}", hero.u_lev), kLevel,
               {.size = 16, .bold = true, .align = Align::Right, .fill = palette::kGold});
    addBuffLine(plate, buff, kBuffUnderName);
    // A child of plates_ rather than of the plate, since its offset counts from the slot's point.
    // It does the same as a tap on the figure.
    plates_.imageButton("images/button/heroadmin_b_clear.png", slotPoint(slot) + kRemoveButton,
                        remover(slot), {.name = fmt::format("remove_{}", slot + 1)});
    // Calling an empty std::function would throw.
    if (mark_) {
        mark_(plates_.group(slotPoint(slot), fmt::format("mark_{}", slot + 1)), hero);
    }
}

void FourSlotBoard::addVacancy(int slot, const SlotBuff& buff) {
    figures_.image("images/icon/image_hero_inactive.png", slotPoint(slot) + kSilhouetteFoot,
                   {.anchor = anchor::kBottom});
    const Canvas plate = plates_.group(slotPoint(slot) + kPlate, fmt::format("slot_{}", slot + 1));
    plate.image("images/icon/box_battle_arrange_02.png");
    addBuffLine(plate, buff, {});
}

void FourSlotBoard::addPlacementHint(int slot) {
    const Canvas hint = plates_.group(slotPoint(slot) + kHint, "placement_hint");
    hint.image("images/icon/box_message_arrange.png");
    hint.text(words::kPlaceHero, kHintText,
              {.size = 19, .bold = true, .fill = palette::kCream, .maxWidth = kHintWidth});
    hint->setScale(kHintStartScale);
    scope().tween(hint, {.scale = 1, .time = kHintGrowth, .ease = Ease::OutElastic});
}

void FourSlotBoard::addTarget(const Canvas& target, int slot, bool holdsSelected) {
    // Two overlapping areas place on the same slot: a tall one over the figure, from -135 to 15,
    // and a wide one over the base, from -65 to 35.
    addPlaceArea(target, slot, kFigureTarget);
    const auto base = addPlaceArea(target, slot, kBaseTarget);
    if (slot == 0) {
        game_.tutorial.getTarget("Set_Hero", base);
    }
    // The arrow over the chosen hero's own slot blinks too, though almost transparent.
    blink(target.image("images/icon/heroadmin_i_arrow.png", kArrow,
                       {.alpha = holdsSelected ? kUnseen : 1}));
}

}  // namespace brimhold::formation
