/*
 * Reads the server's reply to the check before a login, and works out from it which art files to
 * hold and whether a newer client is to be announced. The art lists pair each file name with a
 * folder. The two update functions compare builds with `kBuildVer`, pick the client's store with
 * `storeOf` and read its entry with `newestIn`.
 */
#include "login/title/image_check.h"

#include "shell/build.h"

namespace brimhold::login {
namespace {

using Files = std::vector<ImageCheckReply::File>;

// The end of the year 9999. Every countdown adds to the server's clock, and must not overflow.
constexpr std::int64_t kLatestTime = 253'402'300'799;

enum class Store { Ios, Google, TStore };

// A folder that ends in a slash has one subfolder for each figure.
void append(std::vector<ArtFile>& art, const Files& files, const std::string& folder) {
    for (const ImageCheckReply::File& file : files) {
        // With `ifolder` "12", the folder "unit/" becomes "unit/12", while "item" stays as it is.
        art.push_back({file.filename, folder.ends_with('/') ? folder + file.ifolder : folder});
    }
}

Update newestIn(Store store, const ImageCheckReply& reply) {
    const ImageCheckReply::Versions& newest = reply.version;
    // The caller must have made sure that `versionBlock` is set. A level outside 0 to 2 passes
    // through the cast, and `isAnnounced` is then false for it.
    const ImageCheckReply::BlockLevels& levels = *reply.versionBlock;
    switch (store) {
        case Store::Ios:
            return {Update::Level{levels.iosBlockLevel}, newest.ios_ver, newest.ios_build};
        case Store::Google:
            return {Update::Level{levels.googleBlockLevel}, newest.google_ver, newest.google_build};
        default:
            return {Update::Level{levels.tstoreBlockLevel}, newest.tstore_ver, newest.tstore_build};
    }
}

Store storeOf(int market, int iosMarket, int googleMarket) {
    if (market == iosMarket) {
        return Store::Ios;
    }
    // Any market that is neither of the two given counts as `TStore`.
    return market == googleMarket ? Store::Google : Store::TStore;
}

}  // namespace

void ImageCheckReply::fields(Fields& f) {
    f.required("nowtime", nowtime);
    if (nowtime < 0 || nowtime > kLatestTime) {
        throw FieldError("nowtime is no date");
    }
    BRIMHOLD_EACH_FIELD(f, version, versionBlock, unit, item, skill, portrait, pet, bg, button,
                        effect, icon, layer, menu, notiImg, notiText)
}

std::vector<ArtFile> gameArt(const ImageCheckReply& reply) {
    std::vector<ArtFile> art;
    append(art, reply.unit, "unit/");
    append(art, reply.item, "item");
    append(art, reply.skill, "skill");
    append(art, reply.portrait, "portrait");
    append(art, reply.pet, "pet/");
    append(art, reply.bg, "bg");
    return art;
}

std::vector<ArtFile> interfaceArt(const ImageCheckReply& reply) {
    std::vector<ArtFile> art;
    append(art, reply.button, "button");
    append(art, reply.effect, "effect");
    append(art, reply.icon, "icon");
    append(art, reply.layer, "layer");
    append(art, reply.menu, "menu");
    return art;
}

std::optional<Update> publisherUpdate(const ImageCheckReply& reply, int market) {
    // With `kBuildVer` 100 and a Google build of 101, the client is old in every store. The update
    // returned describes the client's own store, so its build can be lower than the one that
    // decided here.
    const bool old = reply.version.google_build > kBuildVer ||
                     (market == market::kIos && reply.version.ios_build > kBuildVer);
    if (!reply.versionBlock || !old) {
        return std::nullopt;
    }
    return newestIn(storeOf(market, market::kIos, market::kGoogle), reply);
}

std::optional<Update> messengerUpdate(const ImageCheckReply& reply, int market) {
    // Markets outside the messenger's range are turned away first, since `storeOf` would take them
    // for `TStore`.
    if (!reply.versionBlock || market < market::kMessengerIos ||
        market > market::kMessengerTStore) {
        return std::nullopt;
    }
    const Store store = storeOf(market, market::kMessengerIos, market::kMessengerGoogle);
    const Update newest = newestIn(store, reply);
    // An equal build is not newer and gives no update.
    return newest.build > kBuildVer ? std::optional(newest) : std::nullopt;
}

}  // namespace brimhold::login
