// The server's word before a login: its clock, the newest builds, and the art to hold.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "core/fields.h"
#include "shell/net/art_download.h"

namespace brimhold::login {

// One line of the China edition's text notice.
struct NoticeLine {
    std::string text;
    float size = 0;
    std::vector<float> color;
    std::string align;
    BRIMHOLD_FIELDS(text, size, color, align)
};

struct ImageCheckReply {
    struct Versions {
        std::string ios_ver;
        std::string google_ver;
        std::string tstore_ver;
        std::int64_t ios_build = 0;
        std::int64_t google_build = 0;
        std::int64_t tstore_build = 0;
        BRIMHOLD_FIELDS(ios_ver, google_ver, tstore_ver, ios_build, google_build, tstore_build)
    };
    struct BlockLevels {
        int iosBlockLevel = 0;
        int googleBlockLevel = 0;
        int tstoreBlockLevel = 0;
        BRIMHOLD_FIELDS(iosBlockLevel, googleBlockLevel, tstoreBlockLevel)
    };
    struct File {
        std::string filename;
        std::string ifolder;
        BRIMHOLD_FIELDS(filename, ifolder)
    };

    std::int64_t nowtime = 0;
    Versions version;
    std::optional<BlockLevels> versionBlock;
    std::vector<File> unit, item, skill, portrait, pet, bg;
    std::vector<File> button, effect, icon, layer, menu;  // interface art in the player's language
    // Only the China edition shows these two.
    std::vector<std::string> notiImg;
    std::vector<NoticeLine> notiText;

    void fields(Fields& f);
};

std::vector<ArtFile> gameArt(const ImageCheckReply& reply);
std::vector<ArtFile> interfaceArt(const ImageCheckReply& reply);

// A store's newest client, when it is newer than this one.
struct Update {
    enum class Level { None = 0, Optional = 1, Forced = 2 };

    Level level = Level::None;
    std::string version;
    std::int64_t build = 0;

    bool isAnnounced() const { return level == Level::Optional || level == Level::Forced; }
};

// The publisher's edition: Google's build makes the client old in every store.
std::optional<Update> publisherUpdate(const ImageCheckReply& reply, int market);
// The messenger edition: each of its three stores is measured by its own build.
std::optional<Update> messengerUpdate(const ImageCheckReply& reply, int market);

}  // namespace brimhold::login
