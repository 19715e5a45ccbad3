// The tutorial's pages with what the player has done of them, and the help texts.
#pragma once

#include <string>
#include <vector>

#include "data/specs/world_specs.h"

namespace brimhold {

class LocalStore;
class Specs;
struct Personal;

class Guidance {
public:
    explicit Guidance(LocalStore& store) : store_(store) {}

    // All pages in the order of their ids.
    std::vector<TutorialPage> tutorialPages() const;
    void markStepDone(int t_num);
    bool isStepDone(int t_num) const;
    // The highest step of the main tutorial that is done; 0 for none.
    int lastMainStepDone() const;

    // The lines of a help topic; none for an unknown one.
    std::vector<std::string> helpInfo(int h_idx) const;

    // Fills both tables anew from the game data, with no step done.
    void rebuild(const Specs& specs);
    // Marks exactly those steps as done that the player record names.
    void restoreProgress(const Personal& personal);

private:
    LocalStore& store_;
};

}  // namespace brimhold
