/*
 * Shows the heroes of a job in a list, and beside it a panel with the chosen hero's figure, stats
 * and need of stones. A tab leads through chooseTab() and showHeroes() to showHero(), while a
 * choice in the list goes straight to showHero(). The evolve button sends the request, its reply
 * starts the show, and the show ends in showHeroes(), which reads the stored heroes again. Each
 * drawing empties the panel first, so a frame handle is good only for the drawing that made it.
 */
#include "heroes/hero/evolution/evolution_page.h"

#include <fmt/core.h>

#include "common/flows/offer_shop.h"
#include "common/heroes/hero_rules.h"
#include "common/heroes/hero_tile.h"
#include "common/heroes/job_tabs.h"
#include "data/player_data.h"
#include "heroes/hero/api.h"
#include "heroes/hero/evolution/evolution_show.h"
#include "heroes/hero/evolution/stat_chart.h"
#include "shell/language/texts.h"
#include "shell/popups/popups.h"
#include "texts/hero_evolution.h"
#include "texts/inquiry.h"

namespace brimhold::heroes {
namespace {

namespace words = text::hero_evolution;

constexpr Point kFirstTab{68, 168};
constexpr float kTabPitch = 70;
constexpr Box kHeroList{108, 132, 224, 610};
constexpr float kHeroPitch = 105;
constexpr Point kStage{392, 308};
constexpr float kNobodyWidth = 290;
constexpr Point kStep{392, 158};
constexpr Point kStars{392, 190};
constexpr Point kFigureBottom{392, 424};
constexpr Point kNamePlate{392, 452};
constexpr float kNameWidth = 190;
constexpr Point kJob{268, 452};
constexpr Point kBadge{516, 452};
constexpr Point kChart{744, 308};
constexpr Point kDemandBox{578, 550};
constexpr Point kStone{290, 550};
constexpr Point kStonesOwned{330, 582};
constexpr Point kStoneName{356, 530};
constexpr Point kStonesNeeded{356, 568};
constexpr float kStoneTextWidth = 250;
constexpr Point kStatus{690, 550};
constexpr float kStatusWidth = 150;
constexpr Point kEvolveButton{846, 550};
// The highest rank with a stage frame of its own; addStageFrame() brings higher ranks down to it.
constexpr int kTopRank = 4;

// The colour of the owned count goes by the stones alone, so it can be green while the hero's
// level still bars the step.
void addStones(const Canvas& panel, const EvolutionDemand& demand) {
    const Texts& texts = panel.game().texts;
    panel.image("images/icon/box_take_item.png", kStone);
    // Added after the box at the same point, so that the stone lies on top of it.
    panel.serverImage(fmt::format("item_evolve{}.png", demand.rank), kStone);
    panel.text(demand.stonesOwned, kStonesOwned,
               {.size = 24,
                .bold = true,
                .align = Align::Right,
                .fill = demand.hasStones() ? palette::kGreen : palette::kRed,
                .outline = 2,
                .name = "stones_owned"});
    panel.text(words::kStone, kStoneName,
               {.size = 26,
                .bold = true,
                .align = Align::Left,
                .fill = palette::kGoldGradient,
                .maxWidth = kStoneTextWidth});
    panel.text(
        texts(words::kStoneOfRank, demand.rank) + " " + texts(words::kNeeded, demand.stonesNeeded),
        kStonesNeeded,
        {.size = 21, .align = Align::Left, .fill = palette::kCream, .maxWidth = kStoneTextWidth});
}

}  // namespace

void EvolutionPage::create() {
    const Canvas window = addWindow({.titleImage = "images/menu/title_evolve_hero.png",
                                     .help = HelpTopic::HeroEvolution,
                                     .closeTime = 300,
                                     .dim = 0.5F});
    window.image("images/layer/frame_bg_evolve.png", kStage);
    window.image("images/layer/win_evolve_stats.png", kChart);
    window.image("images/layer/win_evolve_stones.png", kDemandBox);
    addTabs(window);
    list_ = window->add<HeroList>(
        game_, HeroListOptions{.area = kHeroList,
                               .pitch = kHeroPitch,
                               .sound = "Menu_o",
                               .onSelect = [this](const Hero& hero) { showHero(hero); }});
    panel_ = window.group({}, "evolution_panel");
    // Has to come last, as it uses the tabs, the list and the panel made above.
    chooseTab(Job::None);
}

void EvolutionPage::addTabs(const Canvas& window) {
    tabs_ = window->add<TabBar<Job>>(
        game_, [this](Job job) { chooseTab(job); },
        TabStyle{.sound = Click::Open, .bounce = true, .openTabActs = true});
    for (const JobTab& tab : kJobTabs) {
        // The job's code sets both place and name: code 0 stands at y 168 as tab_1, code 2 at 168
        // + 2 * 70 = 308 as tab_3.
        const int code = codeOf(tab.job);
        tabs_->addTab(tab.job, kFirstTab + Point{0, kTabPitch * code},
                      pictureTab(tab.idle, tab.open), fmt::format("tab_{}", code + 1));
    }
}

void EvolutionPage::chooseTab(Job job) {
    job_ = job;
    tabs_->markOpen(job);
    showHeroes(0);
    // A new tab starts at the top, where the hero at position 0 stands. The redraw after an
    // evolution calls showHeroes() directly and so skips this scroll.
    list_->list()->scrollTo(0);
}

void EvolutionPage::showHeroes(int position) {
    // The flags are brought up to date before the heroes are read and put in order, so that the
    // list works with the present ones.
    refreshBattleFlags(game_.data);
    const std::vector<Hero> heroes = evolutionOrder(game_.data.heroes.all(), job_);
    // Position 0 ends up here when the job has no heroes. The old panel must be cleared here too,
    // or the last hero would stay beside an empty list.
    if (position >= std::ssize(heroes)) {
        list_->show(heroes);
        panel_->removeChildren();
        panel_.text(words::kNobody, kStage,
                    {.size = 24, .fill = palette::kCream, .maxWidth = kNobodyWidth, .outline = 2});
        return;
    }
    list_->show(heroes, heroes[position].unit_idx);
    showHero(heroes[position]);
}

void EvolutionPage::showHero(const Hero& hero) {
    // Everything below is added afresh, and the order of the calls is the order in depth: later
    // parts cover earlier ones.
    panel_->removeChildren();
    addStatChart(panel_, hero, kChart);
    const bool atTop = hero.u_buildup_lv >= kTopEvolutionStep;
    // The frame for what the hero has already reached. A rank of 0 makes the condition false, and
    // the stage then gets no such frame. At the top step the specs are not asked and kTopRank is
    // used.
    if (const int rank = atTop ? kTopRank : evolutionRank(game_.data.specs, hero.u_buildup_lv)) {
        presentFrame_ = addStageFrame(rank);
        // The frame starts at alpha 0 and reaches 0.8 in half a second.
        scope().tween(presentFrame_, {.alpha = 0.8F, .time = 500});
    }
    if (atTop) {
        panel_.image("images/menu/bg_text_blue.png", kDemandBox);
        panel_.image("images/icon/text_Lv_max_position.png", kDemandBox);
    } else if (const auto demand = evolutionDemand(game_.data, hero)) {
        // Only a hero below the top step, and with a demand to meet, gets stones and a button.
        addDemand(hero, *demand);
    }
    // Comes after both stage frames, so that the figure stands in front of them, also while the
    // next one flickers.
    addFigure(hero);
}

// It is transparent at first.
Handle<Image> EvolutionPage::addStageFrame(int rank) {
    // Whoever asks for the frame must bring it into view: showHero() fades in the present one, and
    // the evolution show flickers the next. A rank of 5 would take the picture of 4.
    return panel_.image(
        fmt::format("images/layer/frame_bg_evolve_{}.png", std::min(rank, kTopRank)), kStage,
        {.alpha = 0});
}

void EvolutionPage::addDemand(const Hero& hero, const EvolutionDemand& demand) {
    // Made now but left transparent. It stays unseen unless an attempt is made, when reveal()
    // passes it to the show.
    nextFrame_ = addStageFrame(demand.rank);
    addStones(panel_, demand);
    const bool ready = demand.hasStones() && demand.hasLevel;
    panel_.text(ready ? words::kReady : words::kNotReady, kStatus,
                {.size = 22,
                 .bold = true,
                 .fill = ready ? palette::kGreen : palette::kRed,
                 .maxWidth = kStatusWidth});
    // The button is there even when something is lacking, because evolve() answers the press with
    // the reason. Hero and demand are copied into the action, as the references need not outlast
    // this call.
    panel_.labelledButton({.text = words::kEvolve}, kEvolveButton,
                          [this, hero, demand] { evolve(hero, demand); }, {.name = "evolve"});
}

void EvolutionPage::addFigure(const Hero& hero) {
    addHeroFigure(panel_, hero.s_img, kFigureBottom)->touchable = false;
    addClassStars(panel_, hero.s_class, kStars);
    panel_.text(fmt::format("{} ( {} / {})", game_.texts(words::kStep), hero.u_buildup_lv,
                            kTopEvolutionStep),
                kStep, {.size = 24, .bold = true, .fill = palette::kGoldGradient, .outline = 2});
    panel_.image("images/menu/box_evolve_name.png", kNamePlate);
    panel_.text(fmt::format("{} Lv. {}", hero.s_name, hero.u_lev), kNamePlate,
                {.size = 24, .bold = true, .fill = palette::kCream, .maxWidth = kNameWidth});
    panel_.image(jobSymbol(hero.s_job), kJob);
    addEvolutionBadge(panel_, hero.u_buildup_lv, kBadge, BadgeSize::Large);
}

void EvolutionPage::evolve(const Hero& hero, const EvolutionDemand& demand) {
    const Texts& texts = game_.texts;
    // Stones are looked at first: a player who lacks both stones and level is offered the shop,
    // and hears of the level only once there are stones enough. Neither case sends a request.
    if (!demand.hasStones()) {
        offerShop(game_, scope(), ShopTab::Stones,
                  std::array{words::kTooFewStones, text::inquiry::kGoMarket});
    } else if (!demand.hasLevel) {
        game_.popups.notice(std::vector{texts(words::kLevelTooLow),
                                        texts(words::kLevelNeeded, demand.levelNeeded)});
    } else {
        // The rank is copied for the reply, since `demand` may be gone by then. It is the rank of
        // the stones used, and stays the same whether or not the attempt succeeds.
        api::unitUp(game_, scope(), hero.unit_idx,
                    [this, rank = demand.rank](const EvolveReply& reply) {
                        reveal(rank, reply.succeeded());
                    });
    }
}

void EvolutionPage::reveal(int rank, bool success) {
    // Takes the frame already reached off the stage, so that nextFrame_ flickers there alone.
    presentFrame_.remove();
    // The redraw is tied to the page's scope by the guard. The selected place is read when the
    // redraw runs, not when the show starts, and showHeroes() then replaces all that the panel
    // held, the flickering frame included.
    playEvolutionShow(
        canvas(), {.center = kStage,
                   .rank = rank,
                   .success = success,
                   .stageFrame = nextFrame_,
                   .onRevealed = scope().guard([this] { showHeroes(list_->selectedIndex()); })});
}

}  // namespace brimhold::heroes
