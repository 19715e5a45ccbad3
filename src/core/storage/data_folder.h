// The folder where one running client keeps its files, locked against a second client.
#pragma once

#include <filesystem>

namespace brimhold {

class DataFolder {
public:
    // Makes what is missing. Throws StartupError when the folder is unwritable or in use, or when
    // it is new to the client and holds somebody else's files.
    explicit DataFolder(const std::filesystem::path& root);
    ~DataFolder();
    DataFolder(const DataFolder&) = delete;
    DataFolder& operator=(const DataFolder&) = delete;

    // $XDG_DATA_HOME/brimhold
    static std::filesystem::path defaultRoot();

    const std::filesystem::path& root() const { return root_; }
    // What the server sent: game tables, texts and the player record. It is sent again when it is
    // missing, so this folder and the next may be wiped at any time.
    std::filesystem::path documents() const { return root_ / "documents"; }
    // Art.
    std::filesystem::path temporary() const { return root_ / "temporary"; }
    // What the player has arranged and chosen on this device, which nobody can send again. Nothing
    // in here is ever deleted.
    std::filesystem::path player() const { return root_ / "player"; }
    // The key to the player's account, and a second copy of it.
    std::filesystem::path deviceIdFile() const { return root_ / "device-id"; }
    std::filesystem::path deviceIdCopy() const { return player() / "device-id"; }
    // There once the local bridge has linked the guest to an account.
    std::filesystem::path accountLinkFile() const { return root_ / "account-link"; }

    // Whether anything has been stored since the folder was made.
    bool holdsGame() const;

private:
    void refuseUnlessUnused() const;

    std::filesystem::path root_;
    int lock_ = -1;
};

}  // namespace brimhold
