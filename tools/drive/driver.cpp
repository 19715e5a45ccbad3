/*
 * Plays the client by feeding it touches and keys and stepping it frame by frame. The waits are
 * built on stepUntil(), which gives up at a limit measured on the client's clock. Taps by name or
 * text pass through tapFirstOf(), which waits until the target can be touched and has come to
 * rest, then presses, holds and releases. Waits and taps that fail end in fail(), whose message
 * quotes the page and its texts.
 */
#include "tools/drive/driver.h"

#include <algorithm>

#include "app/client.h"
#include "core/numbers.h"
#include "core/text/text.h"
#include "core/text/utf8.h"
#include "engine/engine.h"
#include "engine/sdl/window.h"
#include "shell/game.h"
#include "shell/navigation/navigation.h"
#include "shell/navigation/page_table.h"
#include "shell/net/loading_overlay.h"
#include "tools/drive/rig.h"
#include "tools/drive/samples/sample_starts.h"
#include "tools/drive/scene_search.h"

namespace brimhold::drive {
namespace {

constexpr Millis kWaitLimit = 10 * 60 * 1000;
constexpr Millis kTapPatience = 5000;
constexpr Millis kPressTime = 50;
// Must outlast the time in which the game ignores a second press, or the next back() would be
// lost.
constexpr Millis kBackKeyPause = 550;
constexpr int kDragSteps = 12;
// Resting before the release leaves a list where it was dragged to, without a fling.
constexpr Millis kDragRest = 150;
constexpr std::size_t kQuotedLetters = 300;

}  // namespace

Driver::Driver(DriverOptions options) : rig_(std::make_unique<Rig>(std::move(options))) {}

// Defined here because the header only declares Rig, and the unique_ptr needs the whole type to
// delete it.
Driver::~Driver() = default;

Engine& Driver::engine() const {
    return rig_->client().engine();
}

Game& Driver::game() const {
    return rig_->client().game();
}

standin::Server& Driver::server() const {
    if (rig_->server() == nullptr) {
        throw DriveError("with a settings file the driver has no server of its own");
    }
    return *rig_->server();
}

void Driver::restartClient() {
    rig_->startClient();
}

bool Driver::ended() const {
    return rig_->client().finished();
}

void Driver::fail(std::string_view problem) const {
    const std::string texts = replaceAll(textsWithin(engine(), engine().stage), "\n", " ");
    // Popups are drawn last, so the end of the texts tells the most.
    const std::u32string letters = utf8::decode(texts);
    // Of 1000 letters the first 700 are skipped; 120 letters are quoted whole, without the dots.
    // Counting decoded letters instead of bytes keeps the cut from splitting one.
    const std::size_t skipped = letters.size() - std::min(letters.size(), kQuotedLetters);
    throw DriveError(fmt::format("{} (page {}, showing \"{}{}\")", problem, page(),
                                 skipped > 0 ? "..." : "", utf8::encode(letters.substr(skipped))));
}

void Driver::step() {
    rig_->step();
}

void Driver::wait(Millis time) {
    // The small allowance keeps 50 ms at three frames, whichever way the division rounds.
    for (int frames = ceilToInt(time / kStepTime - 1e-6); frames > 0; --frames) {
        step();
    }
}

// The condition is tried before the clock, so one that already holds costs no frame, and one that
// comes true on the last frame still counts.
bool Driver::stepUntil(Millis limit, const std::function<bool()>& condition) {
    const Millis end = engine().clock.now() + limit;
    while (!condition()) {
        if (engine().clock.now() >= end) {
            return false;
        }
        step();
    }
    return true;
}

void Driver::waitUntil(std::string_view what, const std::function<bool()>& condition) {
    if (!stepUntil(kWaitLimit, condition)) {
        fail(fmt::format("waited in vain for {}", what));
    }
}

bool Driver::calm() const {
    return !engine().http.busy() && !engine().pages.moving() && !game().navigation.blocked() &&
           !game().loadingOverlay.isShown();
}

void Driver::settle() {
    waitUntil("the screen to settle", [this] { return calm(); });
}

// Asks for less than settle(): requests may still be under way when this returns.
void Driver::waitPage(std::string_view page) {
    waitUntil(fmt::format("page {}", page), [&] {
        return this->page() == page && !engine().pages.moving() && !game().navigation.blocked();
    });
}

void Driver::waitText(std::string_view text) {
    waitUntil(fmt::format("text \"{}\"", text), [&] { return showsText(text); });
}

void Driver::waitNode(std::string_view node) {
    waitUntil(fmt::format("node {}", node), [&] { return showsNode(node); });
}

void Driver::open(const std::string& page) {
    if (!openSample(game(), page)) {
        throw DriveError(fmt::format("there is no page {}", page));
    }
    // Some pages hand over to the next one by themselves, so it is enough that this one came.
    waitUntil("page " + page, [&] {
        // Both names are tried because page() gives only the overlay while one is open, which
        // would hide a page that came beneath it.
        return engine().pages.pageName() == page || engine().pages.overlayName() == page;
    });
    settle();
}

std::vector<std::string> Driver::pageNames() const {
    return game().pageTable.names();
}

// Takes the first candidate of the search that can be touched. When none can be in time, the
// messages tell apart a target that is absent, one without size and one that is covered.
void Driver::tapFirstOf(std::string_view what, const std::function<std::vector<Node*>()>& search) {
    // A target that still slides or grows could be gone from under the finger at the release.
    std::optional<Point> point;
    // Needs two looks at least, since it compares the place with that of the look before: a target
    // seen at x 100, 104 and 104 is at rest on the third.
    const auto isReachableAndAtRest = [&] {
        // The point is emptied first, so that a target which disappears does not leave its old
        // place behind to be tapped.
        const std::optional<Point> before = std::exchange(point, std::nullopt);
        for (Node* node : search()) {
            if (point = touchPoint(engine(), *node); point) {
                break;
            }
        }
        return point && before && (*point - *before).length() < 1 && !engine().pages.moving();
    };
    // A target that can be touched but does not come to rest is tapped all the same once the
    // patience is over.
    if (stepUntil(kTapPatience, isReachableAndAtRest) || point) {
        tapAt(*point);
        return;
    }
    const std::vector<Node*> nodes = search();
    if (nodes.empty()) {
        fail(fmt::format("there is no {}", what));
    }
    if (nodes.front()->contentBounds().empty()) {
        fail(fmt::format("{} has no size; perhaps its picture is missing", what));
    }
    if (!tapThroughCover(*nodes.front())) {
        fail(fmt::format("{} is covered or out of sight", what));
    }
}

// A cover may let some touches through, as the tutorial's does. Only trying tells.
bool Driver::tapThroughCover(const Handle<Node>& node) {
    const Box box = visibleBox(engine(), *node);
    if (box.empty()) {
        return false;
    }
    Input& input = engine().input;
    input.touchDown(box.center());
    // The press comes first, and then it shows who took it. If nobody did, or something that
    // covers the node, the press is withdrawn and the tap has failed. A node that is gone by now
    // counts as tapped, since the press has had its effect.
    if (node && (!input.taker() || covers(engine(), *input.taker(), *node))) {
        input.touchCancel();
        return false;
    }
    wait(kPressTime);
    release(box.center());
    return true;
}

// The client may have ended by the time the finger is up, and then no frame can follow.
void Driver::release(Point point) {
    engine().input.touchUp(point);
    // One frame sends what the touch asked of the server, and handles the reply.
    if (!ended()) {
        step();
    }
}

void Driver::tap(std::string_view node) {
    tapFirstOf(fmt::format("node {}", node), [&] { return nodesNamed(engine(), node); });
}

void Driver::tapText(std::string_view text) {
    tapFirstOf(fmt::format("text \"{}\"", text), [&] { return textsShowing(engine(), text); });
}

void Driver::tapAt(Point point) {
    engine().input.touchDown(point);
    wait(kPressTime);
    release(point);
}

void Driver::drag(Point from, Point to) {
    engine().input.touchDown(from);
    for (int i = 1; i <= kDragSteps; ++i) {
        step();
        // One move a frame: a drag of 120 to the right goes 10 at a time, and the twelfth move
        // ends on the target. Without the cast, whole-number division would give 0 until that last
        // one.
        engine().input.touchMove(from + (to - from) * (static_cast<float>(i) / kDragSteps));
    }
    wait(kDragRest);
    release(to);
}

void Driver::type(std::string_view text) {
    if (engine().input.editor() == nullptr) {
        fail("no text field has the keyboard");
    }
    for (const char32_t letter : utf8::decode(text)) {
        if (letter == U'\n') {
            engine().input.press(EditKey::Enter);
        } else {
            engine().input.type(utf8::encode(letter));
        }
    }
    step();
}

// Waits for a calm screen but presses even if it does not come, so a restless page can be left
// too. The pause afterwards is cut short when the client ends.
void Driver::back() {
    stepUntil(kTapPatience, [this] { return calm(); });
    engine().input.back();
    stepUntil(kBackKeyPause, [this] { return ended(); });
}

// The client is told before the time is skipped and again after it, in contrast to sleep(). The
// last frame lets it act on the time that has passed.
void Driver::suspend(double seconds) {
    engine().suspend();
    rig_->skipTime(seconds);
    engine().resume();
    step();
}

void Driver::sleep(double seconds) {
    rig_->skipTime(seconds);
    step();
}

PageKind Driver::pageKind() const {
    return game().pageTable.kind(page());
}

std::string Driver::page() const {
    const Pages& pages = engine().pages;
    return pages.overlayName().empty() ? pages.pageName() : pages.overlayName();
}

bool Driver::showsText(std::string_view text) const {
    return !textsShowing(engine(), text).empty();
}

bool Driver::showsNode(std::string_view node) const {
    return !nodesNamed(engine(), node).empty();
}

// Like tapFirstOf(), passes over covered nodes of that name to one that can be touched, but does
// not ask whether it is at rest.
bool Driver::canTap(std::string_view node) const {
    return std::ranges::any_of(nodesNamed(engine(), node), [this](Node* candidate) {
        return touchPoint(engine(), *candidate).has_value();
    });
}

Handle<Node> Driver::find(std::string_view node) const {
    const std::vector<Node*> nodes = nodesNamed(engine(), node);
    return nodes.empty() ? Handle<Node>() : Handle<Node>(*nodes.front());
}

std::string Driver::textOf(std::string_view node) const {
    const Handle<Node> found = find(node);
    if (!found) {
        fail(fmt::format("there is no node {}", node));
    }
    return textsWithin(engine(), *found);
}

std::string Driver::tree() const {
    return fmt::format("page {}\n{}", page(), describeTree(engine()));
}

void Driver::shot(const std::filesystem::path& file) {
    // The error is ignored because a bare file name has no folder to make, and a folder that could
    // not be made shows when the screenshot fails.
    std::error_code ignored;
    std::filesystem::create_directories(file.parent_path(), ignored);
    if (!rig_->window().screenshot(engine(), file)) {
        throw DriveError(fmt::format("cannot write {}", file.string()));
    }
}

std::vector<std::string> Driver::missingContent() const {
    const std::set<std::string> entries = rig_->missingContent();
    return {entries.begin(), entries.end()};
}

const std::vector<std::string>& Driver::loggedErrors() const {
    return rig_->loggedErrors();
}

}  // namespace brimhold::drive
