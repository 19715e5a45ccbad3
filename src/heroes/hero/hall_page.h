// The hero hall: a card for each hero, and the doors to hiring, skills, evolution and formations.
#pragma once

#include "common/widgets/tap_list.h"
#include "data/player/heroes.h"
#include "shell/page.h"

namespace brimhold::heroes {

class HallPage : public Page {
public:
    using Page::Page;

    void create() override;
    void overlayClosed() override;

private:
    void addMenu();
    void showCards();
    void addCard(const Hero& hero, bool inParty);
    void addSkill(const Canvas& card, int slot, SkillLevel skill);
    void showMarks();

    Handle<TapList> strip_;
    Handle<Image> hireMark_;
    Handle<Image> skillMark_;
};

}  // namespace brimhold::heroes
