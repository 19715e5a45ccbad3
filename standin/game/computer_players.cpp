/*
 * Makes up computer players from table rows and a random generator seeded with their p_idx, so
 * that the same one comes out each time without being saved. computerPlayer maps a p_idx to its
 * row and is the base of the lists and searches. computerAccount goes further and builds a whole
 * account with the ordinary functions for heroes, gear and pets, run in a Context of its own.
 */
#include "standin/game/computer_players.h"

#include "core/seconds.h"
#include "core/text/text.h"
#include "standin/game/inventory.h"
#include "standin/game/operations.h"

namespace brimhold::standin {
namespace {

// Their heroes and items must not share an id with the player's in one battle.
constexpr int kIdsForEach = 1000;
constexpr int kLevelsForEachStar = 18;
constexpr int kLevelsForEachStep = 12;
constexpr int kFirstPetLevel = 25;
constexpr int kShortestAbsence = 5 * kHour;
constexpr int kLongestAbsence = 3 * kDay;

constexpr std::array<Job, kPartySize> kLineUp{Job::Warrior, Job::Thief, Job::Magician, Job::Cleric};

void addMember(Context& c, Job job, int level) {
    // Level 40 gives 3 stars and 3 steps: skills at 4, a build-up of 1 and gear of grade 2.
    const int stars = 1 + level / kLevelsForEachStar;
    const auto kinds = c.tables["Unit"].where([&](const Row& kind) {
        return Job(kind.integer("s_job")) == job && kind.integer("s_class") <= stars;
    });
    OwnedHero& hero = addHero(c, c.random.pick(kinds)->integer("s_idx"), level);
    const int steps = level / kLevelsForEachStep;
    // The hero is already in the list, so the size is its own place, counted from 1.
    hero.s_num = static_cast<int>(c.account.heroes.size());
    hero.u_skill1_lv = 1 + steps;
    hero.u_skill2_lv = 1 + steps;
    hero.u_buildup_lv = steps / 2;
    outfit(c, hero, 1 + stars / 2, steps);
}

int warPlayerCount(const Context& c) {
    return c.tables["ComputerPlayer"].size() + c.tables["ComputerLord"].size();
}

std::vector<ComputerPlayer> firstPlayers(const Context& c, int count) {
    std::vector<ComputerPlayer> players;
    players.reserve(count);
    for (int place = 0; place < count; ++place) {
        players.push_back(computerPlayer(c, kFirstComputerPlayer + place));
    }
    return players;
}

// Each comes in a rhythm of its own.
ServerSeconds lastLoginOf(const Context& c, int p_idx) {
    Random habits(p_idx);
    const int absence = habits.between(kShortestAbsence, kLongestAbsence);
    // The sum of time and offset is cut into spans of `absence`, and the last login is the start
    // of the current one. With an absence of 20000, an offset of 5000 and a time of 100000 it is
    // 95000, and it stays there until 115000.
    return c.now - (c.now + habits.between(0, absence)) % absence;
}

}  // namespace

std::vector<ComputerPlayer> computerPlayers(const Context& c) {
    return firstPlayers(c, c.tables["ComputerPlayer"].size());
}

std::vector<ComputerPlayer> warPlayers(const Context& c) {
    return firstPlayers(c, warPlayerCount(c));
}

ComputerPlayer computerPlayer(const Context& c, int p_idx) {
    if (p_idx < kFirstComputerPlayer || p_idx - kFirstComputerPlayer >= warPlayerCount(c)) {
        c.refuse("noSuchPlayer");
    }
    const Table& known = c.tables["ComputerPlayer"];
    // Positions count from 1 through both tables. With 5 ordinary players, 9007 is position 7 and
    // so the second lord.
    const int position = p_idx - kFirstComputerPlayer + 1;
    const Row& row = known.has(position) ? known.at(position)
                                         : c.tables["ComputerLord"].at(position - known.size());
    return {.p_idx = p_idx,
            .p_user_id = std::to_string(p_idx * kIdsForEach),
            .p_username = row.text("name"),
            .level = row.integer("level"),
            .lastLogin = lastLoginOf(c, p_idx)};
}

// Names match in any case, user ids exactly. Lords are not found here, because the search covers
// computerPlayers and not warPlayers.
std::optional<ComputerPlayer> findComputerPlayer(const Context& c, std::string_view nameOrUserId) {
    for (const ComputerPlayer& player : computerPlayers(c)) {
        if (toLower(player.p_username) == toLower(nameOrUserId) ||
            player.p_user_id == nameOrUserId) {
            return player;
        }
    }
    return std::nullopt;
}

ComputerPlayer computerPlayerNamed(const Context& c, std::string_view nameOrUserId) {
    const auto player = findComputerPlayer(c, nameOrUserId);
    if (!player) {
        c.refuse("noSuchPlayer");
    }
    return *player;
}

Account computerAccount(const Context& c, int p_idx) {
    const ComputerPlayer player = computerPlayer(c, p_idx);
    Account account{.p_idx = p_idx,
                    .user_id = player.p_user_id,
                    .p_username = player.p_username,
                    .lastId = p_idx * kIdsForEach};
    Random random(p_idx);
    // What is added below lands in the new account and not in the player's. The order of the draws
    // matters: one more or one moved would change the heroes, gear or pets of existing computer
    // players.
    Context own(c.world, account, {}, random, c.clock);
    for (const Job job : kLineUp) {
        addMember(own, job, player.level);
    }
    account.formations.push_back(rollFormation(own));
    if (player.level >= kFirstPetLevel) {
        const auto kinds = c.tables["Pet"].where([&](const Row& kind) {
            // Level 25 asks for a pet of class 2 and raises it to level 3. The table needs a pet
            // of each class that can come up.
            return kind.integer("pet_class") == 1 + player.level / kLevelsForEachStar;
        });
        OwnedPet& pet = addPet(own, random.pick(kinds)->integer("pet_index"));
        pet.pet_lv = 1 + player.level / kLevelsForEachStep;
        pet.is_arena = 1;
    }
    return account;
}

}  // namespace brimhold::standin
