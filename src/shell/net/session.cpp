/*
 * Merges what a sign-in event brings into the stored identity, where parts that the event lacks
 * leave their old values.
 */
#include "shell/net/session.h"

#include <algorithm>

#include "shell/bridge/bridge.h"

namespace brimhold {

void GameFriend::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, p_idx, p_user_id, p_username, p_del, p_lastlogin_time, p_thumb_url,
                        priv_state, bp_cooltime_at)
    f.isOne("block_state", block_state);
}

// The pointer leads into appFriends, so it must not be kept across a storePlatformInfo() that
// replaces the list.
const PlatformFriend* RuvozInfo::findAppFriend(std::string_view user_id) const {
    const auto found = std::ranges::find(appFriends, user_id, &PlatformFriend::user_id);
    return found == appFriends.end() ? nullptr : &*found;
}

void Session::setMyPlatformInfo(const PlatformUser& info) {
    ruvozInfo.myInfo = info;
    user_id = info.user_id;
}

void Session::storePlatformInfo(const BridgeEvent& event) {
    if (event.myInfo) {
        setMyPlatformInfo(*event.myInfo);
    }
    // The ids come after setMyPlatformInfo(), which replaces the whole record and would otherwise
    // wipe them.
    PlatformUser& me = ruvozInfo.myInfo;
    me.macAddress = event.macAddress.value_or(me.macAddress);
    me.pushRegistrationID = event.pushRegistrationID.value_or(me.pushRegistrationID);
    if (event.appFriends) {
        ruvozInfo.appFriends = *event.appFriends;
    }
    if (event.friends) {
        ruvozInfo.notAppFriends = *event.friends;
    }
}

}  // namespace brimhold
