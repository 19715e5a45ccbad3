// One file to make, and the folders in which the content is built.
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "tools/content/base/files.h"
#include "tools/content/base/mistake.h"

namespace brimhold::content {

struct Workshop {
    Path source;  // the root of the repository
    Path build;   // gets assets/ and cdn/
    Path cache;
    Duplicates duplicates = Duplicates::Refuse;
};

struct Recipe {
    std::string key;  // a digest of everything that the result depends on
    std::function<void(const Path&)> make;
};

struct Job {
    std::string where;                 // the row that asks for the file
    std::vector<std::string> outputs;  // below the build folder; all are links to one file
    std::function<Recipe()> plan;      // runs in every build, so it must be cheap
};

// Hexadecimal.
std::string digest(std::string_view bytes);

// A digest of the sources in a folder of this tool, for results that depend on its code.
std::string codeDigest(const Workshop& workshop, std::string_view folder);

// A job whose result is known already.
Job bytesJob(std::string where, std::vector<std::string> outputs, std::string bytes);

}  // namespace brimhold::content
