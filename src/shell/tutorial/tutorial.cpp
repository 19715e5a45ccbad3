#include "shell/tutorial/tutorial.h"

#include <cmath>

#include "data/player_data.h"
#include "engine/engine.h"
#include "shell/navigation/navigation.h"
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
// A page ignores taps for this many frames, so that nobody taps past it unread.
constexpr int kFirstPageLock = 60;
constexpr int kLaterPageLock = 20;
constexpr float kTargetReach = 40;
constexpr Point kSkipButton{47, 25};  // From the top left corner of the screen.

constexpr int kSecondHeroStep = 13;
constexpr int kLastIntroductionStep = 14;

Request<> tutorialSet(int t_num, bool t_com) {
    return {.url = "/game/main/tutorialSet", .data = {{"t_num", t_num}, {"t_com", t_com}}};
}

}  // namespace

Tutorial::Tutorial(Game& game, Engine& engine)
    : game_(game), scope_(engine.clock), painter_(std::make_unique<TutorialPainter>(game)) {}

Tutorial::~Tutorial() = default;

void Tutorial::getTarget(std::string name, const Handle<Node>& node) {
    std::erase_if(targets_, [&](const Target& target) {
        return target.name == name && target.node && (!*target.node || *target.node == node);
    });
    targets_.push_back({.name = std::move(name), .node = node});
}

void Tutorial::getTarget(std::string name, Point place) {
    targets_.push_back({.name = std::move(name), .place = place});
}

std::vector<Point> Tutorial::findTarget(std::string_view name) const {
    std::vector<Point> places;
    for (const Target& target : targets_) {
        if (name.empty() || target.name != name) {
            continue;
        }
        if (!target.node) {
            places.push_back(target.place);
        } else if (const Node* node = target.node->get()) {
            places.push_back(restingPlace(game_, *node, node->localBounds().center()));
        }
    }
    return places;
}

bool Tutorial::check(TutorialArea area, std::optional<ChapterReached> chapter) {
    active_ = false;
    moveNotice_.remove();
    const std::vector<TutorialPage> pages = game_.data.guidance.tutorialPages();
    if (const auto next = nextMainArea(pages); next && *next != area) {
        active_ = true;
        moveReady(area, *next);
        return false;
    }

    std::vector<TutorialPage> step = pendingStep(pages, area, chapter);
    if (step.empty()) {
        reset();
    }
    if (step.empty() || awaitsPrerequisite(pages, step.front())) {
        // If this is a main step, the home page will keep sending the player here for it.
        addSkipButton();
        return false;
    }
    data_ = std::move(step);
    active_ = true;
    lockedSince_ = lockedSince_.value_or(scope_.clock().frame());
    goSetting();
    return true;
}

void Tutorial::goNext() {
    ++num_;
    goSetting();
}

void Tutorial::goAction(Scope& scope, Action action) {
    action_ = scope.guard(std::move(action));
}

void Tutorial::reset() {
    data_.clear();
    num_ = 1;
    targets_.clear();
    action_ = nullptr;
    if (lockedSince_) {
        lockedSince_ = scope_.clock().frame();
    }
    clearPage();
}

void Tutorial::clearPage() {
    page_.remove();
}

bool Tutorial::running() const {
    return !data_.empty();
}

int Tutorial::tutoIng() const {
    return game_.data.guidance.lastMainStepDone();
}

bool Tutorial::onlyStartingHero() const {
    return tutoIng() < kSecondHeroStep;
}

void Tutorial::skiptutorial() {
    Request<> skip = tutorialSet(kLastIntroductionStep, true);
    // The main step that is due ends whatever its number, or the skip would lead straight back.
    const int dueStep = nextMainStep(game_.data.guidance.tutorialPages()).value_or(1);
    skip.store = [&game = game_, dueStep](const Granted&) {
        game.data.guidance.markStepDone(dueStep);
        for (int step = 1; step <= kLastIntroductionStep; ++step) {
            game.data.guidance.markStepDone(step);
        }
    };
    const auto goHome = [this] {
        active_ = false;
        game_.navigation.movePage(route::Base{}, fade(150));
    };
    game_.popups.confirm(scope_, text::lib_tutorial::kSkipQuestion,
                         [this, skip, goHome] { game_.net.send(scope_, skip, {goHome}); });
}

void Tutorial::restart() {
    scope_.cancelAll();
    reset();
    moveNotice_.remove();
    lockedSince_.reset();
    active_ = false;
    painter_ = std::make_unique<TutorialPainter>(game_);
}

