/*
 * Builds all content in one pass. The art and the scores are loaded, the jobs for videos, sounds,
 * pictures and plain files are gathered into one list, and the list is run. Art must have filled
 * its studio and catalogue before jobs are made from them, and the version stamp comes last
 * because it needs the digest of the run.
 */
#include "tools/content/build_content.h"

#include "tools/content/art/art_jobs.h"
#include "tools/content/art/art_tables.h"
#include "tools/content/families.h"
#include "tools/content/pipeline/run.h"
#include "tools/content/sound/score.h"
#include "tools/content/video/videos.h"

namespace brimhold::content {
namespace {

namespace fs = std::filesystem;

void append(std::vector<Job>& jobs, std::vector<Job> more) {
    jobs.insert(jobs.end(), std::move_iterator(more.begin()), std::move_iterator(more.end()));
}

// content/files mirrors the build folder for what needs no making.
std::vector<Job> copyJobs(const Workshop& workshop) {
    std::vector<Job> jobs;
    const Path folder = workshop.source / "content/files";
    // The folder may be missing, which gives no jobs; the iterator below would throw on it.
    if (!fs::exists(folder)) {
        return jobs;
    }
    for (const auto& entry : fs::recursive_directory_iterator(folder)) {
        if (entry.is_regular_file()) {
            const Path& file = entry.path();
            // The output is named by its path below the folder, so content/files/cdn/a.png gives
            // cdn/a.png.
            jobs.push_back(bytesJob(file, {file.lexically_relative(folder)}, readFile(file)));
        }
    }
    return jobs;
}

// The stamp changes with anything that a client may have stored: art, texts and game data.
void writeVersion(const Workshop& workshop, std::string everything) {
    for (const char* folder : {"content/texts", "content/data"}) {
        for (const Path& table : filesBelow(workshop.source / folder, ".tsv")) {
            // The file name goes in as well, so that renaming a table counts as a change even when
            // its content stays the same.
            everything += table.filename().string() + readFile(table);
        }
    }
    writeIfChanged(workshop.build / "cdn/version.txt", digest(everything) + "\n");
}

}  // namespace

Art::Art(const Workshop& workshop) : studio(workshop.source), catalogue(workshop) {
    addPainters(studio, workshop.source);
    addArtTables(catalogue, workshop);
    addFamilies(catalogue);
}

int buildContent(const Workshop& workshop) {
    const Art art(workshop);
    const std::vector<Score> scores = readScores(workshop);
    // The slowest come first, so that the cores finish together.
    std::vector<Job> jobs = videoJobs(workshop, art.studio, scores);
    append(jobs, soundJobs(scores));
    append(jobs, artJobs(workshop, art.studio, art.catalogue));
    append(jobs, copyJobs(workshop));
    const RunSummary summary = runJobs(workshop, jobs);
    writeVersion(workshop, summary.digest);
    return summary.made;
}

}  // namespace brimhold::content
