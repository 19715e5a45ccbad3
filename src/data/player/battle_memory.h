// What battles remember: the start record, and how the player likes them to run.
#pragma once

#include <optional>

#include "core/fields.h"
#include "data/player/personal.h"

namespace brimhold {

class LocalStore;

// The reply to a battle's start request.
struct BattleStart {
    PersonalChanges personal;
    int r_ruby = 0;  // What a revival costs.
    Json record;     // The whole reply, of which each mode reads its part when the battle opens.

    bool hasEnemy() const { return !record["monster"].empty(); }
    void fields(Fields& f);
};

class BattleMemory {
public:
    explicit BattleMemory(LocalStore& store) : store_(store) {}

    // Keeps the whole reply of a battle's start request in place of the last one.
    void battleSetting(const Json& reply);
    // The same as a mode reads it. Nothing when none is stored.
    template <class Record = Json>
    std::optional<Record> startRecord() const {
        const Json stored = storedReply();
        return stored.isNull() ? std::nullopt : tryFromJson<Record>(stored, "the start record");
    }
    void clearStartRecord();

    // Whether battles start in auto play. Kept on the device.
    bool autoPlay() const;
    void setAutoPlay(bool on);

    // Whether the player has switched the speed-up on. Lasts until the next start or logout.
    bool buster = false;

private:
    Json storedReply() const;

    LocalStore& store_;
};

}  // namespace brimhold
