// The home screen: the castle town from which every feature is reached.
#pragma once

#include "shell/page.h"
#include "shell/routes/home.h"

namespace brimhold::home {

class AdventureColumn;
class BottomMenu;
class BuffPanel;
class EventBanner;
class PointRow;
class Scenery;
class Town;

class HomePage : public Page {
public:
    HomePage(Game& game, route::Base params) : Page(game), params_(std::move(params)) {}

    void create() override;
    void enter() override;
    void overlayClosed() override;

private:
    void mainSet();
    void sceneryLoop();
    void greet();
    void askGuide();
    void giveDailyGift();

    route::Base params_;
    Handle<Scenery> scenery_;
    Handle<Town> town_;
    Handle<PointRow> points_;
    Handle<AdventureColumn> adventures_;
    Handle<BottomMenu> menu_;
    Handle<BuffPanel> buffs_;
    Handle<EventBanner> banner_;
    // Above all of these and under the notices.
    Canvas popupLayer_;
    // The notices have been read, and no building is opening any more.
    bool greeted_ = false;
    Task giftWaits_;
    int frame_ = 0;
};

}  // namespace brimhold::home
