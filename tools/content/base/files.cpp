#include "tools/content/base/files.h"

#include <fmt/core.h>
#include <unistd.h>

#include <algorithm>
#include <fstream>

#include "tools/content/base/mistake.h"

namespace brimhold::content {

namespace fs = std::filesystem;

std::string readFile(const Path& file) {
    std::ifstream stream(file, std::ios::binary);
    if (!stream || !fs::is_regular_file(file)) {
        throw Mistake(file.string(), "cannot be read");
    }
    std::string bytes(fs::file_size(file), '\0');
    stream.read(bytes.data(), static_cast<std::streamsize>(bytes.size()));
    return bytes;
}

std::vector<Path> filesBelow(const Path& folder, std::string_view extension) {
    std::vector<Path> files;
    if (!fs::is_directory(folder)) {
        return files;
    }
    for (const auto& entry : fs::recursive_directory_iterator(folder)) {
        if (entry.is_regular_file() && entry.path().extension() == extension) {
            files.push_back(entry.path());
        }
    }
    std::ranges::sort(files);
    return files;
}

Path temporaryBeside(const Path& file) {
    fs::create_directories(fs::absolute(file).parent_path());
    return fmt::format("{}.{}.part", file.string(), gettid());
}

void writeFile(const Path& file, std::string_view bytes) {
    const Path temporary = temporaryBeside(file);
    std::ofstream stream(temporary, std::ios::binary);
    stream.write(bytes.data(), static_cast<std::streamsize>(bytes.size()));
    stream.close();
    if (!stream) {
        throw Mistake(file.string(), "cannot be written");
    }
    fs::rename(temporary, file);
}

void writeIfChanged(const Path& file, std::string_view bytes) {
    if (!fs::exists(file) || readFile(file) != bytes) {
        writeFile(file, bytes);
    }
}

void linkFile(const Path& source, const Path& link) {
    const Path temporary = temporaryBeside(link);
    std::error_code error;
    fs::create_hard_link(source, temporary, error);
    if (error) {
        fs::copy_file(source, temporary, fs::copy_options::overwrite_existing);
    }
    fs::rename(temporary, link);
    // Renaming does nothing when both names already are links to one file.
    fs::remove(temporary);
}

}  // namespace brimhold::content
