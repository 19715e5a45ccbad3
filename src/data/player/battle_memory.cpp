/*
 * The start record goes into the local store as JSON text under "content" and is parsed anew at
 * each read; the auto-play choice sits in the preferences.
 */
#include "data/player/battle_memory.h"

#include "data/store/local_store.h"

namespace brimhold {

void BattleStart::fields(Fields& f) {
    BRIMHOLD_EACH_FIELD(f, personal, r_ruby)
    record = f.whole();
}

void BattleMemory::battleSetting(const Json& reply) {
    // A null reply leaves the former record in place.
    if (!reply.isNull()) {
        store_.startRecord.replace({}, Json::object({{"content", reply.dump()}}));
    }
}

// Text that does not parse gives null, which startRecord() turns into nothing.
Json BattleMemory::storedReply() const {
    return Json::parse(store_.startRecord.row()["content"].text()).value_or(Json());
}

void BattleMemory::clearStartRecord() {
    store_.startRecord.remove();
}

bool BattleMemory::autoPlay() const {
    return store_.preferences.row()["auto"].asBool();
}

void BattleMemory::setAutoPlay(bool on) {
    store_.preferences.replace({}, Json::object({{"auto", on}}));
}

}  // namespace brimhold
