// A bridge for a desktop, where there is no platform: it grants everything on a later frame, so
// that the paths which need a bridge can be played. `bridge = "local"` in the settings selects it.
#pragma once

#include <deque>
#include <filesystem>
#include <map>

#include "shell/bridge/bridge.h"

namespace brimhold {

// Made-up people of the platform: those who play the game, and those who do not.
std::vector<PlatformFriend> sampleAppFriends();
std::vector<PlatformFriend> sampleNotAppFriends();

class LocalBridge : public Bridge {
public:
    // The player starts as a guest of the platform, with `userId` as the account's id, and as a
    // member once `linkFile` is there. Without that file a link ends with the bridge.
    LocalBridge(int market, std::string userId, std::filesystem::path linkFile = {});

    // Makes the next call of an operation ("zellLogin") answer with this state instead.
    void answerNext(const std::string& operation, int state);
    void setStorageSpace(std::int64_t bytes) { storageSpace_ = bytes; }
    // The names of the operations called so far, in order.
    const std::vector<std::string>& calls() const { return calls_; }

    bool present() const override { return true; }
    int getMarket() const override { return market_; }
    std::optional<std::int64_t> getStorageSpace() const override { return storageSpace_; }
    bool copyToClip(const std::string& text) override;
    void registerLocalPush(int type, std::int64_t seconds,
                           const std::array<std::string, 3>& texts) override;
    void unregisterLocalPush(int type) override;

    void showActiveUser(Scope& scope, PlatformServer server, Answer answer) override;
    void zellLogin(Scope& scope, Answer answer) override;
    void zellLoginAsMember(Scope& scope, Answer answer) override;
    void checkAuth(Scope& scope, Answer answer) override;
    void login(Scope& scope, Answer answer) override;
    void setUID(const std::string&) override { note("setUID"); }
    void logout(Scope& scope, Answer answer) override;
    void unregister(Scope& scope, Answer answer) override;

    void zellGuestChange(Scope& scope, Answer answer) override;
    void zellSelectUser(Scope& scope, const AccountChoice& choice, Answer answer) override;
    void resetAU(Scope& scope, Answer answer) override;

    void getFacebookFr(Scope& scope, Answer answer) override;
    void zellInvate(Scope& scope, const PlatformInvitation& invitation, Answer answer) override;
    void sendRuvozTalk(Scope& scope, const MessengerMessage& message, Answer answer) override;

    void pgsLogin(Scope& scope, Answer answer) override;
    void pgsShowLeaderboard() override { note("pgsShowLeaderboard"); }
    void pgsShowAchievement() override { note("pgsShowAchievement"); }
    void pgsUnlock(const std::string&) override { note("pgsUnlock"); }
    void pgsArenaPoint(std::int64_t) override { note("pgsArenaPoint"); }

    void webView(std::string_view) override { note("webView"); }
    void snsShow(std::string_view) override { note("snsShow"); }
    void showOmbrel() override { note("showOmbrel"); }
    void showOmbrelForce() override { note("showOmbrelForce"); }
    void showTermUI() override { note("showTermUI"); }
    void showOfferwall() override { note("showOfferwall"); }
    void flurryLog(std::string_view, std::string_view) override { note("flurryLog"); }

private:
    void note(const std::string& operation);
    // Notes the call, and gives the state with which it is to be answered.
    int begin(const std::string& operation, int usualState = BridgeEvent::kSuccess);
    BridgeEvent signInEvent(int state) const;
    void becomeMember(bool member);

    int market_;
    std::string userId_;
    std::filesystem::path linkFile_;
    bool member_;
    bool messengerSignedIn_ = false;
    std::optional<std::int64_t> storageSpace_;
    std::map<std::string, std::deque<int>> nextStates_;
    std::vector<std::string> calls_;
};

}  // namespace brimhold
