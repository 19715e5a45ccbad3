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
    // Signed files, the database and the texts.
    std::filesystem::path documents() const { return root_ / "documents"; }
    // Downloads. It is wiped when the language changes.
    std::filesystem::path temporary() const { return root_ / "temporary"; }
    // These two lie outside, so that whoever deletes the folders keeps the account.
    std::filesystem::path deviceIdFile() const { return root_ / "device-id"; }
    // There once the local bridge has linked the guest to an account.
    std::filesystem::path accountLinkFile() const { return root_ / "account-link"; }

private:
    void refuseUnlessUnused() const;

    std::filesystem::path root_;
    int lock_ = -1;
};

}  // namespace brimhold
