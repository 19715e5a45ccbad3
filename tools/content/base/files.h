// Reading sources and writing results so that an interrupted or parallel build sees no half file.
#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

namespace brimhold::content {

using Path = std::filesystem::path;

std::string readFile(const Path& file);

// The files of `folder` and its subfolders that have the extension, sorted.
std::vector<Path> filesBelow(const Path& folder, std::string_view extension);

// A name beside `file` that no other thread or process uses.
Path temporaryBeside(const Path& file);

// Writes under a temporary name and renames. Makes the folder where it is missing.
void writeFile(const Path& file, std::string_view bytes);

// Leaves an equal file untouched, so that nothing that depends on it is rebuilt.
void writeIfChanged(const Path& file, std::string_view bytes);

// Makes `link` a hard link to `source`, or a copy where they lie on different file systems.
void linkFile(const Path& source, const Path& link);

}  // namespace brimhold::content
