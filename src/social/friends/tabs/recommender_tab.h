// The recommender event: four rewards, one after the other, for being named by new players.
#pragma once

#include "shell/toolkit/widget.h"

namespace brimhold::social {

class RecommenderTab : public Widget {
public:
    explicit RecommenderTab(Game& game);

private:
    void draw();
    void addSlot(int reward);
    void claim(int reward);
};

}  // namespace brimhold::social
