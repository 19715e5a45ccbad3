/*
 * Sends the requests of the friends pages and writes what comes back into the session and the
 * player's data. A function names its address and, where something has to be kept, passes a
 * `store` callback, which works on the shared friend list, the balances or the invitation log. The
 * caller's handler travels beside it and has no need to repeat that bookkeeping. Requests whose
 * reply may be a refusal go through `sendByState`, and their stores look at `done()` before they
 * touch friends or the log.
 */
#include "social/friends/api.h"

#include "data/player_data.h"
#include "shell/chat/chat.h"
#include "shell/game.h"
#include "shell/language/texts.h"
#include "shell/net/net.h"
#include "shell/popups/popups.h"
#include "social/friends/invitation_log.h"
#include "texts/friends.h"

namespace brimhold::social {
namespace {

template <class Reply>
void sendByState(Game& game, Scope& scope, Request<Reply> request, Handler<Reply> handler) {
    // Set before the request is moved into the send; afterwards it is no longer ours to change.
    request.readsRefusal = true;
    game.net.send<Reply>(scope, std::move(request), std::move(handler));
}

// The next gift is due at server time plus cooldown: 1000 + 3600 gives 4600. A player who is not
// in the session's list still gets the whisper, and no cooldown is noted.
void storeGift(Game& game, Id p_idx, const GiftReply& reply) {
    game.chat.send(Whisper{.frIdx = p_idx, .msg = game.texts(text::friends::kChatMsg)});
    for (GameFriend& gameFriend : game.session.gameFriends) {
        if (gameFriend.p_idx == p_idx) {
            gameFriend.bp_cooltime_at = reply.nextGiftAt();
        }
    }
}

// Who has become a friend can be asked again, should either of the two end the friendship.
void forgetAnsweredRequests(Session& session) {
    std::erase_if(session.fr_request, [&session](const std::string& user_id) {
        return isFriendOnPlatform(session.gameFriends, user_id);
    });
}

InvitationLog logOf(const InviteLogReply& reply) {
    InvitationLog log{.lastUpdate = reply.serverTime};
    // A reply without logs yields an empty log that still carries the server's time. Should an id
    // come twice, the later entry wins.
    for (const auto& entry : reply.logs.value_or(std::vector<InviteLogReply::Entry>())) {
        log.logs[entry.u] = entry.t;
    }
    return log;
}

struct DeleteReply : StateReply {
    std::optional<Id> fr_p_idx;

