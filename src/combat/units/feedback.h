// What tells the player what has just happened to a unit: numbers, bubbles, misses and sparkles.
#pragma once

#include "combat/rules/effects.h"
#include "combat/rules/voices.h"
#include "combat/units/unit.h"
#include "shell/language/text_id.h"

namespace brimhold::combat {

// `change.p` is the loss that counted. Each further hit's number comes later and stands higher.
void showNumber(Unit& unit, StatChange change);

// Each further bubble of one hit has a higher `count`, and rises higher.
void speechBubble(Unit& unit, TextId text, int count = 0);
void showCounterBanner(Unit& unit);

// `onRisen` runs when the word is gone.
void showMiss(Unit& unit, Action onRisen = {});
// The bubble or the miss, for the kinds of resistance that have one.
void showResistance(Unit& unit, Resistance resistance, int bubbleCount = 0);

enum class Sparkle {
    Hp,
    Mp,
    Cleanse,
    Plain,  // The column of MP with the glitter of HP, as accessories and pets show it.
};

void hillUp(Unit& unit, Sparkle kind);
void showPoisonPuff(Unit& unit);
void playVoice(Unit& unit, Cry cry);

// The ring that announces whose turn it is.
void showTurnFlash(CombatEngine& engine, Group& fighter, Point at, Action onEnd);

}  // namespace brimhold::combat
