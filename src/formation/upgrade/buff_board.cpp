/*
 * Draws the four slots of a formation and turns clicks on them into the owner's actions; it
 * changes no player data itself. What stays the same is drawn once in the constructor, while
 * show() empties and rebuilds one group with all that depends on the formation and the locks.
 * show() also keeps the label nodes of each slot for reveal(), which must therefore come after a
 * show(). The level-up banner lies outside that group, so a redraw does not remove it.
 */
#include "formation/upgrade/buff_board.h"

#include <fmt/format.h>

#include "core/text/text.h"
#include "data/player_data.h"
#include "engine/screen.h"
#include "formation/upgrade/level_up_popup.h"
#include "shell/game.h"
#include "shell/language/texts.h"
#include "shell/sound/sound.h"
#include "texts/position_upgrade.h"

namespace brimhold::formation {
namespace {

namespace words = text::position_upgrade;

// From the middle of the screen.
constexpr Point kSlots[] = {{-165, 30}, {85, -95}, {85, 170}, {340, 30}};
constexpr Point kGround{87, 50};
constexpr Point kRerollButton{350, 222};
constexpr Point kRerollPrice{350, 270};

// From a slot's centre.
constexpr Point kTextPlate{0, -90};
constexpr Point kPicture{0, -20};
constexpr Point kBasePlate{0, 16};
constexpr Point kGrade{-72, -90};
constexpr Point kBuffLine{22, -100};
constexpr Point kLevel{22, -79};
constexpr Point kLock{-82, -32};
constexpr Point kLevelUpButton{0, 62};
constexpr Point kGoldBox{0, 103};
constexpr Point kLevelUpBanner{0, -60};

constexpr Size kLockArea{60, 60};
constexpr float kLockIconScale = 0.75F;
constexpr float kBuffWidth = 134;
constexpr float kGradeWidth = 34;
// From the middle of a price's box.
constexpr Point kAmount{12, 0};
constexpr Point kRuby{-22, 0};

constexpr Millis kRevealPitch = 300;
constexpr Millis kGradeFlight = 300;
constexpr Millis kBuffFlight = 500;
// Has to stay the longest of the three flights, because reveal() adds only this one to the last
// start to find its end.
constexpr Millis kLevelFlight = 700;
// A label starts this far to the left of its place, at four times its size.
constexpr float kFlightDistance = 50;
constexpr float kFlightScale = 4;

constexpr Millis kBannerDelay = 200;
constexpr Millis kBannerTime = 1000;
constexpr float kBannerRise = 70;

}  // namespace

std::string buffName(const Texts& texts, const SlotBuff& buff) {
    return texts.nth(words::kBuffTextArr, codeOf(buff.position_stat));
}

// The picture files count from 1, so slot 0 gives image_formation_1.png.
std::string slotPicture(int slot) {
    return fmt::format("images/icon/image_formation_{}.png", slot + 1);
}

BuffBoard::BuffBoard(Game& game, Actions actions)
    : Widget(game, kContentCenter), actions_(std::move(actions)) {
    canvas().image("images/layer/image_formation_ground.png", kGround);
    for (int slot = 0; slot < kPartySize; ++slot) {
        const Canvas place = canvas().group(kSlots[slot]);
        place.image("images/icon/image_formation_base.png", kBasePlate);
        place.image(slotPicture(slot), kPicture);
        place.image("images/icon/box_formation_text.png", kTextPlate);
    }
    // Kept apart from the fixed pictures above, so that show() can empty it without losing them.
    slots_ = canvas().group();
}

void BuffBoard::show(const Formation& formation, const Locks& locks) {
    // The first formation can only be levelled.
    const bool canReroll = formation.idx != 1;
    // The nodes of the last drawing go, and with them those that labels_ still holds. The loop
    // below fills labels_ again for every slot.
    slots_->removeChildren();
    for (int slot = 0; slot < kPartySize; ++slot) {
        const Canvas place = slots_.group(kSlots[slot], fmt::format("slot_{}", slot + 1));
        if (canReroll) {
            addLock(place, slot, locks[slot]);
        }
        addLevelUp(place, slot, formation.position[slot]);
        labels_[slot] = addBuff(place, formation.position[slot]);
    }
    if (canReroll) {
        addReroll(locks);
    }
}

BuffBoard::BuffLabels BuffBoard::addBuff(const Canvas& place, const SlotBuff& buff) {
    // English is drawn smaller than other languages, which these labels are too small for.
    const float scale = game_.texts.scale();
    // Dividing by the scale asks for a larger size where the scale is below 1: with 0.8, 16 / 0.8
    // gives 20. The level reads "Lv." in every language and keeps its fixed size.
    return {
        .gradeIcon =
            place.image(fmt::format("images/icon/icon_{}.png", buff.position_grade), kGrade),
        .grade = place.text(
            game_.texts.nth(words::kGradeTextArr, buff.position_grade + 1), kGrade,
            {.size = 16 / scale, .bold = true, .maxWidth = kGradeWidth, .outline = 1.5F}),
        .buff = place.text(buffName(game_.texts, buff) + " " + buffValue(buff), kBuffLine,
                           {.size = 16 / scale,
                            .bold = true,
                            .fill = kWhite,
                            .maxWidth = kBuffWidth,
                            .name = "buff"}),
        .level = place.text(fmt::format("Lv.{}", buff.p_level), kLevel,
                            {.size = 18, .bold = true, .fill = palette::kGold, .name = "level"})};
}

void BuffBoard::addLevelUp(const Canvas& place, int slot, const SlotBuff& buff) {
    // Without a price there is no next level to buy, so the slot gets the picture for the highest
    // level and neither button nor price.
    const auto gold = levelUpGold(game_.data.specs.getPositionLevel(), buff.p_level);
    if (!gold) {
        place.image("images/icon/text_Lv_max_position.png", kLevelUpButton);
        return;
    }
    // Runs at a later click, when the formation given to show() may be gone, since the page passes
    // a temporary. It therefore holds copies of the buff and the price, and the popup asks for the
    // same sum that the board shows.
    const auto ask = [this, slot, buff, gold = *gold] {
        openLevelUpPopup(game_, slot, buff, gold,
                         [this, slot, gold] { actions_.levelUp(slot, gold); });
    };
    place.labelledButton({.text = words::kLevelUp}, kLevelUpButton, ask, {.name = "level_up"});
    place.image("images/icon/box_ gold.png", kGoldBox);
    place.text(numberFormat(*gold), kGoldBox + kAmount,
               {.size = 20, .bold = true, .fill = palette::kGold, .name = "price"});
}

void BuffBoard::addLock(const Canvas& place, int slot, bool locked) {
    // The box is drawn in both states and the lock picture only over a locked slot. The button
    // covers 60 by 60 around it and stays the same, because one action both locks and frees.
    place.image("images/icon/box_formation_lock.png", kLock);
    if (locked) {
        place.image("images/icon/icon_lock.png", kLock, {.scale = kLockIconScale});
    }
    place.button(place.area(kLock, kLockArea), [this, slot] { actions_.toggleLock(slot); },
                 {.bounce = false, .name = "lock"});
}

void BuffBoard::addReroll(const Locks& locks) {
    slots_.imageButton("images/button/button_change_buff.png", kRerollButton, actions_.reroll,
                       {.name = "reroll"});
    const Canvas tag = slots_.group(kRerollPrice, "reroll_price");
    tag.image("images/icon/box_formation_price.png");
    const FormationSettings& settings = game_.data.formations.getPositionEtc();
    // A free reroll shows a picture in place of the ruby and the figure. Otherwise the price
    // depends on the locks, which is one reason why the board is drawn again when a lock changes.
    if (settings.is_free) {
        tag.image("images/icon/text_free.png");
        return;
    }
    tag.image("images/icon/box_ruby_ea.png", kRuby);
    tag.text(rerollPrice(locks, settings).amount, kAmount, {.size = 22, .bold = true});
}

void BuffBoard::reveal(const Locks& locks, const Action& done) {
    // The delay grows before it is used, so the first unlocked slot starts at 300 ms and not at 0.
    // With two slots locked, the other two start at 300 and 600; lastStart is 2 * 300 = 600, and
    // `done` runs at 600 + 700 = 1300 ms.
    const Millis lastStart = kRevealPitch * static_cast<int>(std::ranges::count(locks, false));
    Millis delay = 0;
    for (int slot = 0; slot < kPartySize; ++slot) {
        // A locked slot has kept its buff, so its labels stay where they are and it takes no turn
        // in the row.
        if (locks[slot]) {
            continue;
        }
        delay += kRevealPitch;
        const BuffLabels& labels = labels_[slot];
        // Only the icon's flight carries the sound, so it is heard once for each slot, when the
        // icon lands.
        flyIn(labels.gradeIcon, delay, kGradeFlight, [this] { game_.sound.ePlay("Arena_Appear"); });
        flyIn(labels.grade, delay, kGradeFlight);
        flyIn(labels.buff, delay, kBuffFlight);
        flyIn(labels.level, delay, kLevelFlight);
    }
    scope().after(lastStart + kLevelFlight, done);
}

void BuffBoard::flyIn(const Handle<Node>& node, Millis delay, Millis time, Action then) {
    // With `from` set, these are the values at the start. The node ends as it was drawn, so show()
    // alone decides where a label stands.
    scope().tween(node, {.x = node->x - kFlightDistance,
                         .scale = kFlightScale,
                         .alpha = 0,
                         .time = time,
                         .delay = delay,
                         .ease = Ease::InBack,
                         .from = true,
                         .onComplete = std::move(then)});
}

void BuffBoard::celebrateLevelUp(int slot) {
    // Slot 0 has its centre at y 30, so its banner starts at 30 - 60 = -30 and ends at -100. The
    // tween removes the banner when it is over, so nothing has to keep its handle.
    const auto banner =
        canvas().image("images/icon/text_level_up.png", kSlots[slot] + kLevelUpBanner);
    scope().tween(banner, {.y = banner->y - kBannerRise,
                           .time = kBannerTime,
                           .delay = kBannerDelay,
                           .ease = Ease::OutElastic,
                           .removeAtEnd = true});
}

}  // namespace brimhold::formation
