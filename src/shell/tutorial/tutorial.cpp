#include "shell/tutorial/tutorial.h"

#include <algorithm>
#include <cmath>

#include "data/player_data.h"
#include "engine/engine.h"
#include "engine/time/timeline.h"
#include "shell/language/texts.h"
#include "shell/navigation/navigation.h"
#include "shell/net/loading_overlay.h"
#include "shell/net/net.h"
#include "shell/popups/modal.h"
#include "shell/popups/popups.h"
#include "shell/routes/home.h"
#include "shell/sound/sound.h"
#include "shell/tutorial/area_routes.h"
#include "shell/tutorial/painter.h"
#include "shell/tutorial/steps.h"
#include "texts/lib_tutorial.h"

namespace brimhold {
namespace {

constexpr Millis kMoveNoticeTime = 1000;
constexpr Millis kPassingTime = 400;
// A page ignores taps for this many frames, so that nobody taps past it unread.
constexpr int kFirstPageLock = 60;
constexpr int kLaterPageLock = 20;
constexpr float kTargetReach = 40;
// A target that has led nowhere so often, as for want of gold, no longer holds the player.
constexpr int kMostTries = 3;
constexpr Point kSkipButton{47, 25};  // From the top left corner of the screen.

constexpr int kSecondHeroStep = 13;
constexpr int kLastIntroductionStep = 14;

Request<> tutorialSet(int t_num, bool t_com) {
    return {.url = "/game/main/tutorialSet", .data = {{"t_num", t_num}, {"t_com", t_com}}};
}

std::string wayTo(const Texts& texts, TutorialArea area) {
    const std::string way = texts.nth(text::lib_tutorial::kWayTo, codeOf(area));
    return way.empty() ? texts(text::lib_tutorial::kMoveNotice) : way;
}

}  // namespace

Tutorial::Tutorial(Game& game, Engine& engine)
    : game_(game), scope_(engine.clock), painter_(std::make_unique<TutorialPainter>(game)) {}

Tutorial::~Tutorial() = default;

void Tutorial::getTarget(std::string name, const Handle<Node>& node) {
    std::erase_if(targets_, [&](const Target& target) {
        return !target.node || (target.name == name && target.node == node);
    });
    targets_.push_back({std::move(name), node});
}

void Tutorial::getTarget(std::string name, const Canvas& canvas, Point place) {
    getTarget(std::move(name), canvas.area(place, {1, 1}));
}

std::vector<Point> Tutorial::findTarget(std::string_view name) const {
    std::vector<Point> places;
    for (const Target& target : targets_) {
        const Node* node = target.node.get();
        if (target.name == name && !name.empty() && node != nullptr &&
            game_.engine.pages.inFront(*node)) {
            places.push_back(restingPlace(game_, *node, node->localBounds().center()));
        }
    }
    return places;
}

bool Tutorial::check(TutorialArea area, std::optional<ChapterReached> chapter) {
    // A page that reports itself again does not disturb its step.
    if (running()) {
        return true;
    }
    reset();
    const std::vector<TutorialPage> pages = game_.data.guidance.tutorialPages();
    if (const auto due = nextMainStep(pages); due && due->t_area != codeOf(area)) {
        moveReady(area, static_cast<TutorialArea>(due->t_area));
        return false;
    }
    std::vector<TutorialPage> step = pendingStep(pages, area, chapter);
    if (step.empty() || awaitsPrerequisite(pages, step.front())) {
        // If this is a main step, the home page will keep sending the player here for it.
        addSkipButton();
        return false;
    }
    step_ = Step{.data = std::move(step), .lockedSince = scope_.clock().frame()};
    goSetting();
    return true;
}

void Tutorial::goNext(std::string_view target) {
    const TutorialPage* page = presentPage();
    if (page != nullptr && page->t_type == TutorialPageType::ForcedTap &&
        page->t_target == target) {
        step_->tries.erase(step_->num);  // It has led somewhere.
        nextPage();
    }
}

void Tutorial::setAside(TutorialArea area) {
    const auto due = nextMainStep(game_.data.guidance.tutorialPages());
    if (due && due->t_area == codeOf(area)) {
        game_.data.guidance.markStepDone(due->t_num);
    }
}

void Tutorial::goAction(Scope& scope, Action action) {
    if (step_) {
        step_->fc = scope.guard(std::move(action));
    }
}

void Tutorial::reset() {
    step_.reset();
    clearPage();
    moveNotice_.remove();
}

void Tutorial::clearPage() {
    page_.remove();
}

void Tutorial::numSet(int page) {
    if (step_) {
        step_->num = page;
    }
}

bool Tutorial::mainStepDue() const {
    return nextMainStep(game_.data.guidance.tutorialPages()).has_value();
}

bool Tutorial::onlyStartingHero() const {
    const auto due = nextMainStep(game_.data.guidance.tutorialPages());
    return due && due->t_num <= kSecondHeroStep;
}

int Tutorial::tutoIng() const {
    return game_.data.guidance.lastMainStepDone();
}

void Tutorial::skiptutorial() {
    Request<> skip = tutorialSet(kLastIntroductionStep, true);
    // What is due or running ends whatever its number, or the skip would lead straight back.
    const auto mainStep = nextMainStep(game_.data.guidance.tutorialPages());
    const int due = mainStep ? mainStep->t_num : 1;
    const int present = step_ ? step_->data.front().t_num : due;
    skip.store = [&guidance = game_.data.guidance, due, present](const Granted&) {
        guidance.markStepDone(due);
        guidance.markStepDone(present);
        for (int step = 1; step <= kLastIntroductionStep; ++step) {
            guidance.markStepDone(step);
        }
    };
    const auto goHome = [this] { game_.navigation.movePage(route::Base{}, fade(150)); };
    game_.popups.confirm(scope_, text::lib_tutorial::kSkipQuestion,
                         [this, skip, goHome] { game_.net.send(scope_, skip, {goHome}); });
}

void Tutorial::restart() {
    scope_.cancelAll();
    reset();
    game_.navigation.onPageChange.connect(scope_, [this] { reset(); });
    painter_ = std::make_unique<TutorialPainter>(game_);
}

void Tutorial::moveReady(TutorialArea from, TutorialArea to) {
    // A battle goes on beneath, and cannot wait.
    if (from == TutorialArea::StageBattle) {
        return;
    }
    const bool leads = from == TutorialArea::Home;
    const auto notice = game_.engine.stage.add<Modal>(
        game_, ModalOptions{
                   .dim = 1, .back = ModalOptions::Back::Ignored, .name = "tutorial_move_notice"});
    notice->window().text(wayTo(game_.texts, to), {}, {.size = 28, .fill = palette::kCream});
    // Nobody needs to read it on a page that is only passed on the way.
    notice->visible = leads;
    moveNotice_ = notice;
    Timeline(moveNotice_->scope())
        .wait(leads ? 0 : kPassingTime)
        .then([this] { moveNotice_->visible = true; })
        .wait(kMoveNoticeTime)
        .then([this, leads, to] {
            moveNotice_.remove();
            if (leads && !goToArea(game_.navigation, to)) {
                addSkipButton();
            }
        })
        .play();
}

// Null when no step runs, or when it has no such page.
const TutorialPage* Tutorial::pageAt(int num) const {
    return step_ && num >= 1 && num <= std::ssize(step_->data) ? &step_->data[num - 1] : nullptr;
}

const TutorialPage* Tutorial::presentPage() const {
    return step_ ? pageAt(step_->num) : nullptr;
}

// Whether that page wants a tap on a target that is there.
bool Tutorial::canPointAt(int num) const {
    const TutorialPage* page = pageAt(num);
    return page != nullptr && page->t_type == TutorialPageType::ForcedTap &&
           !findTarget(page->t_target).empty();
}

void Tutorial::nextPage() {
    ++step_->num;
    goSetting();
}

void Tutorial::goSetting() {
    const TutorialPage* present = presentPage();
    if (present == nullptr) {
        finish();
        return;
    }
    // A copy, because showing the page may end the step.
    const TutorialPage page = *present;
    // A step that ends on a page which is passed over must still count, or it would come back.
    if (step_->num == std::ssize(step_->data) || page.t_type == TutorialPageType::Jump) {
        completeStep();
    }
    if (page.t_type == TutorialPageType::Jump) {
        game_.navigation.movePage(Route::named(page.t_target), fade(150));
    } else if (page.t_type == TutorialPageType::Action) {
        finish();
    } else if (page.t_type == TutorialPageType::ForcedTap && !canPointAt(step_->num)) {
        nextPage();
    } else {
        showPage(page);
    }
}

void Tutorial::showPage(const TutorialPage& page) {
    clearPage();
    page_ = game_.layers.tutorialLayer->add<Widget>(game_);
    page_->name = "tutorial_page";
    page_->canvas()
        .area(game_.screen.center(), game_.screen.size(), "tutorial_next")
        ->onTouch([this](const Touch& touch) { return nextTutorial(touch); });
    painter_->draw(*page_, page, findTarget(page.t_target));
    if (page.t_type == TutorialPageType::ForcedTap) {
        page_->scope().eachFrame([this] { keepPointing(); });
    }
    addSkipButton();
}

// Closing a window can take the target away. The last one that is still there leads back to it.
void Tutorial::keepPointing() {
    if (canPointAt(step_->num) || game_.loadingOverlay.isShown()) {
        return;
    }
    int earlier = step_->num - 1;
    while (earlier > 0 && !canPointAt(earlier)) {
        --earlier;
    }
    step_->num = earlier > 0 ? earlier : step_->num;
    goSetting();
}

void Tutorial::finish() {
    const Action action = std::move(step_->fc);
    reset();
    if (action) {
        action();
    }
    addSkipButton();
}

// It also stays after a page that ended its step, as through the first battle.
void Tutorial::addSkipButton() {
    if (!mainStepDue()) {
        return;
    }
    if (!page_) {
        page_ = game_.layers.tutorialLayer->add<Widget>(game_);
    }
    page_->find("button_tutorial_skip").remove();
    page_->canvas().imageButton("images/icon/button_tutorial_skip.png",
                                Point{game_.screen.sx, game_.screen.sy} + kSkipButton,
                                [this] { skiptutorial(); });
}

// False lets the touch through to the screen below.
bool Tutorial::nextTutorial(const Touch& touch) {
    if (canPointAt(step_->num)) {
        if (passOnTap(touch)) {
            return false;
        }
        if (step_->tries[step_->num] < kMostTries) {
            return true;
        }
    }
    if (touch.ended() && acceptTap()) {
        game_.sound.ePlay("select");
        nextPage();
    }
    return true;
}

// A swipe on a target is a tap, or it would scroll the target away.
bool Tutorial::passOnTap(const Touch& touch) {
    const auto isTouched = [&touch](Point target) {
        const Point way = touch.start - target;
        return std::abs(way.x) < kTargetReach && std::abs(way.y) < kTargetReach;
    };
    if (touch.moved() || !std::ranges::any_of(findTarget(presentPage()->t_target), isTouched)) {
        return false;
    }
    if (touch.began()) {
        touch.holdStill();
        ++step_->tries[step_->num];
        game_.sound.ePlay("select");
    }
    return true;
}

bool Tutorial::acceptTap() {
    const std::int64_t now = scope_.clock().frame();
    if (now - step_->lockedSince + 1 < (step_->num == 1 ? kFirstPageLock : kLaterPageLock)) {
        return false;
    }
    step_->lockedSince = now;
    return true;
}

void Tutorial::completeStep() {
    const TutorialPage& first = step_->data.front();
    if (game_.data.guidance.isStepDone(first.t_num)) {
        return;
    }
    game_.data.guidance.markStepDone(first.t_num);
    game_.net.send(scope_, tutorialSet(first.t_num, first.t_com));
}

}  // namespace brimhold
