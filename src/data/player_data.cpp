/*
 * Builds the parts of the player's data around one local store and two sets of signed files, and
 * passes references between them.
 */
#include "data/player_data.h"

#include "core/storage/signed_files.h"
#include "data/player/guild_record.h"
#include "data/store/local_store.h"

namespace brimhold {

// Members are initialised in the order of their declaration in the header, whatever the order
// here. `store_`, `guild_`, `specs` and `player` must therefore stay declared ahead of the members
// that take references to them.
PlayerData::PlayerData(SignedFiles& files, SignedFiles& ownFiles)
    : files_(files),
      ownFiles_(ownFiles),
      store_(
          std::make_unique<LocalStore>(ownFiles.folder(), [&files] { files.reportUnwritable(); })),
      guild_(std::make_unique<GuildRecord>()),
      specs(files),
      player(files),
      heroes(*store_),
      pets(*store_),
      items(*store_, specs, player),
      formations(*store_, specs),
      progress(files),
      guidance(*store_),
      battle(*store_),
      conquest(*store_, files),
      guild(*guild_) {
    ownFiles.onUnwritable = [&files] { files.reportUnwritable(); };
}

// Defined here because the `unique_ptr` members need the complete `LocalStore` and `GuildRecord`
// to destroy them, and the header only declares those types.
PlayerData::~PlayerData() = default;

void PlayerData::selectServer(int number) {
    store_->selectServer(number);
}

void PlayerData::forgetAccount() {
    specs.forceReload();
    store_->heroes.remove();
    store_->items.remove();
    // Unlike heroes and items, which are emptied whole, parties are removed only for the current
    // account.
    store_->party().remove({{"p_idx", store_->account()}});
}

}  // namespace brimhold
