// The button, caption and drop-down list with which an editor's formation is chosen.
#pragma once

#include <functional>

#include "shell/toolkit/widget.h"

namespace brimhold::formation {

class FormationPicker : public Widget {
public:
    // Formations count from 1.
    FormationPicker(Game& game, int current, std::function<void(int number)> onChoose);

    // Names another formation as the present one, without onChoose.
    void show(int number);
    void showHint(bool show) { hint_->visible = show; }

private:
    void openPanel();
    void closePanel();
    Canvas addEntry(int row, const Words& label, Fill fill, Action action);
    void choose(int number);
    void offerAnother();

    int current_;
    std::function<void(int)> onChoose_;
    Handle<Image> button_;
    Handle<Text> caption_;
    Canvas hint_;
    Canvas panel_;
};

}  // namespace brimhold::formation
