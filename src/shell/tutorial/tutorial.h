// The guide that leads a new player through the game. A screen takes part in three steps:
//     game_.tutorial.getTarget("hire_button", hireButton);   // while it builds itself
//     game_.tutorial.check(TutorialArea::HeroHire);          // once it is built
//     game_.tutorial.goNext("hire_button");                  // when what the button is for is done
#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "data/specs/world_specs.h"
#include "engine/display/node.h"
#include "engine/time/scope.h"
#include "shell/tutorial/area.h"

namespace brimhold {

class Canvas;
class Engine;
class TutorialPainter;
class Widget;
struct Game;

class Tutorial {
public:
    Tutorial(Game& game, Engine& engine);
    ~Tutorial();

    // Pages point at the middle of the node as it lies on the screen, in whichever groups and
    // lists. One name may stand for several targets.
    void getTarget(std::string name, const Handle<Node>& node);
    // A place where there is no node of its own.
    void getTarget(std::string name, const Canvas& canvas, Point place);
    // The places of that name that are there, on the page in front.
    std::vector<Point> findTarget(std::string_view name) const;

    // True when a step runs. If the next main step lies elsewhere, a notice tells where, and from
    // the home page the player is taken there.
    bool check(TutorialArea area, std::optional<ChapterReached> chapter = {});
    // The player has done what `target` is for. Only a page that waits for this goes on.
    void goNext(std::string_view target);
    // The page of that area could not be entered. Its main step is passed over until the next
    // login, or the home page would send the player there again at once.
    void setAside(TutorialArea area);
    // What follows the step that runs, such as the start of a fight.
    void goAction(Scope& scope, Action action);

    // What is true at this moment. No flag could outlive its step, since none is kept.
    bool running() const { return step_.has_value(); }
    bool mainStepDue() const;
    // Early on, hero lists show only the first hero.
    bool onlyStartingHero() const;
    // The highest main step that is done; 0 for none.
    int tutoIng() const;

    // Drops the running step. Every page change does this.
    void reset();
    // Removes the page that is drawn; the step goes on with goNext().
    void clearPage();
    // Sets the present page, from 1.
    void numSet(int page);

    // Asks, and then marks the whole introduction as done and goes home.
    void skiptutorial();

    void restart();

private:
    struct Target {
        std::string name;
        Handle<Node> node;
    };

    struct Step {
        std::vector<TutorialPage> data;
        int num = 1;  // The present page.
        Action fc;    // From goAction().
        // The frame of the start or of the last accepted tap.
        std::int64_t lockedSince = 0;
        std::map<int, int> tries;  // How often the targets of each page were tapped.
    };

    void moveReady(TutorialArea from, TutorialArea to);
    void goSetting();
    void showPage(const TutorialPage& page);
    void nextPage();
    void finish();
    void addSkipButton();
    bool nextTutorial(const Touch& touch);
    bool acceptTap();
    bool passOnTap(const Touch& touch);
    void keepPointing();
    bool canPointAt(int num) const;
    const TutorialPage* pageAt(int num) const;
    const TutorialPage* presentPage() const;
    void completeStep();

    Game& game_;
    Scope scope_;
    std::unique_ptr<TutorialPainter> painter_;
    std::vector<Target> targets_;
    std::optional<Step> step_;
    Handle<Widget> page_;
    Handle<Widget> moveNotice_;
};

}  // namespace brimhold
