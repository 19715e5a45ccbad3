/*
 * Shows the kinds of pet in sections by class, each a header over a grid of cells whose look
 * depends on the player's book. create() builds the window and the list once; showSections()
 * empties and refills the list and keeps the scroll position. Taps go through the list: a portrait
 * opens the details, and a reward button sends a claim. The claim's answer shows the rubies
 * gained, and closing that popup calls showSections() again, so the cell takes on its new state.
 */
#include "heroes/pet/book/book_page.h"

#include <fmt/core.h>

#include "common/heroes/hero_tile.h"
#include "common/widgets/reward_popup.h"
#include "data/player_data.h"
#include "heroes/pet/api.h"
#include "heroes/pet/widgets/pet_sheet.h"
#include "shell/sound/sound.h"
#include "texts/pet_book.h"

namespace brimhold::heroes {
namespace {

namespace words = text::pet_book;

constexpr Point kGuideEnd{808, 98};
constexpr float kGuideWidth = 420;
constexpr Box kList{28, 134, 932, 610};
constexpr int kKindsInRow = 8;
constexpr Size kCellPitch{108, 126};
constexpr float kHeaderHeight = 52;
// From the top left corner of a section's cells.
constexpr Point kFirstCell{74, 54};

// What a header promises for each kind of its class.
constexpr int kRubies[kTopPetClass] = {3, 4, 5, 6, 8, 10};

// Within a header.
constexpr Point kHeaderStars{-404, 0};
constexpr float kHeaderStarPitch = 30;
constexpr Point kHeaderText{310, 0};
constexpr Point kHeaderRuby{340, 0};
constexpr Point kHeaderRubies{362, 0};

// Within a cell.
constexpr Point kCrown{36, -36};
constexpr Point kRewardButton{0, 48};
constexpr float kRewardButtonScale = 0.8F;

void addHeader(const Canvas& header, int pet_class) {
    header.image("images/layer/bar_pet_class.png");
    addClassStars(header, pet_class, kHeaderStars,
                  {.pitch = kHeaderStarPitch, .align = Align::Left});
    header.text(words::kRewardForEach, kHeaderText,
                {.size = 21, .align = Align::Right, .fill = palette::kCream});
    header.image("images/icon/icon_ruby.png", kHeaderRuby, {.scale = 0.8F});
    // Classes count from 1 and the array from 0: class 1 reads the first entry, 3, and class 6 the
    // sixth, 10. countClasses() keeps the class within the array.
    header.text(fmt::format("X {}", kRubies[pet_class - 1]), kHeaderRubies,
                {.size = 23, .bold = true, .align = Align::Left, .fill = palette::kGold});
}

// Gives the highest class in use, not the number of different ones: with kinds of classes 1 and 3
// only, the result is 3 and class 2 gets a header without cells. No kinds at all give 1, and the
// upper limit guards the lookup in kRubies.
int countClasses(const std::vector<PetSpec>& kinds) {
    const auto highest = std::ranges::max_element(kinds, {}, &PetSpec::pet_class);
    return highest == kinds.end() ? 1 : std::clamp(highest->pet_class, 1, kTopPetClass);
}

}  // namespace

void BookPage::create() {
    const Canvas window = addHallWindow(
        {.titleImage = "images/menu/title_pet_guide.png", .help = HelpTopic::PetBook});
    window.text(
        words::kGuide, kGuideEnd,
        {.size = 21, .align = Align::Right, .fill = palette::kCream, .maxWidth = kGuideWidth});
    list_ = window->add<TapList>(
        game_, TapListOptions{.area = kList, .tolerance = Size{10, 10}, .scrollBar = true});
    showSections();
}

void BookPage::showSections() {
    const std::vector<PetSpec>& kinds = game_.data.specs.getPetInfo();
    const std::vector<PetBookEntry> book = game_.data.pets.book();
    // Read before the list is emptied, so that the player comes back to the same place after a
    // claim.
    const float offset = list_->offset();
    list_->clear();

    float top = 0;
    for (int pet_class = 1; pet_class <= countClasses(kinds); ++pet_class) {
        // The group's origin is the middle of the header, hence half its height; the header's own
        // offsets are measured from there.
        addHeader(list_->content().group({kList.width() / 2, top + kHeaderHeight / 2}), pet_class);
        top += kHeaderHeight;
        int cells = 0;
        for (const PetSpec& kind : kinds) {
            if (kind.pet_class == pet_class) {
                // Cells fill from left to right: the ninth kind, with `cells` at 8, falls in row
                // 1, column 0, which is 126 below the first.
                const int row = cells / kKindsInRow;
                const Point at{cells % kKindsInRow * kCellPitch.width,
                               top + row * kCellPitch.height};
                addCell(
                    list_->content().group(kFirstCell + at, fmt::format("kind_{}", kind.pet_index)),
                    kind, bookState(book, kind.pet_index));
                ++cells;
            }
        }
        // Rounds up: 8 kinds take (8 + 7) / 8 = 1 row, 9 take 2, and none take 0, so the next
        // header then follows directly.
        const int rows = (cells + kKindsInRow - 1) / kKindsInRow;
        top += rows * kCellPitch.height;
    }
    // The new length is set before the old offset is restored, so that the scrolling is measured
    // against the refilled list.
    list_->view()->setContentLength(top);
    list_->scrollTo(offset);
}

void BookPage::addCell(const Canvas& cell, const PetSpec& kind, BookState state) {
    cell.image("images/icon/box_hero.png");
    // Returns before the portrait is made, so an undiscovered kind neither shows its picture nor
    // reacts to a tap.
    if (state == BookState::Undiscovered) {
        cell.image("images/icon/box_black.png");
        cell.image("images/icon/question_mark.png");
        return;
    }
    const auto portrait = addPortrait(cell, kind.img, {}, {.name = "portrait"});
    // The handler refers to the spec row itself, which has to stay in place while the cell exists.
    list_->onTap(portrait, "select", [this, portrait, &kind] {
        pop(portrait, 1.2F, 1);
        showDetails(kind);
    });
    if (state == BookState::Owned) {
        // Added after the portrait and so drawn over it; the tap registered above still opens the
        // details.
        cell.image("images/icon/box_black.png");
    } else if (state == BookState::RewardOpen) {
        addRewardButton(cell, kind.pet_index);
    } else {
        cell.image("images/icon/icon_crown.png", kCrown);
    }
}

void BookPage::addRewardButton(const Canvas& cell, int pet_index) {
    const auto button = cell.labelledButton(
        {.face = "button_94x43_yellow", .text = words::kReward, .size = 24}, kRewardButton);
    button->name = "reward";
    button->setScale(kRewardButtonScale);
    list_->onTap(button, "Menu_o", [this, button, pet_index] {
        // Ends at the button's resting scale of 0.8, not at 1 as for the portrait; otherwise the
        // button would stay enlarged after a tap.
        pop(button, 1, kRewardButtonScale);
        claim(pet_index);
    });
}

void BookPage::pop(const Handle<Node>& node, float from, float to) {
    // Without this, a second tap within the 300 ms would leave two tweens setting the scale of the
    // same node.
    scope().cancelTweens(node);
    node->setScale(from);
    scope().tween(node, {.scale = to, .time = 300, .ease = Ease::OutBack});
}

// Every kind is shown at its best, however far the player's own pets have come.
void BookPage::showDetails(const PetSpec& kind) {
    // Made up for the popup alone; it is not one of the player's pets and is not stored.
    const Pet best{.pet_index = kind.pet_index, .pet_lv = kTopPetLevel, .upgrade = kTopPetUpgrade};
    openPetPopup(game_, best,
                 {.title = words::kDetails,
                  .sheet = {.skillLabel = words::kSkill,
                            .attackLabel = words::kAttack,
                            .upgradeGap = " ",
                            .skillView = PetSkillView::Preview},
                  .closeLabel = words::kOk,
                  .dim = 0.5F});
}

void BookPage::claim(int pet_index) {
    // The balance is noted when the claim is sent, and the popup shows the difference: 100 before
    // and 105 after give 5. This relies on the request's store step having set the new balance
    // before this handler runs. It is the amount actually received, not the one promised in the
    // header.
    api::claimBookReward(
        game_, scope(), pet_index, [this, before = std::int64_t{game_.data.player->p_ruby}] {
            game_.sound.ePlay("Reward");
            openRewardPopup(game_,
                            {.title = words::kRewardTitle,
                             .rewards = {{RewardType::Ruby, game_.data.player->p_ruby - before}},
                             .onClose = [this] { showSections(); }});
        });
}

}  // namespace brimhold::heroes
