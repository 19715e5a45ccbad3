// The guide that leads a new player through the game. A screen takes part in three steps:
//     game_.tutorial.getTarget("hire_button", hireButton);   // while it builds itself
//     game_.tutorial.check(TutorialArea::HeroHire);          // once it is built
//     game_.tutorial.goNext();                               // after a pointed-at action
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/display/node.h"
#include "engine/time/scope.h"
#include "shell/tutorial/area.h"

namespace brimhold {

class Engine;
class TutorialPainter;
class Widget;
struct Game;
struct TutorialPage;

class Tutorial {
public:
    Tutorial(Game& game, Engine& engine);
    ~Tutorial();

    // Pages point at the middle of the node as it lies on the screen, in whichever groups and
    // lists: it needs no offset. One name may stand for several targets.
    void getTarget(std::string name, const Handle<Node>& node);
    // A place on the screen.
    void getTarget(std::string name, Point place);
    // The places of that name whose nodes are still there.
    std::vector<Point> findTarget(std::string_view name) const;

    // True when a step has started. If the next main step lies elsewhere, a notice shows instead,
    // and from the home page the player is taken there.
    bool check(TutorialArea area, std::optional<ChapterReached> chapter = {});
    void goNext();
    // What the step's action page runs, such as the start of a fight.
    void goAction(Scope& scope, Action action);

    // Drops the running step and the targets. Every page move does this.
    void reset();
    // Removes the page that is drawn; the step goes on with goNext().
    void clearPage();
    // Sets the present page, from 1. Nothing calls it.
    void numSet(int page) { num_ = page; }

    // From the start of a step or a notice until the next check(). The back key then asks to skip,
    // and the home page holds back its popups.
    bool active() const { return active_; }
    // Whether a step has pages left to show.
    bool running() const;
    // The highest main step that is done; 0 for none.
    int tutoIng() const;
    // Early on, hero lists show only the first hero.
    bool onlyStartingHero() const;

    // Asks, and then marks the whole introduction as done and goes home.
    void skiptutorial();

    void restart();

private:
    struct Target {
        std::string name;
        std::optional<Handle<Node>> node;
        Point place;  // Of a target without a node.
    };

    void moveReady(TutorialArea from, TutorialArea to);
    void goSetting();
    void runPage(const TutorialPage& page);
    void addSkipButton();
    bool nextTutorial(const Touch& touch);
    bool acceptTap();
    bool hitsTarget(const std::vector<Point>& targets, Point touch);
    const TutorialPage* presentPage() const;
    void completeStep();

    Game& game_;
    Scope scope_;
    std::unique_ptr<TutorialPainter> painter_;
    std::vector<TutorialPage> data_;  // The pages of the running step.
    int num_ = 1;
    std::vector<Target> targets_;
    Action action_;
    Handle<Widget> page_;
    Handle<Widget> moveNotice_;
    // The frame of the last reset or accepted tap. It counts from the first step on.
    std::optional<std::int64_t> lockedSince_;
    bool active_ = false;
};

}  // namespace brimhold
