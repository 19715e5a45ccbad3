/*
 * Sends the pet requests and writes their answers into the player's data. Each request hands
 * net.send() a `store` step, which removes the pets used up, adds or updates those granted and
 * applies the changed balances, together with the caller's own handler. `brings` names the reply
 * members that the answer is expected to carry. The store steps take ids by value, since they run
 * when the answer arrives and the caller's arguments may be gone. The rare pet notice stands
 * apart: it changes no data and goes to the chat.
 */
#include "heroes/pet/api.h"

#include "data/player_data.h"
#include "shell/analytics.h"
#include "shell/chat/chat.h"
#include "shell/game.h"
#include "shell/language/texts.h"
#include "shell/net/net.h"
#include "shell/net/verdict.h"

namespace brimhold::heroes {
namespace {

constexpr int kFirstRareClass = 5;

// No price at all means that a ticket pays; a currency other than gold is reported as ruby.
std::string_view paymentName(const std::optional<Price>& money) {
    if (!money) {
        return "ticket";
    }
    return money->currency == Currency::Gold ? "gold" : "ruby";
}

// A sale of several may be answered by no more than the consent.
struct SaleReply : Verdict {
    PersonalChanges personal;

    // Offered by sellPets() as another sign of success, for an answer that carries no personal
    // changes.
    bool consents() const { return error.isSaid(); }
    void fields(Fields& f) {
        // This fields() hides the inherited one, so the verdict's own fields are read only through
        // this call.
        Verdict::fields(f);
        BRIMHOLD_EACH_FIELD(f, personal)
    }
};

void storeNewPets(PlayerData& data, const NewPetsReply& reply) {
    for (const NewPetsReply::NewPet& pet : reply.reward_pet) {
        data.pets.addPet(pet);
        // A book entry is added only where none exists. Setting a blank one over an existing entry
        // would lose its `max_yn` and `reward_yn`, and with them a reward already earned or taken.
        if (pet.pet_book && !data.pets.bookEntry(pet.pet_index)) {
            data.pets.setPetBook(PetBookEntry{.pet_index = pet.pet_index});
        }
    }
}

}  // namespace

// The pet's own fields come first, then the flag that only a newly won pet carries.
void NewPetsReply::NewPet::fields(Fields& f) {
    Pet::fields(f);
    f("pet_book", pet_book);
}

void NewPetsReply::fields(Fields& f) {
    // Without a player record, the changed balances stand in the reply itself.
    personal = f.whole();
    // Comes after the assignment above, so that a player record in the reply replaces the balances
    // read from the reply as a whole. `usedUp` is bound by hand below because its key, `delete`,
    // is a C++ keyword and cannot name a member.
    BRIMHOLD_EACH_FIELD(f, reward_pet, personal, inven)
    f("delete", usedUp);
}

void api::sellPets(Game& game, Scope& scope, const std::vector<Id>& up_indices, Handler<> handler) {
    // The server expects each key as a text.
    std::vector<std::string> keys;
    for (const Id up_index : up_indices) {
        keys.push_back(std::to_string(up_index));
    }
    const auto store = [&game, up_indices](const SaleReply& reply) {
        game.data.pets.deletePet(up_indices);
        game.data.player.personalSet(reply.personal);
    };
    const bool isSingle = up_indices.size() == 1;
    Brings<SaleReply> brings = &SaleReply::personal;
    // One pet needs the consent and the personal changes. For several, the consent is not demanded
    // separately but listed in `brings`, so that an answer holding nothing else is accepted too.
    if (!isSingle) {
        brings = {&SaleReply::personal, &SaleReply::consents};
    }
    game.net.send<SaleReply>(scope,
                             {.url = "/game/pet/sell",
                              .data = {{"up_index", toJson(keys)}},
                              .brings = std::move(brings),
                              .needsConsent = isSingle,
                              .store = store},
                             std::move(handler));
    // Stands outside the store step, so it counts the sales asked for, not those granted; the nest
    // extension below is logged only once it is stored.
    game.analytics.logEvent("PET SELL");
}

void api::extendNest(Game& game, Scope& scope, Handler<> handler) {
    const auto store = [&game](const PersonalReply& reply) {
        game.data.player.personalSet(reply.personal);
        game.analytics.logEvent("PET SLOT EXTEND");
    };
    game.net.send<PersonalReply>(scope,
                                 {.url = "/game/pet/extend_slot",
                                  .brings = &PersonalReply::personal,
                                  .needsConsent = true,
                                  .store = store},
                                 std::move(handler));
}

void api::enhancePet(Game& game, Scope& scope, Id base, Id material,
                     Handler<EnhanceReply> handler) {
    const auto store = [&game, base, material](const EnhanceReply& reply) {
        auto pet = game.data.pets.find(base);
        // Must be worked out before the stored level is changed below. With a pet at 3, a reply of
        // 4 is a success and a reply of 3 a failure; a reply without a pet also counts as a
        // failure.
        const bool success = pet && reply.pet && reply.pet->upgrade > pet->upgrade;
        game.analytics.logEvent("PET ENHANCE",
                                Json::object({{"result", success ? "success" : "fail"}}));
        if (pet && reply.pet) {
            // The level never falls, even if the reply names a lower one, while the points are
            // taken as they come, after a failure too.
            pet->upgrade = std::max(pet->upgrade, reply.pet->upgrade);
            pet->e_point = reply.pet->e_point;
            game.data.pets.setPet(*pet);
        }
        // Outside the condition above, so the material goes even if the reply holds no pet.
        game.data.pets.deletePet(std::array{material});
        game.data.player.personalSet(reply.personal);
    };
    game.net.send<EnhanceReply>(scope,
                                {.url = "/game/pet/enhance",
                                 .data = {{"base_index", base}, {"resource_index", material}},
                                 .brings = {&EnhanceReply::pet, &EnhanceReply::personal},
                                 .needsConsent = true,
                                 .store = store},
                                std::move(handler));
}

void api::fusePets(Game& game, Scope& scope, Id first, Id second, Handler<NewPetsReply> handler) {
    const auto store = [&game, first, second](const NewPetsReply& reply) {
        game.analytics.logEvent("PET COMPOSE");
        game.data.pets.deletePet(std::array{first, second});
        storeNewPets(game.data, reply);
        game.data.player.personalSet(reply.personal);
    };
    game.net.send<NewPetsReply>(scope,
                                {.url = "/game/pet/fusion",
                                 .data = {{"base_index", first}, {"resource_index", second}},
                                 .brings = &NewPetsReply::reward_pet,
                                 .store = store},
                                std::move(handler));
}

void api::claimBookReward(Game& game, Scope& scope, int pet_index,
                          Handler<BookRewardReply> handler) {
    const auto store = [&game, pet_index](const BookRewardReply& reply) {
        // An answer without a book entry is read as a granted reward for the kind that was asked
        // for.
        const PetBookEntry page =
            reply.pet_book.value_or(PetBookEntry{.pet_index = pet_index, .reward_yn = true});
        // Only the reward flag is carried over, so the rest of the stored entry, such as `max_yn`,
        // stays. A kind that the player has no entry for gets none here.
        if (auto entry = game.data.pets.bookEntry(page.pet_index)) {
            entry->reward_yn = page.reward_yn;
            game.data.pets.setPetBook(*entry);
        }
        game.data.player.personalSet(reply.personal);
    };
    game.net.send<BookRewardReply>(
        scope,
        {.url = "/game/pet/book_reward",
         .data = {{"pet_index", pet_index}},
         .brings = {&BookRewardReply::pet_book, &BookRewardReply::personal},
         .store = store},
        std::move(handler));
}

void api::summonPets(Game& game, Scope& scope, const PetGachaSpec& offer, Draw draw,
                     Handler<NewPetsReply> handler) {
    // Logged before the request is sent, with the means of payment taken from the offer and the
    // draw.
    game.analytics.logEvent("PET GACHA",
                            Json::object({{"type", paymentName(drawPrice(offer, draw))}}));
    const auto store = [&game, draw](const NewPetsReply& reply) {
        storeNewPets(game.data, reply);
        // Only a draw by ticket touches the items: `inven` sets the stacks that are left, and
        // `usedUp` removes those that are finished.
        if (draw.byTicket) {
            game.data.items.setItem(reply.inven);
            game.data.items.deleteItemIdx(reply.usedUp);
        }
        game.data.player.personalSet(reply.personal);
    };
    // A draw of one egg has its own address; any other number goes to the one for ten.
    game.net.send<NewPetsReply>(
        scope,
        {.url = draw.eggs == 1 ? "/game/pet/gacha" : "/game/pet/gachaTen",
         .data = {{"g_index", offer.g_index}, {"use_ticket", draw.byTicket ? 1 : 0}},
         .brings = &NewPetsReply::reward_pet,
         .store = store},
        std::move(handler));
}

void api::announceIfRare(Game& game, const Pet& pet, const RareNoticeTexts& words) {
    const PetSpec* kind = game.data.specs.getPetInfo(pet.pet_index);
    // Class 4 stays silent and class 5 is announced. An unknown kind is dropped here as well,
    // since its name is needed for the sentence.
    if (kind == nullptr || pet.pet_class < kFirstRareClass) {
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
