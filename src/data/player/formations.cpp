#include "data/player/formations.h"

#include "data/specs/specs.h"
#include "data/store/local_store.h"
#include "data/store/records.h"

namespace brimhold {
namespace {

constexpr int kSpendGold = 1;

// The entries numbered 1 to `last` of a list, or of a record with numbers for keys.
// Missing ones leave no gap.
std::vector<Json> numberedEntries(const Json& entries, std::size_t last) {
    std::vector<Json> found;
    for (std::size_t number = 1; number <= last; ++number) {
        const Json& entry =
            entries.isList() ? entries[number - 1] : entries[std::to_string(number)];
        if (!entry.isNull()) {
            found.push_back(entry);
        }
    }
    return found;
}

void slotColumns(Fields& f, std::span<Id> heroes) {
    for (std::size_t i = 0; i < heroes.size(); ++i) {
        f(wire::numbered("p", i), heroes[i]);
    }
}

struct RaidPartyRow {
    RaidSlots heroes{};

    void fields(Fields& f) { slotColumns(f, heroes); }
};

void storeOnlyRow(StoreTable& table, const Json& row) {
    table.ensureDefaultRow();
    table.update({}, row);
}

Formation formationOf(const Json& row) {
    const Json slots = Json::parse(row["position"].text()).value_or(Json());
    return {
        .idx = row["idx"].asInt(),
        .position = wire::readLeniently<std::array<SlotBuff, kPartySize>>(slots, "a formation")};
}

}  // namespace

void SlotBuff::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, position_stat, position_grade, p_level, default_per, level_per)
}

void Party::fields(Fields& f) {
    slotColumns(f, heroes);
    BRIMHOLD_EACH_FIELD(f, pet, is_battle, is_arena)
}

void completeSlotBuff(SlotBuff& buff, const Specs& specs) {
    for (const PositionSpec& row : specs.getPosition_info()) {
        if (row.position_stat == buff.position_stat && row.position_grade == buff.position_grade) {
            buff.default_per = row.default_per;
            buff.level_per = row.level_per;
        }
    }
}

SlotBuff readSlotBuff(const Json& record, const Specs& specs) {
    auto buff = wire::readLeniently<SlotBuff>(record, "a slot buff");
    completeSlotBuff(buff, specs);
    return buff;
}

std::array<SlotBuff, kPartySize> readSlotBuffs(const Json& slots, const Specs& specs) {
    std::array<SlotBuff, kPartySize> buffs{};
    std::ranges::transform(numberedEntries(slots, kPartySize), buffs.begin(),
                           [&](const Json& slot) { return readSlotBuff(slot, specs); });
    return buffs;
}

Party Formations::party() const {
    return loadFirst<Party>(store_.party()).value_or(Party{});
}

void Formations::setParty(const Party& party) {
    storeOnlyRow(store_.party(), toJson(party));
}

RaidSlots Formations::raidParty() const {
    return loadFirst<RaidPartyRow>(store_.raidParty()).value_or(RaidPartyRow{}).heroes;
}

void Formations::setRaidParty(const RaidSlots& heroes) {
    storeOnlyRow(store_.raidParty(), toJson(RaidPartyRow{heroes}));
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
    return getPositionOption(1).value_or(Formation{.idx = 1});
}

void Formations::setPositionOption(const Json& my_position) {
    const Json& formations = my_position["position"];
    int number = 0;
    for (const Json& slots : numberedEntries(formations, formations.size())) {
        setPositionOption(Formation{.idx = ++number, .position = readSlotBuffs(slots, specs_)});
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

void Formations::setPositionEtc(const Json& my_position) {
    settings_ = {.is_free = my_position["is_free"].asBool(),
                 .lock_ruby = my_position["lock_ruby"].asInt(),
                 .max_cnt = my_position["max_cnt"].asInt()};
    const Json& costs = my_position["extend_cost"];
    for (const Json& cost : numberedEntries(costs, costs.size())) {
        const bool inGold = cost["spend_type"].asInt() == kSpendGold;
        settings_.extend_cost.push_back(
            {inGold ? Currency::Gold : Currency::Ruby, cost["spec_amount"].asInt64()});
    }
}

}  // namespace brimhold
