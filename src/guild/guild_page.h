// What the finder and the halls have in common: their window, and the way from one to another.
#pragma once

#include "data/player/guild_record.h"
#include "data/specs/world_specs.h"
#include "shell/page.h"
#include "shell/routes/route.h"

namespace brimhold::guild {

class GuildPage : public Page {
public:
    explicit GuildPage(Game& game);

protected:
    Canvas addGuildWindow();
    // The tutorial opens the finder as a full page.
    bool isOverlay() const;
    // Puts another guild page in this one's place.
    void moveOn(const Route& page, Millis slideTime);

    const GuildRecord& record_;
    const ConquerGuildSpec rules_;
};

}  // namespace brimhold::guild
