// Driver::login: the taps that lead from the logos to a home page with nothing open on it.
#include <algorithm>
#include <array>

#include "data/player_data.h"
#include "engine/engine.h"
#include "shell/game.h"
#include "shell/popups/modal.h"
#include "shell/popups/popups.h"
#include "shell/routes/home.h"
#include "shell/routes/login.h"
#include "shell/tutorial/area.h"
#include "shell/tutorial/tutorial.h"
#include "tools/drive/driver.h"
#include "tools/drive/scene_search.h"

namespace brimhold::drive {
namespace {

constexpr Millis kLoginLimit = 10 * 60 * 1000;
constexpr Millis kGlance = 100;
// The home page shows its greetings one after another; after this long none follows.
constexpr Millis kQuietTime = 1500;
constexpr int kMostTaps = 12;
constexpr std::string_view kNickname = "Wanderer";

// Whichever of these can be tapped leads on; the first has the right of way.
constexpr std::array kWaysOn{"button_ok", "pass", "register", "close_notice", "sign_in", "start"};

bool showsModal(Engine& engine) {
    return std::ranges::any_of(shownNodes(engine.stage),
                               [](Node* node) { return dynamic_cast<Modal*>(node) != nullptr; });
}

// True when there was something to tap.
bool moveTowardsHome(Driver& driver) {
    if (driver.page() == route::IntroRegister::kPage && driver.canTap("nickname") &&
        !driver.showsText(kNickname)) {
        driver.tap("nickname");
        driver.type(kNickname);
    }
    const auto way =
        std::ranges::find_if(kWaysOn, [&](const char* node) { return driver.canTap(node); });
    if (way == kWaysOn.end()) {
        return false;
    }
    driver.tap(*way);
    return true;
}

}  // namespace

void Driver::login() {
    const Millis giveUp = engine().clock.now() + kLoginLimit;
    const auto glance = [&](std::string_view problem) {
        if (engine().clock.now() > giveUp) {
            fail(problem);
        }
        wait(kGlance);
    };

    int taps = 0;
    while (engine().pages.pageName() != route::Base::kPage) {
        if (taps >= kMostTaps && game().popups.isOpen()) {
            fail("the login is refused again and again");
        }
        taps += moveTowardsHome(*this) ? 1 : 0;
        glance("the login does not reach the home page");
    }

    Millis quietSince = engine().clock.now();
    while (engine().clock.now() - quietSince < kQuietTime && !game().tutorial.running()) {
        const bool greeted =
            page() != route::Base::kPage || game().popups.isOpen() || showsModal(engine());
        if (greeted && calm()) {
            back();
        }
        if (greeted || !calm()) {
            quietSince = engine().clock.now();
        }
        glance("a greeting on the home page does not close");
    }
    endGuideOfWar();
}

void Driver::endGuideOfWar() {
    Guidance& guidance = game().data.guidance;
    for (const TutorialPage& page : guidance.tutorialPages()) {
        if (page.t_area == static_cast<int>(TutorialArea::ConquestMap)) {
            guidance.markStepDone(page.t_num);
        }
    }
}

}  // namespace brimhold::drive
