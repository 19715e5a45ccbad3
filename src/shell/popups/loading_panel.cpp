/*
 * Builds the whole panel in the constructor: it settles on a hero and a tip, then draws the
 * background, the frame, the tip and the hero from back to front. The pick is kept as positions in
 * the filtered lists, not as ids, and pick() hands it on so that a later panel can show the same
 * pair. That works as long as the flags and the order of the tables stay the same. A position
 * without a row leaves out its part of the panel, and the rest is still drawn.
 */
#include "shell/popups/loading_panel.h"

#include "core/random.h"
#include "core/text/text.h"
#include "data/player_data.h"
#include "engine/screen.h"
#include "shell/language/texts.h"
#include "shell/popups/modal.h"
#include "shell/toolkit/character_position.h"
#include "shell/toolkit/fit.h"
#include "texts/lib_tovik.h"

namespace brimhold {
namespace {

// All from the middle of the screen.
constexpr Point kFrame{0, -50};
constexpr Size kFrameSize{680, 400};
constexpr Point kHeroFeet{-170, 84};
constexpr float kHeroRoom = 340;
constexpr float kLargestHeroScale = 1.55F;
constexpr Point kStars{-170, 100};
constexpr Point kName{150, -196};
constexpr Point kHeroLine{150, -111};
constexpr float kHeroLineWidth = 240;
constexpr Point kFame{76, -34};
constexpr Point kJob{76, 6};
constexpr Point kFirstSkill{105, 76};
constexpr float kSkillPitch = 90;
constexpr float kSkillScale = 0.7F;
constexpr Point kTipBox{0, 196};
constexpr Size kTipBoxSize{780, 68};
constexpr Size kTipSize{730, 56};
constexpr Point kLabel{0, 262};

// The row is centred on kStars: two stars lie 11.5 to either side of it, three lie at -23, 0 and
// 23.
constexpr float kStarPitch = 23;
constexpr int kSilverClasses = 4;
constexpr int kMostStars = 10;  // As many as fit below the hero.

// The result points into `rows`, which must outlive it. The table's order is kept, because the
// positions of a pick count on it.
template <class Row>
std::vector<const Row*> rowsWith(const std::vector<Row>& rows, bool Row::*flag) {
    std::vector<const Row*> chosen;
    for (const Row& row : rows) {
        if (row.*flag) {
            chosen.push_back(&row);
        }
    }
    return chosen;
}

// Null when the list has no such position.
template <class Row>
const Row* rowAt(const std::vector<const Row*>& rows, int position) {
    // Positions count from 1: with three rows, 1 to 3 are found, while 0 and 4 give null. An empty
    // list gives null for every position.
    return position >= 1 && position <= std::ssize(rows) ? rows[position - 1] : nullptr;
}

// Classes 1 to 4 give as many silver stars. Above that the count starts again in gold: class 5 is
// one golden star, class 14 is ten, and class 16 stays at ten.
void addStars(const Canvas& panel, int heroClass) {
    const bool golden = heroClass > kSilverClasses;
    const int count = std::min(golden ? heroClass - kSilverClasses : heroClass, kMostStars);
    for (int star = 0; star < count; ++star) {
        panel.image(golden ? "images/icon/icon_goldstar.png" : "images/icon/icon_star.png",
                    kStars + Point{(star - (count - 1) / 2.0) * kStarPitch, 0});
    }
}

}  // namespace

LoadingPanel::LoadingPanel(Game& game, const LoadingOptions& options)
    : Widget(game, game.screen.center()) {
    name = "loading_panel";
    const auto heroes = rowsWith(game.data.specs.specUnitInfo(), &UnitSpec::load_yn);
    const auto tips = rowsWith(game.data.specs.getTipInfo(), &TipSpec::open_yn);
    if (options.pick) {
        pick_ = *options.pick;
    } else {
        pick_.number = game.random.between(1, static_cast<int>(heroes.size()));
        pick_.tip = game.random.between(1, static_cast<int>(tips.size()));
    }

    const Canvas panel = canvas();
    if (!options.bg.empty()) {
        panel.serverImage(options.bg + ".jpg", {}, {.size = bgWH(game.screen), .swallow = true});
    }
    panel.image("images/layer/popup_loading.png", kFrame, {.size = kFrameSize, .swallow = true});
    panel.image("images/menu/text_loading.png", kLabel)->visible = options.loading;
    if (const TipSpec* tip = rowAt(tips, pick_.tip)) {
        panel.image("images/menu/box_tip.png", kTipBox, {.size = kTipBoxSize});
        const auto line = panel.text(tip->tip_txt, kTipBox,
                                     {.size = 20,
                                      .fill = palette::kCream,
                                      .width = kTipSize.width,
                                      .fixedAlign = true,
                                      .name = "tip"});
        limitHeight(*line, kTipSize.height);
    }
    if (const UnitSpec* hero = rowAt(heroes, pick_.number)) {
        showHero(panel, *hero);
        showSkills(panel, *hero);
        addStars(panel, hero->s_class);
    }
}

void LoadingPanel::showHero(const Canvas& panel, const UnitSpec& hero) {
    panel.text(hero.s_name, kName,
               {.size = 20, .bold = true, .fill = palette::kGoldGradient, .name = "hero_name"});
    panel.text(hero.load_txt, kHeroLine,
               {.size = 16,
                .bold = true,
                .fill = palette::kCream,
                .width = kHeroLineWidth,
                .fixedAlign = true});

    const TextOptions fact{.size = 20, .bold = true, .align = Align::Left};
    panel.text(numberFormat(hero.s_honor), kFame, fact);
    panel.text(game_.texts.nth(text::lib_tovik::kJobArr, codeOf(hero.s_job)), kJob, fact);

    const Point feet = kHeroFeet + Point{0, getCharacterPosition(hero.s_img).character_y};
    // Anchored at the bottom, so the scaling that follows leaves the feet in place.
    const auto figure = panel.serverImage(hero.s_img + "_1.png", feet, {.anchor = anchor::kBottom});
    // A figure 400 high is scaled by 0.85 to fill the 340; one 200 high would need 1.7 and stops
    // at 1.55. The lower bound of 1 avoids a division by zero for a picture without height.
    figure->setScale(std::min(kLargestHeroScale, kHeroRoom / std::max(figure->height(), 1.0F)));
}

void LoadingPanel::showSkills(const Canvas& panel, const UnitSpec& hero) {
    for (const int slot : {0, 1}) {
        // The place follows the slot, so a first skill without data leaves a gap instead of moving
        // the second one up.
        if (const SkillSpec* skill = game_.data.specs.skillInfo(hero.skills[slot], 1)) {
            panel.serverImage("skill_" + skill->s_skill_img + ".png",
                              kFirstSkill + Point{slot * kSkillPitch, 0}, {.scale = kSkillScale});
        }
    }
}

Handle<LoadingPanel> gameLoading(Game& game, const LoadingOptions& options) {
    return openPopup<LoadingPanel>(game, options);
}

}  // namespace brimhold
