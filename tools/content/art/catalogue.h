// All the pictures that the build makes. Tables and painter families add to it.
#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "tools/content/art/canvas.h"
#include "tools/content/base/table.h"
#include "tools/content/pipeline/job.h"

namespace brimhold::content {

struct Frame {
    std::string name;
    Size size;
    // Runs later, on any thread: capture by value. Without it the frame stays empty.
    std::function<void(Canvas&)> paint;
};

enum class Layout {
    Single,  // one frame
    Packed,  // frames of any size; NAME.frames.tsv says where they lie
    Grid,    // frames of one size without gaps, `columns` in a row; also with NAME.frames.tsv
    Given,   // frames at their `places`, which a NAME.frames.tsv of content/files names
};

struct Picture {
    // A shipped file by its path ("images/icon/icon_gold.png"), or a file of the content server as
    // "cdn/FOLDER/NAME" ("cdn/unit/hero1/a.png", "cdn/notices/b.jpg"). Either .png or .jpg.
    std::string file;
    std::vector<Frame> frames;
    Layout layout = Layout::Single;
    int columns = 0;
    std::vector<Box> places;
    Size extent;              // the least size of a sheet's image
    bool sharp = false;       // also made as NAME@2x
    bool translated = false;  // made once for each language
    bool atLogin = false;     // server art that the client fetches before the start button shows
    std::string where;        // for errors: the row that it comes from
};

class Catalogue {
public:
    explicit Catalogue(const Workshop& workshop) : workshop_(workshop) {}

    // A table by its path below content/: "data/Unit.tsv".
    Table table(const std::string& file) const;

    // The root of the repository.
    const Path& source() const { return workshop_.source; }

    // Of two pictures with one name, where that is allowed, the first stays.
    void add(Picture picture);

    const std::vector<Picture>& pictures() const { return pictures_; }

private:
    const Workshop& workshop_;
    std::vector<Picture> pictures_;
    std::map<std::string, std::string> claims_;  // where each name was first used
};

bool isServerArt(const Picture& picture);

}  // namespace brimhold::content
