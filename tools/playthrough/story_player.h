// Goes through the story as a sensible player would, and notes how every battle went. Only the taps
// are spared: the battles are fought on auto by the real client, against the stand-in server.
#pragma once

#include "tools/playthrough/upkeep.h"

namespace brimhold::playthrough {

struct Fight {
    enum class Kind { Stage, Practice, Tower, Arena, Raid };

    Kind kind = Kind::Stage;
    int chapter = 0;  // the front chapter, whatever the kind
    int stage = 0;    // or the floor of the tower
    bool won = false;
    double share = 0;  // of a raid boss's life that was taken
    int level = 0;     // of the party, on average
    double hours = 0;  // played so far
    int honor = 0;     // earned so far
    int day = 1;
};

class StoryPlayer {
public:
    struct Options {
        std::set<std::string> without;  // habits that this player lacks
        // For a brief run: only the stages of these chapters are fought, and each only once. All
        // other battles count as won.
        std::set<int> foughtChapters;
        std::function<void(const StoryPlayer& player, int chapter)> onCleared =
            [](const StoryPlayer&, int) {};
    };

    StoryPlayer(drive::Driver& driver, Options options);

    // Until that chapter has been cleared, or for so many days.
    void play(int lastChapter, int mostDays);

    const std::vector<Fight>& fights() const { return fights_; }
    double hours() const;
    int honorEarned() const { return honorEarned_; }
    const Seat& seat() const { return seat_; }

private:
    void sitDown();
    void playOn();
    void playStage();
    void practise();
    void raid();
    void duel();
    void climbTower();
    bool isBrief() const { return !options_.foughtChapters.empty(); }
    bool fightStage(int chapter, int stage);
    void claimStage(int chapter, int stage);
    void claimAsides();
    bool fight(std::string_view page);
    Fight& note(Fight::Kind kind, int stage, bool won);
    int frontChapter() const;
    bool isThrough() const;
    bool canAfford(Currency currency, int amount) const;

    const Seat seat_;
    const Options options_;
    Upkeep upkeep_;
    std::vector<Fight> fights_;
    int lastChapter_ = 0;
    int losses_ = 0;  // at the front stage, since it was first tried
    int lastHonor_ = 0;
    int honorEarned_ = 0;
    std::int64_t startedAt_ = 0;
    std::int64_t satDownAt_ = 0;
    std::int64_t secondsBefore_ = 0;  // played in earlier sittings
};

}  // namespace brimhold::playthrough
