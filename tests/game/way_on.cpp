#include "tests/game/way_on.h"

#include <algorithm>
#include <array>

#include "core/random.h"
#include "core/text/text.h"
#include "engine/engine.h"
#include "engine/render/draw_list.h"
#include "shell/game.h"
#include "shell/navigation/navigation.h"
#include "shell/net/loading_overlay.h"
#include "shell/popups/popups.h"
#include "shell/routes/guild.h"
#include "shell/routes/home.h"
#include "shell/routes/login.h"
#include "shell/tutorial/tutorial.h"
#include "tools/drive/scene_search.h"

namespace brimhold {
namespace {

using drive::Driver;

constexpr Millis kPatience = 10 * 60 * 1000;
// Longer than the pause in which the back key ignores a second press.
constexpr Millis kTurn = 550;
constexpr Millis kLongTurn = 4000;
constexpr Millis kGlance = 110;
constexpr int kMostRestarts = 3;
constexpr std::size_t kPagesOfATrail = 12;
constexpr std::size_t kPagesOfALoop = 3;
constexpr int kLongestTyping = 200;
// After so many turns on one page the obvious ways have failed, and any button is worth a try.
constexpr int kTurnsUntilGuessing = 8;

constexpr std::array kWaysIn{"pass", "register", "close_notice", "sign_in", "start"};

bool tapIfOffered(Driver& driver, std::string_view name) {
    for (Node* node : drive::nodesNamed(driver.engine(), name)) {
        if (const auto point = drive::touchPoint(driver.engine(), *node)) {
            driver.tapAt(*point);
            return true;
        }
    }
    return false;
}

void tapAnyButton(Driver& driver, Random& random) {
    std::vector<Node*> nodes = drive::shownNodes(driver.engine().stage);
    random.shuffle(nodes);
    for (Node* node : nodes) {
        if (!node->listensToTouches()) {
            continue;
        }
        if (const auto point = drive::touchPoint(driver.engine(), *node)) {
            driver.tapAt(*point);
            return;
        }
    }
}

// The guide lets nothing through but a tap on what it points at.
bool followGuide(Driver& driver) {
    const std::vector<Node*> rings =
        drive::nodesNamed(driver.engine(), "tutorial_page/image_circle");
    if (rings.empty()) {
        return false;
    }
    driver.tapAt(drive::visibleBox(driver.engine(), *rings.front()).center());
    return true;
}

void enterNickname(Driver& driver) {
    Input& input = driver.engine().input;
    input.press(EditKey::End);
    for (int i = 0; i < kLongestTyping; ++i) {
        input.press(EditKey::Backspace);
    }
    driver.type("Wanderer");
}

bool signIn(Driver& driver) {
    if (driver.page() == route::IntroRegister::kPage && tapIfOffered(driver, "nickname") &&
        driver.engine().input.editor() != nullptr) {
        enterNickname(driver);
    }
    return std::ranges::any_of(kWaysIn, [&](const char* way) { return tapIfOffered(driver, way); });
}

class Wanderer {
public:
    explicit Wanderer(Driver& driver) : driver_(driver) {}

    void takeTurn() {
        if (std::exchange(page_, driver_.page()) != driver_.page()) {
            // To go back and forth between the same pages is no way on.
            const auto recent = std::span(trail_).last(std::min(trail_.size(), kPagesOfALoop));
            if (std::ranges::find(recent, page_) == recent.end()) {
                turnsHere_ = 0;
            }
            trail_.push_back(page_);
        }
        ++turnsHere_;
        if (driver_.game().popups.closeExitPopup() || tapIfOffered(driver_, "button_ok") ||
            (!inGuildHall() && tapIfOffered(driver_, "leave"))) {
            return;
        }
        if (!isGuided() && tapIfOffered(driver_, "button_tutorial_skip")) {
            return;
        }
        // Whoever turns back from the guide meets it again.
        if (turnsHere_ > kTurnsUntilGuessing && (isGuided() || random_.chance(0.5))) {
            if (!followGuide(driver_)) {
                tapAnyButton(driver_, random_);
            }
        } else if (!signingIn() || !signIn(driver_)) {
            driver_.engine().input.back();
        }
    }

    // Whoever gets nowhere takes more time, so that a page that loads can show what it wants.
    Millis pause() const {
        return turnsHere_ > kTurnsUntilGuessing && !isGuided() ? kLongTurn : kTurn;
    }

    // The last pages on which it has been.
    std::string trail() const {
        return join(std::span(trail_).last(std::min(trail_.size(), kPagesOfATrail)), " > ");
    }

private:
    bool isGuided() const { return driver_.game().tutorial.running(); }

    // There "leave" gives up the guild, which a master is refused.
    bool inGuildHall() const {
        return page_ == route::GuildMaster::kPage || page_ == route::GuildNormal::kPage;
    }

    bool signingIn() const {
        return driver_.pageKind() == PageKind::Login || page_ == route::LoginCha::kPage;
    }

    Driver& driver_;
    Random random_;
    std::string page_;
    std::vector<std::string> trail_;
    int turnsHere_ = 0;
};

bool isAtHome(Driver& driver) {
    const Game& game = driver.game();
    return driver.page() == route::Base::kPage && !driver.engine().http.busy() &&
           !driver.engine().pages.moving() && !game.navigation.blocked() &&
           !game.loadingOverlay.isShown() && !game.tutorial.running() &&
           game.popups.confirmCount() == 0 && driver.canTap("world_map");
}

bool isFighting(Driver& driver) {
    return driver.pageKind() == PageKind::Battle && driver.canTap("auto") &&
           !driver.showsNode("result");
}

// The driver itself never draws, but drawing can go wrong as well.
void draw(Engine& engine) {
    engine.fonts.trim();
    DrawList list;
    list.reset(engine.screen.area());
    engine.stage.draw(list, {});
}

// False when the client has ended itself first.
bool wander(Driver& driver, const std::function<bool()>& goal) {
    Wanderer wanderer(driver);
    const Clock& clock = driver.engine().clock;
    const Millis giveUp = clock.now() + kPatience;
    Millis nextTurn = clock.now();
    try {
        while (driver.ended() || !goal()) {
            if (clock.now() > giveUp) {
                if (isFighting(driver)) {
                    throw EndlessBattle();
                }
                throw drive::DriveError("there is no way on: " + wanderer.trail());
            }
            if (clock.now() >= nextTurn && !driver.ended()) {
                wanderer.takeTurn();
                nextTurn = clock.now() + wanderer.pause();
            }
            driver.wait(kGlance);
        }
    } catch (const drive::ClientEnded&) {
        return false;
    }
    return true;
}

}  // namespace

void playOnUntil(Driver& driver, const std::function<bool()>& goal) {
    draw(driver.engine());
    for (int restarts = 0; !wander(driver, goal); ++restarts) {
        if (restarts == kMostRestarts) {
            throw drive::DriveError("the game ends itself at every start");
        }
        driver.restartClient();
    }
}

void findWayHome(Driver& driver) {
    playOnUntil(driver, [&driver] { return isAtHome(driver); });
}

}  // namespace brimhold
