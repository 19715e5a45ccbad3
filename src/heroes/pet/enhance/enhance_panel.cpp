/*
 * Draws the terms of an enhancement and a preview of what it brings, next to the two chosen pets.
 * The constructor lays down what stays, and show() fills it from the base and the material.
 * Chance, points and price are lasting texts that are overwritten, while the button, the points
 * line and the preview sit in one group that show() empties and builds again. The panel stores
 * neither pet, so a new choice appears only after another show().
 */
#include "heroes/pet/enhance/enhance_panel.h"

#include <fmt/core.h>

#include "common/heroes/pet_skill_text.h"
#include "core/numbers.h"
#include "core/text/text.h"
#include "data/player_data.h"
#include "heroes/pet/rules.h"
#include "shell/language/texts.h"
#include "texts/pet_upgrade.h"

namespace brimhold::heroes {
namespace {

namespace words = text::pet_upgrade;

constexpr Size kPointsLineSize{330, 30};
constexpr Point kChanceBox{136, 338};
constexpr Point kPointsBox{336, 338};
constexpr Point kPriceBox{136, 388};
constexpr Point kButton{336, 388};

constexpr Point kPreviewBox{236, 518};
constexpr Point kPreviewCaption{236, 438};
constexpr Point kEmptyPreview{236, 532};
constexpr Point kPresentSkill{236, 474};
constexpr Point kSkillArrow{236, 508};
constexpr Point kNextSkill{236, 542};
// The two skill texts stand 68 apart (542 - 474), so a height of at most 42 leaves 26 for the
// arrow between them.
constexpr Size kSkillTextSize{372, 42};
constexpr Point kAttackLabel{54, 590};
constexpr Point kPresentAttack{206, 590};
constexpr Point kAttackArrow{282, 590};
constexpr Point kNextAttack{358, 590};
// The two attack ranges stand 152 apart (358 - 206), so this width leaves 30 for their arrow.
constexpr float kAttackWidth = 122;
constexpr std::string_view kArrow = "images/icon/petupgrade_downarrow.png";

// The skill and the attack of a pet at that enhancement.
void addStep(const Canvas& parent, const Pet& pet, const PetSpec& kind, Point skillAt,
             Point attackAt, Color color) {
    // Text and attack range both follow the enhancement of the pet passed in, so a copy with a
    // raised upgrade is enough to draw the next step.
    const std::string skill = string_change(parent.game().data.specs,
                                            {.skill = kind.skill1, .lv = pet.pet_lv}, pet.upgrade);
    limitHeight(*parent.text(
                    skill, skillAt,
                    {.size = 20, .fill = color, .width = kSkillTextSize.width, .fixedAlign = true}),
                kSkillTextSize.height);
    const AttackRange range = attackRange(kind, pet.pet_lv, pet.upgrade);
    parent.text(fmt::format("{} ~ {}", range.low, range.high), attackAt,
                {.size = 22, .bold = true, .fill = color, .maxWidth = kAttackWidth});
}

}  // namespace

EnhancePanel::EnhancePanel(Game& game, const Action& onTakeBack, Action onEnhance)
    : Widget(game), onEnhance_(std::move(onEnhance)) {
    // Both slots get the same action, which therefore isn't told which of them was used.
    const auto addSlot = [&](Point at, TextId hint, Color hintColor, const char* slotName) {
        return add<PetSlot>(
            game, at, PetSlotOptions{{hint, words::kChooseHint}, hintColor, onTakeBack, slotName});
    };
    baseSlot_ = addSlot(kBaseSlot, words::kBaseHint, palette::kGreen, "base_slot");
    materialSlot_ = addSlot(kMaterialSlot, words::kMaterialHint, palette::kOrange, "material_slot");

    const Canvas panel = canvas();
    panel.image("images/icon/arrow_pet_enhance.png", kBetweenSlots);
    panel.image("images/icon/bg_gauge_bar_02.png", kGauge, {.alpha = 0.5F});
    chance_ = addTermBox(panel, kChanceBox, words::kChance, "chance");
    points_ = addTermBox(panel, kPointsBox, words::kPoints, "points");
    price_ = addPriceBox(panel, kPriceBox, words::kPrice);
    panel.image("images/layer/box_pet_preview.png", kPreviewBox);
    panel.text(words::kPreview, kPreviewCaption,
               {.size = 21, .bold = true, .fill = palette::kGoldGradient});
    // Whatever depends on the choice goes in here, so that show() can drop it in one call.
    changing_ = panel.group();
}

void EnhancePanel::show(const std::optional<Pet>& base, const std::optional<Pet>& material) {
    baseSlot_->show(base ? &*base : nullptr);
    materialSlot_->show(material ? &*material : nullptr);
    changing_->removeChildren();
    if (base) {
        showTerms(*base, material);
        addPreview(*base);
    } else {
        // The texts are emptied, not removed, because the next show() with a base writes to the
        // same handles.
        for (const Handle<Text>& value : {chance_, points_, price_}) {
            value->setText("");
        }
        changing_.image("images/layer/image_silhouette_pet.png", kEmptyPreview,
                        {.scale = 0.7F, .alpha = 0.5F});
    }
    if (material) {
        button_ = changing_.labelledButton({.text = words::kEnhance}, kButton, onEnhance_,
                                           {.name = "enhance"});
    } else {
        // The same place and words, but a muted face and no action, so nothing can be sent before
        // a material is chosen.
        button_ = changing_.labelledButton(
            {.face = "button_127x43", .text = words::kEnhance, .fill = palette::kMuted}, kButton);
    }
}

void EnhancePanel::showTerms(const Pet& base, const std::optional<Pet>& material) {
    // Without a material the chance and the price come from a default PetEnhanceSpec, while the
    // points shown are already those of the base.
    const PetEnhanceSpec terms =
        material ? enhancementTerms(game_.data.specs.getPetEnhance(), base, *material)
                 : PetEnhanceSpec{};
    chance_->setText(numberText(terms.chance) + " %");
    points_->setText(numberText(base.e_point));
    price_->setText(numberFormat(terms.price));
    // The points for a failure are told only when a failure is possible: a chance of 70 gets the
    // line, 100 doesn't. It lies at kGauge, where the show later draws its segments.
    if (material && terms.chance != 100) {
        pointsLine_ = changing_.group(kGauge, "points_line");
        pointsLine_.rect({}, kPointsLineSize, palette::kInk, {.cornerRadius = 10});
        pointsLine_.text(
            game_.texts(words::kPointsOnFailure) + numberText(terms.e_point), {},
            {.size = 20, .bold = true, .fill = palette::kGreen, .maxWidth = kPointsLineSize.width});
    }
}

void EnhancePanel::addPreview(const Pet& base) {
    const PetSpec* kind = game_.data.specs.getPetInfo(base.pet_index);
    // For an unknown kind there is no skill or attack to look up, so the preview stays blank while
    // the terms remain.
    if (kind == nullptr) {
        return;
    }
    // Raised on a copy, so the base stays as it is: a pet at 3 is drawn at 3 and at 4.
    Pet enhanced = base;
    ++enhanced.upgrade;
    addStep(changing_, base, *kind, kPresentSkill, kPresentAttack, palette::kCream);
    addStep(changing_, enhanced, *kind, kNextSkill, kNextAttack, palette::kGreen);
    changing_.image(kArrow, kSkillArrow);
    // The skills stand one above the other but the attacks side by side (x 206, 282, 358), so the
    // same downward arrow is turned by a quarter here.
    changing_.image(kArrow, kAttackArrow)->rotation = -90;
    changing_.text(
        words::kAttack, kAttackLabel,
        {.size = 22, .bold = true, .align = Align::Left, .fill = palette::kGreenGradient});
}

}  // namespace brimhold::heroes