    void fields(Fields& f) {
        StateReply::fields(f);
        BRIMHOLD_EACH_FIELD(f, fr_p_idx)
    }
};

}  // namespace

void api::getRequestInfo(Game& game, Scope& scope, Handler<RequestInfoReply> handler) {
    const auto store = [&game](const RequestInfoReply& reply) {
        // A reply without the list leaves the stored one as it was. Thumbnails are deciphered in
        // the session's copy; the reply is const here, so its own stay as they came.
        if (reply.gameFriends) {
            game.session.gameFriends = *reply.gameFriends;
            for (GameFriend& gameFriend : game.session.gameFriends) {
                game.net.decipherThumbnail(gameFriend);
            }
            forgetAnsweredRequests(game.session);
        }
    };
    game.net.send<RequestInfoReply>(
        scope, {.url = "/game/friend/getRequestInfo", .brings = kAnything, .store = store},
        std::move(handler));
}

void api::getRequestCount(Game& game, Scope& scope, Handler<StateReply> handler) {
    game.net.send<StateReply>(scope, {.url = "/game/friend/getRequestCount", .brings = kAnything},
                              std::move(handler));
}

void api::sendBp(Game& game, Scope& scope, const GameFriend& to, bool storesMissionFlag,
                 Handler<GiftReply> handler) {
    // Holds the index by value, because `to` may refer to an entry of a friend list that is
    // replaced before the reply arrives.
    const auto store = [&game, p_idx = to.p_idx, storesMissionFlag](const GiftReply& reply) {
        if (reply.done()) {
            storeGift(game, p_idx, reply);
        }
        // Taken over even when the gift was refused, and only for the named fields; the mission
        // flag is left alone unless the caller asked for it.
        game.data.player.personalSet(reply.balances.only({"p_s_point", "p_bp_rem", "p_bp_reset"}));
        if (storesMissionFlag) {
            game.data.player.personalSet(reply.balances.only({"chkMission"}));
        }
    };
    sendByState<GiftReply>(game, scope,
                           {.url = "/game/friend/sendBp",
                            .data = {{"fr_p_idx", to.p_idx},
                                     {"fr_user_id", to.p_user_id},
                                     {"myUsername", game.data.player->p_username}},
                            .brings = &GiftReply::answers,
                            .store = store},
                           std::move(handler));
}

void api::deleteFriend(Game& game, Scope& scope, Id p_idx, Handler<StateReply> handler) {
    const auto store = [&game, p_idx](const DeleteReply& reply) {
        if (reply.done()) {
            // Must come before the removal: it recognises answered requests by looking for their
            // ids among the friends. With the player already gone from that list, the old request
            // would stay on record.
            forgetAnsweredRequests(game.session);
            // The index in the reply is preferred; the one that was asked for stands in when the
            // reply has none.
            removePlayer(game.session.gameFriends, reply.fr_p_idx.value_or(p_idx));
        }
    };
    // The caller handles a plain `StateReply`, so the two parts of its handler are moved into one
    // for the derived reply.
    sendByState<DeleteReply>(game, scope,
                             {.url = "/game/friend/deleteFriend",
                              .data = {{"fr_p_idx", p_idx}},
                              .brings = &DeleteReply::answers,
                              .store = store},
                             {std::move(handler.action), std::move(handler.setbacks)});
}

void api::acceptRequest(Game& game, Scope& scope, Id p_idx, Handler<AcceptReply> handler) {
    const auto store = [&game](const AcceptReply& reply) {
        if (reply.done() && reply.friendInfo) {
            // Deciphers the entry that now stands in the list, through the reference that
            // `emplace_back` returns.
            game.net.decipherThumbnail(game.session.gameFriends.emplace_back(*reply.friendInfo));
        }
    };
    sendByState<AcceptReply>(game, scope,
                             {.url = "/game/friend/acceptRequest",
                              .data = {{"fr_p_idx", p_idx}},
                              .brings = &AcceptReply::answers,
                              .store = store},
                             std::move(handler));
}

void api::deleteRequest(Game& game, Scope& scope, Id p_idx, Handler<StateReply> handler) {
    sendByState<StateReply>(game, scope,
                            {.url = "/game/friend/deleteRequest",
                             .data = {{"fr_p_idx", p_idx}},
                             .brings = &StateReply::answers},
                            std::move(handler));
}

void api::searchFriend(Game& game, Scope& scope, const std::string& name,
                       Handler<SearchReply> handler) {
    game.net.send<SearchReply>(
        scope,
        {.url = "/game/friend/searchFriend", .data = {{"search_name", name}}, .brings = kAnything},
        std::move(handler));
}

void api::getRuvozInvLog(Game& game, Scope& scope, std::optional<std::int64_t> lastUpdate,
                         Handler<InviteLogReply> handler) {
    const auto store = [&game, lastUpdate](const InviteLogReply& reply) {
        if (!reply.done()) {
            return;
        }
        // With `lastUpdate` given, missing logs mean nothing has changed and the stored log stays.
        // Without it there is nothing to keep, so even a reply with no logs is written, as an
        // empty log with the server's time.
        if (reply.logs || !lastUpdate) {
            writeInvitationLog(game.data, logOf(reply));
        }
        game.data.player.personalSet(reply.balances.only({"p_ruvoz_inv_remain"}));
    };
    const Form form = lastUpdate ? Form{{"lastUpdate", *lastUpdate}} : Form();
    game.net.send<InviteLogReply>(scope,
                                  {.url = "/game/friend/getRuvozInvLog",
                                   .data = form,
                                   .brings = &InviteLogReply::answers,
                                   .store = store},
                                  std::move(handler));
}

void api::setRuvozInvite(Game& game, Scope& scope, const Invitation& invitation,
                         Handler<InviteReply> handler) {
    const auto store = [&game, invitation](const InviteReply& reply) {
        // Without a stored log, the next visit fetches a whole one, this invitation included.
        if (auto log = readInvitationLog(game.data); log && reply.done()) {
            // Enters or replaces just this cooldown and leaves the log's `lastUpdate` as it was.
            log->logs[invitation.logKey] = reply.cooltimeAt;
            writeInvitationLog(game.data, *log);
        }
        // The way of inviting decides how the hero is stored: `addHero` for the messenger,
        // `setUnit` otherwise.
        if (reply.rewardHero && invitation.byMessenger) {
            game.data.heroes.addHero(*reply.rewardHero);
        } else if (reply.rewardHero) {
            game.data.heroes.setUnit(*reply.rewardHero);
        }
        game.data.player.personalSet(
            reply.balances.only({"p_ruby", "p_s_point", "p_ruvoz_invites", "p_ruvoz_inv_remain"}));
    };
    Form form{{"target_uid", invitation.target_uid}};
    if (invitation.media_id) {
        form.add("media_id", *invitation.media_id);
    }
    sendByState<InviteReply>(game, scope,
                             {.url = "/game/friend/setRuvozInvite",
                              .data = form,
                              .brings = &InviteReply::answers,
                              .store = store},
                             std::move(handler));
}

void api::recomReward(Game& game, Scope& scope, int reward, Handler<RecomRewardReply> handler) {
    const auto store = [&game](const RecomRewardReply& reply) {
        game.data.player.personalSet(reply.personal);
    };
    game.net.send<RecomRewardReply>(scope,
                                    {.url = "/game/item/recomReward",
                                     .data = {{"idx", reward}},
                                     .brings = &RecomRewardReply::personal,
                                     .store = store},
                                    std::move(handler));
}

}  // namespace brimhold::social
