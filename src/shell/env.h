// The settings and the per-login state that screens share. Every login starts with a fresh record.
#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "core/numbers.h"

namespace brimhold {

class SignedFiles;

// What the player chose in the settings overlay.
struct GameSetting {
    bool alarm = true;  // local notifications
    bool bgm = true;
    bool sound = true;
    bool blockState = false;   // messages from other players are blocked
    bool privateState = true;  // other players may see the profile picture

    bool operator==(const GameSetting&) const = default;
};

// What the inventory remembers between two openings.
struct InvenTab {
    int cat = 1;          // becomes 2 once the player has sorted the list
    float catScroll = 0;  // offset of the item list, 0 or negative
};

struct IngameNotice {
    std::vector<std::string> notiImg;  // addresses of the pictures still to be shown
    std::string notiText;
    bool ombrelState = false;  // the publisher's promotion window has been opened
};

enum class MapRegion { Mainland = 1, Desert = 2, Lorvan = 3 };

struct Env {
    std::map<std::string, std::string> ruvozMsg;  // messenger templates: invite, sendBp, reqFr
    std::string ruvozInviteTemplateId;
    std::string cdnUrl;
    bool iosShowEvent = true;
    bool androidShowEvent = true;
    InvenTab invenTab;
    GameSetting gameSetting;
    IngameNotice ingameNotice;
    MapRegion mapMoveFlag = MapRegion::Mainland;  // where the home screen's map button leads
    std::int64_t sessionTime = 300;  // seconds of absence after which the game restarts
    int chatInputCooltime = 3;       // seconds between two chat messages
};

// The saved settings over the defaults. A missing or damaged file is replaced by the defaults.
GameSetting loadGameSetting(const SignedFiles& files);
void saveGameSetting(const SignedFiles& files, const GameSetting& setting);

}  // namespace brimhold
