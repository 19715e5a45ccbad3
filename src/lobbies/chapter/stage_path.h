// The ten stages of a chapter along their path, and what drops in them.
#pragma once

#include <functional>

#include "shell/toolkit/canvas.h"

namespace brimhold::lobbies {

struct StagePath {
    int stagesCleared = 0;
    int bossAp = 0;
    bool glows = false;  // At the last open stage.
    std::function<void(int stage)> onStage;
};

void addStagePath(const Canvas& parent, const StagePath& path);

void addDropRow(const Canvas& parent, int chapter);

// An arrow above the chapter's first or second material.
Handle<Node> addMaterialPointer(const Canvas& parent, bool atFirst);

}  // namespace brimhold::lobbies
