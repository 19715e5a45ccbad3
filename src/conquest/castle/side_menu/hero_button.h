// The side menu's tile for a hero, a pet, a monster or an empty slot, with the marks of its state.
#pragma once

#include "conquest/castle/widgets/shadow_text.h"
#include "conquest/war/records.h"
#include "shell/toolkit/widget.h"

namespace brimhold::conquest {

// Whom a button shows.
struct Defender {
    Id id = 0;             // A unit_idx or an up_index; 0 for a monster.
    std::string portrait;  // A picture of the server's, without its suffix.
    int level = 0;
    int stars = 0;  // The class; 0 shows none.
    int upgrade = 0;
};

class HeroButton : public Widget {
public:
    static constexpr float kSize = 64;

    // It starts empty and without marks.
    HeroButton(Game& game, Point at, std::string name);

    void setData(const Defender& defender);
    void setEmpty();
    const Defender& defender() const { return defender_; }
    Id id() const { return defender_.id; }

    void setSelected(bool on) { selected_->visible = on; }
    // It has been put into a slot, and the line-up has not been sent yet.
    void setSlotted(bool on) { slotted_->visible = on; }
    void setDeployed(bool on) { deployed_->visible = on; }
    bool isDeployed() const { return deployed_->visible; }
    void setArrowVisible(bool on);
    // Counts down to the end of a hero's rest.
    void setRestEnd(EndTime end);

    // The marks reach beyond the frame, but take no touches there.
    Box localBounds() const override;

private:
    void addMarks();
    void showRest();

    Defender defender_;
    Canvas face_;
    Canvas restBox_;
    Handle<ShadowText> rest_;
    EndTime restEnd_ = 0;
    Task restTicker_;
    Handle<Node> selected_;
    Handle<Node> slotted_;
    Handle<Node> deployed_;
    Handle<Node> arrow_;
    Task pulse_;
};

}  // namespace brimhold::conquest
