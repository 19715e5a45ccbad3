/*
 * Keeps one entry per path: the texture, the sheet once it has been asked for, and the file's time
 * of change. load() reuses an entry while that time stays the same; otherwise it finds out the
 * size and leaves the pixels to a closure that the texture calls later. sheet() goes through
 * load() first and adds the frame table to the same entry.
 */
#include "engine/render/textures.h"

#include "core/formats/tsv.h"
#include "core/log.h"
#include "core/storage/files.h"
#include "engine/missing_content.h"
#include "engine/render/picture_file.h"

namespace brimhold {
namespace {

// An entry holds no pixels, so this bounds only the book-keeping. The renderer bounds the pixels.
constexpr std::size_t kMostEntries = 4096;

std::filesystem::path withSuffix(const std::filesystem::path& file, const std::string& suffix) {
    return file.parent_path() / (file.stem().string() + suffix);
}

// Whether anyone but the cache holds them. A sheet holds its texture too.
bool inUse(const TextureRef& texture, const SheetRef& sheet) {
    // A texture count of 2 means use by others for a lone picture, but not for one whose sheet is
    // cached.
    return sheet.use_count() > 1 || texture.use_count() > (sheet ? 2 : 1);
}

}  // namespace

TextureRef Textures::load(const std::filesystem::path& file,
                          const std::filesystem::path& original) {
    const auto known = entries_.find(file.native());
    // A page asks for hundreds.
    if (known != entries_.end() && !shipped_.empty() && file.native().starts_with(shipped_)) {
        return known->second.texture;
    }
    std::error_code error;
    const std::int64_t stamp =
        std::filesystem::last_write_time(file, error).time_since_epoch().count();
    // Any difference counts, so an older file put in its place is read anew as well.
    if (!error && known != entries_.end() && known->second.stamp == stamp) {
        return known->second.texture;
    }
    const std::optional<Size> size = pictureSize(file);
    if (!size) {
        missing_.report("picture", file.native());
        return nullptr;
    }
    const auto doubled = withSuffix(original, "@2x" + original.extension().string());
    // Refers to the reporter itself and not to this cache, so the reporter must outlive every
    // texture made here. It runs on whichever thread reads the pixels.
    const auto read = [&missing = missing_](const std::filesystem::path& chosen) {
        Pixels pixels = readPicture(chosen);
        if (pixels.empty()) {
            missing.report("picture", chosen.native());
        }
        return pixels;
    };
    // Whether the two are equal is found out here, since reading happens on several processors.
    const auto source = [file, original, doubled, read](Detail detail) {
        if (detail == Detail::Double &&
            (original == file || files::read(original) == files::read(file))) {
            // If the doubled picture cannot be read, the plain one takes its place.
            if (Pixels pixels = read(doubled); !pixels.empty()) {
                return pixels;
            }
        }
        return read(file);
    };
    // Has to come before the new entry is made: erasing could remove that entry, which nobody else
    // holds yet.
    dropUnused();
    Entry& entry = entries_[file.native()];
    // Replaces the whole entry, old sheet included, so a changed picture also gets its frame table
    // read again.
    entry = {.texture = std::make_shared<Texture>(*size, source, files::exists(doubled)),
             .stamp = stamp};
    return entry.texture;
}

SheetRef Textures::sheet(const std::filesystem::path& file) {
    TextureRef texture = load(file);
    if (!texture) {
        return std::make_shared<Sheet>();
    }
    Entry& entry = entries_[file.native()];
    if (entry.sheet) {
        return entry.sheet;
    }
    auto sheet = std::make_shared<Sheet>();
    const auto table = Sheet::tableBeside(file);
    // After a failure the sheet stays as it was constructed, but still gets its texture and is
    // cached. The table is tried again only once the entry has been replaced or dropped.
    try {
        *sheet = Sheet::load(table);
    } catch (const TsvError& problem) {
        log::debug("{}", problem.what());
        missing_.report("frame table", table.native());
    }
    sheet->texture = std::move(texture);
    entry.sheet = sheet;
    return sheet;
}

std::size_t Textures::bytes() const {
    constexpr std::size_t kBytesPerPixel = 4;
    std::size_t pixels = 0;
    for (const auto& [file, entry] : entries_) {
        if (inUse(entry.texture, entry.sheet)) {
            const Size size = entry.texture->size();
            pixels += static_cast<std::size_t>(size.width * size.height);
        }
    }
    // A picture of 100 by 50 counts as 20000 bytes, whatever detail it was read at.
    return pixels * kBytesPerPixel;
}

void Textures::dropUnused() {
    // Entries in use stay, so the map can grow beyond the limit.
    if (entries_.size() >= kMostEntries) {
        std::erase_if(entries_, [](const auto& item) {
            return !inUse(item.second.texture, item.second.sheet);
        });
    }
}

}  // namespace brimhold
