// Fetches the server's pictures that a screen is about to draw, behind a progress bar.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "shell/routes/shared.h"

namespace brimhold {

struct Game;
class Scope;

// A file of the content server. It is stored under its bare name, whatever its folder.
struct ArtFile {
    static constexpr std::string_view kNoticeFolder = "/notices/";

    std::string name;    // "BG_Act1.jpg"
    std::string folder;  // "bg", "unit/knight" ...
};

struct DownloadOptions {
    std::vector<ArtFile> images;
    std::function<void()> action;            // runs when every file is there or given up
    bool showBg = true;                      // covers the screen meanwhile
    std::string bgImg;                       // a server picture to cover it with, in place of black
    bool gameLoad = false;                   // adds the loading panel with a hero and a tip
    std::optional<route::LoadingPick> pick;  // the panel's hero and tip; else drawn by lot
    bool askDownload = false;                // asks the player first
    std::function<void()> cancel_action;     // runs when the player declines
};

// Downloads what is missing, one file after another, and shows the progress for at least 2.5 s.
// When nothing is missing, `action` runs before this returns. In place of a file that cannot be
// had, the shipped one serves until the next download. All of it ends with the scope.
void downLoadImage(Game& game, Scope& scope, DownloadOptions options);

// The names of the server's pictures that also ship with the client. They are downloaded all the
// same, since the server's copy may be newer.
std::vector<std::string> imgNameArr(const Game& game);

// Where the content server keeps a file in the player's language.
std::string artAddress(const Game& game, const ArtFile& file);

}  // namespace brimhold
