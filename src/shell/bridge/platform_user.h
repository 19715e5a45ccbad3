// People as the publisher's platform or the messenger knows them.
#pragma once

#include <optional>
#include <string>

namespace brimhold {

// The signed-in player.
struct PlatformUser {
    std::string user_id;
    std::string did = "0";
    std::string vid = "0";
    std::string uid = "0";
    std::string nickname;
    std::string profile_image_url;
    // An empty text marks an account without a public profile; an absent one does not.
    std::optional<std::string> hashed_user_id;
    bool message_blocked = false;
    std::string pushToken;
    std::string pushRegistrationID;
    std::string macAddress;
    bool isGuest = false;
};

struct PlatformFriend {
    std::string user_id;
    std::string nickname;
    std::string profile_image_url;
    std::string hashed_user_id;
    bool message_blocked = false;
    std::string service;  // "facebook" for a Facebook friend
    std::string facebookId;
    std::string uid;
    std::string vid;
    bool supported_device = true;
};

}  // namespace brimhold
