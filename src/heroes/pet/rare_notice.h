// Tells the other players of a rare pet that was summoned or fused.
#pragma once

#include "data/player/pets.h"
#include "shell/language/text_id.h"

namespace brimhold {
struct Game;
}

namespace brimhold::heroes {

// The sentence is `who`, `stars` with the pet's class, its name, and `gained`.
struct RareNoticeTexts {
    TextId who;
    TextId stars;
    TextId gained;
};

// Says nothing of an ordinary pet.
void announceIfRare(Game& game, const Pet& pet, const RareNoticeTexts& words);

}  // namespace brimhold::heroes
