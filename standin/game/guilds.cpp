/*
 * Builds the guilds afresh from their table, lays the saved states over them, and then lets the
 * computer players do what has become due. Changes go through save(), which writes to both the
 * saved state and the list in memory and renews the index by player. As that can move or replace
 * guilds, the steps here change a copy and save it, and use no older pointer afterwards.
 */
#include "standin/game/guilds.h"

#include "standin/game/computer_players.h"

namespace brimhold::standin {
namespace {

constexpr ServerSeconds kAnswerTime = 120;
constexpr ServerSeconds kTimeToEarnTrust = 240;
constexpr ServerSeconds kFirstApplicantAfter = 10;
constexpr ServerSeconds kApplicantInterval = 20;
// The mightier ones hold large lands already, and need no new guild.
constexpr int kMightiestApplicant = 60;

constexpr int kSmallestWithSubMaster = 6;
constexpr ServerSeconds kGuildAge = 200 * 24 * 3600;
constexpr ServerSeconds kDayBetweenJoins = 24 * 3600;
constexpr std::uint64_t kDealingSeed = 7;

// Every computer player of the war: first the guilds' masters, who are the strongest, then all
// others in a fixed disorder. The guilds take their members from the front.
std::vector<int> dealingOrder(const Context& c) {
    std::vector<int> players;
    for (const ComputerPlayer& player : warPlayers(c)) {
        players.push_back(player.p_idx);
    }
    // The front of the list, one player for each row of the table, stays in place, because
    // computerGuilds() makes the n-th player the master of the n-th guild.
    auto others = std::span(players).subspan(c.tables["ComputerGuild"].size());
    // The fixed seed gives the same order each time. Otherwise the guilds that are not saved would
    // change their members from one request to the next.
    Random(kDealingSeed).shuffle(others);
    return players;
}

std::vector<Guild> computerGuilds(const Context& c) {
    const Table& table = c.tables["ComputerGuild"];
    const std::vector<int> players = dealingOrder(c);
    // Counts on across all guilds, starting behind the masters, so nobody is dealt out twice.
    auto dealt = static_cast<std::size_t>(table.size());
    const ServerSeconds founded = c.account.createdAt - kGuildAge;

    std::vector<Guild> guilds;
    for (const Row& row : table) {
        // The number follows from the row's place, starting at 1. turnsEveryoneDown() uses the
        // same number to find the row again.
        Guild guild{.ucg_idx = static_cast<int>(guilds.size()) + 1,
                    .name = row.text("name"),
                    .scgf_idx = row.integer("scgf_idx"),
                    .autoJoin = row.text("admits") == "all",
                    .intro = row.text("intro", c.language),
                    .notice = c.message("guild.usualNotice"),
                    .members = {{players.at(guilds.size()), Grade::Master, founded}}};
        const int size = row.integer("members");
        for (int place = 1; place < size; ++place) {
            // A guild of 6 gets a master, a sub-master at place 1 and four members. They join a
            // day apart, the sub-master one day after the founding.
            const bool second = place == 1 && size >= kSmallestWithSubMaster;
            guild.members.push_back({players.at(dealt++), second ? Grade::SubMaster : Grade::Member,
                                     founded + place * kDayBetweenJoins});
        }
        guilds.push_back(std::move(guild));
    }
    return guilds;
}

bool turnsEveryoneDown(const Context& c, int ucg_idx) {
    const Table& table = c.tables["ComputerGuild"];
    // Numbers from freeIndex() lie beyond the table, so has() must be asked before at().
    return table.has(ucg_idx) && table.at(ucg_idx).text("admits") == "nobody";
}

}  // namespace

const Guild::Member* Guild::member(int p_idx) const {
    const auto found = std::ranges::find(members, p_idx, &Member::p_idx);
    return found == members.end() ? nullptr : &*found;
}

const Guild::Member* Guild::holderOf(Grade grade) const {
    const auto found = std::ranges::find(members, grade, &Member::grade);
    return found == members.end() ? nullptr : &*found;
}

void Guild::setGrade(int p_idx, Grade grade) {
    // Other members keep their grades, so handing on a post takes a second call for the one who
    // held it.
    for (Member& each : members) {
        if (each.p_idx == p_idx) {
            each.grade = grade;
        }
    }
}

const Row& guildRules(const Context& c) {
    return c.tables["ConquerGuild"].at(1);
}

Guilds::Guilds(Context& c) : c_(c), life_(c.state<GuildLife>()), guilds_(computerGuilds(c)) {
    for (const auto& [ucg_idx, guild] : life_.changed) {
        place(guild);
    }
    // mine() reads this index, so it must stand before the next three steps. Their order matters
    // too: a player whose request was answered long enough ago can be let in and appointed in one
    // go.
    indexMembers();
    answerPlayer();
    appointPlayer();
    bringApplicants();
}

const Guild* Guilds::find(int ucg_idx) const {
    const auto found = std::ranges::find(guilds_, ucg_idx, &Guild::ucg_idx);
    return found == guilds_.end() ? nullptr : &*found;
}

const Guild* Guilds::of(int p_idx) const {
    const auto found = placeOfMember_.find(p_idx);
    return found == placeOfMember_.end() ? nullptr : &guilds_[found->second];
}

bool Guilds::isFull(const Guild& guild) const {
    return std::ssize(guild.members) >= guildRules(c_).integer("member_max_cnt");
}

bool Guilds::takesNoRequests(const Guild& guild) const {
    return std::ssize(guild.applicants) >= guildRules(c_).integer("ja_max_guild_cnt");
}

int Guilds::freeIndex() const {
    // Disbanded guilds stay in `changed`, so their numbers are not given out again. With 40 rows
    // in the table and 42 as the highest saved number, the next is 43.
    const int highestSaved = life_.changed.empty() ? 0 : life_.changed.rbegin()->first;
    return std::max(highestSaved, c_.tables["ComputerGuild"].size()) + 1;
}

void Guilds::save(const Guild& guild) {
    place(life_.changed[guild.ucg_idx] = guild);
    indexMembers();
    const Guild* own = mine();
    // Applicants come only while the player is master or sub-master. A timer that already runs is
    // left alone, or else frequent saving would put off the next applicant again and again.
    if (own == nullptr || own->member(c_.account.p_idx)->grade == Grade::Member) {
        life_.nextApplicantAt = 0;
    } else if (life_.nextApplicantAt == 0) {
        life_.nextApplicantAt = c_.now + kFirstApplicantAfter;
    }
}

void Guilds::place(const Guild& guild) {
    const auto old = std::ranges::find(guilds_, guild.ucg_idx, &Guild::ucg_idx);
    if (old == guilds_.end()) {
        guilds_.push_back(guild);
    } else {
        *old = guild;
    }
    // A disbanded guild leaves this list but stays saved without members, which keeps its row of
    // the table from bringing it back. Erasing shifts the places of later guilds, so
    // indexMembers() has to follow.
    std::erase_if(guilds_, [](const Guild& each) { return each.members.empty(); });
}

void Guilds::indexMembers() {
    placeOfMember_.clear();
    for (std::size_t index = 0; index < guilds_.size(); ++index) {
        for (const Guild::Member& member : guilds_[index].members) {
            placeOfMember_[member.p_idx] = index;
        }
    }
}

void Guilds::answerPlayer() {
    const ServerSeconds due = life_.askedAt + kAnswerTime;
    if (life_.askedGuild == 0 || c_.now < due) {
        return;
    }
    // The request is cleared whatever the answer is, so it is answered once. A guild that is gone,
    // full or admits nobody leaves the player without one.
    const Guild* asked = find(std::exchange(life_.askedGuild, 0));
    if (asked != nullptr && !isFull(*asked) && !turnsEveryoneDown(c_, asked->ucg_idx)) {
        Guild guild = *asked;
        // Membership counts from the moment the answer was due, not from this request. Asked at
        // 1000, the player joins at 1120 and can be appointed from 1360 on.
        guild.members.push_back({c_.account.p_idx, Grade::Member, due});
        save(guild);
    }
}

// A master who has no sub-master gives the post to a player who has stayed for a while.
void Guilds::appointPlayer() {
    const Guild* own = mine();
    if (own == nullptr || own->holderOf(Grade::SubMaster) != nullptr) {
        return;
    }
    const Guild::Member& player = *own->member(c_.account.p_idx);
    if (player.grade == Grade::Member && c_.now >= player.since + kTimeToEarnTrust) {
        Guild guild = *own;
        guild.setGrade(player.p_idx, Grade::SubMaster);
        save(guild);
    }
}

void Guilds::bringApplicants() {
    if (life_.nextApplicantAt == 0 || c_.now < life_.nextApplicantAt) {
        return;
    }
    // save() sets the timer to 0 when the player has no guild, so mine() is not null here.
    Guild guild = *mine();
    // Makes up for the time since the last request. With the timer at 100 and now at 145,
    // applicants come at 100, 120 and 140, and the timer ends at 160.
    for (; life_.nextApplicantAt <= c_.now; life_.nextApplicantAt += kApplicantInterval) {
        const bool closed = guild.autoJoin ? isFull(guild) : takesNoRequests(guild);
        const std::optional<int> p_idx = closed ? std::nullopt : nextApplicant(guild);
        if (!p_idx) {
            // Starts the wait anew from now, so that places which become free later are not filled
            // at once with applicants for the time that the guild was closed.
            life_.nextApplicantAt = c_.now + kApplicantInterval;
            break;
        }
        (guild.autoJoin ? guild.members : guild.applicants)
            .push_back({*p_idx, Grade::Member, life_.nextApplicantAt});
    }
    save(guild);
}

// Lesser players without a guild take turns, so one who was turned down asks again much later.
std::optional<int> Guilds::nextApplicant(const Guild& guild) {
    const std::vector<int> players = dealingOrder(c_);
    for (std::size_t tried = 0; tried < players.size(); ++tried) {
        // The counter is saved and goes on from call to call, which is what makes the players take
        // turns. One round through the list is the most that a call tries.
        const int p_idx = players[life_.applicantsSoFar++ % players.size()];
        const bool waits = std::ranges::count(guild.applicants, p_idx, &Guild::Member::p_idx) > 0;
        // of() does not yet know those who joined `guild` during the loop in bringApplicants(), as
        // that saves at its end. So the copy's own members are checked as well.
        if (of(p_idx) == nullptr && guild.member(p_idx) == nullptr && !waits &&
            computerPlayer(c_, p_idx).level <= kMightiestApplicant) {
            return p_idx;
        }
    }
    return std::nullopt;
}

}  // namespace brimhold::standin
