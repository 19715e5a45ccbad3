// The requests of the friends pages.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "common/flows/friend_request.h"
#include "data/player/heroes.h"
#include "engine/time/scope.h"
#include "shell/net/request.h"
#include "social/friends/rules.h"

namespace brimhold {
struct Game;
}

namespace brimhold::social {

struct RequestInfoReply {
    std::optional<std::vector<GameFriend>> gameFriends;
    std::vector<Stranger> requestList;
    std::vector<Stranger> recommendList;
    std::optional<int> requestCount;
    BRIMHOLD_FIELDS(gameFriends, requestList, recommendList, requestCount)
};

struct GiftReply : StateReply {
    std::int64_t cooltime = 0;  // seconds
    std::int64_t serverTime = 0;
    PersonalChanges balances;  // They stand in the reply itself.

    std::int64_t nextGiftAt() const { return serverTime + cooltime; }
    void fields(Fields& f) {
        StateReply::fields(f);
        BRIMHOLD_EACH_FIELD(f, cooltime, serverTime)
        balances.fields(f);
    }
};

struct AcceptReply : StateReply {
    std::optional<GameFriend> friendInfo;

    void fields(Fields& f) {
        StateReply::fields(f);
        BRIMHOLD_EACH_FIELD(f, friendInfo)
    }
};

struct SearchReply {
    std::optional<Stranger> friendInfo;
    BRIMHOLD_FIELDS(friendInfo)
};

struct InviteLogReply : StateReply {
    struct Entry {
        std::string u;       // the friend's platform id
        std::int64_t t = 0;  // when the cooldown ends
        BRIMHOLD_FIELDS(u, t)
    };

    std::int64_t serverTime = 0;
    std::optional<std::vector<Entry>> logs;  // Left out when they have not changed.
    PersonalChanges balances;

    void fields(Fields& f) {
        StateReply::fields(f);
        BRIMHOLD_EACH_FIELD(f, serverTime, logs)
        balances.fields(f);
    }
};

struct InviteReply : StateReply {
    std::int64_t cooltimeAt = 0;
    std::optional<Hero> rewardHero;
    int reward = 0;  // the milestone that this invitation reached
    bool doUpdateLogs = false;
    std::optional<int> p_ruvoz_invites;
    PersonalChanges balances;

    void fields(Fields& f) {
        StateReply::fields(f);
        BRIMHOLD_EACH_FIELD(f, cooltimeAt, rewardHero, reward, doUpdateLogs, p_ruvoz_invites)
        balances.fields(f);
    }
};

struct RecomRewardReply {
    PersonalChanges personal;
    std::string msg;
    BRIMHOLD_FIELDS(personal, msg)
};

struct Invitation {
    std::string target_uid;
    std::optional<std::string> media_id;
    std::string logKey;  // Under which id the invitation log keeps the cooldown.
    bool byMessenger = false;
};

namespace api {

void getRequestInfo(Game& game, Scope& scope, Handler<RequestInfoReply> handler);
void getRequestCount(Game& game, Scope& scope, Handler<StateReply> handler);
// A granted gift is also whispered to the friend.
void sendBp(Game& game, Scope& scope, const GameFriend& to, bool storesMissionFlag,
            Handler<GiftReply> handler);
void deleteFriend(Game& game, Scope& scope, Id p_idx, Handler<StateReply> handler);
void acceptRequest(Game& game, Scope& scope, Id p_idx, Handler<AcceptReply> handler);
void deleteRequest(Game& game, Scope& scope, Id p_idx, Handler<StateReply> handler);
void searchFriend(Game& game, Scope& scope, const std::string& name, Handler<SearchReply> handler);

// Renews the stored invitation log: whole, or if it has changed since `lastUpdate`.
void getRuvozInvLog(Game& game, Scope& scope, std::optional<std::int64_t> lastUpdate,
                    Handler<InviteLogReply> handler);
void setRuvozInvite(Game& game, Scope& scope, const Invitation& invitation,
                    Handler<InviteReply> handler);
// Rewards count from 1.
void recomReward(Game& game, Scope& scope, int reward, Handler<RecomRewardReply> handler);

}  // namespace api
}  // namespace brimhold::social
