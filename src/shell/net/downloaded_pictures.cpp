/*
 * Decides whether a download can be used by trying to read it as a picture, and remembers the good
 * ones by size and time in a small table on disk. A file whose stamp still matches is accepted
 * without being opened; a new or changed one is read again, then either recorded or deleted.
 */
#include "shell/net/downloaded_pictures.h"

#include <sys/stat.h>

#include "core/log.h"
#include "core/storage/data_folder.h"
#include "core/storage/files.h"
#include "core/text/text.h"
#include "engine/render/picture_file.h"
#include "shell/game.h"

namespace brimhold {
namespace {

// A movie may lie among the pictures.
constexpr std::string_view kMovieSuffix = ".mp4";

// After a power cut a file is shorter than it was, since its size reaches the disk with its
// content.
std::string sizeAndTime(const std::filesystem::path& file) {
    struct stat status {};
    if (::stat(file.c_str(), &status) != 0) {
        return {};
    }
    // Only compared for equality, so the nanoseconds need no padding: 2048 bytes at second 1700
    // and 5 ns give "2048 1700.5".
    return fmt::format("{} {}.{}", status.st_size, status.st_mtim.tv_sec, status.st_mtim.tv_nsec);
}

}  // namespace

bool DownloadedPictures::has(std::string_view name) {
    const auto file = files::inFolder(game_.folder.temporary(), name);
    const std::string now = file ? sizeAndTime(*file) : "";
    if (now.empty()) {
        return false;
    }
    // Has to come before known_ is changed: writeRecord replaces the whole file with the map, so
    // entries not yet read would be lost.
    readRecord();
    if (const auto known = known_.find(name); known != known_.end() && known->second == now) {
        return true;
    }
    if (!name.ends_with(kMovieSuffix) && readPicture(*file).empty()) {
        log::warn("the download {} is not a picture", name);
        files::remove(*file);
        return false;
    }
    known_[std::string(name)] = now;
    writeRecord();
    return true;
}

std::filesystem::path DownloadedPictures::record() const {
    return game_.folder.documents() / "pictures.tsv";
}

void DownloadedPictures::readRecord() {
    if (std::exchange(recordIsRead_, true)) {
        return;
    }
    for (const std::string& line : explode("\n", files::read(record()).value_or(""))) {
        // Skips the empty piece after the last line break, and damaged lines; their files are
        // simply read again.
        if (const auto cells = explode("\t", line); cells.size() == 2) {
            known_[cells[0]] = cells[1];
        }
    }
}

void DownloadedPictures::writeRecord() const {
    std::string lines;
    for (const auto& [name, sizeAndTime] : known_) {
        lines += fmt::format("{}\t{}\n", name, sizeAndTime);
    }
    files::write(record(), lines);
}

}  // namespace brimhold
