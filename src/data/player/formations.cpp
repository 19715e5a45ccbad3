/*
 * Moves parties and formations between typed structs and rows of the local store. A party's row is
 * keyed by account, a formation's by its number, with the slots under "position". Login data
 * enters through the setPositionOption() that takes a MyPosition: it renumbers the formations from
 * 1, closes gaps between slots and hands each to the overload that fills in the strengths and
 * stores it. The reroll settings and the reset time are held in members and not written to the
 * store.
 */
#include "data/player/formations.h"

#include "data/specs/specs.h"
#include "data/store/local_store.h"
#include "data/wire.h"

namespace brimhold {
namespace {

constexpr int kSpendGold = 1;

// Party and RaidPartyRow share these column names, so changing them cuts both off from the rows
// already stored.
void slotColumns(Fields& f, std::span<Id> heroes) {
    for (std::size_t i = 0; i < heroes.size(); ++i) {
        f(wire::numbered("p", i), heroes[i]);
    }
}

struct RaidPartyRow {
    RaidSlots heroes{};

    void fields(Fields& f) { slotColumns(f, heroes); }
};

Json partyOf(Id account, StoreTable& table) {
    return table.row({{"p_idx", account}});
}

// The account is written into the row itself because partyOf() finds the row by that column.
void storeParty(Id account, StoreTable& table, Json party) {
    party.set("p_idx", account);
    table.replace({{"p_idx", account}}, party);
}

Formation formationOf(const Json& row) {
    const Json slots = Json::parse(row["position"].text()).value_or(Json());
    return {.idx = row["idx"].asInt(),
            .position = readLeniently<std::array<SlotBuff, kPartySize>>(slots, "a formation")};
}

}  // namespace

void SlotBuff::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, position_stat, position_grade, p_level, default_per, level_per)
}

void ExtensionCost::fields(Fields& f){BRIMHOLD_EACH_FIELD(f, spend_type, spec_amount)}

Price ExtensionCost::price() const {
    // Any spend_type other than kSpendGold is taken as rubies, unknown ones included.
    return {spend_type == kSpendGold ? Currency::Gold : Currency::Ruby, spec_amount};
}

void MyPosition::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, is_arena, position, is_free, lock_ruby, extend_cost, max_cnt)
}

void Party::fields(Fields& f) {
    slotColumns(f, heroes);
    BRIMHOLD_EACH_FIELD(f, pet, is_battle, is_arena)
}

// When no row matches both stat and grade, the buff keeps the strengths it came with; when several
// match, the last one wins.
void completeSlotBuff(SlotBuff& buff, const Specs& specs) {
    for (const PositionSpec& row : specs.getPosition_info()) {
        if (row.position_stat == buff.position_stat && row.position_grade == buff.position_grade) {
            buff.default_per = row.default_per;
            buff.level_per = row.level_per;
        }
    }
}

// With only slots 0 and 2 filled, their buffs land in 0 and 1, and the last two stay at their
// defaults. Both arrays have kPartySize places, so `next` is never written past the end.
SlotBuffs withoutGaps(const SlotsInReply& slots) {
    SlotBuffs buffs{};
    auto next = buffs.begin();
    for (const std::optional<SlotBuff>& slot : slots) {
        if (slot) {
            *next++ = *slot;
        }
    }
    return buffs;
}

Party Formations::party() const {
    return readLeniently<Party>(partyOf(store_.account(), store_.party()), "the stored party");
}

void Formations::setParty(const Party& party) {
    storeParty(store_.account(), store_.party(), toJson(party));
}

RaidSlots Formations::raidParty() const {
    const Json stored = partyOf(store_.account(), store_.raidParty());
    return readLeniently<RaidPartyRow>(stored, "the stored party").heroes;
}

void Formations::setRaidParty(const RaidSlots& heroes) {
    storeParty(store_.account(), store_.raidParty(), toJson(RaidPartyRow{heroes}));
}

std::vector<Formation> Formations::getPositionOption() const {
    const Json rows = store_.formations.result();
    std::vector<Formation> formations;
    for (const Json& row : rows.items()) {
        formations.push_back(formationOf(row));
    }
    std::ranges::sort(formations, {}, &Formation::idx);
    return formations;
}

std::optional<Formation> Formations::getPositionOption(int number) const {
    const Json row = store_.formations.row({{"idx", number}});
    return row.isNull() ? std::nullopt : std::optional(formationOf(row));
}

Formation Formations::formationOrFirst(int number) const {
    if (const auto formation = getPositionOption(number)) {
        return *formation;
    }
    // When not even number 1 is stored, the caller gets a formation numbered 1 with default slots.
    return getPositionOption(1).value_or(Formation{.idx = 1});
}

void Formations::setPositionOption(const MyPosition& my_position) {
    // The formations end at the first number that is missing.
    const std::map<int, SlotsInReply>& formations = my_position.position;
    // Replies may count from 0 or from 1, while the store counts from 1. With 0, 1 and 3 present,
    // 0 and 1 are stored as 1 and 2, and 3 is left out.
    const int first = formations.contains(0) ? 0 : 1;
    for (int number = first; formations.contains(number); ++number) {
        setPositionOption(
            Formation{.idx = number - first + 1, .position = withoutGaps(formations.at(number))});
    }
}

void Formations::setPositionOption(Formation formation) {
    for (SlotBuff& buff : formation.position) {
        completeSlotBuff(buff, specs_);
    }
    store_.formations.replace(
        {{"idx", formation.idx}},
        Json::object({{"idx", formation.idx}, {"position", toJson(formation.position)}}));
}

void Formations::setPositionEtc(const MyPosition& my_position) {
    // Assigning a fresh struct also empties extend_cost; without that, the loop below would append
    // the prices to those of the last login.
    settings_ = {.is_free = my_position.is_free,
                 .lock_ruby = my_position.lock_ruby,
                 .max_cnt = my_position.max_cnt};
    for (const ExtensionCost& cost : my_position.extend_cost) {
        settings_.extend_cost.push_back(cost.price());
    }
}

}  // namespace brimhold
