// Small files that the client keeps between runs. One that was edited or copied reads as missing.
#pragma once

#include <filesystem>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "core/json.h"

namespace brimhold {

// The constants from which names and digests are made. Changing one orphans every stored file.
struct SigningKeys {
    std::string namePrefix;
    std::string nameSuffix;
    std::string contentSalt;
};

class SignedFiles {
public:
    SignedFiles(std::filesystem::path folder, SigningKeys keys);

    // Told of every file that could not be written, which means that the disk is full.
    std::function<void()> onUnwritable;
    void reportUnwritable() const;

    // False, and the stored file stays, when it cannot be written or `data` is "null": that is
    // what a missing value looks like as JSON.
    bool writeFile(std::string_view name, std::string_view data) const;
    std::optional<std::string> readFile(std::string_view name) const;
    void deleteFile(std::string_view name) const;

    bool writeJson(std::string_view name, const Json& value) const;
    // Null when the file is missing, altered or not JSON.
    Json readJson(std::string_view name) const;

    const std::filesystem::path& folder() const { return folder_; }
    std::filesystem::path pathOf(std::string_view name) const;

private:
    std::string nameDigest(std::string_view name) const;

    std::filesystem::path folder_;
    SigningKeys keys_;
};

}  // namespace brimhold