void Tutorial::moveReady(TutorialArea from, TutorialArea to) {
    moveNotice_ = game_.engine.stage.add<Widget>(game_);
    moveNotice_->name = "tutorial_move_notice";
    moveNotice_->canvas().dim(1);
    moveNotice_->canvas().text(text::lib_tutorial::kMoveNotice, game_.screen.center(),
                               {.size = 28, .fill = palette::kCream});

    Scope& whileShown = moveNotice_->scope();
    game_.navigation.onPageChange.connect(whileShown, [this] { moveNotice_.remove(); });
    whileShown.after(kMoveNoticeTime, [this, from, to] {
        moveNotice_.remove();
        if (from == TutorialArea::Home) {
            goToArea(game_.navigation, to);
        }
    });
}

const TutorialPage* Tutorial::presentPage() const {
    return num_ >= 1 && num_ <= std::ssize(data_) ? &data_[num_ - 1] : nullptr;
}

void Tutorial::goSetting() {
    if (!running()) {
        return;
    }
    if (presentPage() == nullptr) {
        reset();
        return;
    }
    // A copy, because running the page may end the step.
    const TutorialPage page = *presentPage();
    const std::vector<Point> targets = findTarget(page.t_target);
    // A target that has just gone still counts: its page may be drawn again before the screen calls
    // goNext(), and passing it over then would lose the page that follows.
    const bool wasNamed = std::ranges::count(targets_, page.t_target, &Target::name) > 0;
    if (page.t_type == TutorialPageType::ForcedTap && !wasNamed) {
        // A step that ends on a page which is passed over must still count, or it would come back.
        if (num_ == std::ssize(data_)) {
            completeStep();
        }
        goNext();
        return;
    }

    clearPage();
    page_ = game_.layers.tutorialLayer->add<Widget>(game_);
    page_->name = "tutorial_page";
    page_->canvas()
        .area(game_.screen.center(), game_.screen.size(), "tutorial_next")
        ->onTouch([this](const Touch& touch) { return nextTutorial(touch); });
    painter_->draw(*page_, page, targets);
    runPage(page);
    addSkipButton();
}

void Tutorial::runPage(const TutorialPage& page) {
    if (num_ == std::ssize(data_) || page.t_type == TutorialPageType::Jump) {
        completeStep();
    }
    if (page.t_type == TutorialPageType::Jump) {
        reset();
        game_.navigation.movePage(Route::named(page.t_target), fade(150));
    } else if (page.t_type == TutorialPageType::Action) {
        const Action action = std::move(action_);
        reset();
        if (action) {
            action();
        }
    }
}

// It also stays after a page that ended its step, as through the first battle.
void Tutorial::addSkipButton() {
    if (!nextMainArea(game_.data.guidance.tutorialPages())) {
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
    const TutorialPage* page = presentPage();
    const bool tapped = touch.ended() && acceptTap();
    if (page == nullptr || !(touch.began() || tapped)) {
        return true;
    }
    // A forced tap whose targets are all gone could never be answered, so any tap will do then.
    const std::vector<Point> targets = findTarget(page->t_target);
    if (page->t_type == TutorialPageType::ForcedTap && !targets.empty()) {
        return !hitsTarget(targets, touch.position);
    }
    if (tapped) {
        goNext();
        game_.sound.ePlay("select");
    }
    return true;
}

bool Tutorial::acceptTap() {
    const std::int64_t now = scope_.clock().frame();
    const std::int64_t count = 1 + now - lockedSince_.value_or(now);
    if (count < (num_ == 1 ? kFirstPageLock : kLaterPageLock)) {
        return false;
    }
    lockedSince_ = now;
    if (num_ + 1 == std::ssize(data_)) {
        game_.data.guidance.markStepDone(data_.front().t_num);
    }
    return true;
}

bool Tutorial::hitsTarget(const std::vector<Point>& targets, Point touch) {
    bool hit = false;
    for (const Point target : targets) {
        if (std::abs(touch.x - target.x) < kTargetReach &&
            std::abs(touch.y - target.y) < kTargetReach) {
            game_.sound.ePlay("select");
            hit = true;
        }
    }
    return hit;
}

void Tutorial::completeStep() {
    const TutorialPage& first = data_.front();
    game_.data.guidance.markStepDone(first.t_num);
    game_.net.send(scope_, tutorialSet(first.t_num, first.t_com));
}

}  // namespace brimhold
