#include "common/flows/party_form.h"

#include "core/fields.h"
#include "data/player_data.h"
#include "shell/game.h"

namespace brimhold {

Form withParty(const Game& game, Form form) {
    const Party party = game.data.formations.party();
    return form.add("unitArr", toJson(party.heroes)).add("pet", party.pet);
}

}  // namespace brimhold
