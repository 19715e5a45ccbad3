/*
 * Brings the build folder up to date from a list of jobs. Worker threads take jobs one by one;
 * each job is planned, made if its key is not in the cache, and linked to its outputs. Failures
 * are collected as text, so one bad job does not stop the rest. When the workers are done, a
 * single thread removes outputs that are no longer asked for, reports the errors together, or
 * digests the names and keys of the results.
 */
#include "tools/content/pipeline/run.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <algorithm>
#include <atomic>
#include <map>
#include <set>
#include <thread>

#include "tools/content/base/strings.h"

namespace brimhold::content {
namespace {

namespace fs = std::filesystem;

constexpr std::string_view kManifestFile = "generated/content_files.txt";

struct Outcome {
    std::string key;
    std::string error;
    bool made = false;
};

Outcome runJob(const Workshop& workshop, const Job& job) {
    const Recipe recipe = job.plan();
    Outcome outcome{.key = recipe.key};
    // The first two digits name a subfolder: a key that starts with ab lies in ab/. This keeps the
    // folders small.
    const Path cached = workshop.cache / recipe.key.substr(0, 2) / recipe.key;
    if (!fs::exists(cached)) {
        const Path temporary = temporaryBeside(cached);
        recipe.make(temporary);
        // Another build may have been faster. Its file stays, since it may be linked already.
        std::error_code error;
        // Linking fails if the name is taken, so it cannot replace a file that another build has
        // put there, and the name appears only once the content is complete. The error is ignored
        // because the next check decides; the rename covers file systems without hard links.
        fs::create_hard_link(temporary, cached, error);
        if (!fs::exists(cached)) {
            fs::rename(temporary, cached);
        }
        fs::remove(temporary);
        outcome.made = true;
    }
    for (const std::string& output : job.outputs) {
        std::error_code missing;
        // A missing output sets the error code and counts as different, so it is linked too.
        if (!fs::equivalent(cached, workshop.build / output, missing)) {
            linkFile(cached, workshop.build / output);
        }
    }
    return outcome;
}

// Turns exceptions into text, since one that escaped from a thread would end the program.
Outcome tryJob(const Workshop& workshop, const Job& job) {
    try {
        return runJob(workshop, job);
    } catch (const Mistake& mistake) {
        return {.error = fmt::format("{}\n{}: note: asked for here", mistake.what(), job.where)};
    } catch (const std::exception& error) {
        return {.error = Mistake(job.where, error.what()).what()};
    }
}

std::vector<Outcome> runInParallel(const Workshop& workshop, const std::vector<Job>& jobs) {
    std::vector<Outcome> outcomes(jobs.size());
    std::atomic<std::size_t> next = 0;
    std::vector<std::jthread> workers;
    // The number of cores may be reported as 0, hence the minimum of one worker.
    for (unsigned i = 0; i < std::max(1U, std::thread::hardware_concurrency()); ++i) {
        workers.emplace_back([&] {
            // The atomic counter hands out each index once, so a worker writes only to its own
            // slots and needs no lock.
            for (std::size_t index = next++; index < jobs.size(); index = next++) {
                outcomes[index] = tryJob(workshop, jobs[index]);
            }
        });
    }
    // Destroying the threads joins them, so the outcomes are complete before they are returned.
    workers.clear();
    return outcomes;
}

void removeLeftovers(const Workshop& workshop, const std::map<std::string, std::string>& keys) {
    const Path manifest = workshop.build / kManifestFile;
    if (fs::exists(manifest)) {
        for (const std::string& output : explode("\n", readFile(manifest))) {
            // The outputs of failed jobs are among the keys as well, so their earlier files are
            // kept.
            if (!output.empty() && !keys.contains(output)) {
                fs::remove(workshop.build / output);
            }
        }
    }
    std::string names;
    for (const auto& entry : keys) {
        names += entry.first + "\n";
    }
    writeIfChanged(manifest, names);
}

}  // namespace

RunSummary runJobs(const Workshop& workshop, const std::vector<Job>& jobs) {
    const std::vector<Outcome> outcomes = runInParallel(workshop, jobs);

    RunSummary summary;
    // A set, so that a mistake shared by several jobs is reported once.
    std::set<std::string> errors;
    std::map<std::string, std::string> keys;
    for (std::size_t i = 0; i < jobs.size(); ++i) {
        summary.made += outcomes[i].made ? 1 : 0;
        if (!outcomes[i].error.empty()) {
            errors.insert(outcomes[i].error);
        }
        for (const std::string& output : jobs[i].outputs) {
            keys[output] = outcomes[i].key;
        }
    }
    removeLeftovers(workshop, keys);
    if (!errors.empty()) {
        throw std::runtime_error(fmt::format("{}", fmt::join(errors, "\n")));
    }

    std::string everything;
    for (const auto& [output, key] : keys) {
        everything += output + key;
    }
    summary.digest = digest(everything);
    return summary;
}

}  // namespace brimhold::content
