// The counters under the top bar: honor, friendship points and fight points.
#pragma once

#include "shell/toolkit/widget.h"

namespace brimhold::home {

class PointRow : public Widget {
public:
    // The popups of the counters open on `popupLayer`.
    PointRow(Game& game, const Canvas& popupLayer);

    void refresh();

private:
    struct Counter {
        std::string name;
        std::string_view icon;
        std::string_view button;
        Action action;
    };

    Handle<Text> addCounter(int place, const Counter& counter);

    Handle<Text> honor_;
    Handle<Text> friendPoint_;
    Handle<Text> firePoint_;
};

}  // namespace brimhold::home
