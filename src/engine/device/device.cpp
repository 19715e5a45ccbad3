/*
 * Establishes what this device is and which id it goes by, and opens web pages. identify() settles
 * language, platform and id; the id comes from a file or its copy, and is made anew only if the
 * main file is absent and the folder holds no game. Trouble with those files ends in a
 * StartupError. openUrl() records each address it accepts, and starts a browser only after
 * useDesktop().
 */
#include "engine/device/device.h"

#include <glib.h>
#include <sys/utsname.h>

#include <algorithm>
#include <array>
#include <cctype>
#include <cstdlib>

#include "core/log.h"
#include "core/settings.h"
#include "core/startup_error.h"
#include "core/storage/data_folder.h"
#include "core/storage/files.h"
#include "core/text/text.h"

namespace brimhold {
namespace {

constexpr int kIdDigits = 32;

std::string_view userLocale() {
    // In POSIX order of precedence; a variable that is set but empty counts as unset.
    for (const char* variable : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
        const char* value = std::getenv(variable);
        if (value != nullptr && value[0] != '\0') {
            return value;
        }
    }
    return {};
}

std::string unguessableId() {
    // Two numbers padded to 16 hex digits each give 32, the length below which isWhole() takes a
    // hex id for cut.
    return fmt::format("{:016x}{:016x}", Random::freshSeed(), Random::freshSeed());
}

// False for what a full disk, a power cut or a slip of the hand leaves of an id. One that is not of
// this game's making may look otherwise.
bool isWhole(std::string_view id) {
    const auto isStrange = [](unsigned char byte) { return byte <= ' ' || byte == 0x7f; };
    const auto isDigit = [](unsigned char byte) { return std::isxdigit(byte) != 0; };
    // Short and all hex digits means cut: "3fa9" is refused, "player-7" is not. Empty text counts
    // as cut too, as all_of holds for nothing.
    const bool isCut = std::ssize(id) < kIdDigits && std::ranges::all_of(id, isDigit);
    return !isCut && std::ranges::none_of(id, isStrange);
}

// Nothing when there is no whole id in the file.
std::optional<std::string> storedId(const std::filesystem::path& file) {
    const std::optional<std::string> content = files::read(file);
    // An absent file gives nothing, but one that is there and cannot be read stops the start, as
    // its id may be intact.
    if (!content && files::exists(file)) {
        throw StartupError(fmt::format(
            "Cannot read {}: mend its permissions, or name another folder with --data-dir.",
            file.string()));
    }
    const std::string id(trim(content.value_or("")));
    return isWhole(id) ? std::optional(id) : std::nullopt;
}

void storeId(const std::filesystem::path& file, const std::string& id) {
    if (!files::writeSecret(file, id + '\n')) {
        throw StartupError(
            fmt::format("Cannot write {}: free some space, or name another folder with --data-dir.",
                        file.string()));
    }
}

// The id is the key to the player's account, so a new one must never take its place.
std::string lastingId(const DataFolder& folder, std::optional<Random> random) {
    const std::filesystem::path file = folder.deviceIdFile();
    const std::filesystem::path copy = folder.deviceIdCopy();
    std::optional<std::string> id = storedId(file);
    if (!id && (id = storedId(copy))) {
        log::warn("{} is lost or damaged, and is restored from {}", file.string(), copy.string());
    }
    // A main file that exists at this point holds no whole id, and neither does the copy.
    if (!id && (files::exists(file) || folder.holdsGame())) {
        throw StartupError(fmt::format(
            "{} is lost or damaged, and your game cannot be found without it: restore it from a "
            "backup, or begin another game in a new folder with --data-dir.",
            file.string()));
    }
    if (!id) {
        id = random ? random->hex(kIdDigits) : unguessableId();
    }
    // Mends whichever place lacks the id, so that afterwards both hold the same one.
    for (const std::filesystem::path& place : {file, copy}) {
        if (storedId(place) != id) {
            // It may be the key to another game.
            files::move(place, place.string() + ".old");
            storeId(place, *id);
        }
        files::hideFromOthers(place);
    }
    return *id;
}

utsname systemNames() {
    // Zeroed, so the names are empty text if uname() fails.
    utsname names{};
    ::uname(&names);
    return names;
}

// No shell is involved, so the address cannot become a command.
bool startBrowser(std::string url) {
    std::string opener = "xdg-open";
    // The argument list needs writable, null-terminated strings, which is why both are local
    // copies.
    std::array<char*, 3> arguments{opener.data(), url.data(), nullptr};
    GError* error = nullptr;
    if (g_spawn_async(nullptr, arguments.data(), nullptr, G_SPAWN_SEARCH_PATH, nullptr, nullptr,
                      nullptr, &error) == FALSE) {
        log::warn("cannot open {}: {}", url, error->message);
        g_clear_error(&error);
        return false;
    }
    // Says only that xdg-open was started, not that a page appeared.
    return true;
}

}  // namespace

// "pt_BR.UTF-8" gives "pt", "C.UTF-8" and empty text give "en", "zh_TW" gives "zh-Hant" and
// "zh_CN" plain "zh".
std::string languageOfLocale(std::string_view locale) {
    const std::string lower = toLower(locale);
    const std::string language = lower.substr(0, lower.find_first_of("_-.@"));
    if (language.empty() || language == "c" || language == "posix") {
        return "en";
    }
    if (language != "zh") {
        return language;
    }
    for (const char* traditional : {"hant", "tw", "hk", "mo"}) {
        if (contains(lower, traditional)) {
            return "zh-Hant";
        }
    }
    return contains(lower, "hans") ? "zh-Hans" : "zh";
}

void Device::identify(const Settings& settings, const DataFolder& folder,
                      std::optional<Random> random) {
    language_ = languageOfLocale(settings.language.empty() ? userLocale() : settings.language);
    platform_ = settings.platform;
    id_ = lastingId(folder, random);
}

void Device::useDesktop() {
    onDesktop_ = true;
    notifications.useDesktop();
}

std::string Device::model() {
    const utsname names = systemNames();
    return fmt::format("{} {}", names.sysname, names.machine);
}

std::string Device::architecture() {
    return systemNames().machine;
}

std::string Device::platformVersion() {
    return systemNames().release;
}

bool Device::openUrl(const std::string& url) {
    // The test is case-sensitive, and it keeps file paths and other schemes from xdg-open.
    if (!url.starts_with("http://") && !url.starts_with("https://")) {
        log::warn("not opening \"{}\": it is no web address", url);
        return false;
    }
    openedUrls_.push_back(url);
    // Off the desktop the address is only recorded, and that counts as success.
    return !onDesktop_ || startBrowser(url);
}

}  // namespace brimhold
