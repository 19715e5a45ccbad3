#include "data/player/battle_memory.h"

#include "data/store/local_store.h"

namespace brimhold {

void BattleMemory::battleSetting(const Json& reply) {
    if (!reply.isNull()) {
        store_.startRecord.replace({}, Json::object({{"content", reply.dump()}}));
    }
}

std::optional<Json> BattleMemory::startRecord() const {
    return Json::parse(store_.startRecord.row()["content"].text());
}

void BattleMemory::clearStartRecord() {
    store_.startRecord.remove();
}

bool BattleMemory::autoPlay() const {
    return store_.preferences.row()["auto"].asBool();
}

void BattleMemory::setAutoPlay(bool on) {
    store_.preferences.ensureDefaultRow();
    store_.preferences.update({}, Json::object({{"auto", on}}));
}

}  // namespace brimhold
