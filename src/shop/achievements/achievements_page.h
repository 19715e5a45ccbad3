// The achievements, in progress and completed, and the claiming of their rewards.
#pragma once

#include "common/widgets/tab_bar.h"
#include "common/widgets/tap_list.h"
#include "shell/page.h"
#include "shop/rules/achievements.h"

namespace brimhold::shop {

class AchievementsPage : public Page {
public:
    using Page::Page;

    void create() override;
    void enter() override;

private:
    // Chooses the request and the ordering in load() and the look of a row in showRows().
    enum class Tab { InProgress, Completed };

    void addTabs(const Canvas& window);
    void load(Tab tab);
    void showRows(Tab tab, const std::vector<AchievementRecord>& list);
    void addReward(const Canvas& row, const AchievementRecord& achievement);
    void claim(const AchievementRecord& achievement);

    // This and rows_ are set in create(), so load() may run only after it: its reply uses both
    // without a check.
    Handle<TabBar<Tab>> tabs_;
    Handle<TapList> rows_;
};

}  // namespace brimhold::shop
