// A developer's control board for the bridge: signing in and out, the account link, invitations.
#pragma once

#include "shell/bridge/bridge.h"
#include "shell/page.h"
#include "shell/routes/page_kind.h"

namespace brimhold::route {

struct ZellTest {
    static constexpr std::string_view kPage = "zell_test";
    static constexpr PageKind kKind = PageKind::Other;
    static constexpr Surroundings kSurroundings{.topBar = false, .music = {}};
    // The friend whose line was touched last. Every visit by the page table's sample shares it.
    std::shared_ptr<std::optional<PlatformFriend>> selected =
        std::make_shared<std::optional<PlatformFriend>>();
};

}  // namespace brimhold::route

namespace brimhold::legacy {

class BridgeBoardPage : public Page {
public:
    BridgeBoardPage(Game& game, route::ZellTest params) : Page(game), params_(std::move(params)) {}

    void create() override;

private:
    void addLabels();
    void startPlatform();
    void signIn();
    void signOut();
    void showSignedIn(bool signedIn);
    void chooseAccount(const BridgeEvent& event);
    void openFriendList();
    void listTouched(const Touch& touch);
    void openInviteBox(const PlatformFriend& person);

    route::ZellTest params_;
    Handle<Text> init_;
    Handle<Text> login_;
    Handle<Text> logout_;
    Handle<Text> friends_;
    Handle<Text> terms_;
    Canvas friendList_;
};

}  // namespace brimhold::legacy
