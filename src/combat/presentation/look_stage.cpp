#include "combat/presentation/look_stage.h"

#include "shell/game.h"
#include "shell/sound/sound.h"

namespace brimhold::combat {

void SkillStage::ePlay(std::string_view key) const {
    game().sound.ePlay(key);
}

}  // namespace brimhold::combat
