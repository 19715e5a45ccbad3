#include "shell/local_data.h"

#include "core/storage/data_folder.h"

namespace brimhold {

LocalData::LocalData(const DataFolder& folder, SigningKeys keys)
    : folder_(folder), files_(folder.documents(), std::move(keys)) {
    renew();
}

void LocalData::renew() {
    data_.emplace(folder_.documents(), files_);
}

}  // namespace brimhold
