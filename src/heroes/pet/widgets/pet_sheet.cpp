/*
 * Draws a pet at full size from two sources: the Pet gives level and upgrade, and the PetSpec
 * found by its pet_index gives picture, name, skill and the basis of the attack. drawPetSheet puts
 * them together on the caller's canvas, and openPetPopup wraps that same sheet in a modal with one
 * or two buttons. openNewPetPopup has a layout of its own and shares the figure and the stars with
 * the sheet. Where the specs lack the pet_index, the parts that need them are left out.
 */
#include "heroes/pet/widgets/pet_sheet.h"

#include <fmt/core.h>

#include "common/heroes/hero_tile.h"
#include "common/widgets/twinkles.h"
#include "data/player_data.h"
#include "heroes/pet/rules.h"

namespace brimhold::heroes {
namespace {

// The pictures leave this much room below the feet.
constexpr Point kFigureMargin{0, 51};
// For classes from kTopPetClass up. It is only an upper limit, since kWidestFigure can shrink a
// picture further.
constexpr float kTopClassScale = 0.8F;
// A great dragon would spread its wings beyond the panel.
constexpr float kWidestFigure = 424;

constexpr Point kStars{0, -238};
// Keeps two golden stars apart.
constexpr float kStarPitch = 32;
constexpr Point kGround{0, -50};
constexpr float kNameWidth = 290;
constexpr Point kSkillBox{-100, 112};
constexpr Point kAttackBox{100, 112};
constexpr Point kBoxLabel{-44, 0};
constexpr float kBoxLabelWidth = 84;
constexpr Point kBoxValue{44, 0};
// The attack takes the whole width, so its label stands above it.
constexpr Point kAttackLabel{0, -17};
constexpr Point kAttackLine{0, 15};
constexpr float kAttackWidth = 170;

constexpr Point kPopupSheet{0, 44};
constexpr Point kPopupButtons{0, 246};
// Subtracted for one button and added for the other, so a pair stands 160 apart around
// kPopupButtons.
constexpr Point kButtonShift{80, 0};

constexpr Point kNewStars{0, -196};
constexpr Point kNewGlow{0, -40};
constexpr Point kNewGround{0, 46};
constexpr Point kNewName{0, 92};
constexpr Point kNewGained{0, 128};
constexpr Point kNewButton{0, 188};

// The figure stands on the position.
void addFigure(const Canvas& parent, const PetSpec& kind, Point ground) {
    const auto figure = parent.serverImage(kind.img + "_1.png", ground + kFigureMargin,
                                           {.anchor = anchor::kBottom});
    const float classScale = kind.pet_class >= kTopPetClass ? kTopClassScale : 1;
    // The smaller limit wins, and nothing is enlarged. A top class picture 500 wide would fit at
    // 0.848 but gets 0.8, one 640 wide gets 424 / 640 = 0.6625, and a lower class one 300 wide
    // stays at 1. The 1.0F keeps a picture without width from dividing by zero.
    figure->setScale(std::min(classScale, kWidestFigure / std::max(figure->width(), 1.0F)));
    figure->touchable = false;
}

Canvas addBox(const Canvas& sheet, Point at, TextId label, Point labelAt) {
    const Canvas box = sheet.group(at);
    box.image("images/icon/box_pet_value.png");
    box.text(
        label, labelAt,
        {.size = 22, .bold = true, .fill = palette::kGreenGradient, .maxWidth = kBoxLabelWidth});
    return box;
}

void addSkill(const Canvas& box, const Canvas& page, const Pet& pet, const PetSpec& kind,
              PetSkillView view) {
    // Without the skill in the specs, the box keeps its plate and label but has nothing to tap.
    const PetSkillSpec* skill = box.game().data.specs.getPetSkill(1, kind.skill1);
    if (skill == nullptr) {
        return;
    }
    const SkillLevel level{.skill = kind.skill1, .lv = pet.pet_lv};
    // A preview shows the skill without upgrades, whatever the pet has.
    const int upgrade = view == PetSkillView::Preview ? 0 : pet.upgrade;
    // The action runs after this function has returned, so it holds copies and no reference to the
    // pet.
    box.button(box.serverImage(fmt::format("skill_{}.png", skill->skill_img), kBoxValue),
               [page, level, upgrade, view] { petSkillInfo(page, level, upgrade, view); },
               {.name = "pet_skill"});
}

void addAttack(const Canvas& box, AttackRange range) {
    box.text(fmt::format("{} ~ {}", range.low, range.high), kAttackLine,
             {.size = 26, .bold = true, .fill = palette::kCream, .maxWidth = kAttackWidth});
}

std::string nameLine(const Pet& pet, const PetSpec& kind, std::string_view upgradeGap) {
    const std::string line = fmt::format("{} Lv. {}", kind.pet_name, pet.pet_lv);
    // With a gap of one space, an upgrade of 2 gives "Drake Lv. 12 (+2)". An upgrade of 0 gives
    // "Drake Lv. 12", without the gap.
    return pet.upgrade > 0 ? fmt::format("{}{}(+{})", line, upgradeGap, pet.upgrade) : line;
}

}  // namespace

void drawPetSheet(const Canvas& sheet, const Canvas& page, const Pet& pet,
                  const PetSheetOptions& options) {
    // Looked up before anything is drawn, so an unknown pet leaves the sheet empty rather than
    // half filled.
    const PetSpec* kind = sheet.game().data.specs.getPetInfo(pet.pet_index);
    if (kind == nullptr) {
        return;
    }
    // The stage comes before the figure, which it would otherwise cover. Both take kGround, so a
    // change there moves them together.
    sheet.image("images/layer/image_pet_stage.png", kGround, {.anchor = {0.5, 0.86}});
    addFigure(sheet, *kind, kGround);
    addClassStars(sheet, kind->pet_class, kStars, {.pitch = kStarPitch});
    sheet.image("images/menu/box_pet_name.png");
    sheet.text(nameLine(pet, *kind, options.upgradeGap), {},
               {.size = 23,
                .bold = true,
                .fill = palette::kGoldGradient,
                .maxWidth = kNameWidth,
                .name = "pet_name"});
    addSkill(addBox(sheet, kSkillBox, options.skillLabel, kBoxLabel), page, pet, *kind,
             options.skillView);
    addAttack(addBox(sheet, kAttackBox, options.attackLabel, kAttackLabel),
              attackRange(*kind, pet.pet_lv, pet.upgrade));
}

void openPetPopup(Game& game, const Pet& pet, const PetPopupOptions& options) {
    const auto popup = openModal(game, {.frame = "images/layer/popup_pet_detail.png",
                                        .title = options.title,
                                        .dim = options.dim,
                                        .name = "pet_popup"});
    const Canvas window = popup->window();
    drawPetSheet(window.group(kPopupSheet), popup->canvas(), pet, options.sheet);
    ButtonLabel closing{.text = options.closeLabel};
    Point closingAt = kPopupButtons;
    if (options.onChoose) {
        // Closing comes first, so onChoose runs after this popup has been told to close. Both
        // actions are copied, as `options` belongs to the caller and may be gone by the time of
        // the tap.
        const auto choose = [close = popup->closer(), onChoose = options.onChoose] {
            close();
            onChoose();
        };
        window.labelledButton({.text = options.chooseLabel}, kPopupButtons - kButtonShift, choose,
                              {.name = "choose"});
        closing.face = "button_127x43_orange";
        closingAt = kPopupButtons + kButtonShift;
    }
    window.labelledButton(closing, closingAt, popup->closer(),
                          {.sound = Click::Out, .name = "close"});
}

void openNewPetPopup(const Canvas& page, const Pet& pet, const NewPetPopupOptions& options) {
    const auto popup =
        page->add<Modal>(page.game(), ModalOptions{.frame = "images/layer/pop_up_store.png",
                                                   .dim = options.dim,
                                                   .name = "new_pet"});
    const Canvas window = popup->window();
    addTurningGlow(window, kNewGlow, {.alpha = 0.6F});
    window.image("images/icon/image_pet_shadow.png", kNewGround);
    // The stars follow the class in the pet itself, where the sheet takes it from the specs, so an
    // unknown kind has them too. A class beyond kTopPetClass gets none.
    if (pet.pet_class <= kTopPetClass) {
        addClassStars(window, pet.pet_class, kNewStars, {.pitch = kStarPitch});
    }
    // What stands outside this block does not need the specs, so the popup has its close button
    // even for an unknown kind.
    if (const PetSpec* kind = page.game().data.specs.getPetInfo(pet.pet_index)) {
        addFigure(window, *kind, kNewGround);
        window.text(
            kind->pet_name, kNewName,
            {.size = 34, .bold = true, .fill = kPetNamePink, .maxWidth = kNameWidth, .outline = 2});
    }
    window.text(options.gained, kNewGained,
                {.size = 24, .fill = palette::kCream, .maxWidth = kNameWidth});
    window.labelledButton({.text = options.closeLabel}, kNewButton, popup->soleCloser(),
                          {.sound = Click::Out, .name = "close"});
}

}  // namespace brimhold::heroes
