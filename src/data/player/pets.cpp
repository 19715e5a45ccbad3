/*
 * Reads and writes the player's pets and the pet compendium as rows of two tables in the local
 * store, without keeping a copy, so each call sees the current rows. The `fields` functions name
 * the columns of each row. A pet is identified by `up_index`, since several pets may share a
 * `pet_index`; a compendium entry is identified by `pet_index` itself.
 */
#include "data/player/pets.h"

#include <algorithm>
#include <functional>

#include "data/store/local_store.h"

namespace brimhold {
void Pet::fields(Fields& f) {
    f.required("pet_index", pet_index);
    BRIMHOLD_EACH_FIELD(f, pet_exp, pet_lv, e_point, upgrade)
    f.required("up_index", up_index);
    f.isOne("is_arena", is_arena);
    BRIMHOLD_EACH_FIELD(f, user_index, pet_class, max_exp, isnew)
}

void PetBookEntry::fields(Fields& f) {
    f.required("pet_index", pet_index);
    BRIMHOLD_EACH_FIELD(f, reward_yn, max_yn)
}

std::vector<Pet> Pets::all() const {
    return store_.pets.all();
}

std::optional<Pet> Pets::find(Id up_index) const {
    return store_.pets.find(&Pet::up_index, up_index);
}

std::optional<Pet> Pets::arenaPet() const {
    const std::vector<Pet> marked = store_.pets.where(std::mem_fn(&Pet::is_arena));
    // `setPet` leaves the marks of other pets alone, so more than one row can be marked. The last
    // in stored order wins, which is the one replaced most recently.
    return marked.empty() ? std::nullopt : std::optional(marked.back());
}

int Pets::count() const {
    return static_cast<int>(store_.pets.all().size());
}

bool Pets::anyNew() const {
    return store_.pets.find(&Pet::isnew, true).has_value();
}

void Pets::setPet(std::span<const Pet> pets) {
    // Pets that are stored but absent from the list stay as they are: this merges by `up_index`
    // and does not swap the whole table.
    store_.pets.atomically([&] {
        std::ranges::for_each(pets, [this](const Pet& pet) { setPet(pet); });
        return true;
    });
}

void Pets::setPet(const Pet& pet) {
    store_.pets.replace({{"up_index", pet.up_index}}, toJson(pet));
}

void Pets::addPet(Pet pet) {
    // `pet` is a copy, so the caller's own object keeps its flag.
    pet.isnew = true;
    store_.pets.insert(pet);
}

void Pets::deletePet(std::span<const Id> up_indices) {
    for (const Id up_index : up_indices) {
        store_.pets.remove({{"up_index", up_index}});
    }
}

void Pets::markArenaPet(Id up_index) {
    // The empty filter matches every row, so this must come before the next update, or it would
    // wipe the mark just set.
    store_.pets.update({}, Json::object({{"is_arena", false}}));
    store_.pets.update({{"up_index", up_index}}, Json::object({{"is_arena", true}}));
}

void Pets::clearNewMarks() {
    store_.pets.update({}, Json::object({{"isnew", false}}));
}

std::vector<PetBookEntry> Pets::book() const {
    return store_.petBook.all();
}

std::optional<PetBookEntry> Pets::bookEntry(int pet_index) const {
    return store_.petBook.find(&PetBookEntry::pet_index, pet_index);
}

void Pets::setPetBook(std::span<const PetBookEntry> entries) {
    std::ranges::for_each(entries, [this](const PetBookEntry& entry) { setPetBook(entry); });
}

void Pets::setPetBook(const PetBookEntry& entry) {
    store_.petBook.replace({{"pet_index", entry.pet_index}}, toJson(entry));
}

}  // namespace brimhold
