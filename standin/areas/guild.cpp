// Guilds: finding, joining, founding and running one, and sending stones to its members.
#include "core/text/text.h"
#include "standin/area.h"
#include "standin/game/guilds.h"
#include "standin/game/war/war_wire.h"

namespace brimhold::standin {
namespace {

// Answers the client's guild endpoints by reading the form, checking the player's standing and
// replying in JSON. Changes to a guild are made on a copy, which becomes part of the stored guilds
// only when Guilds::save takes it, so a refusal on the way leaves the stored guild as it was. The
// player's own side, meaning the guild they asked to join and the time from which they may join
// again, lives in the GuildLife state. Handlers wrapped by changing get the loading, grade check
// and saving done for them, while the rest do these steps themselves. Sending stones changes the
// war state instead of the guild.
constexpr std::size_t kSuggestions = 8;
constexpr int kRequestsOnPage = 10;
// The most bytes that the client's limits let through.
constexpr std::size_t kLongestName = 18;
constexpr std::size_t kLongestText = 120;

// Pending is the zero, so None has to be sent outright for a player who has asked nowhere.
enum class RequestState { Pending = 0, None = 2 };

// Whoever asks or joins was there at that moment.
Json personRecord(const Context& c, const Guild::Member& member) {
    // The player has no entry among the computer players, so their name comes from the account and
    // their last login is now.
    const ComputerPlayer person =
        member.p_idx == c.account.p_idx
            ? ComputerPlayer{.p_username = c.account.p_username, .lastLogin = c.now}
            : computerPlayer(c, member.p_idx);
    // The time since serves members as the joining time and applicants as the time of asking. With
    // lastLogin 100 and since 250, last_login is 250.
    return Json::object({{"user_index", member.p_idx},
                         {"user_name", person.p_username},
                         {"last_login", std::max(person.lastLogin, member.since)}});
}

Json memberRecords(const Context& c, const Guild& guild) {
    Json list = Json::list();
    for (const Guild::Member& member : guild.members) {
        list.push(personRecord(c, member).merge(
            Json::object({{"grade", toJson(member.grade)}, {"dt_join", member.since}})));
    }
    return list;
}

// The guild must have a master, because the result of holderOf is dereferenced unchecked. The
// braces around autoJoin turn the flag into 0 or 1.
Json guildRow(const Context& c, const Guild& guild) {
    return Json::object(
        {{"ucg_idx", guild.ucg_idx},
         {"ucg_name", guild.name},
         {"ucg_user_name", personRecord(c, *guild.holderOf(Grade::Master))["user_name"]},
         {"member_cnt", std::ssize(guild.members)},
         {"request_member_cnt", std::ssize(guild.applicants)},
         {"auto_join", int{guild.autoJoin}},
         {"scgf_idx", guild.scgf_idx}});
}

Json guildInfo(const Context& c, const Guild& guild) {
    return guildRow(c, guild).merge(
        Json::object({{"ucg_intro", guild.intro}, {"ucg_notice", guild.notice}}));
}

// Without a guild the grade is only a filler, and ucg_idx 0 is what marks the player as having
// none. Call it after any change to GuildLife or the guilds, since it reads both afresh.
Json myInfo(Context& c, const Guilds& guilds) {
    const GuildLife& life = c.state<GuildLife>();
    const Guild* own = guilds.mine();
    return Json::object(
        {{"ucg_idx", own != nullptr ? own->ucg_idx : 0},
         {"grade", toJson(own != nullptr ? own->member(c.account.p_idx)->grade : Grade::Member)},
         {"state_type", toJson(life.askedGuild != 0 ? RequestState::Pending : RequestState::None)},
         {"dt_leave_ct", life.mayJoinAt}});
}

// Others on every day.
Json suggestions(const Context& c, const Guilds& guilds) {
    // A vector of its own, so that shuffling leaves the order in guilds alone. The day is the
    // seed, so repeated requests on one day give the same order as long as the guilds stay the
    // same.
    std::vector<Guild> chosen = guilds.all();
    Random(c.today()).shuffle(chosen);
    Json list = Json::list();
    // Taking more than the span holds would be undefined, hence the smaller number: with 5 guilds,
    // min(8, 5) takes 5.
    for (const Guild& guild : std::span(chosen).first(std::min(kSuggestions, chosen.size()))) {
        list.push(guildRow(c, guild));
    }
    return list;
}

Json standing(Context& c, const Guilds& guilds) {
    if (const Guild* own = guilds.mine()) {
        return Json::object({{"my_info", myInfo(c, guilds)},
                             {"guild_info", guildInfo(c, *own)},
                             {"guild_members", memberRecords(c, *own)}});
    }
    Json reply =
        Json::object({{"my_info", myInfo(c, guilds)}, {"random_guilds", suggestions(c, guilds)}});
    // The request_guild field is left out when the player has asked nowhere or the guild can no
    // longer be found.
    if (const Guild* asked = guilds.find(c.state<GuildLife>().askedGuild)) {
        reply.set("request_guild", guildRow(c, *asked));
    }
    return reply;
}

// Compares whole names without regard to case. As create uses it too, a name that differs from an
// existing one only in case counts as taken.
const Guild* guildNamed(const Guilds& guilds, std::string_view name) {
    const auto found = std::ranges::find(guilds.all(), toLower(name),
                                         [](const Guild& guild) { return toLower(guild.name); });
    return found == guilds.all().end() ? nullptr : &*found;
}

void refuseUnlessFree(Context& c, const Guilds& guilds) {
    const GuildLife& life = c.state<GuildLife>();
    if (guilds.mine() != nullptr) {
        c.refuse("guild.inGuild");
    }
    if (life.askedGuild != 0) {
        c.refuse("guild.asked");
    }
    // The moment itself is free: with mayJoinAt 1000, a player is refused at 999 and passes at
    // 1000.
    if (c.now < life.mayJoinAt) {
        c.refuse("guild.mustWait");
    }
}

// The player's guild, to be changed and saved. Refuses a player below that grade.
Guild ownGuild(const Context& c, const Guilds& guilds, Grade least) {
    const Guild* own = guilds.mine();
    if (own == nullptr) {
        c.refuse("guild.noGuild");
    }
    // A higher rank has a smaller value. With least as SubMaster, a Master passes and a Member is
    // refused.
    if (own->member(c.account.p_idx)->grade > least) {
        c.refuse("guild.notAllowed");
    }
    // The copy lets callers edit freely, but nothing they change lasts without Guilds::save.
    return *own;
}

// The member whom a field names. The player cannot name themselves.
Guild::Member fellow(const Context& c, const Guild& guild, std::string_view field) {
    const Guild::Member* member = guild.member(c.form.integer(field));
    if (member == nullptr || member->p_idx == c.account.p_idx) {
        c.refuse("guild.noSuchMember");
    }
    // Returned by value because sendStone passes a temporary guild, and ban erases the member from
    // the list it came from.
    return *member;
}

// Tells whether anyone was removed, which refuseRequest uses to detect an index that never
// applied.
bool removeFrom(std::vector<Guild::Member>& people, int p_idx) {
    return std::erase_if(people, [p_idx](const auto& each) { return each.p_idx == p_idx; }) > 0;
}

// An endpoint that changes the player's guild, for those of a grade or above.
Areas::Handler changing(Grade least, Json (*change)(Context&, Guild&)) {
    return [least, change](Context& c) {
        Guilds guilds(c);
        Guild guild = ownGuild(c, guilds, least);
        // The change runs before save, so a refusal or BadRequest thrown inside it drops the
        // half-edited copy.
        Json reply = change(c, guild);
        guilds.save(guild);
        return reply;
    };
}

Json state(Context& c) {
    return standing(c, Guilds(c));
}

// An unknown name is no refusal here, only an empty reply.
Json find(Context& c) {
    const Guilds guilds(c);
    const Guild* found = guildNamed(guilds, c.form.text("guildName"));
    return found != nullptr ? Json::object({{"find_guild", guildRow(c, *found)}}) : Json::object();
}

// Ends in one of two ways: a guild with autoJoin takes the player in at once, and any other leaves
// only a request in GuildLife.
Json request(Context& c) {
    Guilds guilds(c);
    const Guild* asked = guilds.find(c.form.integer("g_idx"));
    if (asked == nullptr) {
        c.refuse("guild.noSuchGuild");
    }
    refuseUnlessFree(c, guilds);
    if (guilds.isFull(*asked)) {
        c.refuse("guild.full");
    }
    if (asked->autoJoin) {
        Guild guild = *asked;
        guild.members.push_back({c.account.p_idx, Grade::Member, c.now});
        // Saved before the reply is built, because myInfo finds the player's guild through guilds.
        // This reply names its list guild_member, unlike the guild_members of standing.
        guilds.save(guild);
        return Json::object({{"my_info", myInfo(c, guilds)},
                             {"guild_info", guildInfo(c, guild)},
                             {"guild_member", memberRecords(c, guild)}});
    }
    if (guilds.takesNoRequests(*asked)) {
        c.refuse("guild.tooManyRequests");
    }
    // A nonzero askedGuild is what myInfo reports as Pending and what makes refuseUnlessFree turn
    // down a second request.
    c.state<GuildLife>().askedGuild = asked->ucg_idx;
    c.state<GuildLife>().askedAt = c.now;
    return Json::object({{"my_info", myInfo(c, guilds)}});
}

Json cancelRequest(Context& c) {
    const Guilds guilds(c);
    // Clears the request while keeping its index, so that myInfo already reports None and
    // cancel_g_idx can still name the guild.
    const int asked = std::exchange(c.state<GuildLife>().askedGuild, 0);
    if (asked == 0) {
        c.refuse("guild.notAsked");
    }
    return Json::object(
        {{"my_info", myInfo(c, guilds).merge(Json::object({{"cancel_g_idx", asked}}))}});
}

Json create(Context& c) {
    Guilds guilds(c);
    const std::string& name = c.form.text("guildName");
    refuseUnlessFree(c, guilds);
    // Trimming serves only to detect a blank name; the name is stored as typed, spaces included.
    // The length is in bytes, and 18 still passes.
    if (trim(name).empty() || name.size() > kLongestName) {
        c.refuse("guild.badText");
    }
    if (guildNamed(guilds, name) != nullptr) {
        c.refuse("guild.nameTaken");
    }
    // Payment follows the checks on the player and the name, so a founding refused by them costs
    // nothing.
    pay(c, {RewardType::Ruby, guildRules(c).integer("guild_make_cost")});
    // The founder starts as Master, which guildRow relies on for every guild it shows.
    guilds.save({.ucg_idx = guilds.freeIndex(),
                 .name = name,
                 .members = {{c.account.p_idx, Grade::Master, c.now}}});
    return standing(c, guilds).merge(Json::object({{"personal", personal(c)}}));
}

Json depart(Context& c, Guilds& guilds, Guild guild) {
    removeFrom(guild.members, c.account.p_idx);
    guilds.save(guild);
    // Set before standing is called, so the reply already carries the new time. Leaving at 1000
    // with a guild_leave_ct of 600 gives 1600.
    c.state<GuildLife>().mayJoinAt = c.now + guildRules(c).integer("guild_leave_ct");
    return standing(c, guilds);
}

Json leave(Context& c) {
    Guilds guilds(c);
    const Guild guild = ownGuild(c, guilds, Grade::Member);
    // A master who left would leave the others without one, so they must first hand the guild
    // over, or disband it when alone.
    if (guild.holderOf(Grade::Master)->p_idx == c.account.p_idx) {
        c.refuse("guild.masterStays");
    }
    return depart(c, guilds, guild);
}

Json disband(Context& c) {
    Guilds guilds(c);
    const Guild guild = ownGuild(c, guilds, Grade::Master);
    // Only the master may remain, so depart then saves a guild with an empty member list.
    if (guild.members.size() > 1) {
        c.refuse("guild.notAlone");
    }
    return depart(c, guilds, guild);
}

const std::string& typedText(const Context& c, std::string_view field) {
    const std::string& text = c.form.text(field);
    if (text.size() > kLongestText) {
        c.refuse("guild.badText");
    }
    return text;
}

Json setIntro(Context& c, Guild& guild) {
    guild.intro = typedText(c, "intro");
    return Json::object();
}

Json setNotice(Context& c, Guild& guild) {
    guild.notice = typedText(c, "notice");
    return Json::object();
}

Json setFlag(Context& c, Guild& guild) {
    guild.scgf_idx = c.form.within("flag", 1, c.tables["ConquerGuildFlag"].size());
    return Json::object({{"guild_flag", guild.scgf_idx}});
}

Json ban(Context& c, Guild& guild) {
    const Guild::Member member = fellow(c, guild, "idx");
    // Equal grades are refused as well: a SubMaster can ban a Member but not the Master.
    if (member.grade <= guild.member(c.account.p_idx)->grade) {
        c.refuse("guild.notAllowed");
    }
    removeFrom(guild.members, member.p_idx);
    return Json::object();
}

Json handOver(Context& c, Guild& guild) {
    // Since fellow rejects the player's own index, the two calls touch different people and leave
    // one Master. If both hit the same person, the second would undo the first and the guild would
    // have none.
    guild.setGrade(fellow(c, guild, "idx").p_idx, Grade::Master);
    guild.setGrade(c.account.p_idx, Grade::Member);
    return Json::object();
}

// Against its name, is_vacate is 1 for an appointment.
Json setSubMaster(Context& c, Guild& guild) {
    // The former holder steps down for an appointment as well as a vacancy, so there are never
    // two. Naming the same member again demotes and then reappoints them.
    if (const Guild::Member* former = guild.holderOf(Grade::SubMaster)) {
        guild.setGrade(former->p_idx, Grade::Member);
    }
    if (c.form.within("is_vacate", 0, 1) == 1) {
        guild.setGrade(fellow(c, guild, "idx").p_idx, Grade::SubMaster);
    } else if (c.form.integer("idx") != 0) {
        throw BadRequest("idx must be 0 to vacate the post");
    }
    return Json::object();
}

// Those who were waiting ask again, and are then admitted.
Json switchAutoJoin(Context&, Guild& guild) {
    // The request carries no wanted state, so sending it twice restores the flag, but not the
    // cleared applicants.
    guild.autoJoin = !guild.autoJoin;
    guild.applicants.clear();
    return Json::object({{"auto_join", int{guild.autoJoin}}});
}

Json requestList(Context& c) {
    const Guild guild = ownGuild(c, Guilds(c), Grade::SubMaster);
    const int page = c.form.integer("page");
    Json list = Json::list();
    for (int place = 0; place < std::ssize(guild.applicants); ++place) {
        const Guild::Member& applicant = guild.applicants[place];
        // Pages count from 1: places 0 to 9 fall on page 1, and place 10 gives 10 / 10 + 1 = 2. A
        // page out of range yields an empty list.
        if (place / kRequestsOnPage + 1 == page) {
            list.push(
                personRecord(c, applicant).merge(Json::object({{"dt_state", applicant.since}})));
        }
    }
    return Json::object({{"request_members", list}});
}

Json refuseRequest(Context& c, Guild& guild) {
    if (!removeFrom(guild.applicants, c.form.integer("idx"))) {
        c.refuse("guild.noSuchRequest");
    }
    return Json::object();
}

Json consent(Context& c, Guild& guild) {
    if (std::ssize(guild.members) >= guildRules(c).integer("member_max_cnt")) {
        c.refuse("guild.full");
    }
    // The member is added before it is known that they applied. refuseRequest then removes the
    // application, or refuses when there is none, and the copy with the new member is never saved.
    guild.members.push_back({c.form.integer("idx"), Grade::Member, c.now});
    return refuseRequest(c, guild);
}

Json memberList(Context& c) {
    return Json::object(
        {{"guild_members", memberRecords(c, ownGuild(c, Guilds(c), Grade::Member))}});
}

// Unlike the war's other replies, this one gives as r_s_cnt what may still be sent today.
Json sendStone(Context& c) {
    const Guild::Member member = fellow(c, ownGuild(c, Guilds(c), Grade::Member), "s_user");
    War& war = joinedWar(c);
    const int stones = c.form.within("s_cnt", 1, kIntLimit);
    // With a limit of 10 and 4 already sent, 6 are allowed; sending 5 of them makes the reply's
    // r_s_cnt 1.
    const int allowed = c.tables["ConquerSetInfo"].at(1).integer("s_tp_max_cnt") - war.stonesSent;
    if (stones > allowed) {
        c.refuse("guild.tooManyStones", allowed);
    }
    payStones(c, stones);
    // Written through the reference into the war itself, so the next request sees a smaller
    // allowance.
    war.stonesSent += stones;
    giveStones(c, member.p_idx, stones);
    return Json::object({{"conquer", conquerRecord(c).set("r_s_cnt", allowed - stones)}});
}

}  // namespace

void addGuildArea(Areas& areas) {
    areas.on("/game/guild", state);
    areas.on("/game/guild/guildFind", find);
    areas.on("/game/guild/guildRequest", request);
    areas.on("/game/guild/guildRequestCancel", cancelRequest);
    areas.on("/game/guild/guildCreate", create);
    areas.on("/game/guild/guildLeave", leave);
    areas.on("/game/guild/guildRemove", disband);
    areas.on("/game/guild/guildMemberList", memberList);
    areas.on("/game/guild/guildRequestList", requestList);
    // The grade given here is the lowest that passes, and is the handler's only check of the
    // player's own rank unless it makes one itself, as ban does.
    areas.on("/game/guild/guildIntro", changing(Grade::SubMaster, setIntro));
    areas.on("/game/guild/guildNotice", changing(Grade::SubMaster, setNotice));
    areas.on("/game/guild/guildFlag", changing(Grade::SubMaster, setFlag));
    areas.on("/game/guild/guildBan", changing(Grade::SubMaster, ban));
    areas.on("/game/guild/guildJoinConsent", changing(Grade::SubMaster, consent));
    areas.on("/game/guild/guildJoinRefusal", changing(Grade::SubMaster, refuseRequest));
    areas.on("/game/guild/guildMasterMandate", changing(Grade::Master, handOver));
    areas.on("/game/guild/guildSubMasterMandate", changing(Grade::Master, setSubMaster));
    areas.on("/game/guild/guildAutoJoin", changing(Grade::Master, switchAutoJoin));
    areas.on("/game/conquer/send_stone", sendStone);
}

}  // namespace brimhold::standin
