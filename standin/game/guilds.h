// The guilds of the computer players, and what the player has to do with them. Only a guild that
// differs from its row of ComputerGuild.tsv is saved.
#pragma once

#include "standin/context.h"

namespace brimhold::standin {

enum class Grade { Master, SubMaster, Member };

struct Guild {
    struct Member {
        int p_idx = 0;
        Grade grade = Grade::Member;
        ServerSeconds since = 0;
        BRIMHOLD_FIELDS(p_idx, grade, since)
    };

    int ucg_idx = 0;
    std::string name;
    int scgf_idx = 1;  // a row of ConquerGuildFlag.tsv
    bool autoJoin = false;
    std::string intro;
    std::string notice;
    std::vector<Member> members;     // none once it has been disbanded
    std::vector<Member> applicants;  // the computer players who wait for an answer, oldest first

    // Null when nobody has that number, or that grade.
    const Member* member(int p_idx) const;
    const Member* holderOf(Grade grade) const;
    void setGrade(int p_idx, Grade grade);
    BRIMHOLD_FIELDS(ucg_idx, name, scgf_idx, autoJoin, intro, notice, members, applicants)
};

// What is saved of the guilds and of the player's dealings with them.
struct GuildLife {
    static constexpr auto kName = "guild";

    std::map<int, Guild> changed;  // by ucg_idx
    int askedGuild = 0;            // the one that has not yet answered the player
    ServerSeconds askedAt = 0;
    ServerSeconds mayJoinAt = 0;  // after leaving a guild
    int applicantsSoFar = 0;
    ServerSeconds nextApplicantAt = 0;  // 0 while the player runs no guild

    BRIMHOLD_FIELDS(changed, askedGuild, askedAt, mayJoinAt, applicantsSoFar, nextApplicantAt)
};

// The row of ConquerGuild.tsv.
const Row& guildRules(const Context& c);

// All guilds as they are now. Making it lets the computer players do what has become due: answer
// the player's request, appoint the player, and ask to join a guild that the player runs.
class Guilds {
public:
    explicit Guilds(Context& c);

    const std::vector<Guild>& all() const { return guilds_; }
    // These are null when there is none, and hold until the next save().
    const Guild* find(int ucg_idx) const;
    const Guild* of(int p_idx) const;
    const Guild* mine() const { return of(c_.account.p_idx); }

    bool isFull(const Guild& guild) const;
    bool takesNoRequests(const Guild& guild) const;
    // A number that no guild has had.
    int freeIndex() const;
    // Takes a new guild, or another state of one.
    void save(const Guild& guild);

private:
    void place(const Guild& guild);
    void indexMembers();
    void answerPlayer();
    void appointPlayer();
    void bringApplicants();
    std::optional<int> nextApplicant(const Guild& guild);

    Context& c_;
    GuildLife& life_;
    std::vector<Guild> guilds_;
    std::map<int, std::size_t> placeOfMember_;  // in guilds_, by p_idx
};

}  // namespace brimhold::standin
