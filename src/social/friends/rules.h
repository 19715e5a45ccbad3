// Who may be a friend, whose picture shows, and what invitations and recommendations earn.
#pragma once

#include <optional>
#include <span>
#include <string>
#include <vector>

#include "core/numbers.h"
#include "shell/net/session.h"

namespace brimhold::social {

inline constexpr int kFriendCap = 30;
// Both the invitations and the recommendations have this many rewards.
inline constexpr int kRewardTiers = 4;

// A player who asks for friendship, is recommended or was searched for.
struct Stranger : GameFriend {
    std::string user_id;
    std::string nickname;
    std::string profile_image_url;

    void fields(Fields& f);
};

bool isFull(const std::vector<GameFriend>& friends);
bool isFriendOnPlatform(const std::vector<GameFriend>& friends, const std::string& user_id);

template <class Player>
bool holdsPlayer(const std::vector<Player>& players, Id p_idx) {
    return std::ranges::find(players, p_idx, &Player::p_idx) != players.end();
}

template <class Player>
void removePlayer(std::vector<Player>& players, Id p_idx) {
    std::erase_if(players, [p_idx](const Player& player) { return player.p_idx == p_idx; });
}

// Takes out the player, the friends and those who have asked already.
void thinOutRecommendations(std::vector<Stranger>& recommended, const Session& session,
                            const std::vector<Stranger>& requests);

// The addresses of pictures; empty for none. `appFriend` is the player's record on the platform.
std::string platformPicture(const PlatformFriend& person);
std::string friendPicture(const GameFriend& player, const PlatformFriend* appFriend);
std::string recommendedPicture(const GameFriend& player, const PlatformFriend* appFriend);

// Pages count from 1. An empty list has none, and stands at page 0.
struct Paging {
    int limit = 1;  // entries on a page
    int total = 0;
    int nowPage = 1;

    int pages() const { return (total + limit - 1) / limit; }
    // False when that leads beyond the last page, which then stays.
    bool turn(int step);

    template <class Entry>
    std::span<const Entry> of(const std::vector<Entry>& entries) const {
        const auto first = std::min<std::size_t>(std::max(nowPage - 1, 0) * limit, entries.size());
        return std::span(entries).subspan(first,
                                          std::min<std::size_t>(limit, entries.size() - first));
    }
};

// The id under which the publisher's platform invites a person.
std::string invitationTarget(const PlatformFriend& person);
std::vector<PlatformFriend> invitableFriends(const std::vector<PlatformFriend>& notAppFriends);
int milestonesReached(int invitations);

// The recommender reward, from 1, that can be collected now.
std::optional<int> claimableReward(int p_recom_num, int p_recom_get_cnt);

}  // namespace brimhold::social
