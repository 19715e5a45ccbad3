// A small account and game data, in the form in which the server sends them.
#pragma once

#include <string_view>

#include "core/fields.h"

namespace brimhold::sample {

// The item kinds. The two materials are far beyond the others, so ids and places differ.
inline constexpr int kSword = 1;
inline constexpr int kArmour = 2;
inline constexpr int kAttackJewel = 3;
inline constexpr int kGaugeJewel = 4;
inline constexpr int kOre = 5;
inline constexpr int kCraftingBlade = 660;
inline constexpr int kCraftingHelmet = 702;

// Throws when the text is not JSON.
Json json(std::string_view text);

// Complete records, with `changes` (a JSON text) laid over them.
Json hero(int unit_idx, std::string_view changes = "{}");
Json pet(int up_index, std::string_view changes = "{}");
Json item(int idx, int id, std::string_view changes = "{}");

// The records of a reply, as the client reads them.
template <class Record>
std::vector<Record> records(const Json& reply) {
    return fromJson<std::vector<Record>>(reply);
}

// The login data of an account with hero 1 and two formations, without game data.
Json loginData();
// The same with all game data.
Json loginDataWithSpecs();
void setSpec(Json& loginData, std::string_view table, std::string_view columns,
             std::string_view rows);

}  // namespace brimhold::sample
