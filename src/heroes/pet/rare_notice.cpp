/*
 * Sends one chat notice that carries the pet's index, class and name beside a sentence built from
 * the caller's words. An ordinary pet returns before anything is sent.
 */
#include "heroes/pet/rare_notice.h"

#include "data/player_data.h"
#include "heroes/pet/rules.h"
#include "shell/chat/chat.h"
#include "shell/game.h"
#include "shell/language/texts.h"

namespace brimhold::heroes {

void announceIfRare(Game& game, const Pet& pet, const RareNoticeTexts& words) {
    const PetSpec* kind = game.data.specs.getPetInfo(pet.pet_index);
    // An index without a spec ends here too, since the sentence and the notice both need its name.
    if (kind == nullptr || !isRare(pet)) {
        return;
    }
    const Texts& texts = game.texts;
    game.chat.send(PetNotice{.recallType = pet.pet_index,
                             .msg = texts(words.who) + texts(words.stars, pet.pet_class) +
                                    kind->pet_name + texts(words.gained),
                             .pet_class = pet.pet_class,
                             .pet_name = kind->pet_name});
}

}  // namespace brimhold::heroes
