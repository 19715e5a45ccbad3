/*
 * Decides who appears in the lists, which picture they get, how pages turn and which reward is
 * due. The functions work on the lists and counters passed to them, without drawing or asking the
 * server, so the tabs can call them while building rows.
 */
#include "social/friends/rules.h"

#include <algorithm>
#include <array>

namespace brimhold::social {
namespace {

constexpr int kInvitationsPerMilestone = 10;
constexpr std::array<int, kRewardTiers> kRecommendationsNeeded{5, 10, 20, 30};

bool isOnFacebook(const PlatformFriend& person) {
    return person.service == "facebook";
}

}  // namespace

void Stranger::fields(Fields& f) {
    // Without this call the fields shared with GameFriend would be left out.
    GameFriend::fields(f);
    BRIMHOLD_EACH_FIELD(f, user_id, nickname, profile_image_url)
}

bool isFull(const std::vector<GameFriend>& friends) {
    // A list that is already over the cap counts as full too.
    return std::ssize(friends) >= kFriendCap;
}

bool isFriendOnPlatform(const std::vector<GameFriend>& friends, const std::string& user_id) {
    return std::ranges::find(friends, user_id, &GameFriend::p_user_id) != friends.end();
}

void thinOutRecommendations(std::vector<Stranger>& recommended, const Session& session,
                            const std::vector<Stranger>& requests) {
    std::erase_if(recommended, [&](const Stranger& player) {
        return player.p_idx == session.p_idx || holdsPlayer(session.gameFriends, player.p_idx) ||
               holdsPlayer(requests, player.p_idx);
    });
}

std::string platformPicture(const PlatformFriend& person) {
    return person.hashed_user_id.empty() ? "" : person.profile_image_url;
}

std::string friendPicture(const GameFriend& player, const PlatformFriend* appFriend) {
    // Any state but 1 hides the picture. With a platform record its picture decides, even when
    // that is empty; there is no fallback to the thumbnail here.
    if (player.priv_state != 1) {
        return {};
    }
    return appFriend != nullptr ? platformPicture(*appFriend) : player.p_thumb_url;
}

std::string recommendedPicture(const GameFriend& player, const PlatformFriend* appFriend) {
    const std::string picture = friendPicture(player, appFriend);
    // With priv_state 2 and no platform record, friendPicture gives nothing and the thumbnail
    // shows. With priv_state 0 and no record, the picture stays empty.
    return picture.empty() && (appFriend != nullptr || player.priv_state != 0) ? player.p_thumb_url
                                                                               : picture;
}

bool Paging::turn(int step) {
    // With 25 entries at 10 a page there are 3 pages: from page 3 a step of 1 wants 4, stays at 3
    // and returns false. A step back from page 1 stays there but returns true.
    const int wanted = total == 0 ? 0 : std::max(nowPage + step, 1);
    nowPage = std::min(wanted, pages());
    return wanted == nowPage;
}

std::string invitationTarget(const PlatformFriend& person) {
    if (isOnFacebook(person)) {
        return person.facebookId;
    }
    return person.uid.empty() ? person.user_id : person.uid;
}

std::vector<PlatformFriend> invitableFriends(const std::vector<PlatformFriend>& notAppFriends) {
    std::vector<PlatformFriend> people = notAppFriends;
    std::erase_if(people, [](const PlatformFriend& person) {
        return person.message_blocked || !isOnFacebook(person);
    });
    return people;
}

int milestonesReached(int invitations) {
    // 25 invitations reach milestone 2; 40 or more stay at 4.
    return std::clamp(invitations / kInvitationsPerMilestone, 0, kRewardTiers);
}

std::optional<int> claimableReward(int p_recom_num, int p_recom_get_cnt) {
    // The number already collected is also the index of the next threshold, so its range is tested
    // before the lookup. With 1 collected and 12 recommendations, the threshold is 10 and the
    // answer is reward 2.
    const bool due = p_recom_get_cnt >= 0 && p_recom_get_cnt < kRewardTiers &&
                     p_recom_num >= kRecommendationsNeeded[p_recom_get_cnt];
    return due ? std::optional(p_recom_get_cnt + 1) : std::nullopt;
}

}  // namespace brimhold::social
