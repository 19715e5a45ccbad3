// The real-time prototype, `lib_unit`. Nobody waits for a turn: every unit walks up to an enemy and
// strikes whenever its own gauge is full. The scene updates every unit once a frame.
#pragma once

#include <memory>
#include <vector>

#include "legacy/battle/rules/records.h"
#include "legacy/battle/view/field.h"

namespace brimhold::legacy::battle {

class RealTimeUnit;

// A giant is drawn larger and without bars, and its blows shake the field.
enum class UnitType { Ordinary = 1, Giant = 2 };

class RealTimeScene {
public:
    virtual ~RealTimeScene() = default;

    // Whom a unit of that type may attack.
    virtual std::vector<RealTimeUnit*> findUnit(UnitType unitType) = 0;
    // The living units of the side opposite.
    virtual std::vector<RealTimeUnit*> getTarget(Side side) = 0;
    virtual void shake(double strength) = 0;
    virtual void unitSort() = 0;
};

class RealTimeEngine : public Field {
public:
    RealTimeEngine(const Canvas& parent, RealTimeScene& scene);
    ~RealTimeEngine() override;

    // The unit stays valid for as long as the engine lives. The scene places it.
    RealTimeUnit& set(UnitData data, Side side, int num, UnitType unitType);

    RealTimeScene& scene() const { return scene_; }

private:
    RealTimeScene& scene_;
    std::vector<std::unique_ptr<RealTimeUnit>> units_;
};

}  // namespace brimhold::legacy::battle
