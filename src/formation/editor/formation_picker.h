// The button, caption and drop-down list with which an editor's formation is chosen.
#pragma once

#include <functional>

#include "common/widgets/drop_list.h"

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
    void choose(int number);
    void offerAnother();

    int current_;
    std::function<void(int)> onChoose_;
    Handle<Image> button_;
    Handle<Text> caption_;
    Canvas hint_;
    Handle<DropList> panel_;
};

}  // namespace brimhold::formation
