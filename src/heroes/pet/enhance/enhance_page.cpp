/*
 * Leads an enhancement from the choice of two pets to its outcome, with `base_` and `material_`
 * holding the choice. While there is no base, a tap in the grid offers one through a popup; after
 * that, taps pick the material. The panel's button then leads through confirm(), send() and
 * reveal() to showOutcome(), which reads the base again from the player's data. showPets() draws
 * panel and grid from the two members, so both widgets must exist before it is first called.
 */
#include "heroes/pet/enhance/enhance_page.h"

#include "common/flows/offer_shop.h"
#include "core/text/text.h"
#include "data/player_data.h"
#include "heroes/pet/api.h"
#include "heroes/pet/enhance/enhance_show.h"
#include "heroes/pet/widgets/pet_sheet.h"
#include "shell/language/texts.h"
#include "shell/navigation/back_key.h"
#include "shell/navigation/navigation.h"
#include "shell/popups/popups.h"
#include "texts/pet_upgrade.h"

namespace brimhold::heroes {
namespace {

namespace words = text::pet_upgrade;

}  // namespace

void EnhancePage::create() {
    const Canvas window =
        addHallPanel("images/menu/title_inforce.png", HelpTopic::PetUpgrade, [this] { close(); });
    panel_ = window->add<EnhancePanel>(
        game_, [this] { takeBack(); }, [this] { confirm(); });
    grid_ = window->add<PetGrid>(
        game_, PetGridOptions{.extension = {words::kAskLargerNest, words::kTooFewRubies},
                              .byGrade = PetOrder::ClassKindLevel,
                              .byLevel = PetOrder::LevelClassKind,
                              .onTap = [this](const Pet& pet) { tapped(pet); },
                              .onSort = [this] { showPets(); },
                              .onExtended = [this] { showPets(); }});
    base_ = game_.data.pets.find(route_.up_index);
    showPets();
    // An index of 0 means that no pet was named. Otherwise the page was opened for a certain pet,
    // and the back key leads to the nest.
    if (route_.up_index != 0) {
        game_.backKey.leaveBy(view(), [this] { returnToNest(); });
    }
}

// The base leaves the grid, while the material stays in it.
void EnhancePage::showPets() {
    panel_->show(base_, material_);
    std::vector<Pet> pets = game_.data.pets.all();
    std::erase_if(pets,
                  [this](const Pet& pet) { return base_ && pet.up_index == base_->up_index; });
    // Sorted on each call, as the order belongs to the grid and a change of it comes back here
    // through `onSort`.
    sortPets(pets, grid_->order());
    grid_->show(pets);
    grid_->highlight(material_ ? material_->up_index : 0);
}

void EnhancePage::tapped(const Pet& pet) {
    if (!base_) {
        offerAsBase(pet);
        return;
    }
    grid_->highlight(pet.up_index);
    if (isProtected(game_.data, pet)) {
        game_.popups.notice(words::kProtected);
        return;
    }
    // A further tap simply replaces the material; a protected pet never gets this far, and the
    // earlier choice stays.
    material_ = pet;
    panel_->show(base_, material_);
}

void EnhancePage::offerAsBase(const Pet& pet) {
    // The top level rules a pet out as a base only; tapped() makes no such check for a material.
    if (pet.upgrade >= kTopPetUpgrade) {
        game_.popups.notice(words::kFullyEnhanced);
        return;
    }
    // Keeps a copy of the pet, because the choice is made in the popup, after the tap has been
    // dealt with. Until then `base_` stays empty.
    const auto choose = [this, pet] {
        base_ = pet;
        showPets();
    };
    openPetPopup(game_, pet,
                 {.title = words::kDetails,
                  .sheet = {.skillLabel = words::kSkill, .attackLabel = words::kAttack},
                  .closeLabel = words::kCancel,
                  .chooseLabel = words::kChoose,
                  .onChoose = choose});
}

// Either slot gives back the latest choice.
void EnhancePage::takeBack() {
    // Taking back the material changes only the panel and the highlight, for that pet never left
    // the grid. Taking back the base needs showPets(), which lists it again.
    if (material_) {
        material_.reset();
        grid_->highlight(0);
        panel_->show(base_, material_);
    } else {
        base_.reset();
        showPets();
    }
}

void EnhancePage::confirm() {
    // With either slot empty there is nothing to price, and the dereferences below would not be
    // valid.
    if (!base_ || !material_) {
        return;
    }
    const int price = enhancementTerms(game_.data.specs.getPetEnhance(), *base_, *material_).price;
    // A material that has itself been enhanced, from level 1 on, gets a question of its own.
    std::vector<std::string> question = material_->upgrade > 0
                                            ? game_.texts.list(words::kAskUseEnhancedPet)
                                            : game_.texts.list(words::kAskUsePet);
    // The price belongs in the last line of the question, so both texts need at least one line,
    // with the place for the number in the last.
    question.back() = fillText(question.back(), numberFormat(price));
    // The pets and the price are copied, so a yes applies to exactly what was asked, whatever the
    // slots hold by then.
    game_.popups.confirm(scope(), question,
                         [this, base = *base_, material = material_->up_index, price] {
                             send(base, material, price);
                         });
}

void EnhancePage::send(const Pet& base, Id material, int price) {
    panel_->removePointsLine();
    grid_->highlight(0);
    if (game_.data.player->p_gold <= price) {
        offerShop(game_, scope(), ShopTab::Gold, words::kTooLittleGold);
        return;
    }
    api::enhancePet(game_, scope(), base.up_index, material,
                    [this, base](const EnhanceReply& reply) {
                        // Compares with the copy from before the request, since the store step may
                        // already have raised the player's own pet. An answer without a pet is
                        // shown as a failure.
                        reveal(base, reply.pet && reply.pet->upgrade > base.upgrade);
                    });
}

void EnhancePage::reveal(const Pet& base, bool success) {
    panel_->removeButton();
    showTopBar(false);
    // The show works with the material's tile in the panel, so `material_` is cleared only in
    // showOutcome() and not before. The callbacks come later and are therefore bound to the page's
    // scope.
    playEnhanceShow(
        canvas(),
        {.success = success,
         .upgrade = base.upgrade,
         .material = panel_->materialTile(),
         .onOutcome = scope().guard([this, up_index = base.up_index] { showOutcome(up_index); }),
         .onEnd = scope().guard([this] { showTopBar(true); })});
}

// The base stays for another attempt, unless it has reached the top.
void EnhancePage::showOutcome(Id up_index) {
    material_.reset();
    // `base_` still holds the pet as it was before the attempt; the new level and points are in
    // the player's data.
    base_ = game_.data.pets.find(up_index);
    if (base_ && base_->upgrade >= kTopPetUpgrade) {
        base_.reset();
    }
    showPets();
    // Comes after showPets(), which draws the panel anew.
    if (base_) {
        panel_->markAttemptOver();
    }
}

void EnhancePage::close() {
    // Clears the marks of all pets first and then puts the base back as it was held here, since
    // the grid left it out. In the reverse order its mark would be lost too.
    game_.data.pets.clearNewMarks();
    if (base_) {
        game_.data.pets.setPet(*base_);  // Only the listed pets have been seen.
    }
    if (route_.up_index != 0) {
        returnToNest();
    } else {
        game_.navigation.hideOver(kPetCloseTime);
    }
}

}  // namespace brimhold::heroes
