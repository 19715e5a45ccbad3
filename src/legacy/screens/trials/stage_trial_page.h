// A developer's page that starts the battle of a stage with the stored party.
#pragma once

#include "shell/page.h"
#include "shell/routes/page_kind.h"

namespace brimhold::route {

struct TestPage {
    static constexpr std::string_view kPage = "TestPage";
    static constexpr PageKind kKind = PageKind::Passage;
    int chapter = 1;
    int stage = 1;
};

}  // namespace brimhold::route

namespace brimhold::legacy {

class StageTrialPage : public Page {
public:
    StageTrialPage(Game& game, route::TestPage params) : Page(game), params_(params) {}

    void create() override;
    void exit() override { background_.remove(); }

private:
    void start();

    route::TestPage params_;
    Handle<Image> background_;
};

}  // namespace brimhold::legacy
