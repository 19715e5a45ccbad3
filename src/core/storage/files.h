// Whole files and folders. Nothing here throws: failures are results, and are logged.
#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace brimhold::files {

using Path = std::filesystem::path;

// Nothing when the file is missing or unreadable.
std::optional<std::string> read(const Path& file);
// Writes under a temporary name and renames, so that the file is whole or as it was before.
// Makes the folder when it is missing.
bool write(const Path& file, std::string_view bytes);
// The same for what must not be lost or seen: only its owner can read it, and it is on the disk
// before it gets its name.
bool writeSecret(const Path& file, std::string_view bytes);
// For a file that was written before it was a secret.
void hideFromOthers(const Path& file);

bool exists(const Path& file);
// Replaces a file that has the new name. True also when there is none to move.
bool move(const Path& file, const Path& newName);
// True when the file is gone afterwards, whether or not it was there.
bool remove(const Path& file);

// The names of a folder's entries, sorted; empty when there is no such folder.
std::vector<std::string> list(const Path& folder);
// Removes the files in the folder. Subfolders, which the client never makes, are left alone.
bool wipe(const Path& folder);

// The one way from a name that came from outside to a path: `folder / name`, or nothing unless
// the name is a bare file name (not empty, hidden or overlong; no slash or control character).
std::optional<Path> inFolder(const Path& folder, std::string_view name);
bool isBareName(std::string_view name);
// What follows the last slash of an address or path. It still has to pass inFolder.
std::string_view lastSegment(std::string_view address);

// The folder that an XDG variable names, or else the usual one below the user's home.
Path xdgFolder(const char* variable, const Path& belowHome);

// A file that is written piece by piece. It gets its name only through commit(); without that,
// nothing is left of it.
class PendingFile {
public:
    enum class Kind { Plain, Secret };

    explicit PendingFile(Path file, Kind kind = Kind::Plain);
    ~PendingFile();
    PendingFile(const PendingFile&) = delete;
    PendingFile& operator=(const PendingFile&) = delete;

    // False from the first failure on.
    bool append(std::string_view bytes);
    bool commit();

private:
    Path file_;
    Kind kind_;
    Path temporary_;
    int descriptor_ = -1;
    int error_ = 0;
};

// A new, empty folder under the system's temporary one, removed with this object.
// Throws std::system_error when it cannot be made.
class ScratchFolder {
public:
    ScratchFolder();
    ~ScratchFolder();
    ScratchFolder(const ScratchFolder&) = delete;
    ScratchFolder& operator=(const ScratchFolder&) = delete;

    const Path& path() const { return path_; }

private:
    Path path_;
};

}  // namespace brimhold::files
