/*
 * Builds the panel for one kind of hero in a group of its own. hireState() decides what it holds:
 * the figure, stars and name appear in every state, the job, stats and skills only once the kind
 * is released, and addTerms() adds the ribbon, prices or buttons. The panel does not follow later
 * changes, so the caller removes it and builds another. Pressing a hire button only passes the
 * offer to onHire; nothing is paid here.
 */
#include "heroes/hero/hire_panel.h"

#include <fmt/core.h>

#include "common/heroes/hero_tile.h"
#include "common/heroes/skill_info.h"
#include "core/numbers.h"
#include "core/text/text.h"
#include "shell/game.h"
#include "shell/language/texts.h"
#include "shell/tutorial/tutorial.h"
#include "texts/hero_hire.h"

namespace brimhold::heroes {
namespace {

namespace words = text::hero_hire;

// The panel's origin within the window. The positions below are relative to it, those of the price
// icon and amount to the price's own group.
constexpr Point kOrigin{600, 300};
constexpr Point kFigureBox{20, -4};
constexpr Point kFigureBottom{20, 112};
constexpr Point kStars{20, -100};
constexpr Point kName{20, 135};
constexpr float kNameWidth = 128;
constexpr Point kJob{-76, 135};
constexpr Point kFirstStat{152, -100};
// Labels start at 152 and values end here, so numbers of different length line up on the right.
constexpr float kStatValueX = 316;
constexpr float kStatPitch = 32;
constexpr Point kFirstSkill{190, 68};
constexpr float kSkillPitch = 88;
constexpr Point kChapterNotice{20, 57};
constexpr Size kChapterNoticeSize{216, 58};
constexpr Point kHonorPrice{-4, 200};
constexpr Point kGoldPrice{-4, 252};
constexpr Point kPriceIcon{-64, 0};
constexpr Point kPriceEnd{74, 0};
// The same with and without the other, so that a hand used to it never pays rubies.
constexpr Point kHireButton{165, 195};
constexpr Point kRubyButton{165, 255};
constexpr Point kVerdict{110, 228};
constexpr Point kOnRibbon{0, -6};
constexpr float kVerdictWidth = 230;
constexpr Color kNoticeRed = Color::hex(0x6e1018);

// The rows run down from -100 in steps of 32, which puts the last at -4. A label is either a text
// id or a plain string; those for HP and MP are plain and read the same in every language.
void addStats(const Canvas& panel, const UnitSpec& kind) {
    const std::pair<Words, double> lines[] = {{words::kAttack, kind.s_att},
                                              {words::kDefence, kind.s_def},
                                              {"HP : ", kind.s_hp},
                                              {"MP : ", kind.s_mp}};
    Point at = kFirstStat;
    for (const auto& [label, value] : lines) {
        panel.text(label, at,
                   {.size = 22, .bold = true, .align = Align::Left, .fill = palette::kGreen});
        panel.text(numberText(value), {kStatValueX, at.y},
                   {.size = 22, .bold = true, .align = Align::Right});
        at.y += kStatPitch;
    }
}

// Draws the trained slots and skips the empty ones, marked by 0. The position follows the slot:
// the second is at 190 + 88 = 278 even when the first is empty.
void addSkills(const Canvas& panel, const UnitSpec& kind) {
    for (int slot = 0; slot < kTrainedSkills; ++slot) {
        if (const int skill = kind.skills[slot]; skill != 0) {
            const auto icon = panel.serverImage(fmt::format("skill_{}.png", skill),
                                                kFirstSkill + Point{slot * kSkillPitch, 0});
            // The action captures the game and the skill number, not the canvas, because it runs
            // long after the reference to the panel has ended.
            panel.button(icon, [&game = panel.game(), skill] { skillInfo(game, skill); },
                         {.sound = Click::Skill, .name = fmt::format("skill{}", slot + 1)});
        }
    }
}

// The text sits 6 units above the center of the ribbon's picture.
void addVerdict(const Canvas& panel, std::string_view box, TextId verdict) {
    panel.image(box, kVerdict);
    panel.text(verdict, kVerdict + kOnRibbon,
               {.size = 26, .bold = true, .maxWidth = kVerdictWidth, .outline = 2});
}

// Draws around the origin of the given group, so that the honor and the gold line share the same
// offsets and differ only in where their group stands.
void addPrice(const Canvas& line, std::string_view icon, int amount) {
    line.image("images/icon/box_hire_price.png");
    line.image(icon, kPriceIcon, {.scale = 0.8F});
    line.text(numberFormat(amount), kPriceEnd, {.size = 24, .bold = true, .align = Align::Right});
}

// Gives the ordinary button.
Handle<Node> addHireButtons(const Canvas& panel, const UnitSpec& kind,
                            const std::function<void(HireOffer)>& onHire) {
    // The callback is captured by copy. The reference received here may be to a temporary, as when
    // the page passes a lambda, while the button lives on.
    const auto hire =
        panel.labelledButton({.text = words::kHire}, kHireButton,
                             [onHire] { onHire(HireOffer::Normal); }, {.name = "hire"});
    // The second offer needs both a level and a ruby price. If either is 0, the ordinary button
    // stands alone.
    if (kind.s_set_lv == 0 || kind.s_set_ruby == 0) {
        return hire;
    }
    // With a level of 20 and 50 rubies, the label begins with "LV.20" and the price reads "+50".
    const ButtonLabel label{
        .face = "button_127x60_orange",
        .text = fmt::format("LV.{}{}", kind.s_set_lv, panel.game().texts(words::kHireAtLevel)),
        .size = 20,
        .align = ButtonLabel::Place::Up,
        .price = ButtonPrice{.icon = ButtonPrice::Icon::Ruby,
                             // They come on top of the honour and the gold.
                             .text = fmt::format("+{}", kind.s_set_ruby),
                             .size = 20}};
    panel.labelledButton(label, kRubyButton, [onHire] { onHire(HireOffer::AtHigherLevel); },
                         {.name = "ruby_hire"});
    return hire;
}

// Gives the notice.
Handle<Node> addChapterLock(const Canvas& panel, const UnitSpec& kind) {
    // This button has no action, so nothing in this state can call onHire. It stands where the
    // real one would be.
    panel.labelledButton({.face = "button_127x43", .text = words::kHire, .fill = palette::kMuted},
                         kHireButton);
    panel.rect(kChapterNotice, kChapterNoticeSize, kNoticeRed, {.alpha = 0.7F, .cornerRadius = 10});
    // The text is 16 narrower than its box, 200 against 216, which leaves a margin of 8 on each
    // side.
    return panel.text(panel.game().texts(words::kClearChapter, kind.s_term), kChapterNotice,
                      {.size = 20,
                       .bold = true,
                       .width = kChapterNoticeSize.width - 16,
                       .fixedAlign = true,
                       .outline = 1});
}

void addTerms(const Canvas& panel, const UnitSpec& kind, HireState state,
              const std::function<void(HireOffer)>& onHire) {
    // Kinds for hire and kinds behind a chapter both show their prices and differ only in what
    // follows. An unoffered kind gets no terms at all.
    switch (state) {
        case HireState::Unreleased:
            panel.image("images/icon/image_lock_chain.png", kFigureBox);
            addVerdict(panel, "images/icon/box_text_red.png", words::kComingSoon);
            break;
        case HireState::Owned:
            addVerdict(panel, "images/icon/box_text_green.png", words::kHired);
            break;
        case HireState::ForHire:
        case HireState::ChapterLocked:
            addPrice(panel.group(kHonorPrice), "images/icon/item_5_honor.png", kind.s_honor);
            addPrice(panel.group(kGoldPrice), "images/icon/item_2_gold.png", kind.s_gold);
            // Either the ordinary button or the chapter notice becomes the target, under one name.
            // It is registered with every panel, since the node of the previous one is removed.
            panel.game().tutorial.getTarget("hire_button", state == HireState::ForHire
                                                               ? addHireButtons(panel, kind, onHire)
                                                               : addChapterLock(panel, kind));
            break;
        case HireState::NeverForHire:
            panel.image("images/icon/tag_ruvoz.png", kVerdict);
            break;
        case HireState::Unoffered:
            break;
    }
}

}  // namespace

Canvas addHirePanel(const Canvas& window, const UnitSpec& kind,
                    const std::function<void(HireOffer)>& onHire) {
    // Worked out once and handed on, so that the stats and the terms of one panel cannot disagree.
    const HireState state = hireState(window.game().data, kind);
    const Canvas panel = window.group(kOrigin, "hire_panel");
    panel.image("images/layer/box_hire_figure.png", kFigureBox);
    addHeroFigure(panel, kind.s_img, kFigureBottom)->touchable = false;
    addClassStars(panel, kind.s_class, kStars);
    panel.image("images/menu/box_hire_name.png", kName);
    panel.text(kind.s_name, kName,
               {.size = 26, .bold = true, .fill = palette::kGoldGradient, .maxWidth = kNameWidth});
    if (state != HireState::Unreleased) {
        panel.image(jobSymbol(kind.s_job), kJob);
        addStats(panel, kind);
        addSkills(panel, kind);
    }
    // Comes after the figure, because the chain of an unreleased kind is placed on the figure's
    // box.
    addTerms(panel, kind, state, onHire);
    return panel;
}

}  // namespace brimhold::heroes
