#include "data/player_data.h"

#include "core/storage/signed_files.h"
#include "data/player/guild_record.h"
#include "data/store/local_store.h"

namespace brimhold {

PlayerData::PlayerData(const std::filesystem::path& documents, SignedFiles& files)
    : files_(files),
      store_(std::make_unique<LocalStore>(documents, [&files] { files.reportUnwritable(); })),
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
      conquest(*store_),
      guild(*guild_) {}

PlayerData::~PlayerData() = default;

void PlayerData::selectServer(int number) {
    store_->selectServer(number);
}

void PlayerData::forgetAccount() {
    specs.forceReload();
    store_->heroes.remove();
    store_->items.remove();
    store_->party().remove();
}

}  // namespace brimhold
