// A still picture of a first battle's first moment, for the tutorial to point at.
#pragma once

#include <string_view>

#include "legacy/battle/view/body.h"
#include "shell/page.h"
#include "shell/routes/page_kind.h"

namespace brimhold::route {

struct TutoBattleScene {
    static constexpr std::string_view kPage = "tutoBattleScene";
    static constexpr PageKind kKind = PageKind::Passage;
};

}  // namespace brimhold::route

namespace brimhold::legacy {

class MockBattlePage : public Page {
public:
    using Page::Page;

    void enter() override;
    // The hero springs up to the monster and swings once. No tutorial step asks for it.
    void goAction();

private:
    struct Figure {
        Canvas display;
        Handle<battle::Body> body;
    };

    void build();
    Figure addFigure(const Canvas& field, std::string_view img, Point at, std::string name);
    void addSkillBar();

    Figure hero_;
};

}  // namespace brimhold::legacy
