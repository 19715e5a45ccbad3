/*
 * Loads the settings from a TOML file, completes and checks them, and writes them back as TOML.
 * forEachKey() holds the list of keys; reading, completing, checking and writing each pass it a
 * visitor that picks its work by the type of the member. load() depends on its order: readKeys()
 * leaves gaps that fillDefaults() closes, and checkValues() wants the addresses filled in and the
 * resource folder already resolved. A file that cannot be used ends in refuse(), which throws
 * StartupError.
 */
#include "core/settings.h"

#include <toml++/toml.h>

#include <set>
#include <sstream>

#include "core/crypto.h"
#include "core/log.h"
#include "core/startup_error.h"
#include "core/storage/files.h"

namespace brimhold {
namespace {

enum class Need { Required, Optional };

// Names every key once, for reading and for writing.
template <class SettingsType, class Visitor>
void forEachKey(SettingsType& settings, Visitor visit) {
    // SettingsType may also be a const Settings, so checkValues() and toToml() walk the same list
    // without being able to change a member. A new setting needs a line here, or its key in the
    // file is reported as unknown.
    visit("game_server_url", settings.game_server_url, Need::Required);
    visit("game_server_2_url", settings.game_server_2_url, Need::Optional);
    visit("dev_server_url", settings.dev_server_url, Need::Optional);
    visit("content_server_url", settings.content_server_url, Need::Required);
    visit("link_server_url", settings.link_server_url, Need::Optional);
    visit("request_salt", settings.request_salt, Need::Required);
    visit("reply_salt", settings.reply_salt, Need::Required);
    visit("cipher_key", settings.cipher_key, Need::Required);
    visit("file_name_prefix", settings.file_name_prefix, Need::Optional);
    visit("file_name_suffix", settings.file_name_suffix, Need::Optional);
    visit("file_content_salt", settings.file_content_salt, Need::Optional);
    visit("resource_dir", settings.resource_dir, Need::Required);
    visit("language", settings.language, Need::Optional);
    visit("platform", settings.platform, Need::Optional);
    visit("simulator", settings.simulator, Need::Optional);
    visit("bridge", settings.bridge, Need::Optional);
    visit("market", settings.market, Need::Optional);
    visit("analytics_key", settings.analytics_key, Need::Optional);
    visit("show_war", settings.show_war, Need::Optional);
}

// A path is stored as a text.
template <class T>
using Stored = std::conditional_t<std::is_same_v<T, std::filesystem::path>, std::string, T>;

// Completes the advice in readKeys(): market = "4000" is a text, so the message says "make market
// a whole number".
template <class T>
constexpr std::string_view kKindName = std::is_same_v<T, bool>  ? "true or false"
                                       : std::is_same_v<T, int> ? "a whole number"
                                                                : "a text in double quotes";

// No message shows a value, because some are secrets.
[[noreturn]] void refuse(const std::filesystem::path& file, std::string_view advice) {
    throw StartupError(fmt::format("Settings file {}: {}.", file.string(), advice));
}

toml::table parseFile(const std::filesystem::path& file) {
    const auto text = files::read(file);
    if (!text) {
        refuse(file, "cannot be read; name one with --config, or start the game with ./run.sh");
    }
    try {
        return toml::parse(*text);
    } catch (const toml::parse_error& error) {
        refuse(file,
               fmt::format("line {} is not valid TOML; write it as key = \"value\", each key once",
                           error.source().begin.line));
    }
}

Settings readKeys(const toml::table& table, const std::filesystem::path& file) {
    Settings settings;
    // Holds views of the literals in forEachKey(), which outlive it.
    std::set<std::string_view> known;
    forEachKey(settings, [&]<class T>(std::string_view key, T& member, Need need) {
        known.insert(key);
        if (!table.contains(key)) {
            if (need == Need::Required) {
                refuse(file, fmt::format("add the key {}", key));
            }
            // The member keeps its initial value from the struct, so a file without market gives
            // 4000.
            return;
        }
        const auto value = table[key].value<Stored<T>>();
        if (!value) {
            refuse(file, fmt::format("make {} {}", key, kKindName<T>));
        }
        member = *value;
    });
    // Runs after the visit, when the known names are complete. An unknown key is no reason to
    // stop, but a misspelt optional one would otherwise leave its default in force unnoticed.
    for (const auto& entry : table) {
        if (!known.contains(entry.first.str())) {
            log::warn("{}: the key {} means nothing here", file.string(), entry.first.str());
        }
    }
    return settings;
}

void fillDefaults(Settings& settings, const std::filesystem::path& file) {
    // Paths are appended to the addresses, and bring their own slash.
    forEachKey(settings, [&]<class T>(std::string_view key, T& value, Need) {
        if constexpr (std::is_same_v<T, std::string>) {
            while (key.ends_with("_url") && value.ends_with('/')) {
                value.pop_back();
            }
        }
    });
    // Comes after the slashes are gone, so the copies need no trimming, and an address that was
    // nothing but a slash counts as empty here.
    for (std::string* address : {&settings.game_server_2_url, &settings.dev_server_url}) {
        if (address->empty()) {
            *address = settings.game_server_url;
        }
    }
    if (settings.link_server_url.empty()) {
        settings.link_server_url = settings.content_server_url;
    }
    // A relative path is taken from the folder of the settings file, not from the working
    // directory: "art" beside /a/client.toml gives /a/art. An absolute path replaces the left side
    // and stays as it is.
    settings.resource_dir = file.parent_path() / settings.resource_dir;
}

void checkValues(const Settings& settings, const std::filesystem::path& file) {
    // Sees the defaults too. A required address that is present but empty gets past readKeys() and
    // is stopped here.
    forEachKey(settings, [&]<class T>(std::string_view key, const T& value, Need) {
        if constexpr (std::is_same_v<T, std::string>) {
            if (key.ends_with("_url") && !value.starts_with("http://") &&
                !value.starts_with("https://")) {
                refuse(file, fmt::format("start {} with http:// or https://", key));
            }
        }
    });
    if (settings.cipher_key.size() != kCipherKeyLength) {
        refuse(file, fmt::format("give cipher_key exactly {} characters", kCipherKeyLength));
    }
    if (settings.bridge != "none" && settings.bridge != "local") {
        refuse(file, R"(set bridge to "none" or "local")");
    }
    // With an error code the lookup does not throw: a path that cannot be examined counts as no
    // folder and gets the same advice.
    std::error_code ignored;
    if (!std::filesystem::is_directory(settings.resource_dir, ignored)) {
        refuse(file,
               fmt::format("point resource_dir at the game's pictures and sounds ({} is no folder)",
                           settings.resource_dir.string()));
    }
}

}  // namespace

Settings Settings::load(const std::filesystem::path& file) {
    Settings settings = readKeys(parseFile(file), file);
    fillDefaults(settings, file);
    checkValues(settings, file);
    return settings;
}

std::filesystem::path Settings::defaultFile() {
    return files::xdgFolder("XDG_CONFIG_HOME", ".config") / "brimhold" / "client.toml";
}

std::string Settings::toToml() const {
    toml::table table;
    // Writes every listed key, including those still at their defaults, so a later change of a
    // default does not affect a file made from this text. The table sorts its keys, so they do not
    // appear in the order of the visit.
    forEachKey(*this, [&table]<class T>(std::string_view key, const T& value, Need) {
        table.insert(key, Stored<T>(value));
    });
    std::ostringstream text;
    text << toml::toml_formatter(table, toml::format_flags::allow_unicode_strings) << '\n';
    return text.str();
}

}  // namespace brimhold
