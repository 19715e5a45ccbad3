// The lobby of the hero tower: fight the next floor, or go back to a checkpoint.
#pragma once

#include "lobbies/tower/tower.h"
#include "shell/page.h"
#include "shell/routes/lobbies.h"

namespace brimhold::lobbies {

struct TowerReply;

class TowerPage : public Page {
public:
    using Page::Page;

    void create() override;
    void enter() override;

    void hear(const route::TowerNews& news);

private:
    void build(const TowerReply& reply);
    void addFrame();
    void moveTo(int floor, std::optional<int> use_ap);
    bool resetCostsRubies() const;
    void showResetFace();
    void showFloors();
    void showCheckpoints();
    void askToReset(int floor);
    void reset(int floor);

    Tower tower_;
    Canvas frame_;  // The menu and the corner buttons.
    Canvas panel_;  // The floors, or the checkpoints.
    Handle<Node> freeFace_;
    Handle<Node> rubyFace_;
};

}  // namespace brimhold::lobbies
