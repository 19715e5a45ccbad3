/*
 * Wraps file access for the tools: failed reads and writes become a `Mistake` that names the file,
 * and links are put together under a temporary name before they take their final one.
 */
#include "tools/content/base/files.h"

#include <fmt/core.h>
#include <unistd.h>

#include <algorithm>

#include "core/storage/files.h"
#include "tools/content/base/mistake.h"

namespace brimhold::content {

namespace fs = std::filesystem;

std::string readFile(const Path& file) {
    std::optional<std::string> bytes = files::read(file);
    if (!bytes) {
        throw Mistake(file.string(), "cannot be read");
    }
    return std::move(*bytes);
}

std::vector<Path> filesBelow(const Path& folder, std::string_view extension) {
    std::vector<Path> found;
    if (!fs::is_directory(folder)) {
        return found;
    }
    for (const auto& entry : fs::recursive_directory_iterator(folder)) {
        if (entry.is_regular_file() && entry.path().extension() == extension) {
            found.push_back(entry.path());
        }
    }
    // Directory iteration has no fixed order; sorting makes it the same on each machine.
    std::ranges::sort(found);
    return found;
}

Path temporaryBeside(const Path& file) {
    fs::create_directories(fs::absolute(file).parent_path());
    return fmt::format("{}.{}.part", file.string(), gettid());
}

void writeFile(const Path& file, std::string_view bytes) {
    if (!files::write(fs::absolute(file), bytes)) {
        throw Mistake(file.string(), "cannot be written");
    }
}

void writeIfChanged(const Path& file, std::string_view bytes) {
    // A file that cannot be read gives no value, which differs even from empty bytes, so it is
    // written.
    if (files::read(file) != bytes) {
        writeFile(file, bytes);
    }
}

void linkFile(const Path& source, const Path& link) {
    const Path temporary = temporaryBeside(link);
    std::error_code error;
    // The error code keeps a failed link from throwing, so that a copy can be tried. That copy may
    // overwrite a .part file left by an interrupted run.
    fs::create_hard_link(source, temporary, error);
    if (error) {
        fs::copy_file(source, temporary, fs::copy_options::overwrite_existing);
    }
    fs::rename(temporary, link);
    // Renaming does nothing when both names already are links to one file.
    fs::remove(temporary);
}

}  // namespace brimhold::content
