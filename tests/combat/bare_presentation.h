// Shows that draw nothing and keep simple times, for tests of what the engine does. A cast reaches
// its targets 100 ms apart; each impact applies at once and is over after 500 ms, at speed 1.
#pragma once

#include "combat/presentation/presentation.h"

namespace brimhold::combat {

inline void playBareTravel(SkillStage& stage, Travel travel) {
    const int count = static_cast<int>(travel.targets.size());
    travel.fc(1, count == 1);
    for (int k = 2; k <= count; ++k) {
        stage.scope().after(stage.scaled(100) * (k - 1),
                            [fc = travel.fc, k, count] { fc(k, k == count); });
    }
}

inline void playBareImpact(SkillStage& stage, Impact impact) {
    impact.start();
    stage.scope().after(stage.scaled(500), impact.fc);
}

inline constexpr Presentation kBarePresentation{playBareTravel, playBareImpact};

}  // namespace brimhold::combat
