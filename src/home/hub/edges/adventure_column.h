// The icons along the right edge: raids, the world boss, the guardian ruins and the world map.
#pragma once

#include "shell/toolkit/widget.h"

namespace brimhold::home {

class AdventureColumn : public Widget {
public:
    explicit AdventureColumn(Game& game);

    // Once a frame.
    void turnSwirl() { swirl_->rotation += 1; }
    // Shows the world boss, in flames, only during its hours.
    void worldBossCheck();
    // On the screen.
    Point mapPlace() const;

private:
    void addRaidList();
    void addWorldBoss();
    void addRuins();
    void addWorldMap();
    void lightFire();

    Handle<Image> swirl_;
    Canvas worldBoss_;
    Canvas fire_;
    int w_idx_ = 1;
};

}  // namespace brimhold::home
