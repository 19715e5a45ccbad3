/*
 * Shows the player's pets as a grid of cards, with the skill of the highlighted one and a button
 * to take or release it. The popup sorts its own list of pets once, and the cells, the taps and
 * highlight() all use positions in that list. Highlighting changes no choice: only use() sets
 * petInUse_, and it then closes the popup. Closing reports whatever petInUse_ holds, so cancelling
 * reports the pet that was in use before.
 */
#include "formation/pets/pet_chooser.h"

#include <fmt/format.h>

#include "common/heroes/pet_card.h"
#include "common/heroes/pet_skill_text.h"
#include "common/widgets/tap_list.h"
#include "data/player_data.h"
#include "formation/rules/party_rules.h"
#include "shell/language/texts.h"
#include "shell/popups/modal.h"
#include "texts/lib_battle_position.h"

namespace brimhold::formation {
namespace {

namespace words = text::lib_battle_position;

constexpr Point kTitle{0, -256};
constexpr Box kGrid = Box::around({0, -92}, {385, 260});
constexpr Size kCardPitch{130, 130};
constexpr int kColumns = 3;
// Turns the gold edge of a box to steel, so that it does not pass for the frame of the pet in use.
constexpr Color kSteelTint{0.42, 0.5, 1};
constexpr Size kTapTravel{10, 10};
constexpr Point kInUseTick{37, 9};  // From the middle of a card.
constexpr float kInUseTickScale = 0.6F;
constexpr Point kSkillCaption{0, 62};
constexpr Point kSkillIcon{-158, 142};
constexpr Point kSkillTitle{-106, 98};
constexpr Point kSkillDescription{-106, 114};
constexpr Size kDescriptionSize{300, 100};
constexpr Point kChooseButton{-80, 250};
constexpr Point kCancelButton{80, 250};

class PetChooser : public Modal {
public:
    PetChooser(Game& game, Id petInUse, std::function<void(Id)> whenClosed)
        : Modal(game,
                {.frame = "images/layer/popup_have_skill.png", .dim = 0.5F, .name = "pet_chooser"}),
          pets_(game.data.pets.all()),
          petInUse_(petInUse) {
        // petInUse_ is read when the popup closes, not now, so that a choice made by use() is the
        // one reported.
        onClose = [this, whenClosed = std::move(whenClosed)] { whenClosed(petInUse_); };
        // This puts the pet in use at index 0, so the popup opens with that one highlighted. With
        // none in use, the first of the best class is.
        sortForChooser(pets_, petInUse_);

        window().text(words::kTitle, kTitle, {.size = 20, .bold = true, .fill = palette::kCream});
        window().text(words::kSkill, kSkillCaption,
                      {.size = 20, .bold = true, .fill = palette::kGoldGradient});
        window().labelledButton({.face = "button_127x43_orange", .text = words::kCancel},
                                kCancelButton, closer(), {.name = "cancel"});
        // A group of its own, so that highlight() can clear the skill and the button without
        // touching the grid. It must exist before the first highlight().
        details_ = window().group();
        addGrid();
        // highlight() reads pets_ without checking the index, so an empty list must not get there.
        if (!pets_.empty()) {
            highlight(0);
        }
    }

private:
    void addGrid() {
        grid_ = window()->add<TapList>(game_, TapListOptions{.area = kGrid,
                                                             .pitch = kCardPitch,
                                                             .lanes = kColumns,
                                                             .tolerance = kTapTravel,
                                                             .scrollBar = true,
                                                             .name = "pets"});
        for (int index = 0; index < std::ssize(pets_); ++index) {
            const bool inUse = pets_[index].up_index == petInUse_;
            const Canvas card = petImgMake(grid_->addCell(), pets_[index], {},
                                           {.box = "images/icon/box_take_item.png",
                                            .boxTint = inUse ? kWhite : kSteelTint,
                                            .inUse = inUse});
            if (inUse) {
                card.image("images/icon/check.png", kInUseTick,
                           {.scale = kInUseTickScale, .name = "in_use"});
            }
            // The tap keeps only the index. From here on pets_ must not be sorted again or
            // shortened, or a card would highlight another pet.
            grid_->onTap(card, [this, index] { highlight(index); });
        }
        // One frame serves the whole grid. It needs the grid's content as its parent because
        // highlight() places it by the centers of the cells.
        frame_ = grid_->content().image("images/icon/frame_select.png");
    }

    void highlight(int index) {
        const Pet& pet = pets_[index];
        frame_->setPosition(grid_->cellCenter(index));
        // Without this, the skill and button of the pet highlighted before would stay beneath the
        // new ones.
        details_->removeChildren();
        addSkill(pet);
        // The button depends on the pet in use, not on the one highlighted last. Releasing passes
        // 0, which stands for no pet, and so takes the same way as choosing.
        if (pet.up_index == petInUse_) {
            details_.labelledButton({.text = words::kRelease}, kChooseButton, [this] { use(0); },
                                    {.name = "release"});
        } else {
            details_.labelledButton({.text = words::kWear}, kChooseButton,
                                    [this, chosen = pet.up_index] { use(chosen); },
                                    {.name = "wear"});
        }
    }

    // A pet's skill has the pet's level.
    void addSkill(const Pet& pet) {
        const Specs& specs = game_.data.specs;
        const PetSpec* kind = specs.getPetInfo(pet.pet_index);
        const PetSkillSpec* skill =
            kind != nullptr ? specs.getPetSkill(pet.pet_lv, kind->skill1) : nullptr;
        // An unknown kind also leaves skill null, so this one test covers both lookups, and kind
        // can be used freely below. The pet then shows no skill, but highlight() still adds its
        // button.
        if (skill == nullptr) {
            return;
        }
        std::string title = fmt::format("{} Lv.{}", skill->skill_name, skill->skill_level);
        // A skill of level 3 on a pet with upgrade 2 reads "Lv.3 (+2)" after its name; upgrade 0
        // adds nothing.
        if (pet.upgrade != 0) {
            title += fmt::format(" (+{})", pet.upgrade);
        }
        details_.serverImage(fmt::format("skill_{}.png", skill->skill_img), kSkillIcon);
        details_.text(title, kSkillTitle,
                      {.size = 20,
                       .bold = true,
                       .align = Align::Left,
                       .fill = palette::kGold,
                       .maxWidth = kDescriptionSize.width,
                       .name = "skill_title"});
        // English is drawn smaller than other languages, which this text is too small for.
        details_.text(string_change(specs, {.skill = kind->skill1, .lv = pet.pet_lv}, pet.upgrade),
                      kSkillDescription,
                      {.size = 16 / game_.texts.scale(),
                       .align = Align::Left,
                       .fill = palette::kCream,
                       .width = kDescriptionSize.width,
                       .height = kDescriptionSize.height,
                       .fromTop = true});
    }

    // The id has to be set before close(), since the closing handler reports it.
    void use(Id up_index) {
        petInUse_ = up_index;
        close();
    }

    std::vector<Pet> pets_;
    Id petInUse_;
    Handle<TapList> grid_;
    Handle<Image> frame_;
    Canvas details_;
};

}  // namespace

void petPositionfcn(Game& game, Id petInUse, std::function<void(Id)> onClose) {
    openPopup<PetChooser>(game, petInUse, std::move(onClose));
}

}  // namespace brimhold::formation
