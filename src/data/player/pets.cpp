#include "data/player/pets.h"

#include "data/store/local_store.h"
#include "data/store/records.h"

namespace brimhold {
namespace {

// Everything but isnew, which the server may leave out, and user_index, which nothing reads.
constexpr std::string_view kPetFields[] = {"up_index", "pet_index", "pet_exp",
                                           "pet_lv",   "e_point",   "upgrade",
                                           "is_arena", "pet_class", "max_exp"};
constexpr RecordDemands kPetDemands{"a pet", kPetFields};

constexpr std::string_view kBookFields[] = {"pet_index", "reward_yn", "max_yn"};
constexpr RecordDemands kBookDemands{"a compendium entry", kBookFields};

}  // namespace

void Pet::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, pet_index, pet_exp, pet_lv, e_point, upgrade, up_index, user_index,
                        pet_class, max_exp, isnew)
    f.isOne("is_arena", is_arena);
}

Pet readPet(const Json& record) {
    return wire::readLeniently<Pet>(record, kPetDemands.what);
}

void PetBookEntry::fields(Fields& f){BRIMHOLD_EACH_FIELD(f, pet_index, reward_yn, max_yn)}

std::vector<Pet> Pets::all() const {
    return loadAll<Pet>(store_.pets);
}

std::optional<Pet> Pets::find(Id up_index) const {
    return loadFirst<Pet>(store_.pets, {{"up_index", up_index}});
}

std::optional<Pet> Pets::arenaPet() const {
    return loadFirst<Pet>(store_.pets, {{"is_arena", true}});
}

int Pets::count() const {
    return store_.pets.count();
}

bool Pets::anyNew() const {
    return store_.pets.count({{"isnew", true}}) > 0;
}

void Pets::setPet(const Json& records) {
    storeEach<Pet>(store_.pets, wire::recordsOf(records), kPetDemands,
                   [this](const Pet& pet) { setPet(pet); });
}

void Pets::setPet(const Pet& pet) {
    store_.pets.replace({{"up_index", pet.up_index}}, toJson(pet));
}

void Pets::addPet(const Json& records) {
    storeEach<Pet>(store_.pets, wire::recordsOf(records), kPetDemands, [this](Pet& pet) {
        pet.isnew = true;
        store_.pets.dbinsert(toJson(pet));
    });
}

void Pets::deletePet(std::span<const Id> up_indices) {
    for (const Id up_index : up_indices) {
        store_.pets.remove({{"up_index", up_index}});
    }
}

void Pets::markArenaPet(Id up_index) {
    store_.pets.update({}, Json::object({{"is_arena", false}}));
    store_.pets.update({{"up_index", up_index}}, Json::object({{"is_arena", true}}));
}

void Pets::clearNewMarks() {
    store_.pets.update({}, Json::object({{"isnew", false}}));
}

std::vector<PetBookEntry> Pets::book() const {
    return loadAll<PetBookEntry>(store_.petBook);
}

std::optional<PetBookEntry> Pets::bookEntry(int pet_index) const {
    return loadFirst<PetBookEntry>(store_.petBook, {{"pet_index", pet_index}});
}

void Pets::setPetBook(const Json& records) {
    storeEach<PetBookEntry>(store_.petBook, wire::recordsOf(records), kBookDemands,
                            [this](const PetBookEntry& entry) { setPetBook(entry); });
}

void Pets::setPetBook(const PetBookEntry& entry) {
    store_.petBook.replace({{"pet_index", entry.pet_index}}, toJson(entry));
}

void Pets::addPetBook(const Json& records) {
    storeEach<PetBookEntry>(
        store_.petBook, wire::recordsOf(records), kBookDemands,
        [this](const PetBookEntry& entry) { store_.petBook.dbinsert(toJson(entry)); });
}

}  // namespace brimhold
