// The daily missions, the reward for finishing them all, and the rubies of the monthly pass.
#pragma once

#include "common/widgets/tap_list.h"
#include "shell/page.h"
#include "shop/api.h"

namespace brimhold {
struct DailyMissionSpec;
}

namespace brimhold::shop {

class MissionsPage : public Page {
public:
    using Page::Page;

    void create() override;
    void enter() override;
    void overlayClosed() override;

private:
    // Null when the game data has no such row.
    const DailyMissionSpec* specOf(int number) const;

    void refresh();
    void showList();
    void redraw();
    void claim(int number, const DailyMissionSpec& spec);
    void claimPass();
    void floatRubies(int rubies);

    DailyMissionState state_;
    bool showsPass_ = false;
    Canvas window_;
    Canvas passRow_;
    Canvas allClear_;
    Handle<TapList> list_;  // There once the server has answered.
};

}  // namespace brimhold::shop
