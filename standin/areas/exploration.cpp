// Sending heroes to explore friends' lands.
#include "standin/area.h"

namespace brimhold::standin {
namespace {

constexpr ServerSeconds kTripSeconds = 2 * 3600;
// A place gains a level for every seven levels of its owner: an owner of level 20 has a place of
// level 1 + 20 / 7 = 3.
constexpr int kHeroLevelsForEachLevel = 7;
constexpr int kBestJewelFound = 3;

struct Explorer {
    static constexpr auto kName = "exploration";
    int level = 1;
    // Owners whose places were chosen today, by `p_idx`. A new day clears the list, but heroes who
    // are still away stay away.
    std::vector<int> visitedToday;
    BRIMHOLD_FIELDS(level, visitedToday)
};

const Table& levels(const Context& c) {
    return c.tables["ExplorationLevel"];
}

// The top level is its own next one.
Json levelRecord(const Context& c, int level) {
    return levels(c)
        .at(std::min(level, levels(c).size()))
        .record({"i_lv", "i_gold", "i_ap", "i_bp", "i_upgrade"});
}

// A place has the number of its owner.
const Row& levelOfPlace(const Context& c, int p_idx) {
    const int level = 1 + computerPlayer(c, p_idx).level / kHeroLevelsForEachLevel;
    // Owners above the range of the table get its last row. This needs the levels to be numbered
    // from 1 without gaps.
    return levels(c).at(std::min(level, levels(c).size()));
}

Json visitedPlaces(Context& c) {
    Json places = Json::list();
    for (const int p_idx : c.state<Explorer>().visitedToday) {
        places.push(Json::object({{"l_f_user_index", p_idx}}));
    }
    return places;
}

// The places come with what a visit yields there. `myInquiry` and `nextLevelInfo` instead describe
// the player's own explorer level, and are equal at the top.
Json friendList(Context& c) {
    Json places = Json::list();
    for (const Friendship& friendship : c.account.friends) {
        const int p_idx = friendship.p_idx;
        places.push(
            levelOfPlace(c, p_idx)
                .record({"i_lv", "i_exp", "i_point"})
                .merge(Json::object({{"m_idx", p_idx},
                                     {"m_user_index", p_idx},
                                     {"p_username", computerPlayer(c, p_idx).p_username}})));
    }
    const int level = c.state<Explorer>().level;
    return Json::object({{"friendList", places},
                         {"myInquiry", levelRecord(c, level)},
                         {"nextLevelInfo", levelRecord(c, level + 1)},
                         {"inquiry_friend", visitedPlaces(c)}});
}

// Sets both sides of a trip together: the hero's destination and time of return, and the entry in
// today's list. `goInquiry` makes its checks before it calls this, and `makeVeteran` calls it
// without them.
void depart(Context& c, OwnedHero& hero, int p_idx, ServerSeconds finish) {
    hero.isinquiry = p_idx;
    hero.inquiry_finish = finish;
    c.state<Explorer>().visitedToday.push_back(p_idx);
}

Json goInquiry(Context& c) {
    const int p_idx = c.form.integer("f_user_index");
    OwnedHero& hero = c.hero(c.form.integer("unitIdx"));
    if (std::ranges::count(c.account.friends, p_idx, &Friendship::p_idx) == 0) {
        c.refuse("friend.notFriend");
    }
    // `isinquiry` is 0 at home. It keeps its value after the trip has ended, until `collect`
    // clears it, so a hero with an uncollected find cannot leave again.
    if (hero.isinquiry != 0) {
        c.refuse("exploration.away");
    }
    // The list alone is not enough, since it is cleared at the start of a day. The second count
    // catches a hero who left before that and is still at the place, or has not been collected
    // from.
    if (std::ranges::count(c.state<Explorer>().visitedToday, p_idx) > 0 ||
        std::ranges::count(c.account.heroes, p_idx, &OwnedHero::isinquiry) > 0) {
        c.refuse("exploration.visited");
    }
    depart(c, hero, p_idx, c.now + kTripSeconds);
    return Json::object({{"unit", changedHeroes(c)},
                         {"inquiry_friend", visitedPlaces(c)},
                         {"personal", personal(c)}});
}

// What is found depends on the player's explorer level, while `collect` takes experience and
// friendship points from the level of the place.
Goods rollFind(Context& c) {
    const Row& level = levels(c).at(c.state<Explorer>().level);
    // `jewel` is a percentage: at 5, the rolls 1 to 5 bring a jewel. At 0 none does, and at 100
    // each roll does.
    if (c.random.between(1, 100) <= level.integer("jewel")) {
        const int kind = c.random.between(1, c.tables["JewelKind"].size());
        const auto stat = JewelStat(c.tables["JewelKind"].at(kind).integer("stat"));
        return {RewardType::Item, 1, jewelId(c.tables, stat, c.random.between(1, kBestJewelFound))};
    }
    const std::array<Goods, 3> finds{{{RewardType::Gold, level.integer("i_gold")},
                                      {RewardType::Ap, level.integer("i_ap")},
                                      {RewardType::Bp, level.integer("i_bp")}}};
    return c.random.pick(finds);
}

Json collect(Context& c) {
    OwnedHero& hero = c.hero(c.form.integer("unitIdx"));
    // A trip that ends exactly now counts as over.
    if (hero.isinquiry == 0 || hero.inquiry_finish > c.now) {
        c.refuse("exploration.notBack");
    }
    // The bag is checked before the trip is cleared, so a player without room can come back for
    // the find later.
    requireBagPlaces(c);
    // The exchange brings the hero home and still passes the old destination on, which is needed
    // to look up the place.
    const Row& place = levelOfPlace(c, std::exchange(hero.isinquiry, 0));
    hero.inquiry_finish = 0;
    gainExperience(c, hero, place.integer("i_exp"));
    const Goods find = rollFind(c);
    grant(c, find);
    grant(c, {RewardType::Friendship, place.integer("i_point")});
    count(c, Deed::Explored);

    Json drop = Json::object({{"type", codeOf(find.type)},
                              {"num", find.amount},
                              {"exp", place.integer("i_exp")},
                              {"point", place.integer("i_point")}});
    if (find.type == RewardType::Item) {
        drop.set("item", Json::object({{"id", Json::list({find.itemId})}}));
    }
    return Json::object({{"dropItem", drop},
                         {"unit", changedHeroes(c)},
                         {"itemList", changedItems(c)},
                         {"personal", personal(c)}});
}

Json levelUp(Context& c) {
    // A reference into the stored state, so the increment below is what saves the new level.
    int& level = c.state<Explorer>().level;
    if (!levels(c).has(level + 1)) {
        c.refuse("atTheTop");
    }
    // The price stands in the row of the level being left, so it has to be read before the
    // increment.
    pay(c, {RewardType::Gold, levels(c).at(level).integer("i_upgrade")});
    ++level;
    return Json::object({{"inquiry", levelRecord(c, level)},
                         {"nextLevelInfo", levelRecord(c, level + 1)},
                         {"personal", personal(c)}});
}

// One hero is back, and one is half way.
void makeVeteran(Context& c) {
    // Needs at least two heroes and five friends. The last hero's trip ends at `c.now`, which
    // `collect` accepts at once, and the one before has an hour left.
    c.state<Explorer>().level = 7;
    const auto last = c.account.heroes.rbegin();
    depart(c, last[0], c.account.friends.at(3).p_idx, c.now);
    depart(c, last[1], c.account.friends.at(4).p_idx, c.now + kTripSeconds / 2);
}

}  // namespace

// A trip begins in `goInquiry` and ends in `collect`. Between the two it is held in the hero's
// `isinquiry` and `inquiry_finish`, so it outlasts the daily clearing of `visitedToday`.
void addExplorationArea(Areas& areas) {
    areas.on("/game/inquiry/friendList", friendList);
    areas.on("/game/inquiry/goInquiry", goInquiry);
    areas.on("/game/inquiry/compensation_new", collect);
    areas.on("/game/inquiry/levelUp", levelUp);
    areas.onVeteran.emplace_back(makeVeteran);
    areas.onNewDay.emplace_back([](Context& c) { c.state<Explorer>().visitedToday.clear(); });
}

}  // namespace brimhold::standin
