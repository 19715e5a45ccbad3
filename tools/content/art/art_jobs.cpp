/*
 * Turns the pictures of the catalogue into jobs that write image files, tables of frames and one
 * listing per language. For each picture and language the planner works out the target folders,
 * claims the file names that are still free and queues a job for them. The drawing itself waits
 * until a job is asked for its recipe, whose digest stands for everything that goes into the
 * image. Listings gather while pictures are added, so they are written at the end.
 */
#include "tools/content/art/art_jobs.h"

#include <algorithm>
#include <set>

#include "tools/content/art/sheet_layout.h"
#include "tools/content/base/strings.h"
#include "tools/content/raster/image.h"

namespace brimhold::content {
namespace {

constexpr std::size_t kEnglish = 0;
constexpr std::string_view kServerPrefix = "cdn/";

// The lists of the image check in which the client looks for pictures of words.
constexpr std::array<std::string_view, 5> kWordFolders{"button", "effect", "icon", "layer", "menu"};

// Server art keeps its path below the prefix: cdn/notices/a.png gives "notices". Other pictures
// give the last folder of their path if it is one of kWordFolders, and "layer" if not.
std::string serverFolder(const Picture& picture) {
    const Path folder = Path(picture.file).parent_path();
    if (isServerArt(picture)) {
        // The minimum keeps substr in range for a folder shorter than the prefix: "cdn" gives an
        // empty string and does not throw.
        return folder.string().substr(std::min(kServerPrefix.size(), folder.string().size()));
    }
    const std::string last = folder.filename().string();
    return std::ranges::count(kWordFolders, last) > 0 ? last : "layer";
}

// The folders that get the picture as it is drawn for a language.
std::vector<std::string> foldersFor(const Picture& picture, std::size_t language) {
    const std::string folder = serverFolder(picture);
    // Notices have one folder for all languages, so the other languages get no file.
    if (folder == "notices") {
        return language == kEnglish ? std::vector<std::string>{"cdn/notices"}
                                    : std::vector<std::string>{};
    }
    std::vector<std::string> folders;
    if (language == kEnglish) {
        // The trailing slash matters, as parent_path below cuts off the last part. It leaves
        // images/downLoadImg whole here, but takes the file name off a shipped picture.
        const Path shipped =
            isServerArt(picture) ? Path("images/downLoadImg/") : Path(picture.file);
        folders.push_back(("assets" / shipped).parent_path().string());
    }
    for (std::size_t i = 0; i < kLanguages.size(); ++i) {
        // A translated picture goes to the folder of its own language. Untranslated server art is
        // drawn once, as English, and that drawing goes to every language's folder. Untranslated
        // shipped art gets no server folder.
        if (picture.translated ? i == language : language == kEnglish && isServerArt(picture)) {
            folders.push_back(fmt::format("cdn/images_{}/{}", kLanguages[i], folder));
        }
    }
    return folders;
}

std::string fileName(const Picture& picture, int scale) {
    const Path file(picture.file);
    return file.stem().string() + (scale == 2 ? "@2x" : "") + file.extension().string();
}

// The game picks a picture such as button_ok_jp.png by its name: it is drawn in that language.
std::size_t languageOf(const Picture& picture, std::size_t otherwise) {
    const std::string name = Path(picture.file).stem().string();
    const auto named = std::ranges::find_if(kLanguages, [&name](std::string_view language) {
        return name.ends_with(fmt::format("_{}", language));
    });
    // The places in kLanguages serve as language numbers, so the distance from its start is the
    // result.
    return named == kLanguages.end() ? otherwise : named - kLanguages.begin();
}

// The frames are drawn as SVG at once, because the key needs their digests. Turning them into
// pixels is left to the returned function, which holds copies and does not need the picture any
// more.
Recipe planImage(const Studio& studio, const Picture& picture, std::size_t language, int scale,
                 const std::string& rasterDigest) {
    const SheetLayout layout = layOut(picture);
    const bool jpeg = picture.file.ends_with(".jpg");
    // The raster code's digest is part of the key, so a change to that code gives a new key even
    // where the drawings stay the same.
    std::string key = fmt::format("{} {} {} {}", rasterDigest, scale, jpeg, layout.size.w);
    std::vector<std::string> drawings;
    for (std::size_t i = 0; i < picture.frames.size(); ++i) {
        const Box& place = layout.places[i];
        Canvas canvas(studio, {place.w, place.h}, languageOf(picture, language));
        // A frame without a paint function, such as one that fills a gap in a sheet, stays empty
        // but keeps its place.
        if (picture.frames[i].paint) {
            picture.frames[i].paint(canvas);
        }
        drawings.push_back(canvas.svg());
        key += fmt::format(" {} {} {}", place.x, place.y, digest(drawings.back()));
    }
    return {digest(key), [=, drawings = std::move(drawings)](const Path& file) {
                Image image(int(layout.size.w) * scale, int(layout.size.h) * scale);
                for (std::size_t i = 0; i < drawings.size(); ++i) {
                    const auto [x, y, w, h] = layout.places[i];
                    // Places are measured at scale 1, so a frame at x = 10 is drawn at x = 20 in
                    // the @2x image.
                    image.drawSvg(drawings[i], x * scale, y * scale, w * scale, h * scale);
                }
                jpeg ? image.writeJpeg(file) : image.writePng(file);
            }};
}

class Planner {
public:
    Planner(const Workshop& workshop, const Studio& studio)
        : studio_(studio), rasterDigest_(codeDigest(workshop, "raster")) {}

