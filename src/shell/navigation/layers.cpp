#include "shell/navigation/layers.h"

#include "engine/engine.h"

namespace brimhold {

Layers::Layers(Game& game, Engine& engine)
    : topBarLayer(game, engine.stage.addGroup({}, "topBarLayer")),
      tutorialLayer(game, engine.stage.addGroup({}, "tutorialLayer")),
      rootPopupLayer(game, engine.stage.addGroup({}, "rootPopupLayer")) {}

}  // namespace brimhold
