/*
 * Lists the player's heroes in a scrolling column and filters them by the open job tab. The list
 * is filled only by show(), from copies of the stored heroes that are flagged, sorted and handed
 * over. A tap on a tab just records the job and calls onTab, so the owner must answer with show()
 * and the present party before the new filter can be seen.
 */
#include "formation/editor/hero_roster.h"

#include <fmt/format.h>

#include <algorithm>

#include "common/heroes/hero_rules.h"
#include "common/heroes/job_tabs.h"
#include "data/player_data.h"
#include "shell/game.h"
#include "shell/tutorial/tutorial.h"

namespace brimhold::formation {
namespace {

constexpr Box kList = Box::at({10, 62}, {125, 565});
constexpr Point kFirstTab{166, 90};
constexpr float kTabPitch = 54;
constexpr Size kTabSize{58, 50};
constexpr int kStartingHeroKind = 1;
constexpr Millis kScrollTime = 200;

}  // namespace

HeroRoster::HeroRoster(Game& game, RosterOptions options)
    : Widget(game), options_(std::move(options)) {
    name = "roster";
    canvas().image("images/layer/bg_battle_arrange2.png", kList.center(), {.swallow = true});
    const auto decorate = [this](const Canvas& tile, const Hero& hero, int /*index*/) {
        if (options_.marks.onTile) {
            options_.marks.onTile(tile, hero);
        }
    };
    list_ = add<HeroList>(
        game_,
        HeroListOptions{.area = kList,
                        .sound = "select",
                        .onSelect = [this](const Hero& hero) { options_.onSelect(hero.unit_idx); },
                        .decorate = decorate});
    // Within the view, so that the wheel still turns it.
    const Canvas view = canvas().on(list_->list()->view());
    view.area(view->localBounds().center(), view->size())->onTouch([this](const Touch&) {
        options_.onTouch();
        return false;
    });
    addTabs();
}

void HeroRoster::addTabs() {
    tabs_ = add<TabBar<Job>>(
        game_, [this](Job job) { openTab(job); }, TabStyle{.openTabActs = true});
    for (const JobTab& tab : kJobTabs) {
        const int code = codeOf(tab.job);
        // The job's code sets the row: code 2 lies at 90 + 2 * 54 = 198.
        tabs_->addTab(tab.job, kFirstTab + Point{0, kTabPitch * code},
                      pictureTab(tab.idle, tab.open, {.size = kTabSize}),
                      fmt::format("tab_{}", code));
    }
    tabs_->markOpen(tab_);
}

void HeroRoster::openTab(Job job) {
    // Set before onTab runs, because the owner calls show() from there and show() filters by it.
    tab_ = job;
    tabs_->markOpen(job);
    options_.onTab();
}

void HeroRoster::show(std::span<const Id> party) {
    std::vector<Hero> heroes = game_.data.heroes.all();
    const bool onlyFirst = game_.tutorial.onlyStartingHero();
    std::erase_if(heroes, [this, onlyFirst](const Hero& hero) {
        // The tutorial's limit holds on the tab of all heroes; the other tabs filter by job alone.
        return tab_ == Job::None ? onlyFirst && hero.u_idx != kStartingHeroKind
                                 : hero.s_job != tab_;
    });
    // These are copies: the stored flag always tells of the party for stage battles.
    for (Hero& hero : heroes) {
        hero.isbattle = std::ranges::find(party, hero.unit_idx) != party.end();
        if (!options_.showsEvolution) {
            hero.u_buildup_lv = 0;
        }
    }
    // This is not given the party, so the flags must be set before it.
    sortPartyFirst(heroes);
    if (options_.marks.listOrder) {
        // Being stable, this keeps the party first among equals: A and B of the party and C
        // outside it, with orders 0, 5 and 0, end up as A, C, B.
        std::ranges::stable_sort(heroes, {}, options_.marks.listOrder);
    }
    list_->show(std::move(heroes));
    // A job tab may be empty, and then there is no first tile to point at.
    if (!list_->heroes().empty()) {
        game_.tutorial.getTarget("Join_Hero", list_->tile(0));
    }
}

void HeroRoster::scrollToTop() {
    list_->list()->view()->scrollTo(0, kScrollTime);
}

}  // namespace brimhold::formation
