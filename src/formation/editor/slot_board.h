// The slots of a party with the heroes who stand on them, and the targets on which a chosen hero is
// put down. The boards of four and of nine differ only in how they look. Slots count from 0.
#pragma once

#include <functional>
#include <span>
#include <vector>

#include "formation/rules/party_rules.h"
#include "shell/toolkit/widget.h"

namespace brimhold::formation {

class SlotBoard : public Widget {
public:
    using SlotAction = std::function<void(int slot)>;

    SlotBoard(Game& game, std::span<const Point> offsets);

    virtual void show(const Draft& draft) = 0;
    // Brings the bases onto the board, and tells when they are there.
    virtual void arrive(const Action& then) { then(); }

    // Lays the targets over the slots, so that a tap there places instead of removing.
    void openTargets(const Draft& draft, Id selectedUnitIdx);
    void closeTargets();
    // Whether the open targets have been waiting for a moment.
    bool targetsHaveBlinked() const { return blinked_; }

    SlotAction onPlace;
    SlotAction onRemove;

protected:
    // `holdsSelected` is true for the slot where the chosen hero stands already.
    virtual void addTarget(const Canvas& target, int slot, bool holdsSelected) = 0;

    int slotCount() const { return static_cast<int>(points_.size()); }
    Point slotPoint(int slot) const { return points_[slot]; }
    // The figure with its feet on the origin of `place`.
    Handle<Image> addFigure(const Canvas& place, const Hero& hero, float scale) const;
    Handle<Rect> addPlaceArea(const Canvas& target, int slot, Box area);
    Action remover(int slot);
    // Shows and hides the node in turn while the targets are open.
    void blink(const Handle<Node>& node);

    // From the back to the front. Plates lie above all figures, which reach into other slots.
    const Canvas bases_;
    const Canvas drawings_;
    const Canvas figures_;
    const Canvas plates_;

private:
    std::vector<Point> points_;
    Canvas targets_;
    Scope blinking_{scope().clock(), *this};
    bool blinked_ = false;
};

}  // namespace brimhold::formation
