/*
 * Each number shown becomes digits with a velocity and a fade, which update moves, fades and
 * finally removes.
 */
#include "proto/looks/battle_texts.h"

#include "core/numbers.h"

namespace brimhold::proto {

void BattleTexts::show(const FloatingNumber& number, Point at) {
    shown_.push_back(
        {.digits = getBitmapNumber(canvas(), toInt64(number.text), at, {.base = number.type}),
         .velocity = number.direction * number.speed});
    shown_.back().fade.play(number.life);
}

void BattleTexts::update(Step step) {
    for (Shown& number : shown_) {
        number.digits->moveBy(number.velocity * static_cast<float>(step.frames));
        number.digits->alpha = number.fade.step(step.ms);
        if (number.fade.isOver()) {
            number.digits.remove();
        }
    }
    // Removal empties the handle, which marks the entry for erasure here, after the loop, where
    // erasing cannot upset the iteration.
    std::erase_if(shown_, [](const Shown& number) { return !number.digits; });
}

}  // namespace brimhold::proto
