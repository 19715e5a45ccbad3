// The button of a castle's wall or quarry: its level, and the upgrade's countdown or a sign that
// one can be started.
#pragma once

#include "conquest/castle/widgets/shadow_text.h"
#include "conquest/war/records.h"
#include "shell/toolkit/widget.h"

namespace brimhold::conquest {

class InfoButton : public Widget {
public:
    // `upgrade` runs when it is touched while it is upgradable.
    InfoButton(Game& game, Point at, std::string_view art, Action upgrade);

    // Shows the building as it is in this second.
    void setData(int level, EndTime upgradeEnd);
    bool getUpgradable() const { return buildMarker_->visible; }

private:
    Handle<ShadowText> level_;
    Canvas countdownBox_;
    Handle<ShadowText> countdown_;
    Handle<Image> buildMarker_;
};

}  // namespace brimhold::conquest
