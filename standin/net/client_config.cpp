#include "standin/net/client_config.h"

#include <fstream>

#include "core/crypto.h"
#include "core/log.h"
#include "core/startup_error.h"
#include "core/storage/files.h"
#include "standin/net/game_service.h"

namespace brimhold::standin {
namespace {

constexpr std::size_t kRequestSaltLength = 8;
constexpr std::size_t kReplySaltLength = 16;

Settings earlierOrFresh(const std::filesystem::path& file) {
    try {
        if (files::exists(file)) {
            return Settings::load(file);
        }
    } catch (const StartupError& error) {
        log::warn("{} It is written anew.", error.what());
    }
    return {.request_salt = randomSecret(kRequestSaltLength),
            .reply_salt = randomSecret(kReplySaltLength),
            .cipher_key = randomSecret(kCipherKeyLength)};
}

// The mode is set while the file is still empty.
void writePrivately(const std::filesystem::path& file, const std::string& text) {
    using std::filesystem::perms;
    const std::filesystem::path draft = file.string() + ".new";
    std::ofstream out(draft);
    std::filesystem::permissions(draft, perms::owner_read | perms::owner_write);
    out << text;
    out.close();
    if (!out) {
        throw std::runtime_error(fmt::format("cannot write {}", file.string()));
    }
    std::filesystem::rename(draft, file);
}

}  // namespace

Settings writeClientConfig(const std::filesystem::path& file, const std::string& url,
                           const std::filesystem::path& resourceDir) {
    Settings settings = earlierOrFresh(file);
    settings.game_server_url = url;
    settings.game_server_2_url = url;
    settings.dev_server_url = url;
    settings.content_server_url = url;
    settings.link_server_url = url;
    settings.resource_dir = std::filesystem::absolute(resourceDir);
    writePrivately(file, settings.toToml());
    return settings;
}

}  // namespace brimhold::standin
