// Who is playing, and on which server: the identity that every request carries.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/fields.h"
#include "shell/bridge/platform_user.h"

namespace brimhold {

struct BridgeEvent;

// A friend in the game, a player who asks to be one, or one whom the server recommends.
struct GameFriend {
    Id p_idx = 0;
    std::string p_user_id;
    std::string p_username;
    bool p_del = false;                 // the account was withdrawn
    std::int64_t p_lastlogin_time = 0;  // server clock, seconds
    std::string p_thumb_url;            // arrives enciphered; see Net::decipherThumbnail
    std::optional<int> priv_state;      // 1 when the picture may be shown, 0 when it may not
    bool block_state = false;           // takes no messenger messages
    std::int64_t bp_cooltime_at = 0;    // server clock; from then on BP may be sent again

    void fields(Fields& f);
};

// What the platform told at sign-in.
struct RuvozInfo {
    PlatformUser myInfo;
    std::vector<PlatformFriend> appFriends;     // friends who play
    std::vector<PlatformFriend> notAppFriends;  // friends who do not

    // Null when no friend who plays has this platform id.
    const PlatformFriend* findAppFriend(std::string_view user_id) const;
};

// Where the chat server is, and as whom the player enters it.
struct ChatLogin {
    std::string serverIp;  // empty when there is no chat
    int serverPort = 0;
    std::optional<int> channel;
    std::string p_username;
    Id p_idx = 0;
    int class_ = 0;
};

struct Session {
    std::string gameDomain;  // base address of the chosen game server
    int gameServerIdx = 1;

    bool isGuest = false;
    RuvozInfo ruvozInfo;
    bool ruvozfriend_set = false;  // the Facebook friends have been fetched
    std::string user_id;           // the platform id, for requests with the short envelope
    std::string clientSession;     // new for each login; empty before it
    std::optional<Id> p_idx;
    std::string p_idx_hash;
    std::vector<GameFriend> gameFriends;
    std::vector<std::string> fr_request;  // platform ids of those asked for friendship

    void setMyPlatformInfo(const PlatformUser& info);
    // Takes over whatever a sign-in's answer holds: the player, the device's ids and the friends.
    void storePlatformInfo(const BridgeEvent& event);
};

}  // namespace brimhold
