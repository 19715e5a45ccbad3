// The forge: the smith with his remark, and the menu that leads to every item screen.
#pragma once

#include "shell/page.h"

namespace brimhold::items {

class ForgePage : public Page {
public:
    using Page::Page;

    void create() override;
    void enter() override;
    void overlayClosed() override;

private:
    void addSmith();
    void addMenu();
    void addCornerButtons();
    void changeRemark();

    Handle<Text> remark_;
};

}  // namespace brimhold::items
