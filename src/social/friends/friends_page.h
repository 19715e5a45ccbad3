// The friends page in its two editions: the same four tabs, in another order and on another
// platform.
#pragma once

#include "common/widgets/tab_bar.h"
#include "shell/page.h"
#include "shell/routes/social.h"
#include "social/friends/visit.h"

namespace brimhold::social {

// The frame and the tab buttons. Tabs count from 1.
class FriendsPage : public Page {
public:
    void exit() override;

protected:
    static constexpr int kFriendsTab = 2;
    static constexpr int kRequestsTab = 3;

    FriendsPage(Game& game, Edition edition);

    void addFrame(Action onClose);
    // With a symbol the label makes room for it.
    Canvas addTabButton(int tab, TextId label, const TabFace& symbol = {});
    void menuFc(int tab);
    virtual void build(int tab) = 0;
    // Takes the previous tab's content away, and returns the empty place.
    const Canvas& freshContent();
    void drawRequestsTab();

    FriendsVisit visit_;
    Canvas window_;
    int tab_ = 0;

private:
    Canvas content_;
    Handle<TabBar<int>> tabs_;
};

class FriendsZellPage : public FriendsPage {
public:
    explicit FriendsZellPage(Game& game) : FriendsPage(game, Edition::Publisher) {}

    void create() override;

private:
    void build(int tab) override;
    void fetchFacebookFriends();

    Handle<Image> feedButton_;
    bool fetching_ = false;
};

class MessengerFriendsPage : public FriendsPage {
public:
    MessengerFriendsPage(Game& game, route::Friends route)
        : FriendsPage(game, Edition::Messenger), route_(route) {}

    void create() override;

    // Without a count it asks the server, but every caller has one.
    void refreshRequestCount(std::optional<int> count);

private:
    void build(int tab) override;
    void drawFriendsTab();
    void pointToRequests(const Canvas& parent);

    route::Friends route_;
    Canvas badge_;
};

}  // namespace brimhold::social
