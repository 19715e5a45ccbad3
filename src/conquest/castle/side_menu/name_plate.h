// The place and name of the castle that the side menu shows, and the way to rename it.
#pragma once

#include "conquest/castle/widgets/shadow_text.h"
#include "conquest/war/war_state.h"
#include "shell/toolkit/widget.h"

namespace brimhold::conquest {

class NamePlate : public Widget {
public:
    // `onRenamed` runs once the castle's record has its new name.
    NamePlate(Game& game, Point at, WarState& war, Action onRenamed);

    void setData(const Castle& castle);

private:
    void openRenamePopup();
    void changeCastleName(const std::string& newName);

    WarState& war_;
    Action onRenamed_;
    Handle<ShadowText> label_;
    Id ucc_idx_ = 0;
};

}  // namespace brimhold::conquest
