// Draws the frames of a sheet by their names.
#pragma once

#include "shell/game.h"
#include "shell/toolkit/canvas.h"
#include "shell/toolkit/resources.h"

namespace brimhold::legacy {

// Fetches the sheet once, at construction, and turns a frame's name into its index at each
// drawing. add() also names the image after the frame, replacing a name the caller set in the
// options.
class NamedFrames {
public:
    NamedFrames(const Game& game, std::string_view path) : sheet_(game.resources.sheet(path)) {}

    const SheetRef& sheet() const { return sheet_; }
    Handle<Image> add(const Canvas& parent, const std::string& frame, Point at,
                      ImageOptions options = {}) const {
        options.name = frame;
        return parent.sheetImage(sheet_, sheet_->getFrameIndex(frame), at, options);
    }

private:
    SheetRef sheet_;
};

}  // namespace brimhold::legacy
