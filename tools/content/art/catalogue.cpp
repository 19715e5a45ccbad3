/*
 * Checks and collects the pictures that tables and painter families offer. A picture must pass the
 * checks on its name and frames before add() lets it claim that name, and accepted pictures keep
 * the order in which they came.
 */
#include "tools/content/art/catalogue.h"

namespace brimhold::content {

Table Catalogue::table(const std::string& file) const {
    return readTable(workshop_.source / "content" / file);
}

void Catalogue::add(Picture picture) {
    const Path file(picture.file);
    // Gives every later error something to point at.
    if (picture.where.empty()) {
        picture.where = picture.file;
    }
    if (file.extension() != ".png" && file.extension() != ".PNG" && file.extension() != ".jpg") {
        throw Mistake(picture.where, fmt::format("\"{}\" is neither .png nor .jpg", picture.file));
    }
    if (file.is_absolute() || picture.file.find("..") != std::string::npos) {
        throw Mistake(picture.where, fmt::format("\"{}\" leaves the folder", picture.file));
    }
    if (picture.frames.empty() || (picture.layout == Layout::Grid && picture.columns < 1)) {
        throw Mistake(picture.where, "a picture needs frames, and a grid needs columns");
    }
    // emplace leaves an existing entry alone, so on a clash claim->second still tells who took the
    // name first.
    const auto [claim, added] = claims_.emplace(picture.file, picture.where);
    if (!added) {
        reportDuplicate(workshop_.duplicates, picture.file, picture.where, claim->second);
        return;
    }
    pictures_.push_back(std::move(picture));
}

bool isServerArt(const Picture& picture) {
    return picture.file.starts_with("cdn/");
}

}  // namespace brimhold::content
