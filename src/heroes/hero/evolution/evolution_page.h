// The overlay in which evolution stones raise a hero, step by step.
#pragma once

#include "common/heroes/hero_list.h"
#include "common/widgets/tab_bar.h"
#include "heroes/hero/rules.h"
#include "shell/page.h"

namespace brimhold::heroes {

class EvolutionPage : public Page {
public:
    using Page::Page;

    void create() override;

private:
    void addTabs(const Canvas& window);
    void chooseTab(Job job);
    void showHeroes(int position);
    void showHero(const Hero& hero);
    Handle<Image> addStageFrame(int rank);
    void addDemand(const Hero& hero, const EvolutionDemand& demand);
    void addFigure(const Hero& hero);
    void evolve(const Hero& hero, const EvolutionDemand& demand);
    void reveal(int rank, bool success);

    Job job_ = Job::None;  // Of the chosen tab; None lists all.
    Handle<TabBar<Job>> tabs_;
    Handle<HeroList> list_;
    Canvas panel_;
    Handle<Image> presentFrame_;
    Handle<Image> nextFrame_;
};

}  // namespace brimhold::heroes
