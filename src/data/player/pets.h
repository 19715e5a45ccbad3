// The pets that the player owns, and the compendium of the kinds ever owned.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <vector>

#include "core/numbers.h"

namespace brimhold {

class Fields;
class LocalStore;

struct Pet {
    int pet_index = 0;  // Its kind.
    std::int64_t pet_exp = 0;
    int pet_lv = 0;
    double e_point = 0;  // Enhancement points.
    int upgrade = 0;     // Enhancement level, 0 to 5.
    Id up_index = 0;     // This very pet.
    bool is_arena = false;
    Id user_index = 0;
    int pet_class = 0;         // Stars, 1 to 8.
    std::int64_t max_exp = 0;  // 0 at the top level.
    bool isnew = false;

    void fields(Fields& f);
    bool operator==(const Pet&) const = default;
};

struct PetBookEntry {
    int pet_index = 0;
    bool reward_yn = false;  // The kind's reward has been collected.
    bool max_yn = false;     // A pet of the kind has reached its top level.

    void fields(Fields& f);
    bool operator==(const PetBookEntry&) const = default;
};

// Lists come in stored order, in which a replaced pet moves to the end.
class Pets {
public:
    explicit Pets(LocalStore& store) : store_(store) {}

    std::vector<Pet> all() const;
    std::optional<Pet> find(Id up_index) const;
    std::optional<Pet> arenaPet() const;
    int count() const;
    bool anyNew() const;

    // Replaces by up_index.
    void setPet(std::span<const Pet> pets);
    void setPet(const Pet& pet);
    // Stores a newly won pet, marked as new.
    void addPet(Pet pet);
    void deletePet(std::span<const Id> up_indices);
    // Sets `is_arena` on this pet and clears it on all others.
    void markArenaPet(Id up_index);
    void clearNewMarks();

    std::vector<PetBookEntry> book() const;
    std::optional<PetBookEntry> bookEntry(int pet_index) const;
    // Replaces by pet_index.
    void setPetBook(std::span<const PetBookEntry> entries);
    void setPetBook(const PetBookEntry& entry);

private:
    LocalStore& store_;
};

}  // namespace brimhold
