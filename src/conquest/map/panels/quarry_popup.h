// What the player's quarries yield and when, with the button that collects their stones.
#pragma once

#include "conquest/war/war_state.h"
#include "shell/popups/modal.h"

namespace brimhold::conquest {

class QuarryPopup : public Modal {
public:
    QuarryPopup(Game& game, WarState& war);

private:
    void addYield();
    void addLevelTable();
    void addNotes();
    void addButtons();
    void showWait();
    void collected(const ConquerRecord& conquer);
    void showGain(int stones);

    WarState& war_;
    Handle<Text> wait_;
    Handle<Node> collect_;
    Handle<Node> notYet_;
};

}  // namespace brimhold::conquest
