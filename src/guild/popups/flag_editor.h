// Chooses the guild's flag from a strip of cloths and a strip of patterns.
#pragma once

#include "guild/popups/hall_popup.h"

namespace brimhold::guild {

class FlagEditor : public HallPopup {
public:
    FlagEditor(Game& game, int scgf_idx, Action onFlagChanged);

private:
    // A cloth and a pattern, each counted from 1.
    struct FlagChoice {
        int fPoint = 1;
        int pPoint = 1;
    };

    struct Strip {
        float y = 0;
        TextId label;
        std::vector<std::string> pictures;
        Size pictureSize;
        int FlagChoice::*chosen = nullptr;
        std::string name;
    };

    void addStrip(const Strip& strip);
    void send();

    FlagChoice choice_;
    Action onFlagChanged_;
};

}  // namespace brimhold::guild
