#include "core/storage/signed_files.h"

#include "core/crypto.h"
#include "core/storage/files.h"

namespace brimhold {

SignedFiles::SignedFiles(std::filesystem::path folder, SigningKeys keys)
    : folder_(std::move(folder)), keys_(std::move(keys)) {}

void SignedFiles::reportUnwritable() const {
    if (onUnwritable) {
        onUnwritable();
    }
}

std::string SignedFiles::nameDigest(std::string_view name) const {
    return sha1Hex(keys_.namePrefix + std::string(name) + keys_.nameSuffix);
}

std::filesystem::path SignedFiles::pathOf(std::string_view name) const {
    return folder_ / (nameDigest(name) + ".unc");
}

bool SignedFiles::writeFile(std::string_view name, std::string_view data) const {
    if (data == "null") {
        return false;
    }
    // Much is stored again as it was, and reading costs far less than writing.
    if (readFile(name) == data) {
        return true;
    }
    // The name is part of the salt, so a file copied over another one fails the check.
    const bool written =
        files::write(pathOf(name), withDigest(nameDigest(name) + keys_.contentSalt, data));
    if (!written) {
        reportUnwritable();
    }
    return written;
}

std::optional<std::string> SignedFiles::readFile(std::string_view name) const {
    const std::string content = files::read(pathOf(name)).value_or("");
    if (const auto data = checkDigest(nameDigest(name) + keys_.contentSalt, content)) {
        return std::string(*data);
    }
    return std::nullopt;
}

void SignedFiles::deleteFile(std::string_view name) const {
    files::remove(pathOf(name));
}

bool SignedFiles::writeJson(std::string_view name, const Json& value) const {
    return writeFile(name, value.dump());
}

Json SignedFiles::readJson(std::string_view name) const {
    return Json::parse(readFile(name).value_or("")).value_or(Json());
}

}  // namespace brimhold
