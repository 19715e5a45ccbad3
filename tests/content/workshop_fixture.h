// A small repository in a temporary folder, for the content tools to work on.
#pragma once

#include <gmock/gmock.h>
#include <unistd.h>

#include <functional>

#include "tools/content/base/strings.h"
#include "tools/content/pipeline/job.h"

namespace brimhold::content {

class WorkshopTest : public testing::Test {
protected:
    ~WorkshopTest() override { std::filesystem::remove_all(root_); }

    // In a table, a comma and a space stand for a tab.
    void write(const std::string& file, const std::string& text) const {
        writeFile(root_ / file, file.ends_with(".tsv") ? replaceAll(text, ", ", "\t") : text);
    }
    std::string built(const std::string& file) const { return readFile(workshop_.build / file); }
    bool isBuilt(const std::string& file) const { return exists(workshop_.build / file); }

    static std::string errorOf(const std::function<void()>& work) {
        try {
            work();
        } catch (const std::exception& error) {
            return error.what();
        }
        return "no error";
    }

    const Path root_ = Path(testing::TempDir()) / ("brimhold-content-" + std::to_string(getpid()));
    Workshop workshop_{root_, root_ / "build", root_ / "cache"};
};

}  // namespace brimhold::content
