// The client's two databases and their tables. Only this folder's classes use them.
#pragma once

#include <array>
#include <filesystem>
#include <functional>

#include "data/player/heroes.h"
#include "data/player/item.h"
#include "data/player/pets.h"
#include "data/specs/world_specs.h"
#include "data/store/record_table.h"

namespace brimhold {

class LocalStore {
    // These come first, because the tables' statements must not outlive them.
    Database file_;
    Database memory_;

public:
    // Opens "mydata.db" in that folder, mending it when it is damaged. `onUnwritable` is told of
    // every change that the disk does not take.
    LocalStore(const std::filesystem::path& folder, std::function<void()> onUnwritable);

    // The game server in use, 1 or 2, and the player's account on it.
    int server() const { return server_; }
    Id account() const { return account_; }
    void selectServer(int number);
    void selectAccount(Id p_idx);

    // The tables of the game server in use, with a row for each account.
    StoreTable& party() { return parties_[server_ - 1]; }
    StoreTable& raidParty() { return raidParties_[server_ - 1]; }

    // Kept on the device. Only what the player arranged or chose belongs there.
    StoreTable startRecord;
    StoreTable preferences;
    StoreTable siegePresets;

    // Kept in memory, and filled at each login.
    RecordTable<TutorialPage> tutorial;
    RecordTable<HelpSpec> help;
    StoreTable formations;
    RecordTable<Item> items;
    RecordTable<Hero> heroes;
    RecordTable<Pet> pets;
    RecordTable<PetBookEntry> petBook;

private:
    static constexpr int kServers = 2;

    std::array<StoreTable, kServers> parties_;
    std::array<StoreTable, kServers> raidParties_;
    int server_ = 1;
    Id account_ = 0;
};

}  // namespace brimhold
