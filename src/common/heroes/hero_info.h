// The hero detail panel and the hero story popup.
#pragma once

#include "core/numbers.h"
#include "shell/popups/modal.h"

namespace brimhold {

struct Hero;
struct HeroStats;

// The panel in the right half of the screen, without buttons: portrait, figures and skills. The
// hero may be anybody's.
Canvas addHeroSheet(const Canvas& parent, const Hero& hero, const HeroStats& stats,
                    std::span<const TextId> jobNames);

// The stats and skills of an owned hero, on the right half of the screen. It closes by its button
// or the back key, and refreshes every hero's `isbattle`. Empty when the hero is not owned.
Canvas heroInfo2(const Canvas& parent, Id unit_idx);

// The full name and the story of a hero kind. Empty for an unknown kind.
Handle<Modal> heroStory(const Canvas& parent, int s_idx);

}  // namespace brimhold
