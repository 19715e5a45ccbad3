// The phases by which a battle between two sturdy teams is brought to an end.
#pragma once

#include <vector>

#include "data/player/progress.h"

namespace brimhold::battle {

// `stack` is the time that the living heroes have spent since the last phase began.
class SuddenDeathPhases {
public:
    using Phase = SuddenDeathRules::Phase;

    // A table is of use only when it has phases and each of them takes time.
    static bool canRun(const std::vector<Phase>& phases);

    explicit SuddenDeathPhases(std::vector<Phase> phases) : phases_(std::move(phases)) {}

    // The phase that begins now, if any; it empties the stack. The last begins again and again.
    const Phase* advance(double& stack);
    // How near the next phase is, from 0 to 1.
    double progress(double stack) const { return stack / coming().time; }
    // From 1; 0 before the first.
    int number() const { return number_; }

private:
    const Phase& coming() const;

    std::vector<Phase> phases_;
    int number_ = 0;
};

}  // namespace brimhold::battle
