// Decides where pictures come from: the client's own files, or the art that was downloaded.
#pragma once

#include <filesystem>
#include <map>
#include <set>
#include <string>
#include <string_view>

#include "engine/display/node.h"
#include "engine/display/sheet.h"
#include "shell/net/downloaded_pictures.h"

namespace brimhold {

struct Game;

class Resources {
public:
    enum class Folder { Temporary, Documents };

    explicit Resources(Game& game);

    // By path. The downloaded copy is taken only for a name in `localized_ui`.
    TextureRef picture(std::string_view path) const;
    // By bare name. The downloaded copy is taken when there is one. A question mark stands in for a
    // picture that is nowhere, so that a figure can still be seen and a skill tapped.
    TextureRef serverPicture(std::string_view name) const;
    // A sheet of the client's own files, by its picture's path.
    SheetRef sheet(std::string_view path) const;

    std::filesystem::path pictureFile(std::string_view path) const;
    // Empty when `name` is not a bare name.
    std::filesystem::path serverPictureFile(std::string_view name) const;

    // Whether that picture has been downloaded. What only bears its name is deleted.
    bool fileCheckfcn(std::string_view name) const { return downloads_.has(name); }
    bool fileExist(std::string_view name, Folder folder = Folder::Temporary) const;

    // Keeps a sheet in memory until it is released.
    SheetRef preloadSheet(const std::string& path);
    void releaseSheet(const std::string& path) { preloaded_.erase(path); }
    void releaseAllSheet() { preloaded_.clear(); }

    // Keeps the fonts.
    void restart();

    // The bare names of the interface pictures that were downloaded for the player's language.
    std::set<std::string, std::less<>> localized_ui;
    // The regular and the bold font of the language. Empty for the system's.
    std::string defFont;
    std::string boldFont;

private:
    Game& game_;
    mutable DownloadedPictures downloads_;
    std::map<std::string, SheetRef> preloaded_;
};

}  // namespace brimhold
