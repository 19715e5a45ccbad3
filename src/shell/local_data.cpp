#include "shell/local_data.h"

#include <optional>

#include "core/storage/data_folder.h"
#include "core/storage/files.h"
#include "data/player_data.h"

namespace brimhold {

struct LocalData::Slot {
    std::optional<PlayerData> data;
};

LocalData::LocalData(const DataFolder& folder, SigningKeys keys)
    : folder_(folder),
      files_(folder.documents(), std::move(keys)),
      slot_(std::make_unique<Slot>()) {
    renew();
}

LocalData::~LocalData() = default;

PlayerData& LocalData::data() {
    return *slot_->data;
}

void LocalData::renew() {
    slot_->data.emplace(folder_.documents(), files_);
}

void LocalData::wipe() {
    // The database has to be closed before its file goes.
    slot_->data.reset();
    files::wipe(folder_.documents());
    files::wipe(folder_.temporary());
    renew();
}

}  // namespace brimhold
