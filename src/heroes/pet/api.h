// The requests of the dragon hall. Each stores what the server granted. And the notice of a rare
// pet, for the chat.
#pragma once

#include "data/player/item.h"
#include "data/player/personal.h"
#include "data/player/pets.h"
#include "heroes/pet/rules.h"
#include "shell/language/text_id.h"
#include "shell/net/request.h"

namespace brimhold {
class Scope;
struct Game;
}  // namespace brimhold

namespace brimhold::heroes {

struct EnhanceReply {
    struct Outcome {
        int upgrade = 0;
        double e_point = 0;
        BRIMHOLD_FIELDS(upgrade, e_point)
    };

    std::optional<Outcome> pet;
    PersonalChanges personal;
    BRIMHOLD_FIELDS(pet, personal)
};

// Of a fusion or a summon.
struct NewPetsReply {
    struct NewPet : Pet {
        bool pet_book = false;  // The first of its kind.

        void fields(Fields& f);
    };

    std::vector<NewPet> reward_pet;
    PersonalChanges personal;
    std::vector<Item> inven;  // The tickets that are left.
    std::vector<Id> usedUp;
    void fields(Fields& f);

    std::vector<Pet> pets() const { return {reward_pet.begin(), reward_pet.end()}; }
};

struct BookRewardReply {
    std::optional<PetBookEntry> pet_book;
    PersonalChanges personal;
    BRIMHOLD_FIELDS(pet_book, personal)
};

// The sentence is `who`, `stars` with the pet's class, its name, and `gained`.
struct RareNoticeTexts {
    TextId who;
    TextId stars;
    TextId gained;
};

namespace api {

void sellPets(Game& game, Scope& scope, const std::vector<Id>& up_indices, Handler<> handler);
void extendNest(Game& game, Scope& scope, Handler<> handler);
// The material is used up whether or not the attempt succeeds.
void enhancePet(Game& game, Scope& scope, Id base, Id material, Handler<EnhanceReply> handler);
void fusePets(Game& game, Scope& scope, Id first, Id second, Handler<NewPetsReply> handler);
void claimBookReward(Game& game, Scope& scope, int pet_index, Handler<BookRewardReply> handler);
void summonPets(Game& game, Scope& scope, const PetGachaSpec& offer, Draw draw,
                Handler<NewPetsReply> handler);
// Tells the other players of a rare pet that was won, and says nothing of an ordinary one.
void announceIfRare(Game& game, const Pet& pet, const RareNoticeTexts& words);

}  // namespace api
}  // namespace brimhold::heroes
