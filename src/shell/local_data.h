// Owns the player's data, which every pass through the start-up makes anew at the same address.
#pragma once

#include <optional>

#include "core/storage/signed_files.h"
#include "data/player_data.h"

namespace brimhold {

class DataFolder;

class LocalData {
public:
    LocalData(const DataFolder& folder, const SigningKeys& keys);

    PlayerData& data() { return *data_; }

    // Forgets what is in memory, and opens the stored data again.
    void renew();

private:
    SignedFiles files_;
    SignedFiles ownFiles_;
    std::optional<PlayerData> data_;
};

}  // namespace brimhold
