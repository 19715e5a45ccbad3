// The column of owned heroes at an editor's left edge, with the tabs that filter it by job.
#pragma once

#include <functional>
#include <span>

#include "common/heroes/hero_list.h"
#include "common/widgets/tab_bar.h"
#include "formation/editor/hero_marks.h"

namespace brimhold::formation {

struct RosterOptions {
    bool showsEvolution = true;
    HeroMarks marks;
    std::function<void(Id unit_idx)> onSelect;
    Action onTab;    // The list is not redrawn until show() is called.
    Action onTouch;  // Any touch in the list.
};

class HeroRoster : public Widget {
public:
    HeroRoster(Game& game, RosterOptions options);

    // The heroes of the open tab, those of the party first. Nobody is selected afterwards. The
    // first steps of the tutorial know only the first hero.
    void show(std::span<const Id> party);
    void scrollToTop();
    void clearSelection() { list_->select(0); }

private:
    void addTabs();
    void openTab(Job job);

    RosterOptions options_;
    Job tab_ = Job::None;  // None is the tab of all heroes.
    Handle<HeroList> list_;
    Handle<TabBar<Job>> tabs_;
};

}  // namespace brimhold::formation
