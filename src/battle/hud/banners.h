// The words that a battle shows across the top of the field.
#pragma once

#include "engine/time/scope.h"
#include "shell/toolkit/canvas.h"

namespace brimhold::battle {

inline constexpr Millis kReadyBannerTime = 500;

// The plate in the top left corner that says where the battle takes place.
Canvas addNameTag(const Canvas& parent, const Words& place);

// It stays until the caller removes it.
Canvas addReadyBanner(const Canvas& parent, Scope& scope);

void playBombBanner(const Canvas& parent, Scope& scope, Action then);

void playCastBanner(const Canvas& parent, Scope& scope, const Words& skillName);

// Blinks red for two seconds, during which it takes all touches.
void playBossWarning(const Canvas& parent, Scope& scope, Action then);

}  // namespace brimhold::battle