    void add(const Picture& picture) {
        for (std::size_t language = 0; language < kLanguages.size(); ++language) {
            const auto folders = foldersFor(picture, language);
            // A picture that is not sharp gets no @2x file.
            for (int scale = 1; scale <= (picture.sharp ? 2 : 1); ++scale) {
                addImage(picture, language, scale, claim(folders, fileName(picture, scale)));
                // The shipped copy is the English one, so only the other languages need to fetch.
                if (picture.atLogin || (picture.translated && language != kEnglish)) {
                    list(picture, language, scale);
                }
            }
            const bool isLaidOutHere =
                picture.layout == Layout::Packed || picture.layout == Layout::Grid;
            // The table is written once for both scales. With no folders there is no image in this
            // language to describe.
            if (isLaidOutHere && !folders.empty()) {
                const std::string name = Path(picture.file).stem().string() + ".frames.tsv";
                jobs_.push_back(bytesJob(picture.where, claim(folders, name),
                                         frameTable(picture, layOut(picture))));
            }
        }
    }

    // Moves the jobs out, so it is to be called once, after the last add. A language without
    // entries still gets a listing with the heading.
    std::vector<Job> finish() {
        for (std::size_t i = 0; i < kLanguages.size(); ++i) {
            std::string listing = "list\tifolder\tfilename\n";
            for (const std::string& line : listings_[i]) {
                listing += line;
            }
            const std::string file = fmt::format("cdn/images_{}/listing.tsv", kLanguages[i]);
            jobs_.push_back(bytesJob(file, {file}, listing));
        }
        return std::move(jobs_);
    }

private:
    // Server art of several folders may share a name; the first gets the shipped copy.
    std::vector<std::string> claim(const std::vector<std::string>& folders,
                                   const std::string& name) {
        std::vector<std::string> outputs;
        for (const std::string& folder : folders) {
            // The insertion fails for a path that is already taken, so the order of the catalogue
            // decides which picture gets it.
            if (claimed_.insert(folder + "/" + name).second) {
                outputs.push_back(folder + "/" + name);
            }
        }
        return outputs;
    }

    void addImage(const Picture& picture, std::size_t language, int scale,
                  std::vector<std::string> outputs) {
        // Nothing is left to write when the language has no folder or earlier pictures hold all
        // the names.
        if (outputs.empty()) {
            return;
        }
        jobs_.push_back({picture.where, std::move(outputs),
                         [&studio = studio_, &picture, language, scale, raster = rasterDigest_] {
                             // The digest was copied into the job because the planner is gone by
                             // the time the job runs. Studio and picture are references and must
                             // outlive it.
                             return planImage(studio, picture, language, scale, raster);
                         }});
    }

    void list(const Picture& picture, std::size_t language, int scale) {
        const std::string folder = serverFolder(picture);
        const auto slash = folder.find('/');
        // The folder is split at its first slash: "icon/hero" gives the list "icon" and the folder
        // "hero", and "layer" gives an empty folder. The set drops repeated lines and keeps the
        // listing in a fixed order.
        listings_[language].insert(fmt::format("{}\t{}\t{}\n", folder.substr(0, slash),
                                               slash == folder.npos ? "" : folder.substr(slash + 1),
                                               fileName(picture, scale)));
    }

    const Studio& studio_;
    std::string rasterDigest_;
    std::vector<Job> jobs_;
    std::set<std::string> claimed_;
    std::array<std::set<std::string>, kLanguages.size()> listings_;
};

}  // namespace

std::vector<Job> artJobs(const Workshop& workshop, const Studio& studio,
                         const Catalogue& catalogue) {
    Planner planner(workshop, studio);
    for (const Picture& picture : catalogue.pictures()) {
        planner.add(picture);
    }
    return planner.finish();
}

}  // namespace brimhold::content
