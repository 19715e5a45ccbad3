/*
 * Turns the server's login reply into the player's local state. prepareLoginLoad() builds the
 * request from the stored data version and the server used last; applyLoginLoad() parses the reply
 * before it changes anything, then stores game data, player record, possessions and formations in
 * that order. Later steps lean on earlier ones: the formations go into a table that
 * storePossessions() has emptied, the party is looked up under the account selected just before,
 * and tutorial progress is restored onto pages that storeGameData() has rebuilt.
 */
#include "data/login_load.h"

#include <cstdlib>

#include "core/log.h"
#include "core/storage/signed_files.h"
#include "data/player_data.h"
#include "data/store/local_store.h"

namespace brimhold {
namespace {

constexpr std::string_view kServerFile = "varn_server";

bool isSameServerAsLastTime(PlayerData& data, const LoadOrigin& origin) {
    return data.files().readFile(kServerFile) == origin.serverUrl;
}

void enterArenaFormation(Formations& formations, int number) {
    Party party = formations.party();
    if (party.is_arena != number) {
        party.is_arena = number;
        formations.setParty(party);
    }
}

// Without `doSaveSpec` the stored game data stays as it is, but the guidance is rebuilt from it
// all the same, which sets each tutorial page back to not done.
void storeGameData(PlayerData& data, const Json& reply, const LoadOrigin& origin) {
    if (reply["doSaveSpec"].asBool()) {
        const bool written = data.specs.save(reply);
        // The version comes last: a save that was cut short must not pass for a whole one.
        if (written) {
            data.specs.setVersion(origin.build, reply["ver"]);
        } else {
            data.specs.forceReload();
        }
    }
    data.guidance.rebuild(data.specs);

    // The loading panel needs these two, so their loss should show now and not before a battle.
    data.specs.specUnitInfo();
    data.specs.getTipInfo();
}

struct Clock {
    std::optional<ServerSeconds> now;
    ServerSeconds limit = 0;

    BRIMHOLD_FIELDS(now, limit)
};

// What the reply holds beside the game data.
struct LoginData {
    PersonalChanges personal;
    MyPosition my_position;
    Clock caltime;
    std::vector<Item> item;
    std::vector<Hero> unit;
    std::vector<Pet> pet;
    std::vector<PetBookEntry> pet_book;
    Schedules schedules;

    // The schedules have no field of their own: they are read from the same level of the reply as
    // the rest.
    void fields(Fields& f) {
        f.required("personal", personal);
        f.required("my_position", my_position);
        BRIMHOLD_EACH_FIELD(f, caltime, item, unit, pet, pet_book)
        schedules.fields(f);
    }
};

void storePossessions(PlayerData& data, LoginData& reply) {
    LocalStore& store = data.store();
    for (StoreTable* table : std::initializer_list<StoreTable*>{
             &store.heroes, &store.pets, &store.items, &store.formations, &store.petBook}) {
        table->remove();
    }
    // The items are moved out, so reply.item must not be read after this.
    data.items.setItem(std::move(reply.item), Items::Arrival::AtLogin);
    data.heroes.setUnit(reply.unit);
    data.pets.setPet(reply.pet);
    data.pets.setPetBook(reply.pet_book);
}

void storeFormations(Formations& formations, const LoginData& reply, ServerSeconds now) {
    formations.setPositionOption(reply.my_position);
    formations.setPositionEtc(reply.my_position);
    // A reply without a time counts as no gap. With 1000 here, 990 in the reply and a limit of
    // 5000, the reset time becomes 5010.
    const ServerSeconds clockGap = std::abs(now - reply.caltime.now.value_or(now));
    formations.setPositionResetTime(reply.caltime.limit + clockGap);
}

}  // namespace

LoadRequest prepareLoginLoad(PlayerData& data, const LoadOrigin& origin) {
    data.specs.removeSpec();
    return {.ver = data.specs.dataVersion(origin.build).value_or("0"),
            .s_data_load = isSameServerAsLastTime(data, origin) ? 0 : 1};
}

bool applyLoginLoad(PlayerData& data, const Json& json, const LoadOrigin& origin,
                    ServerSeconds now) {
    std::optional<LoginData> reply = tryFromJson<LoginData>(json, "the login data");
    if (!reply || reply->personal.values().p_idx == 0) {
        return false;
    }
    storeGameData(data, json, origin);
    data.player.forget();
    data.player.store(reply->personal);
    data.progress.load(reply->schedules);
    data.progress.beginDay(now, reply->caltime.limit);
    storePossessions(data, *reply);
    storeFormations(data.formations, *reply, now);

    data.store().selectAccount(data.player->p_idx);
    enterArenaFormation(data.formations, reply->my_position.is_arena);
    data.guidance.restoreProgress(data.player.getPersonal());
    // Written after everything else, so that a reply turned away above leaves the former server on
    // record and the next request still reports the change in s_data_load.
    data.files().writeFile(kServerFile, origin.serverUrl);
    return true;
}

}  // namespace brimhold
