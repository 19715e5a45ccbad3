/*
 * Takes the secrets and settings from an earlier file or draws new ones, points all the server
 * addresses at one URL, and writes the result back.
 */
#include "standin/net/client_config.h"

#include "core/crypto.h"
#include "core/log.h"
#include "core/startup_error.h"
#include "core/storage/files.h"
#include "standin/net/game_service.h"

namespace brimhold::standin {
namespace {

constexpr std::size_t kRequestSaltLength = 8;
constexpr std::size_t kReplySaltLength = 16;

// A file that exists but cannot be loaded is treated like a missing one after a warning, so its
// secrets and a person's own settings are replaced.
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

}  // namespace

Settings writeClientConfig(const std::filesystem::path& file, const std::string& url,
                           const std::filesystem::path& resourceDir) {
    Settings settings = earlierOrFresh(file);
    settings.game_server_url = url;
    settings.game_server_2_url = url;
    settings.dev_server_url = url;
    settings.content_server_url = url;
    settings.link_server_url = url;
    // A relative path would mean another folder to a client started from elsewhere.
    settings.resource_dir = std::filesystem::absolute(resourceDir);
    // Without the file no client could learn the salts, so failure ends the start.
    if (!files::writeSecret(file, settings.toToml())) {
        throw std::runtime_error(
            fmt::format("cannot write {}: free some space, or use another folder", file.string()));
    }
    return settings;
}

}  // namespace brimhold::standin
