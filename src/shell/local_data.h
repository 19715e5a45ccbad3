// Owns the player's data, which every pass through the start-up makes anew at the same address.
#pragma once

#include <memory>

#include "core/storage/signed_files.h"

namespace brimhold {

class DataFolder;
class PlayerData;

class LocalData {
public:
    LocalData(const DataFolder& folder, SigningKeys keys);
    ~LocalData();

    PlayerData& data();

    // Forgets what is in memory, and opens the stored data again.
    void renew();
    // The same after deleting every stored and downloaded file.
    void wipe();

private:
    struct Slot;

    const DataFolder& folder_;
    SignedFiles files_;
    std::unique_ptr<Slot> slot_;
};

}  // namespace brimhold
