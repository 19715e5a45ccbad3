#include "shell/local_data.h"

#include "core/storage/data_folder.h"
#include "core/storage/files.h"

namespace brimhold {

LocalData::LocalData(const DataFolder& folder, SigningKeys keys)
    : folder_(folder), files_(folder.documents(), std::move(keys)) {
    renew();
}

void LocalData::renew() {
    data_.emplace(folder_.documents(), files_);
}

void LocalData::wipe() {
    // The database has to be closed before its file goes.
    data_.reset();
    files::wipe(folder_.documents());
    files::wipe(folder_.temporary());
    renew();
}

}  // namespace brimhold
