// brimhold-content: makes the art, sound and videos, and shows what there is.
#include <CLI/CLI.hpp>

#include "tools/content/art/contact_sheet.h"
#include "tools/content/base/strings.h"
#include "tools/content/build_content.h"

namespace brimhold::content {
namespace {

// Shared by the three commands that only show things. One set of values is enough because a single
// command runs at a time.
struct Viewing {
    std::vector<std::string> words;
    Path file;
    double cell = 240;
    std::size_t language = 0;
};

// Loads the whole catalogue first and then picks the frames that match the words.
void showPictures(const Workshop& workshop, const Viewing& viewing) {
    const Art art(workshop);
    const auto frames = framesMatching(art.catalogue, viewing.words);
    writeContactSheet(art.studio, frames, viewing.cell, viewing.language, viewing.file);
    fmt::print("{} pictures in {}\n", frames.size(), viewing.file.string());
}

// Needs only the studio, not the catalogue. The names are printed in any case; the sheet is drawn
// only when an output file was given.
void showGlyphs(const Workshop& workshop, const Viewing& viewing) {
    const Studio studio(workshop.source);
    const auto frames = glyphsMatching(studio, viewing.words);
    for (const Frame& frame : frames) {
        fmt::print("{}\n", frame.name);
    }
    if (!viewing.file.empty()) {
        writeContactSheet(studio, frames, viewing.cell, 0, viewing.file);
    }
}

void showTemplates(const Workshop& workshop, const Viewing& viewing) {
    const Art art(workshop);
    writeContactSheet(art.studio, templateSamples(art.studio), viewing.cell, 0, viewing.file);
}

// The options write straight into these local variables, and the callbacks capture them by
// reference, so they have to live until parsing is over.
int run(int argc, char** argv) {
    // The viewing commands keep this setting, so a duplicate picture does not stop someone from
    // looking at the art. The build replaces it.
    Workshop workshop{.source = ".", .duplicates = Duplicates::Warn};
    Viewing viewing;
    bool lenient = false;
    const std::map<std::string, std::size_t> languages{{"en", 0}, {"kr", 1}, {"jp", 2}, {"cnt", 3}};

    CLI::App app("Makes the stand-in art, sound and videos of Brimhold");
    app.require_subcommand(1);
    app.add_option("--source", workshop.source, "The root of the repository (default: here)");

    CLI::App* build = app.add_subcommand("build", "Bring assets/ and cdn/ up to date");
    build->add_option("folder", workshop.build, "The build folder")->required();
    build->add_option("cache", workshop.cache, "The cache folder")->required();
    build->add_flag("--lenient", lenient, "Only warn of a picture that stands in two rows");
    // Runs after the options of the command are read, which is why the flag is turned into a
    // setting here and not where it is declared. Without the flag duplicates are refused.
    build->callback([&] {
        workshop.duplicates = lenient ? Duplicates::Warn : Duplicates::Refuse;
        fmt::print("content: {} files made\n", buildContent(workshop));
    });

    CLI::App* sheet = app.add_subcommand("sheet", "Draw a contact sheet");
    sheet->add_option("words", viewing.words, "Parts of file or table names")->required();
    sheet->add_option("-o,--output", viewing.file, "The PNG to write")->required();
    sheet->add_option("--cell", viewing.cell, "Larger pictures are shrunk to this many pixels");
    // Turns the word into its index, so jp becomes 2, and rejects a language that is not in the
    // table.
    sheet->add_option("--language", viewing.language)
        ->transform(CLI::CheckedTransformer(languages));
    sheet->callback([&] { showPictures(workshop, viewing); });

    CLI::App* glyphs = app.add_subcommand("glyphs", "Search the glyphs by name");
    glyphs->add_option("words", viewing.words, "Parts of names")->required();
    glyphs->add_option("-o,--output", viewing.file, "Also draw them into this PNG");
    glyphs->callback([&] { showGlyphs(workshop, viewing); });

    CLI::App* templates = app.add_subcommand("templates", "Draw a sample of each template");
    templates->add_option("-o,--output", viewing.file, "The PNG to write")->required();
    templates->callback([&] { showTemplates(workshop, viewing); });

    // The callbacks run inside this macro. It handles bad arguments and the help text itself and
    // returns their exit code; errors from the work pass through to main.
    CLI11_PARSE(app, argc, argv);
    return 0;
}

}  // namespace
}  // namespace brimhold::content

// Turns an exception into a message on stderr and exit code 1, so that a calling build sees the
// failure.
int main(int argc, char** argv) {
    try {
        return brimhold::content::run(argc, argv);
    } catch (const std::exception& error) {
        fmt::print(stderr, "{}\n", error.what());
        return 1;
    }
}
