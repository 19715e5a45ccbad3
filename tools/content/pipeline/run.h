// Runs jobs on all cores. Results are stored in the cache under their key and linked into the build
// folder, so several build folders can share one cache, even at the same time.
#pragma once

#include <string>
#include <vector>

#include "tools/content/pipeline/job.h"

namespace brimhold::content {

struct RunSummary {
    int made = 0;        // the other results came from the cache
    std::string digest;  // of all results and their names
};

// Also removes the files of earlier runs that no job makes any more. Throws one error that names
// every job that failed.
RunSummary runJobs(const Workshop& workshop, const std::vector<Job>& jobs);

}  // namespace brimhold::content
