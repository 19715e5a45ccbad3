/*
 * Shows skills in small popups over a shared base, which has the window, the icon, the OK button
 * and the block of words. The hero's popup fills it once. The pet's can carry a stepper, and a
 * real step goes from the arrow through stepBy() and show() to describe(), which swaps the words
 * alone. The opening functions look the skill up first and return an empty handle when there is no
 * such row, so a popup has a record to read from the start.
 */
#include "common/heroes/skill_info.h"

#include <fmt/core.h>

#include "common/heroes/pet_skill_text.h"
#include "common/widgets/badges.h"
#include "data/player_data.h"
#include "shell/language/texts.h"
#include "texts/lib_skill_info.h"

namespace brimhold {
namespace {

// From the middle of the window.
constexpr Point kIcon{-180, -40};
constexpr Point kTitle{-95, -85};
constexpr Point kPetTitle{-100, -85};
constexpr Point kDescription{-95, -60};
constexpr Size kDescriptionSize{300, 100};
constexpr float kTitleWidth = 345;
constexpr Point kOk{0, 93};
// Moved right to clear the stepper: the arrows stand at -182 and -38, the separator at 25 and OK
// at 135.
constexpr Point kOkBesideStepper{135, 93};
constexpr Point kStepper{-110, 98};
constexpr Point kSeparator{25, 88};

// From the middle of the stepper.
constexpr Point kStepCaption{0, -34};
constexpr Size kStepBox{80, 32};
constexpr float kArrowOffset = 72;
constexpr float kArrowScale = 0.8F;
// Comes to 0.96. A press jumps to it and then settles back to 0.8.
constexpr float kPressedArrowScale = kArrowScale * 1.2F;
constexpr Millis kArrowSettleTime = 500;

constexpr int kHighestEnhancement = 5;
// The level at which the compendium shows a pet.
constexpr int kPreviewLevel = 30;

// The icon is 73 by 73, so its lower edge is at 36.5. The strip runs from 17 to 37 and thus covers
// the icon's foot.
constexpr Point kIconStrip{0, 27};
constexpr Size kIconStripSize{73, 20};

class SkillPopup : public Modal {
public:
    SkillPopup(Game& game, float dim, std::string name)
        : Modal(game, {.frame = "images/layer/win_popup.png",
                       .dim = dim,
                       .back = ModalOptions::Back::ClosesFirst,
                       .name = std::move(name)}) {}

protected:
    void addIcon(std::string_view image) {
        window().image("images/icon/box_take_item.png", kIcon);
        window().serverImage(fmt::format("skill_{}.png", image), kIcon);
    }

    void describe(const std::string& title, Point titleAt, const std::string& description) {
        // Title and description have a group of their own, so that new words replace the old
        // without touching the icon, the OK button or the stepper.
        words_.remove();
        words_ = window().group();
        words_.text(title, titleAt,
                    {.size = 26,
                     .bold = true,
                     .align = Align::Left,
                     .fill = palette::kGoldGradient,
                     .maxWidth = kTitleWidth,
                     .name = "title"});
        const auto body = words_.text(description, kDescription,
                                      {.size = 17 / game_.texts.scale(),
                                       .align = Align::Left,
                                       .fill = palette::kCream,
                                       .width = kDescriptionSize.width,
                                       .fromTop = true,
                                       .name = "description"});
        limitHeight(*body, kDescriptionSize.height);
    }

    void addOk(Point at) {
        window().labelledButton({.text = text::lib_skill_info::kOk, .size = 20}, at, soleCloser(),
                                {.name = "ok"});
    }

private:
    Canvas words_;
};

class HeroSkillPopup : public SkillPopup {
public:
    HeroSkillPopup(Game& game, const SkillSpec& skill) : SkillPopup(game, 0.6F, "skill_info") {
        closeOnTapOutside(Click::Open);
        addIcon(skill.s_skill_img);
        describe(fmt::format("{}  Lv.{}", skill.s_name, skill.s_skill_lv), kTitle, skill.s_content);
        addOk(kOk);
    }
};

class PetSkillPopup : public SkillPopup {
public:
    PetSkillPopup(Game& game, const PetSkillSpec& skill, int upgrade, PetSkillView view)
        : SkillPopup(game, 0.3F, "pet_skill_info"), skill_(skill) {
        addIcon(skill.skill_img);
        show(skill.skill_level, upgrade);
        if (view == PetSkillView::Preview) {
            addStepper();
        }
        addOk(view == PetSkillView::Preview ? kOkBesideStepper : kOk);
    }

private:
    // string_change() looks the row up again by index and level, so a level that the game data
    // lacks leaves the description empty while the title stays.
    void show(int level, int upgrade) {
        std::string title = fmt::format("{}  Lv.{}", skill_.skill_name, skill_.skill_level);
        if (upgrade != 0) {
            title += fmt::format(" (+{})", upgrade);
        }
        describe(
            title, kPetTitle,
            string_change(game_.data.specs, {.skill = skill_.skill_index, .lv = level}, upgrade));
    }

