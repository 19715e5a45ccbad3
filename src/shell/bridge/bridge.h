// The link to the phone's platform: sign-in, friends, invitations, notifications and its windows.
#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "shell/bridge/platform_user.h"
#include "shell/build.h"

namespace brimhold {

class Scope;

// An operation's answer. Which members are set depends on the operation.
struct BridgeEvent {
    static constexpr int kFailed = 0;
    static constexpr int kSuccess = 1;
    static constexpr int kBothAccountsUsed = 4;  // account link: the player has to keep one

    int state = kFailed;
    std::optional<PlatformUser> myInfo;
    std::optional<std::string> macAddress;
    std::optional<std::string> pushRegistrationID;
    std::optional<std::vector<PlatformFriend>> appFriends;  // friends who play
    std::optional<std::vector<PlatformFriend>> friends;     // friends who do not
    std::optional<std::string> PPToken;
    std::string currentVid;
    std::string usedVid;
    std::string userid;  // who was invited
    std::optional<std::string> media_id;

    bool succeeded() const { return state == kSuccess; }
};

// The two accounts between which a guest chooses when both hold a game.
struct AccountChoice {
    struct Account {
        std::string vid;
        std::string name;
        std::int64_t gold = 0;
        std::int64_t ruby = 0;
        int level = 0;
    };
    Account used;
    Account current;
};

struct PlatformInvitation {
    std::string service;
    std::string vid;
    std::string target;
    std::string message;
};

struct MessengerMessage {
    std::string user_id;
    std::string text;
    std::vector<int> codes;  // they tell the messenger what kind of message it is
    std::string senderName;  // invitations only
    std::string templateId;  // invitations only
};

enum class PlatformServer { Unspecified = 0, Live = 1, Test = 2 };

// This class itself is the missing bridge: it does nothing and never answers. So an operation
// without an answer can simply be called, while one that waits for an answer asks present() first.
// An answer comes once, on a later frame, and not after its scope has ended.
class Bridge {
public:
    using Answer = std::function<void(const BridgeEvent&)>;

    Bridge() = default;
    Bridge(const Bridge&) = delete;
    Bridge& operator=(const Bridge&) = delete;
    virtual ~Bridge() = default;

    virtual bool present() const { return false; }

    // The device.
    virtual int getMarket() const { return market::kNone; }
    virtual std::optional<std::string> getLanguage() const { return std::nullopt; }
    virtual std::optional<std::int64_t> getStorageSpace() const { return std::nullopt; }  // bytes
    virtual bool copyToClip(const std::string& /*text*/) { return false; }
    virtual void registerLocalPush(int /*type*/, std::int64_t /*seconds*/,
                                   const std::array<std::string, 3>& /*texts*/) {}
    virtual void unregisterLocalPush(int /*type*/) {}

    // Signing in and out.
    virtual void showActiveUser(Scope&, PlatformServer, Answer) {}  // starts the platform
    virtual void zellLogin(Scope&, Answer) {}
    virtual void zellLoginAsMember(Scope&, Answer) {}  // the platform's login window, for a guest
    virtual void checkAuth(Scope&, Answer) {}
    virtual void login(Scope&, Answer) {}  // the messenger or the China platform
    virtual void setUID(const std::string& /*userid*/) {}
    virtual void logout(Scope&, Answer) {}
    virtual void unregister(Scope&, Answer) {}

    // Linking a guest to a platform account.
    virtual void zellGuestChange(Scope&, Answer) {}
    virtual void zellSelectUser(Scope&, const AccountChoice&, Answer) {}
    virtual void resetAU(Scope&, Answer) {}

    // Friends.
    virtual void getFacebookFr(Scope&, Answer) {}
    virtual void zellInvate(Scope&, const PlatformInvitation&, Answer) {}
    virtual void sendRuvozTalk(Scope&, const MessengerMessage&, Answer) {}

    // The platform's game services.
    virtual void pgsLogin(Scope&, Answer) {}
    virtual void pgsShowLeaderboard() {}
    virtual void pgsShowAchievement() {}
    virtual void pgsUnlock(const std::string& /*achievement*/) {}
    virtual void pgsArenaPoint(std::int64_t /*score*/) {}

    // The platform's own windows.
    virtual void webView(std::string_view /*page*/) {}
    virtual void snsShow(std::string_view /*page*/) {}
    virtual void showOmbrel() {}
    virtual void showOmbrelForce() {}
    virtual void showTermUI() {}
    virtual void showOfferwall() {}

    virtual void flurryLog(std::string_view /*event*/, std::string_view /*parameters*/) {}
};

}  // namespace brimhold
