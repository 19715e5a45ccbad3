// The overlay in which heroes are hired: every kind on the left, the chosen one on the right.
#pragma once

#include "common/widgets/tap_list.h"
#include "heroes/hero/rules.h"
#include "shell/page.h"

namespace brimhold::heroes {

class HirePage : public Page {
public:
    using Page::Page;

    void create() override;

private:
    void addFrame();
    void refresh();
    void addCell(int index);
    void select(int index);
    void offer(HireOffer offer);

    std::vector<UnitSpec> kinds_;
    int selected_ = 0;
    Canvas window_;
    Handle<Text> honor_;
    Handle<TapList> list_;
    Handle<Image> selectionFrame_;
    Canvas panel_;
};

}  // namespace brimhold::heroes
