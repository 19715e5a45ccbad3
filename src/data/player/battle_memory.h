// What battles remember: the start record, and how the player likes them to run.
#pragma once

#include <optional>

namespace brimhold {

class Json;
class LocalStore;

class BattleMemory {
public:
    explicit BattleMemory(LocalStore& store) : store_(store) {}

    // Keeps the whole reply of a battle's start request in place of the last one.
    void battleSetting(const Json& reply);
    std::optional<Json> startRecord() const;
    void clearStartRecord();

    // Whether battles start in auto play. Kept on the device.
    bool autoPlay() const;
    void setAutoPlay(bool on);

    // Whether the player has switched the speed-up on. Lasts until the next start or logout.
    bool buster = false;

private:
    LocalStore& store_;
};

}  // namespace brimhold
