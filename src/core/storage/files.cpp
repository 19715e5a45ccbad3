#include "core/storage/files.h"

#include <fcntl.h>
#include <pwd.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstdlib>
#include <fstream>
#include <utility>

#include "core/log.h"

namespace brimhold::files {
namespace {

namespace fs = std::filesystem;

// File systems allow 255 bytes; the rest is room for a temporary name.
constexpr std::size_t kMaxNameLength = 200;

}  // namespace

std::optional<std::string> read(const Path& file) {
    std::error_code error;
    const std::uintmax_t size = fs::file_size(file, error);
    if (error) {
        return std::nullopt;
    }
    std::string bytes(size, '\0');
    std::ifstream stream(file, std::ios::binary);
    if (!stream.read(bytes.data(), static_cast<std::streamsize>(size))) {
        return std::nullopt;
    }
    return bytes;
}

bool write(const Path& file, std::string_view bytes) {
    PendingFile pending(file);
    pending.append(bytes);
    return pending.commit();
}

bool writeSecret(const Path& file, std::string_view bytes) {
    PendingFile pending(file, PendingFile::Kind::Secret);
    pending.append(bytes);
    return pending.commit();
}

void hideFromOthers(const Path& file) {
    std::error_code error;
    fs::permissions(file, fs::perms::owner_read | fs::perms::owner_write, error);
    if (error) {
        log::warn("cannot hide {} from others: {}", file.string(), error.message());
    }
}

bool exists(const Path& file) {
    std::error_code error;
    return fs::exists(file, error);
}

bool move(const Path& file, const Path& newName) {
    std::error_code error;
    fs::rename(file, newName, error);
    if (error && error != std::errc::no_such_file_or_directory) {
        log::error("cannot move {} to {}: {}", file.string(), newName.string(), error.message());
        return false;
    }
    return true;
}

bool remove(const Path& file) {
    std::error_code error;
    fs::remove(file, error);
    if (error) {
        log::error("cannot remove {}: {}", file.string(), error.message());
    }
    return !error;
}

std::vector<std::string> list(const Path& folder) {
    std::vector<std::string> names;
    std::error_code error;
    for (fs::directory_iterator entry(folder, error); entry != fs::directory_iterator();
         entry.increment(error)) {
        names.push_back(entry->path().filename().string());
    }
    std::ranges::sort(names);
    return names;
}

bool wipe(const Path& folder) {
    bool wiped = true;
    for (const std::string& name : list(folder)) {
        std::error_code ignored;
        if (!fs::is_directory(folder / name, ignored) && !files::remove(folder / name)) {
            wiped = false;
        }
    }
    return wiped;
}

bool isBareName(std::string_view name) {
    const auto isForbidden = [](unsigned char byte) {
        return byte < ' ' || byte == '\x7f' || byte == '/' || byte == '\\';
    };
    return !name.empty() && name.size() <= kMaxNameLength && !name.starts_with('.') &&
           std::ranges::none_of(name, isForbidden);
}

std::optional<Path> inFolder(const Path& folder, std::string_view name) {
    if (!isBareName(name)) {
        return std::nullopt;
    }
    return folder / name;
}

std::string_view lastSegment(std::string_view address) {
    const std::size_t slash = address.rfind('/');
    return slash == std::string_view::npos ? address : address.substr(slash + 1);
}

Path xdgFolder(const char* variable, const Path& belowHome) {
    // The convention is to ignore a value that is not an absolute path.
    const char* value = std::getenv(variable);
    if (value != nullptr && value[0] == '/') {
        return value;
    }
    const char* home = std::getenv("HOME");
    if (home == nullptr || *home == '\0') {
        const passwd* user = ::getpwuid(::getuid());
        home = user != nullptr ? user->pw_dir : ".";
    }
    return home / belowHome;
}

PendingFile::PendingFile(Path file, Kind kind) : file_(std::move(file)), kind_(kind) {
    std::error_code ignored;
    fs::create_directories(file_.parent_path(), ignored);
    // Hidden, so that no name from outside can reach it; unique, so that two writers of the same
    // file do not mix their bytes.
    const Path pattern = file_.parent_path() / ("." + file_.filename().string() + ".XXXXXX");
    std::string name = pattern.string();
    const int descriptor = ::mkostemp(name.data(), O_CLOEXEC);
    if (descriptor < 0) {
        error_ = errno;
        return;
    }
    temporary_ = name;
    descriptor_ = descriptor;
    if (kind_ == Kind::Plain) {
        ::fchmod(descriptor_, S_IRUSR | S_IWUSR | S_IRGRP | S_IROTH);
    }
}

PendingFile::~PendingFile() {
    if (descriptor_ >= 0) {
        ::close(descriptor_);
    }
    if (!temporary_.empty()) {
        ::unlink(temporary_.c_str());
    }
}

bool PendingFile::append(std::string_view bytes) {
    while (error_ == 0 && !bytes.empty()) {
        const ssize_t written = ::write(descriptor_, bytes.data(), bytes.size());
        if (written >= 0) {
            bytes.remove_prefix(static_cast<std::size_t>(written));
        } else if (errno != EINTR) {
            error_ = errno;
        }
    }
    return error_ == 0;
}

bool PendingFile::commit() {
    if (error_ == 0 && kind_ == Kind::Secret && ::fsync(descriptor_) != 0) {
        error_ = errno;
    }
    if (error_ == 0 && (::close(std::exchange(descriptor_, -1)) != 0 ||
                        ::rename(temporary_.c_str(), file_.c_str()) != 0)) {
        error_ = errno;
    }
    if (error_ != 0) {
        log::error("cannot write {}: {}", file_.string(), std::generic_category().message(error_));
        return false;
    }
    temporary_.clear();
    return true;
}

ScratchFolder::ScratchFolder() {
    std::string name = (fs::temp_directory_path() / "brimhold-XXXXXX").string();
    if (::mkdtemp(name.data()) == nullptr) {
        throw std::system_error(errno, std::generic_category(), "cannot make " + name);
    }
    path_ = name;
}

ScratchFolder::~ScratchFolder() {
    std::error_code ignored;
    fs::remove_all(path_, ignored);
}

}  // namespace brimhold::files
