#include "core/storage/data_folder.h"

#include <fcntl.h>
#include <fmt/core.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>
#include <fstream>

#include "core/startup_error.h"
#include "core/storage/files.h"

namespace brimhold {
namespace {

// Says that the folder is the client's own.
constexpr std::string_view kOwnMark = ".brimhold";
constexpr std::string_view kLock = "lock";

[[noreturn]] void refuseUnwritable(const std::filesystem::path& folder, std::error_code error) {
    throw StartupError(fmt::format(
        "Cannot write to {} ({}): mend its permissions, or name another folder with --data-dir.",
        folder.string(), error.message()));
}

std::error_code lastError() {
    return {errno, std::generic_category()};
}

void makeWritable(const std::filesystem::path& folder) {
    std::error_code error;
    std::filesystem::create_directories(folder, error);
    if (error) {
        refuseUnwritable(folder, error);
    }
    if (::access(folder.c_str(), W_OK | X_OK) != 0) {
        refuseUnwritable(folder, lastError());
    }
}

[[noreturn]] void refuseForeign(const std::filesystem::path& folder) {
    throw StartupError(
        fmt::format("{} holds files that are not the game's: name another folder with --data-dir.",
                    folder.string()));
}

// A client that is killed while it writes a file leaves the draft behind, under a hidden name.
void removeDrafts(const std::filesystem::path& folder, std::string_view prefix) {
    for (const std::string& name : files::list(folder)) {
        if (name.starts_with(prefix)) {
            files::remove(folder / name);
        }
    }
}

}  // namespace

DataFolder::DataFolder(const std::filesystem::path& root) : root_(root) {
    // A game that was saved before there was a mark is known by its device id.
    if (!files::exists(root_ / kOwnMark) && !files::exists(deviceIdFile())) {
        refuseUnlessUnused();
    }
    for (const std::filesystem::path& folder : {root_, documents(), temporary(), player()}) {
        makeWritable(folder);
    }
    // A database that is read-only would open, and then lose every change.
    for (const std::filesystem::path& folder : {documents(), player()}) {
        for (const std::string& name : files::list(folder)) {
            const std::filesystem::path file = folder / name;
            if (::access(file.c_str(), R_OK | W_OK) != 0 && errno != ENOENT) {
                refuseUnwritable(file, lastError());
            }
        }
    }
    // The system drops the lock when the program ends in any way, so none is ever left stale.
    lock_ = ::open((root_ / kLock).c_str(), O_RDWR | O_CREAT | O_CLOEXEC, S_IRUSR | S_IWUSR);
    if (lock_ < 0) {
        refuseUnwritable(root_, lastError());
    }
    if (::flock(lock_, LOCK_EX | LOCK_NB) != 0) {
        ::close(lock_);
        throw StartupError(fmt::format(
            "Brimhold is already running on {}: close it, or name another folder with --data-dir.",
            root_.string()));
    }
    std::ofstream(root_ / kOwnMark).close();
    for (const std::filesystem::path& folder : {documents(), temporary(), player()}) {
        removeDrafts(folder, ".");
    }
    // The root may be a folder that holds other people's hidden files.
    removeDrafts(root_, fmt::format(".{}.", deviceIdFile().filename().string()));
}

DataFolder::~DataFolder() {
    ::close(lock_);
}

bool DataFolder::holdsGame() const {
    return !files::list(documents()).empty() || !files::list(player()).empty();
}

// A first start that failed may have left the lock and the empty subfolders.
void DataFolder::refuseUnlessUnused() const {
    for (const std::string& name : files::list(root_)) {
        const std::filesystem::path entry = root_ / name;
        if (entry == documents() || entry == temporary() || entry == player()) {
            if (!files::list(entry).empty()) {
                refuseForeign(entry);
            }
        } else if (name != kLock) {
            refuseForeign(root_);
        }
    }
}

std::filesystem::path DataFolder::defaultRoot() {
    return files::xdgFolder("XDG_DATA_HOME", ".local/share") / "brimhold";
}

}  // namespace brimhold
