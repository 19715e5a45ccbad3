// A popup over the hall that steps aside while a question or a message is on the screen.
#pragma once

#include "data/player/guild_record.h"
#include "data/specs/world_specs.h"
#include "shell/net/request.h"
#include "shell/popups/modal.h"

namespace brimhold::guild {

class HallPopup : public Modal {
public:
    HallPopup(Game& game, std::string frame, TextId title, std::string popupName);

protected:
    const GuildInfo& guild() const;
    void tell(const Words& message);
    void ask(const Words& question, Action ok);
    // For a request: its refusal is told.
    Setbacks tellingRefusal();

    const ConquerGuildSpec rules_;
};

}  // namespace brimhold::guild
