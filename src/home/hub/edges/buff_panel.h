// The rows at the lower left that count down the player's skip, experience and gold buffs.
#pragma once

#include <vector>

#include "common/widgets/countdowns.h"
#include "data/player/personal.h"
#include "shell/toolkit/widget.h"

namespace brimhold::home {

class BuffPanel : public Widget {
public:
    explicit BuffPanel(Game& game);

    // Starts the countdowns anew. A row that has run out comes back only through this.
    void buffCheckfcn();

private:
    struct Row {
        ServerSeconds Personal::*end;
        Canvas group;
        Handle<Text> text;
    };

    void countDown(const Row& row);

    std::vector<Row> rows_;
    Countdowns countdowns_{game_, scope()};
    Task start_;
};

}  // namespace brimhold::home
