/*
 * Carries out what a request needs from its Context: finding what the player owns, looking up
 * texts, and turning dates into local days and back. Lookups by id refuse when nothing matches.
 * Area structs are opened on demand by state() and reach the account only through storeStates,
 * which must therefore run before saving.
 */
#include "standin/context.h"

#include <ctime>

#include "core/seconds.h"

namespace brimhold::standin {
namespace {

ServerSeconds offsetFromUtc(ServerSeconds date) {
    const std::time_t time = date;
    std::tm local{};
    localtime_r(&time, &local);
    return local.tm_gmtoff;
}

template <class Thing>
Thing& owned(const Context& c, std::vector<Thing>& things, int Thing::*id, int wanted) {
    const auto found = std::ranges::find(things, wanted, id);
    if (found == things.end()) {
        c.refuse("notYours");
    }
    return *found;
}

}  // namespace

// The request is moved into form, so the language is read from the member, which is declared, and
// so initialised, before it.
Context::Context(const World& world, Account& account, Form request, Random& random,
                 const GameClock& clock)
    : world(world),
      tables(world.tables),
      account(account),
      form(std::move(request)),
      random(random),
      clock(clock),
      now(clock.now),
      language(languageOf(form.text("_build_nation_", ""))),
      before(account) {}

int dayOf(ServerSeconds date) {
    return static_cast<int>((date + offsetFromUtc(date)) / kDay);
}

ServerSeconds startOfDay(int day) {
    // Summer time may begin or end about then. Where it does so at midnight, that hour is skipped,
    // or comes twice.
    const ServerSeconds local = day * kDay;
    const auto [least, most] =
        std::minmax({offsetFromUtc(local - kDay), offsetFromUtc(local + kDay)});
    // If clocks jump from offset 3600 to 7200 at midnight, the earlier candidate is still 23:00 of
    // the day before, so the later one is taken.
    const ServerSeconds earliest = local - most;
    return dayOf(earliest) == day ? earliest : local - least;
}

OwnedHero& Context::hero(int unit_idx) {
    return owned(*this, account.heroes, &OwnedHero::unit_idx, unit_idx);
}

OwnedItem& Context::item(int idx) {
    return owned(*this, account.items, &OwnedItem::idx, idx);
}

// The ids of the pets' kinds have gaps, so they are not positions.
const Row& Context::kindOf(const OwnedPet& pet) const {
    const Row* kind = tables["Pet"].find({{"pet_index", pet.pet_index}});
    if (kind == nullptr) {
        refuse("serverFault");
    }
    return *kind;
}

OwnedPet& Context::pet(int up_index) {
    return owned(*this, account.pets, &OwnedPet::up_index, up_index);
}

void Context::storeStates() {
    for (const auto& [name, open] : states_) {
        // state() makes the entry before it reads the struct, so an entry stays empty if that
        // reading threw.
        if (open.value) {
            account.areas.set(name, open.write());
        }
    }
}

std::string Context::messageFormat(std::string_view key) const {
    const std::size_t dot = key.find('.');
    const std::string_view area = dot == std::string_view::npos ? "common" : key.substr(0, dot);
    // Without a dot, npos + 1 wraps to 0 and the whole key is looked up.
    const Row* row = tables[fmt::format("messages/{}", area)].findText("key", key.substr(dot + 1));
    if (!row) {
        throw std::logic_error(fmt::format("there is no message \"{}\"", key));
    }
    return row->text("text", language);
}

}  // namespace brimhold::standin
