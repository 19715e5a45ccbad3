/*
 * Turns the names that screens use into files, and the files into textures and sheets. Picture
 * names first pass through a choice between the downloaded copy and the shipped one, then through
 * a check that keeps the path inside its folder. A refused name becomes an empty path, which
 * load() reports and answers with no texture. Sheets skip the choice and come from the shipped
 * files.
 */
#include "shell/toolkit/resources.h"

#include "core/settings.h"
#include "core/storage/data_folder.h"
#include "core/storage/files.h"
#include "core/text/text.h"
#include "engine/engine.h"
#include "shell/game.h"

namespace brimhold {
namespace {

constexpr std::string_view kShippedServerArt = "images/downLoadImg";
constexpr std::string_view kUnknown = "images/icon/question_mark.png";
// Of backdrops, where a mark would cover the whole screen.
constexpr std::string_view kBackdropSuffix = ".jpg";

// Screens put names from the server into paths, so no part of one may lead out of the folder.
std::filesystem::path below(std::filesystem::path folder, std::string_view path) {
    // Each part is checked against the folder reached so far, and a single refused part empties
    // the whole path.
    for (const std::string& part : explode("/", path)) {
        const auto inside = files::inFolder(folder, part);
        if (!inside) {
            return {};
        }
        folder = *inside;
    }
    return folder;
}

TextureRef load(Engine& engine, std::string_view name, const std::filesystem::path& file,
                const std::filesystem::path& original) {
    if (file.empty()) {
        engine.missing.report("picture", name);
        return nullptr;
    }
    return engine.textures.load(file, original);
}

}  // namespace

Resources::Resources(Game& game) : game_(game), downloads_(game) {}

TextureRef Resources::picture(std::string_view path) const {
    const std::filesystem::path file = pictureFile(path);
    return load(game_.engine, path, file, file);
}

TextureRef Resources::serverPicture(std::string_view name) const {
    // The shipped path goes along as the original even when the downloaded file is the one to
    // load.
    const TextureRef found = load(game_.engine, name, serverPictureFile(name),
                                  game_.settings.resource_dir / kShippedServerArt / name);
    // A backdrop that is missing stays null, so callers that ask for one must be ready for that.
    return found || name.ends_with(kBackdropSuffix) ? found : picture(kUnknown);
}

SheetRef Resources::sheet(std::string_view path) const {
    return game_.engine.textures.sheet(below(game_.settings.resource_dir, path));
}

std::filesystem::path Resources::pictureFile(std::string_view path) const {
    // A player who put off the download still gets the picture that was shipped.
    const std::string_view name = files::lastSegment(path);
    // The set is asked first, because the check of the download can delete a file and should run
    // only for listed names.
    if (localized_ui.contains(name) && fileCheckfcn(name)) {
        // Downloads lie flat in the temporary folder, so only the last segment of the path counts
        // here.
        return below(game_.folder.temporary(), name);
    }
    return below(game_.settings.resource_dir, path);
}

std::filesystem::path Resources::serverPictureFile(std::string_view name) const {
    const auto folder = fileCheckfcn(name) ? game_.folder.temporary()
                                           : game_.settings.resource_dir / kShippedServerArt;
    return files::inFolder(folder, name).value_or("");
}

bool Resources::fileExist(std::string_view name, Folder folder) const {
    const auto file = files::inFolder(
        folder == Folder::Temporary ? game_.folder.temporary() : game_.folder.documents(), name);
    // This asks only whether a file is there; unlike fileCheckfcn() it does not consult the
    // downloads.
    return file && files::exists(*file);
}

SheetRef Resources::preloadSheet(const std::string& path) {
    return preloaded_[path] = sheet(path);
}

void Resources::restart() {
    // With no names listed, picture() falls back to the shipped files until the set is filled
    // again.
    localized_ui.clear();
    releaseAllSheet();
}

}  // namespace brimhold
