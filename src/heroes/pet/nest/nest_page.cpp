/*
 * Lists the player's pets and leads to enhancing, fusing and selling them. showPets() brings the
 * page back to a known state: it reads and sorts the pets, ends the marking and shows the first
 * one. tapped() serves two modes, told apart by marking_: it either shows a pet in detail or
 * toggles its mark. The sale of one pet and that of the marked ones meet in offerSale(), which
 * asks, sends and then calls showPets().
 */
#include "heroes/pet/nest/nest_page.h"

#include "data/player_data.h"
#include "heroes/pet/api.h"
#include "heroes/pet/widgets/pet_sheet.h"
#include "shell/language/texts.h"
#include "shell/navigation/navigation.h"
#include "shell/popups/popups.h"
#include "shell/routes/heroes.h"
#include "texts/pet_inven.h"

namespace brimhold::heroes {
namespace {

namespace words = text::pet_inven;

constexpr float kGridHeight = 420;
constexpr Point kSaleButtons{672, 603};
constexpr Point kSaleButtonShift{76, 0};
constexpr Point kDetail{236, 398};

// Within the detail panel.
constexpr Point kSilhouette{0, -70};
constexpr Point kNoPet{0, 70};
constexpr float kNoPetWidth = 380;
constexpr Point kExperience{0, 39};
constexpr float kActionsY = 194;
constexpr float kActionPitch = 120;
constexpr Color kPaleYellow = Color::hex(0xfff2b0);

void addExperience(const Canvas& detail, const Pet& pet) {
    const PetExperience experience = experienceOf(pet);
    detail.image("images/icon/bg_bar_pet_exp.png", kExperience);
    // The bar's picture is full length and is cut to a share: 45 percent becomes 0.45.
    detail.image("images/icon/bar_pet_exp.png", kExperience)->wipe = {Wipe::Kind::Linear,
                                                                      experience.percent / 100.0F};
    detail.text(experience.text, kExperience,
                {.size = 18, .bold = true, .outline = 2, .name = "experience"});
}

}  // namespace

void NestPage::create() {
    const Canvas window = addHallPanel("images/menu/title_nest.png", HelpTopic::PetNest);
    const auto sort = [this] {
        // showPets() sorts by order_ and doesn't ask the grid, so the new order must be stored
        // first. Sorting also ends the marking, as showPets() does.
        order_ = grid_->order();
        showPets();
    };
    detail_ = window.group(kDetail, "pet_detail");
    grid_ = window->add<PetGrid>(
        game_, PetGridOptions{.height = kGridHeight,
                              .extension = {words::kAskLargerNest, words::kTooFewRubies,
                                            ExtensionPricing::WholeRows},
                              .onTap = [this](const Pet& pet) { tapped(pet); },
                              .onSort = sort,
                              .onExtended = [this] { showPets(); }});
    saleButtons_ = window.group(kSaleButtons);
    // Comes last, because it fills the detail, the grid and the sale buttons made above.
    showPets();
}

void NestPage::showPets() {
    std::vector<Pet> pets = game_.data.pets.all();
    sortPets(pets, order_);
    // Must come before tapped() below, which would toggle a mark on the first pet instead of
    // showing it if marking_ were still set.
    setMarking(false);
    grid_->show(pets);
    if (!pets.empty()) {
        tapped(pets.front());
        return;
    }
    detail_->removeChildren();
    detail_.image("images/layer/image_silhouette_pet.png", kSilhouette);
    detail_.text(words::kNoPet, kNoPet, {.size = 26, .fill = kPaleYellow, .maxWidth = kNoPetWidth});
}

void NestPage::tapped(const Pet& pet) {
    if (marking_) {
        grid_->toggleMark(pet.up_index);
    } else {
        grid_->highlight(pet.up_index);
        showDetail(pet);
    }
}

void NestPage::showDetail(const Pet& pet) {
    detail_->removeChildren();
    drawPetSheet(detail_, canvas(), pet,
                 {.skillLabel = words::kSkill, .attackLabel = words::kAttack, .upgradeGap = " "});
    addExperience(detail_, pet);
    addActions(pet);
}

void NestPage::addActions(const Pet& pet) {
    std::vector<Handle<Node>> row;
    const auto add = [&](const char* face, TextId label, const char* name, Action action) {
        // All buttons start at x 0. Their places are set below, when it is known how many there
        // are.
        row.emplace_back(detail_.labelledButton({.face = face, .text = label}, {0, kActionsY},
                                                std::move(action), {.name = name}));
    };
    if (pet.upgrade < kTopPetUpgrade) {
        // The pet is captured by value, as the action runs long after the reference passed in may
        // have ended.
        add("button_94x43_green", words::kEnhance, "enhance", [this, pet] {
            game_.navigation.openOverlay(route::PetUpgrade{pet.up_index}, fade(kPetFadeTime));
        });
    }
    if (pet.pet_class < kTopPetClass) {
        add("button_94x43_green", words::kFuse, "fuse", [this, pet] { fuse(pet); });
    }
    add("button_94x43_orange", words::kSell, "sell", [this, pet] { offerSale({pet}); });

    // Centres the row around 0: three buttons stand at -120, 0 and 120, two at -60 and 60, and a
    // single one at 0.
    float x = -kActionPitch * (row.size() - 1) / 2;
    for (const Handle<Node>& button : row) {
        button->x = x;
        x += kActionPitch;
    }
}

void NestPage::setMarking(bool marking) {
    marking_ = marking;
    // The buttons of both modes share this group, so the old ones go before the new ones are
    // drawn.
    saleButtons_->removeChildren();
    if (!marking) {
        saleButtons_.imageButton("images/button/select_sell_btn01.png", {},
                                 [this] { setMarking(true); });
        return;
    }
    // Drops the highlight of the pet shown in detail, with 0 standing for no pet.
    grid_->highlight(0);
    saleButtons_.labelledButton({.face = "button_127x43_orange", .text = words::kSell, .size = 24},
                                kSaleButtonShift * -1, [this] { sellMarked(); },
                                {.name = "sell_marked"});
    // Leaves by showPets() and not by setMarking(false) alone, so that the grid is filled again
    // and a pet is highlighted.
    saleButtons_.imageButton("images/button/button_cancel.png", kSaleButtonShift,
                             [this] { showPets(); }, {.name = "stop_marking"});
}

void NestPage::fuse(const Pet& pet) {
    // The fusion page places the pet from its route without testing it, so these checks have to be
    // made here. The top class needs none, because addActions() gives it no fuse button.
    if (!isFullyGrown(pet)) {
        game_.popups.notice(words::kNotFullyGrown);
    } else if (isProtected(game_.data, pet)) {
        game_.popups.notice(words::kProtectedFromFusion);
    } else {
        game_.navigation.openOverlay(route::PetCompose{pet.up_index}, fade(kPetFadeTime));
    }
}

void NestPage::sellMarked() {
    std::vector<Pet> pets = grid_->marked();
    // A total of 0 is taken to mean that nothing is marked, so no question is asked.
    if (salePrice(game_.data.specs, pets) == 0) {
        game_.popups.notice(words::kNothingMarked);
        return;
    }
    std::ranges::reverse(pets);
    offerSale(pets);
}

void NestPage::offerSale(const std::vector<Pet>& pets) {
    std::vector<Id> up_indices;
    for (const Pet& pet : pets) {
        // One protected pet stops the whole sale: with five marked and one of them protected, none
        // is sold and no question appears.
        if (isProtected(game_.data, pet)) {
            game_.popups.notice(words::kProtectedFromSale);
            return;
        }
        up_indices.push_back(pet.up_index);
    }
    std::vector question{
        game_.texts(words::kReallySell),
        game_.texts(words::kSalePrice) + std::to_string(salePrice(game_.data.specs, pets))};
    // A single enhanced pet is enough for the warning, which goes first and makes the question
    // three lines instead of two.
    if (std::ranges::any_of(pets, [](const Pet& pet) { return pet.upgrade > 0; })) {
        question.insert(question.begin(), game_.texts(words::kSellsEnhanced));
    }
    // The ids are copied into the action, since it runs after this function has returned. Once the
    // sale is done, showPets() reads the remaining pets and ends the marking.
    game_.popups.confirm(scope(), question, [this, up_indices] {
        api::sellPets(game_, scope(), up_indices, [this] { showPets(); });
    });
}

}  // namespace brimhold::heroes
