// The overlay in which gold raises a hero's two skills.
#pragma once

#include "common/heroes/hero_list.h"
#include "data/specs/unit_specs.h"
#include "shell/page.h"

namespace brimhold::heroes {

class SkillPage : public Page {
public:
    using Page::Page;

    void create() override;

private:
    void showHeroes(Id selectedUnitIdx);
    void showSkills(const Hero& hero);
    void addColumn(const Hero& hero, int slot);
    void addNextLevel(const Canvas& column, const Hero& hero, int slot, const SkillSpec& present);
    void raise(const Hero& hero, int slot, const SkillSpec& present);

    Handle<HeroList> list_;
    Canvas columns_;
};

}  // namespace brimhold::heroes
