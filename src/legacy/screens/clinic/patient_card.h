// One hero in the clinic: idle with its two cure buttons, or under cure with a countdown.
#pragma once

#include "data/player/heroes.h"
#include "legacy/screens/clinic/cures.h"
#include "legacy/screens/named_frames.h"
#include "shell/toolkit/widget.h"

namespace brimhold::legacy {

struct ClinicArt {
    explicit ClinicArt(const Game& game)
        : clinic(game, "image/castle_base/clinicSheet.png"),
          menu(game, "image/castle_base/buildMenuSheet.png"),
          inventory(game, "image/menu/invenSheet.png") {}

    NamedFrames clinic;
    NamedFrames menu;
    NamedFrames inventory;
};

// In pixels; 0 when there is no maximum.
float barLength(double value, double maximum);

// Its origin is the middle of its left edge.
class PatientCard : public Widget {
public:
    PatientCard(Game& game, const ClinicArt& art, const Hero& hero, Point at);

    float cardWidth() const { return cardWidth_; }
    void offerCures(const std::function<void(CureType)>& onChosen);
    void showCure(const Cure& cure, Action onEnd);

private:
    void addHeading(const Hero& hero);
    void addBar(const std::string& fill, float y, double value, double maximum);
    void addSkills(const Hero& hero);

    const ClinicArt& art_;
    float cardWidth_;
};

}  // namespace brimhold::legacy
