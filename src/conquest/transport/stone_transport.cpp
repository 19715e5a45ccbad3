/*
 * Opens the transport popup with a member list that is kept for a minute. `open()` uses the kept
 * list while it is fresh, and otherwise asks the server and goes on in `received()`.
 */
#include "conquest/transport/stone_transport.h"

#include "conquest/transport/transport_popup.h"
#include "data/player_data.h"
#include "shell/popups/popups.h"
#include "shell/time/server_clock.h"
#include "texts/ctf_battle.h"

namespace brimhold::conquest {
namespace {

constexpr int kMembersKeptSeconds = 60;

}  // namespace

StoneTransport::StoneTransport(Canvas layer, Scope& scope, WarState& war)
    : game_(layer.game()), layer_(std::move(layer)), scope_(scope), war_(war) {}

void StoneTransport::open() {
    if (war_.allegiance.ucg_idx == 0) {
        game_.popups.notice(text::ctf_battle::kNoGuild);
    } else if (game_.serverClock.t() < membersEnd_) {
        transportfcn();
    } else {
        api::guildMemberList(game_, scope_,
                             [this](const MemberListReply& reply) { received(reply); });
    }
}

void StoneTransport::received(const MemberListReply& reply) {
    // `membersEnd_` stays as it was, so the next press asks again.
    if (!reply.guild_members) {
        game_.popups.notice(text::ctf_battle::kNoMembers);
        return;
    }
    members_ = *reply.guild_members;
    // The player cannot be picked as recipient. A list left empty by this still opens the popup.
    std::erase_if(members_, [this](const Recipient& member) {
        return member.user_index == game_.data.player->p_idx;
    });
    membersEnd_ = game_.serverClock.t() + kMembersKeptSeconds;
    transportfcn();
}

void StoneTransport::transportfcn() {
    // The popup gets its own copy of the members but shares the map's `war_`.
    layer_->add<TransportPopup>(game_, members_, war_);
}

}  // namespace brimhold::conquest
