// The animation sequences of an earlier look of the battles and the loading screens. They are data
// only: nothing here makes a picture. Dormant: nothing calls it.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "legacy/data/tables.h"

namespace brimhold::legacy {

struct GridAnimation {
    GridOptions options;
    SequenceRow sequence;
    std::string image;
};

class SequenceTables {
public:
    explicit SequenceTables(Tables& tables) : tables_(tables) {}

    // "K_normal" and "K_attack" for each monster K of a group from 1 to 13, which share a sheet.
    // Anything else gives the list of the last such call again.
    std::vector<SequenceRow> monster(int group);
    std::vector<SequenceRow> monster(std::string_view group);
    // The same for every hero, each on a sheet of its own. Five have a "K_attack2" too.
    std::vector<SequenceRow> character();

    GridAnimation blood() const { return animation("blood"); }
    GridAnimation loadingOption() const { return animation("loadingRun"); }
    GridAnimation loadingDungeon() const { return animation("loadingDungeon"); }
    GridAnimation loadingCharacter() const { return loadingOption(); }

    // What monster() and character() gave last.
    std::vector<SequenceRow> monster_a_sq;
    std::vector<SequenceRow> character_a_sq;

private:
    GridAnimation animation(std::string_view name) const;

    Tables& tables_;
};

}  // namespace brimhold::legacy
