/*
 * Lets the player choose two pets and pay gold to fuse them into a new one. Two lists carry the
 * state: place() moves a pet into chosen_ and narrows listed_ to its possible partners, and
 * showPets() redraws slots, price, button and grid from both. From the button the path runs
 * through confirm(), send(), reveal() and present(), which calls startAnew() to empty the choice
 * and read the player's pets again.
 */
#include "heroes/pet/fusion/fusion_page.h"

#include "common/flows/offer_shop.h"
#include "data/player_data.h"
#include "heroes/pet/api.h"
#include "heroes/pet/fusion/fusion_show.h"
#include "heroes/pet/widgets/pet_sheet.h"
#include "shell/language/texts.h"
#include "shell/navigation/back_key.h"
#include "shell/popups/popups.h"
#include "shell/sound/sound.h"
#include "texts/pet_compose.h"

namespace brimhold::heroes {
namespace {

namespace words = text::pet_compose;

constexpr Point kCircle{236, 282};
// Taken from the circle for the first slot and added for the second, which puts them at x 126 and
// 346.
constexpr Point kSlotShift{110, 0};
constexpr Point kPriceBox{136, 458};
constexpr Point kButton{336, 458};
constexpr Point kGuide{236, 552};
constexpr Size kGuideSize{364, 100};

}  // namespace

void FusionPage::create() {
    Action close;
    // An up_index of 0 means that no pet was chosen beforehand. Otherwise both the window's close
    // action and the back key lead to the nest.
    if (route_.up_index != 0) {
        close = [this] { returnToNest(); };
        game_.backKey.leaveBy(view(), close);
    }
    const Canvas window =
        addHallPanel("images/menu/title_composite.png", HelpTopic::PetCompose, close);
    addPanel(window);
    grid_ = window->add<PetGrid>(
        game_, PetGridOptions{.extension = {words::kAskLargerNest, words::kTooFewRubies},
                              .onTap = [this](const Pet& pet) { tapped(pet); },
                              .onSort = [this] { sortListed(); },
                              .onExtended = [this] { showPets(); }});
    // The slots, the price, the button and the grid must exist by now, because place() and
    // showPets() write to them.
    listed_ = game_.data.pets.all();
    sortPets(listed_, PetOrder::ClassKindLevel);
    // This pet skips the checks of chooseFirst(). The nest makes them before it opens this route:
    // it tests growth and protection, and has no fuse button for the top class. If the pet isn't
    // found, the page starts with an empty choice.
    if (const auto first = game_.data.pets.find(route_.up_index)) {
        place(*first);
    } else {
        showPets();
    }
}

void FusionPage::addPanel(const Canvas& window) {
    window.image("images/layer/frame_icon_composite.png", kCircle);
    window.image("images/icon/icon_pet_plus.png", kCircle);
    const auto addSlot = [&](Point at, std::string name) {
        return window->add<PetSlot>(game_, at,
                                    PetSlotOptions{.hint = {words::kPetHint, words::kChooseHint},
                                                   .onTap = [this] { takeBack(); },
                                                   .name = std::move(name)});
    };
    // The order counts: a slot shows the chosen pet of the same index, and reveal() hands the
    // first slot's tile over as the left one.
    slots_ = {addSlot(kCircle - kSlotShift, "first_slot"),
              addSlot(kCircle + kSlotShift, "second_slot")};

    price_ = addPriceBox(window, kPriceBox, words::kPrice);
    button_ = window.labelledButton({.text = words::kFuse}, kButton, [this] { confirm(); },
                                    {.name = "fuse"});
    window.image("images/layer/box_fusion_guide.png", kGuide);
    limitHeight(
        *window.text(
            words::kGuide, kGuide,
            {.size = 22, .fill = palette::kCream, .width = kGuideSize.width, .fixedAlign = true}),
        kGuideSize.height);
}

// The chosen ones in the slots, the others in the grid.
void FusionPage::showPets() {
    // A slot beyond the chosen pets gets a null pointer. With one pet chosen, the first slot shows
    // it and the second gets null.
    for (std::size_t index = 0; index < slots_.size(); ++index) {
        slots_[index]->show(index < chosen_.size() ? &chosen_[index] : nullptr);
    }
    // price() reads the last chosen pet, so it must not be called while chosen_ is empty. Here it
    // is called only once both are chosen.
    const bool complete = chosen_.size() == slots_.size();
    price_->setText(complete ? std::to_string(price()) : "");
    button_->visible = complete;
    grid_->show(listed_);
}

void FusionPage::startAnew() {
    // The list must be read anew, because place() has erased the pets that didn't fit and keeps no
    // copy of them.
    chosen_.clear();
    listed_ = game_.data.pets.all();
    sortListed();
}

void FusionPage::sortListed() {
    sortPets(listed_, grid_->order());
    showPets();
}

void FusionPage::tapped(const Pet& pet) {
    // The first pet goes through a popup with its details and is checked after the player's
    // decision there. A second pet is placed at once, since the grid then lists only possible
    // partners and protection alone is left to test.
    if (chosen_.empty()) {
        openPetPopup(game_, pet,
                     {.title = words::kDetails,
                      .sheet = {.skillLabel = words::kSkill, .attackLabel = words::kAttack},
                      .closeLabel = words::kCancel,
                      .chooseLabel = words::kChoose,
                      .onChoose = [this, pet] { chooseFirst(pet); }});
    } else if (chosen_.size() == slots_.size()) {
        game_.popups.notice(words::kBothChosen);
    } else if (isProtected(game_.data, pet)) {
        game_.popups.notice(words::kSecondProtected);
    } else {
        place(pet);
    }
}

void FusionPage::chooseFirst(const Pet& pet) {
    // Growth and class are tested for the first pet only. For the second, areFusionPartners() has
    // already decided what is listed.
    if (!isFullyGrown(pet)) {
        game_.popups.notice(words::kNotFullyGrown);
    } else if (pet.pet_class >= kTopPetClass) {
        game_.popups.notice(words::kTopClass);
    } else if (isProtected(game_.data, pet)) {
        game_.popups.notice(words::kFirstProtected);
    } else {
        place(pet);
    }
}

void FusionPage::place(const Pet& pet) {
    chosen_.push_back(pet);
    // Takes out the pet itself as well as those that can't join it. If 3 of 8 listed pets are
    // partners, 3 remain. Placing the second pet narrows the list once more.
    std::erase_if(listed_, [&](const Pet& other) {
        return other.up_index == pet.up_index || !areFusionPartners(pet, other);
    });
    showPets();
}

// Either slot gives back the pet that was placed last.
void FusionPage::takeBack() {
    // Needs at least one chosen pet. A second pet goes to the end of the list and stays there
    // until the next sorting. After the first, startAnew() replaces the whole list.
    listed_.push_back(chosen_.back());
    chosen_.pop_back();
    if (chosen_.empty()) {
        startAnew();
    } else {
        showPets();
    }
}

// It is that of the second pet's kind.
int FusionPage::price() const {
    const PetSpec* kind = game_.data.specs.getPetInfo(chosen_.back().pet_index);
    // A kind without a spec counts as 0.
    return kind != nullptr ? kind->fusion_price : 0;
}

void FusionPage::confirm() {
    const std::vector question{game_.texts(words::kReallyFuse),
                               game_.texts(words::kFusionPrice, price())};
    game_.popups.confirm(scope(), question, [this] { send(); });
}

void FusionPage::send() {
    // Nothing has been sent yet, and the two pets stay in their slots while the shop is offered.
    if (game_.data.player->p_gold <= price()) {
        offerShop(game_, scope(), ShopTab::Gold, words::kTooLittleGold);
        return;
    }
    game_.sound.ePlay("compose");
    api::fusePets(game_, scope(), chosen_.front().up_index, chosen_.back().up_index,
                  [this](const NewPetsReply& reply) {
                      // Without a reward pet there is nothing to reveal, so the page goes straight
                      // back to an empty choice.
                      reply.reward_pet.empty() ? startAnew() : reveal(reply.reward_pet.front());
                  });
}

void FusionPage::reveal(const Pet& newPet) {
    price_->setText("");
    showTopBar(false);
    // The show moves and fades the slots' own tiles, so the slots have to be filled again
    // afterwards, which present() does through startAnew(). The action captures this and is kept
    // by the show, hence the guard of the page's scope.
    playFusionShow(canvas(), {.center = kCircle,
                              .left = slots_[0]->tile(),
                              .right = slots_[1]->tile(),
                              .onEnd = scope().guard([this, newPet] { present(newPet); })});
}

void FusionPage::present(const Pet& newPet) {
    showTopBar(true);
    api::announceIfRare(game_, newPet, {words::kWho, words::kStars, words::kGained});
    // Before the popup, so that the slots behind it no longer hold the two used pets.
    startAnew();
    openNewPetPopup(canvas(), newPet, {.gained = words::kGained, .closeLabel = words::kOk});
}

}  // namespace brimhold::heroes