    void addStepper() {
        const Canvas stepper = window().group(kStepper);
        stepper.text(text::lib_skill_info::kEnhancement, kStepCaption,
                     {.size = 16 / game_.texts.scale(), .fill = palette::kMuted});
        stepper.rect({}, kStepBox, kBlack, {.cornerRadius = 10});
        stepText_ = stepper.text(
            "+ 0", {}, {.size = 20, .bold = true, .fill = palette::kYellow, .name = "step"});
        addArrow(stepper, "images/button/button_left_01.png", -1);
        addArrow(stepper, "images/button/button_right_01.png", 1);
        window().image("images/icon/line.png", kSeparator)->rotation = 90;
    }

    // `change` is -1 or 1 and serves twice: as the side on which the arrow stands, at -72 or 72,
    // and as the step that a press takes.
    void addArrow(const Canvas& stepper, std::string_view image, int change) {
        const auto arrow = stepper.image(image, {change * kArrowOffset, 0}, {.scale = kArrowScale});
        const auto press = [this, arrow, change] {
            // A quick second press can find the last tween still running, which would go on
            // changing the scale that the next line sets.
            scope().cancelTweens(arrow);
            arrow->setScale(kPressedArrowScale);
            scope().tween(arrow,
                          {.scale = kArrowScale, .time = kArrowSettleTime, .ease = Ease::OutBack});
            stepBy(change);
        };
        // The press animates the arrow itself, so the button's own bounce is off.
        stepper.button(arrow, press, {.bounce = false});
    }

    void stepBy(int change) {
        // Kept within 0 to 5. At 5 the right arrow gives 5 again, so no words are rebuilt, though
        // the arrow still springs.
        const int step = std::clamp(step_ + change, 0, kHighestEnhancement);
        if (step != step_) {
            step_ = step;
            stepText_->setText(fmt::format("+ {}", step));
            show(kPreviewLevel, step);
        }
    }

    // A copy and not a reference, so that later steps do not depend on the row that the popup was
    // opened with.
    PetSkillSpec skill_;
    Handle<Text> stepText_;
    int step_ = 0;
};

}  // namespace

Handle<Modal> skillInfo(Game& game, SkillLevel skill) {
    const SkillSpec* row = game.data.specs.skillInfo(skill.skill, skill.lv);
    if (row == nullptr) {
        return {};
    }
    return openPopup<HeroSkillPopup>(game, *row);
}

Handle<Modal> petSkillInfo(const Canvas& parent, SkillLevel skill, int upgrade, PetSkillView view) {
    // The level goes first here, the other way round from the lookup in skillInfo() above.
    const PetSkillSpec* row = parent.game().data.specs.getPetSkill(skill.lv, skill.skill);
    if (row == nullptr) {
        return {};
    }
    return parent->add<PetSkillPopup>(parent.game(), *row, upgrade, view);
}

Canvas addSkillIcon(const Canvas& parent, SkillLevel skill, Point at) {
    if (skill.skill == 0) {
        return {};
    }
    const Canvas icon = parent.group(at, fmt::format("skill_{}", skill.skill));
    // The strip's width serves for both sides, which makes the icon a square as wide as its strip.
    icon.serverImage(fmt::format("skill_{}.png", skill.skill), {},
                     {.size = Size{kIconStripSize.width, kIconStripSize.width}, .name = "icon"});
    addCaptionStrip(icon, fmt::format("Lv.{}", skill.lv), kIconStrip, kIconStripSize);
    // The handler keeps its own copy of `skill`, as the argument is gone by the time of a tap. The
    // game is held by reference and must outlive the icon.
    parent.button(icon, [&game = parent.game(), skill] { skillInfo(game, skill); },
                  {.sound = Click::Skill});
    return icon;
}

}  // namespace brimhold
