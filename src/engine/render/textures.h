// The one cache of pictures and sheets, by file.
#pragma once

#include <cstdint>
#include <filesystem>
#include <string>
#include <unordered_map>

#include "engine/display/sheet.h"
#include "engine/render/texture.h"

namespace brimhold {

class MissingContent;

class Textures {
public:
    explicit Textures(MissingContent& missing) : missing_(missing) {}

    // A PNG or JPEG file; NAME@2x.png beside it serves large windows. A file that has changed is
    // read anew, unless it is the program's own. One that is missing or damaged is reported and
    // gives null, which draws nothing.
    TextureRef load(const std::filesystem::path& file) { return load(file, file); }
    // A download has no NAME@2x.png. The one beside `original` serves as long as the two are equal.
    TextureRef load(const std::filesystem::path& file, const std::filesystem::path& original);

    // A picture with its frame table NAME.frames.tsv beside it. Never null.
    SheetRef sheet(const std::filesystem::path& file);

    // The program's own pictures lie below this folder, and stay as they are while it runs.
    void setShipped(const std::filesystem::path& folder) { shipped_ = folder.native() + "/"; }

    // What the pictures that are in use take up, at their natural size.
    std::size_t bytes() const;

private:
    struct Entry {
        TextureRef texture;
        SheetRef sheet;
        std::int64_t stamp = 0;
    };

    void dropUnused();

    MissingContent& missing_;
    std::string shipped_;
    std::unordered_map<std::string, Entry> entries_;
};

}  // namespace brimhold
