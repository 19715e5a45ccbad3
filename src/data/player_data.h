// Everything that the client knows of the player and of the game's rules.
#pragma once

#include <memory>

#include "data/player/battle_memory.h"
#include "data/player/conquest_cache.h"
#include "data/player/equipment_changes.h"
#include "data/player/formations.h"
#include "data/player/guidance.h"
#include "data/player/heroes.h"
#include "data/player/items.h"
#include "data/player/personal.h"
#include "data/player/pets.h"
#include "data/player/price.h"
#include "data/player/progress.h"
#include "data/specs/specs.h"

namespace brimhold {

struct GuildRecord;

// Made anew at every pass through the start-up. Heroes, pets, items and formations are empty
// until the login data has been applied (data/login_load.h).
class PlayerData {
public:
    // The database lies beside the player's own files.
    PlayerData(SignedFiles& files, SignedFiles& ownFiles);
    ~PlayerData();

    // Chooses the game server, 1 or 2, whose parties and conquest caches are used.
    void selectServer(int number);

    // Forgets the heroes, items, party and game-data version of an account that was deleted.
    void forgetAccount();

    LocalStore& store() { return *store_; }
    // What the server sent, and sends again whenever it is missing.
    SignedFiles& files() { return files_; }
    // What only this device knows, such as a setting.
    SignedFiles& ownFiles() { return ownFiles_; }

private:
    SignedFiles& files_;
    SignedFiles& ownFiles_;
    std::unique_ptr<LocalStore> store_;
    std::unique_ptr<GuildRecord> guild_;

public:
    Specs specs;
    Player player;
    Heroes heroes;
    Pets pets;
    Items items;
    Formations formations;
    Progress progress;
    Guidance guidance;
    BattleMemory battle;
    ConquestCache conquest;
    GuildRecord& guild;  // data/player/guild_record.h
    EquipmentChanges equipmentChanges;
};

}  // namespace brimhold
