/*
 * Sends the guild's requests to the server and keeps the player's own guild record in step with
 * the replies. Where a reply changes the record, the api function builds a `store` step for it and
 * gives that to send() beside the caller's handler. Joining and creating take the guild from the
 * reply, leaving and removing it empty the record, and changes within a guild go through
 * changingGuild(). What a reply does not repeat, such as the number of members, is worked out
 * here.
 */
#include "guild/api.h"

#include "data/player_data.h"
#include "guild/hall/hall_header.h"
#include "guild/rules.h"
#include "shell/game.h"
#include "shell/net/net.h"
#include "shell/time/server_clock.h"

namespace brimhold::guild {
namespace {

// Reply is deduced from the handler alone. The type_identity_t around the other two parameters
// keeps them out of the deduction, so that callers can pass plain lambdas, `{}` or a member
// pointer, which then convert.
template <class Reply>
void send(Game& game, Scope& scope, std::string_view operation, Form data,
          std::type_identity_t<std::function<void(const Reply&)>> store, Handler<Reply> handler,
          std::type_identity_t<Brings<Reply>> brings = kAnything) {
    game.net.send<Reply>(scope,
                         {.url = "/game/guild/" + std::string(operation),
                          .data = std::move(data),
                          .brings = std::move(brings),
                          .store = std::move(store)},
                         std::move(handler));
}

// A change of the player's guild. A reply may come after the record has been emptied.
template <class Change>
auto changingGuild(Game& game, Change change) {
    // Holds the record and not the guild inside it, since guild_info may be emptied before the
    // reply comes. depart() assigns over the record in place, so the reference still holds and the
    // test below sees the empty guild. The lambda is generic, so one helper serves every type of
    // reply.
    return [&record = game.data.guild, change](const auto& reply) {
        if (record.guild_info) {
            change(record, reply);
        }
    };
}

// Copies only these three parts and leaves the rest of the record, such as random_guilds, as it
// was.
void storeEntry(Game& game, const GuildRecord& reply) {
    GuildRecord& record = game.data.guild;
    record.my_info = reply.my_info;
    record.guild_info = reply.guild_info;
    record.guild_members = reply.guild_members;
}

// Of a player whom no guild has to answer any more, whatever the server's record still says.
std::optional<GuildMembership> withoutRequest(std::optional<GuildMembership> standing) {
    // Works on a copy, so the reply itself stays as it came. An empty standing stays empty.
    if (standing) {
        standing->state_type = GuildMembership::kNoRequest;
    }
    return standing;
}

// Shared by leaving a guild and removing it, which differ only in the operation's name.
void depart(Game& game, Scope& scope, std::string_view operation, Handler<GuildRecord> handler) {
    const auto store = [&game](const GuildRecord& reply) {
        // Replaces the whole record: guild_info, the members and request_guild are not named here
        // and so fall back to empty. From then on changingGuild() ignores late replies about the
        // old guild.
        game.data.guild = {.fetched = true,
                           .my_info = withoutRequest(reply.my_info),
                           .random_guilds = reply.random_guilds};
    };
    send(game, scope, operation, {}, store, std::move(handler), &GuildRecord::my_info);
}

void dropRequest(GuildInfo& guild) {
    // The count kept here may be behind the server's, so it stops at 0 and does not become
    // negative.
    guild.request_member_cnt = std::max(guild.request_member_cnt - 1, 0);
}

}  // namespace

void CreateReply::fields(Fields& f) {
    // The reply is a guild record with one more field, which is why storeEntry() can take it as it
    // is.
    GuildRecord::fields(f);
    f("personal", personal);
}

void JoinRequest::fields(Fields& f) {
    GuildMember::fields(f);
    f("dt_state", dt_state);
}

void api::guildFind(Game& game, Scope& scope, const std::string& guildName,
                    Handler<FindReply> handler) {
    // A search leaves the record alone, so there is no store step and the guilds found go to the
    // handler only.
    send(game, scope, "guildFind", {{"guildName", guildName}}, {}, std::move(handler));
}

void api::guildRequest(Game& game, Scope& scope, const GuildInfo& guild,
                       Handler<GuildRecord> handler) {
    // The guild is copied, because the caller's reference may be gone when the reply comes.
    const auto store = [&game, guild](const GuildRecord& reply) {
        const ConquerGuildSpec rules = guildRules(game.data.specs.specConquerGuild());
        // One request has two good ends. A player who is admitted at once gets the whole guild;
        // otherwise only the standing and the guild that was asked are noted.
        if (joinOutcome(reply, guild, rules) == JoinOutcome::Admitted) {
            storeEntry(game, reply);
            return;
        }
        // The reply may hold the guild's record. It is not the player's guild for that.
        game.data.guild.my_info = reply.my_info;
        game.data.guild.request_guild = guild;
    };
    send(game, scope, "guildRequest", {{"g_idx", guild.ucg_idx}}, store, std::move(handler));
}

void api::guildRequestCancel(Game& game, Scope& scope, Handler<GuildRecord> handler) {
    const auto store = [&record = game.data.guild](const GuildRecord& reply) {
        // A reply without my_info changes nothing, so the request goes on being shown as open.
        if (reply.my_info) {
            record.my_info = withoutRequest(reply.my_info);
            record.request_guild.reset();
        }
    };
    send(game, scope, "guildRequestCancel", {}, store, std::move(handler));
}

void api::guildCreate(Game& game, Scope& scope, const std::string& guildName,
                      Handler<CreateReply> handler) {
    const auto store = [&game](const CreateReply& reply) {
        // The cost is taken off here only when the reply brings no player data: 1200 rubies and a
        // cost of 500 leave 700. When it does bring them, they are stored as they are, and taking
        // the cost off as well would count it twice.
        if (reply.personal.empty()) {
            const int cost = guildRules(game.data.specs.specConquerGuild()).guild_make_cost;
            game.data.player.personalSet([cost](Personal& player) { player.p_ruby -= cost; });
        } else {
            game.data.player.personalSet(reply.personal);
        }
        storeEntry(game, reply);
    };
    send(game, scope, "guildCreate", {{"guildName", guildName}}, store, std::move(handler),
         &CreateReply::inGuild);
}

// Serves any of the guild's texts: `subject` holds the operation, the name of the form's field and
// a pointer to the member of GuildInfo that takes the text.
void api::setGuildText(Game& game, Scope& scope, const GuildText& subject, const std::string& text,
                       Handler<> handler) {
    const auto store = changingGuild(game, [&subject, text](GuildRecord& record, Granted) {
        (*record.guild_info).*subject.text = text;
    });
    send(game, scope, subject.operation, {{subject.field, text}}, store, std::move(handler));
}

void api::guildFlag(Game& game, Scope& scope, int scgf_idx, Handler<FlagReply> handler) {
    const auto store = changingGuild(game, [scgf_idx](GuildRecord& record, FlagReply reply) {
        // The server's flag goes first, and the one that was asked for is used only when the reply
        // names none.
        record.guild_info->scgf_idx = reply.guild_flag.value_or(scgf_idx);
    });
    send(game, scope, "guildFlag", {{"flag", scgf_idx}}, store, std::move(handler));
}

void api::guildBan(Game& game, Scope& scope, Id user_index, Handler<> handler) {
    const auto store = changingGuild(game, [user_index](GuildRecord& record, Granted) {
        // The list and the count are separate values in the record, so both have to be changed.
        std::erase_if(record.guild_members,
                      [&](const GuildMember& member) { return member.user_index == user_index; });
        --record.guild_info->member_cnt;
    });
    send(game, scope, "guildBan", {{"idx", user_index}}, store, std::move(handler));
}

void api::guildLeave(Game& game, Scope& scope, Handler<GuildRecord> handler) {
    depart(game, scope, "guildLeave", std::move(handler));
}

void api::guildMasterMandate(Game& game, Scope& scope, const GuildMember& heir, Handler<> handler) {
    const auto store = changingGuild(game, [heir](GuildRecord& record, Granted) {
        // The post passes to the heir in the list of members, but the master's name and the
        // player's own grade are kept in other places and must follow. The player gave the post
        // away and is a plain member from now on.
        fillPost(record.guild_members, GuildGrade::Master, heir.user_index);
        record.guild_info->ucg_user_name = heir.user_name;
        if (record.my_info) {
            record.my_info->grade = GuildGrade::Member;
        }
    });
    send(game, scope, "guildMasterMandate", {{"idx", heir.user_index}}, store, std::move(handler));
}

// A user_index of 0 names nobody and clears the post. The form then carries false for is_vacate,
// and true for any other index.
void api::guildSubMasterMandate(Game& game, Scope& scope, Id user_index, Handler<> handler) {
    const auto store = changingGuild(game, [user_index](GuildRecord& record, Granted) {
        fillPost(record.guild_members, GuildGrade::SubMaster, user_index);
    });
    // Against its name, is_vacate is 1 for an appointment.
    send(game, scope, "guildSubMasterMandate",
         {{"idx", user_index}, {"is_vacate", user_index != 0}}, store, std::move(handler));
}

void api::guildAutoJoin(Game& game, Scope& scope, Handler<AutoJoinReply> handler) {
    const auto store = changingGuild(game, [](GuildRecord& record, AutoJoinReply reply) {
        // The form does not say which state is wanted, so the new one has to be read from the
        // reply. With 1, players no longer wait for an answer, and the count of requests goes to
        // 0.
        record.guild_info->auto_join = reply.auto_join;
        if (reply.auto_join == 1) {
            record.guild_info->request_member_cnt = 0;
        }
    });
    send(game, scope, "guildAutoJoin", {}, store, std::move(handler));
}

void api::guildRemove(Game& game, Scope& scope, Handler<GuildRecord> handler) {
    depart(game, scope, "guildRemove", std::move(handler));
}

void api::guildRequestList(Game& game, Scope& scope, int page, Handler<RequestListReply> handler) {
    const auto store =
        changingGuild(game, [page](GuildRecord& record, const RequestListReply& reply) {
            int& count = record.guild_info->request_member_cnt;
            // The number of requests on this page serves to correct the stored count, together
            // with the page's own number.
            count = countRequests(count, page, static_cast<int>(reply.request_members.size()));
        });
    send(game, scope, "guildRequestList", {{"page", page}}, store, std::move(handler));
}

void api::guildJoinConsent(Game& game, Scope& scope, const JoinRequest& request,
                           Handler<> handler) {
    const auto store = changingGuild(game, [&game, request](GuildRecord& record, Granted) {
        // One request becomes one member: 5 requests and 20 members turn into 4 and 21.
        dropRequest(*record.guild_info);
        ++record.guild_info->member_cnt;
        // Only the GuildMember part of the request is kept, so its dt_state is dropped. The grade
        // and the time of joining are set here, because a request does not come from a member yet.
        GuildMember& member = record.guild_members.emplace_back(request);
        member.grade = GuildGrade::Member;
        member.dt_join = game.serverClock.t();
    });
    send(game, scope, "guildJoinConsent", {{"idx", request.user_index}}, store, std::move(handler));
}

void api::guildJoinRefusal(Game& game, Scope& scope, const JoinRequest& request,
                           Handler<> handler) {
    const auto store =
        changingGuild(game, [](GuildRecord& record, Granted) { dropRequest(*record.guild_info); });
    send(game, scope, "guildJoinRefusal", {{"idx", request.user_index}}, store, std::move(handler));
}

}  // namespace brimhold::guild
