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

    void enter() override;

protected:
    Canvas addGuildWindow();
    // The tutorial opens the finder as a full page.
    bool isOverlay() const;
    // Puts another guild page in this one's place.
    void moveOn(const Route& page, Millis slideTime);
    // The chat window, the settings or the shop has opened.
    virtual void closePopup() = 0;

    const GuildRecord& record_;
    const ConquerGuildSpec rules_;
};

}  // namespace brimhold::guild
