/*
 * Builds the stronghold's screen: a keeper who speaks a random line when tapped, and a menu that
 * leads to overlays, help, two movies and back to the base. create() makes the keeper once but
 * puts the menu in a group of its own, which buildMenu() can empty and fill again. That happens
 * whenever an overlay closes, so the badge is counted afresh.
 */
#include "home/stronghold/stronghold_page.h"

#include "common/widgets/badges.h"
#include "common/widgets/menu_row.h"
#include "core/random.h"
#include "data/player_data.h"
#include "engine/screen.h"
#include "shell/language/texts.h"
#include "shell/navigation/navigation.h"
#include "shell/popups/help_popup.h"
#include "shell/popups/popups.h"
#include "shell/routes/items.h"
#include "shell/routes/login.h"
#include "shell/routes/social.h"
#include "shell/time/server_clock.h"
#include "shell/toolkit/resources.h"
#include "shell/tutorial/tutorial.h"
#include "texts/strong_hold_base.h"

namespace brimhold::home {

namespace words = text::strong_hold_base;

namespace {

// The keeper is part of the painting.
constexpr Box kKeeper = Box::around({400, 400}, {260, 300});
constexpr Point kSpeechBox{240, 176};
constexpr Point kLineStart{90, 165};
constexpr float kLineWidth = 300;

// From the top right corner of the screen.
constexpr Point kBackButton{-44, 93};
constexpr Point kHelpButton{-112, 93};

constexpr float kIconPitch = 110;
constexpr int kPlates = 5;
constexpr Point kBadgeOffset{34, -38};

}  // namespace

void StrongholdPage::create() {
    // When the page is entered with `news.help` set, the inquiry overlay is opened straight away.
    if (params_.news.help) {
        game_.navigation.openOverlay(route::Inquiry{}, slideUp(300));
    }
    canvas().serverBackground("BG_stronghold.jpg");
    addKeeper();
    menu_ = canvas().group();
    buildMenu();
}

void StrongholdPage::enter() {
    game_.tutorial.check(TutorialArea::Stronghold);
}

void StrongholdPage::overlayClosed() {
    buildMenu();
}

void StrongholdPage::addKeeper() {
    // The negative scale mirrors the speech box.
    canvas().image("images/layer/ment_box.png", kSpeechBox)->xScale = -1;
    canvas().button(canvas().area(kKeeper.center(), kKeeper.size(), "keeper"),
                    [this] { sayLine(); }, {.bounce = false});
    // Created empty, because sayLine() needs the handle before it can set the first line.
    line_ = canvas().text("", kLineStart,
                          {.size = 22,
                           .align = Align::Left,
                           .fill = palette::kInk,
                           .width = kLineWidth,
                           .name = "keeper_line"});
    sayLine();
}

void StrongholdPage::sayLine() {
    line_->setText(game_.texts(game_.random.pick(words::kStrongHoldMentArray)));
}

// Runs on creation and after each overlay. The old buttons are removed first, or every run would
// lay another set over them.
void StrongholdPage::buildMenu() {
    const auto overlay = [this](const Route& page, Millis time) {
        // The route and the time are copied into the action, since it runs long after this
        // function has returned.
        return [this, page, time] { game_.navigation.openOverlay(page, slideUp(time)); };
    };

    menu_->removeChildren();
    const Point corner{game_.screen.sw, game_.screen.sy};
    menu_.imageButton("images/icon/bg_Btn_2.png", corner + kBackButton,
                      [this] { game_.navigation.movePage(route::Base{}, fade(100)); },
                      {.sound = Click::Out, .name = "back"});
    menu_.imageButton("images/icon/bg_Btn_1.png", corner + kHelpButton,
                      [this] { helpInfofcn(game_, HelpTopic::Stronghold); }, {.name = "help"});
    const MenuRow row =
        addMenuRow(menu_,
                   {{"images/icon/explore.png", overlay(route::Inquiry{}, 300)},
                    {"images/icon/icon_story.png", overlay(route::Story{}, 150)},
                    {"images/icon/icon_inventory.png", overlay(route::Inventory2{}, 150)},
                    {"images/icon/icon_intro_ep1.png",
                     [this] { playMovie("introClip1.mp4", words::kDownloadFirstMovie); }},
                    {"images/icon/icon_intro_ep2.png",
                     [this] { playMovie("introClip2.mp4", words::kDownloadSecondMovie); }}},
                   {.pitch = kIconPitch, .plates = kPlates});
    // Sits at the upper right of the first icon, the one that opens the inquiry. The count depends
    // on the server's time, so it is right only for the moment of building.
    addCountBadge(row.group, game_.data.heroes.countBackFromExploring(game_.serverClock.t()),
                  row.icons.front()->position() + kBadgeOffset);
}

// A movie whose file is present plays at once, with `agreed` false. Otherwise the player is asked
// first, and `agreed` is true only after a yes. A no leaves the page as it is.
void StrongholdPage::playMovie(const std::string& file, TextId question) {
    // Holds its own copy of the file name, because the question may be answered after this call
    // has ended.
    const auto play = [this, file](bool agreed) {
        game_.navigation.gotoS(route::IntroClip{.fromStrongHold = true,
                                                .enableTouchCancel = true,
                                                .movieName = file,
                                                .agreed = agreed});
    };
    if (game_.resources.fileExist(file)) {
        play(false);
    } else {
        game_.popups.confirm(scope(), question, [play] { play(true); });
    }
}

}  // namespace brimhold::home
