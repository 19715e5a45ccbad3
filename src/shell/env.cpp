/*
 * Loads and saves the player's settings as one JSON file, using a derived struct that adds the
 * field list to GameSetting.
 */
#include "shell/env.h"

#include "core/fields.h"
#include "core/storage/signed_files.h"

namespace brimhold {
namespace {

constexpr std::string_view kSettingsFile = "gameSetting";

struct StoredSetting : GameSetting {
    BRIMHOLD_FIELDS(alarm, bgm, sound, blockState, privateState)
};

}  // namespace

GameSetting loadGameSetting(const SignedFiles& files) {
    const Json stored = files.readJson(kSettingsFile);
    if (stored.isNull()) {
        // Writes the defaults for the next start. This call does not read them back: the null
        // value itself goes on to the lenient reader.
        saveGameSetting(files, {});
    }
    return readLeniently<StoredSetting>(stored, kSettingsFile);
}

void saveGameSetting(const SignedFiles& files, const GameSetting& setting) {
    files.writeJson(kSettingsFile, toJson(StoredSetting{setting}));
}

}  // namespace brimhold
