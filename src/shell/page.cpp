/*
 * Applies a page's surroundings to the services that all pages share, and builds the standard
 * overlay window. Each change goes through surround(), which stores the whole set and lets
 * settled() apply it. A page that is neither the current page nor in front only stores its set,
 * until settled() runs again.
 */
#include "shell/page.h"

#include "engine/engine.h"
#include "shell/lifecycle/lifecycle.h"
#include "shell/navigation/back_key.h"
#include "shell/navigation/navigation.h"
#include "shell/popups/help_popup.h"
#include "shell/sound/sound.h"
#include "shell/top_bar/top_bar.h"
#include "shell/tutorial/tutorial.h"

namespace brimhold {
namespace {

constexpr Point kFrameCenter{480, 345};
constexpr Size kGroundSize{960, 590};
constexpr Point kTitleStart{48, 98};
constexpr float kTitleWidth = 420;
constexpr Point kHelpButton{848, 93};
constexpr Point kCloseButton{916, 93};

void addTitle(const Canvas& window, const WindowOptions& options) {
    if (!options.titleImage.empty()) {
        window.image(options.titleImage, kTitleStart, {.anchor = anchor::kLeft});
    } else if (!options.title.empty()) {
        window.text(options.title, kTitleStart,
                    {.size = 36,
                     .bold = true,
                     .align = Align::Left,
                     .fill = palette::kGoldGradient,
                     .maxWidth = kTitleWidth,
                     .outline = 2,
                     .name = "title"});
    }
}

}  // namespace

Page::Page(Game& game) : Scene(game.engine.clock), game_(game) {}

void Page::surround(const Surroundings& surroundings) {
    surroundings_ = surroundings;
    settled();
}

void Page::settled() {
    const Pages& pages = game_.engine.pages;
    // What goes on below an overlay keeps its music, and no absence may end it.
    if (pages.page() == this) {
        game_.lifecycle.absence = surroundings_.absence;
        if (surroundings_.music) {
            game_.sound.ensureMusic(*surroundings_.music, surroundings_.ambience);
        }
    }
    // An overlay in front passes only this test, so it rules the top bar and the back key while
    // the page below keeps music and absence.
    if (pages.front() == this) {
        game_.topBar.topView(surroundings_.topBar);
        game_.backKey.reach = surroundings_.backKey;
    }
}

// Edits a copy and hands the whole set back, so the other parts are applied again unchanged.
void Page::showTopBar(bool show) {
    Surroundings changed = surroundings_;
    changed.topBar = show;
    surround(changed);
}

// With nothing given, settled() skips ensureMusic(), and what is playing is not touched.
void Page::changeMusic(std::optional<Bgm> music) {
    Surroundings changed = surroundings_;
    changed.music = music;
    surround(changed);
}

Canvas Page::addWindow(WindowOptions options) {
    const Canvas window = canvas().group({}, "window");
    window.dim(options.dim);
    if (!options.frame.empty()) {
        window.image("images/layer/bg.png", kFrameCenter, {.size = kGroundSize});
        window.image(options.frame, kFrameCenter);
    }
    addTitle(window, options);
    // Made before the buttons, so that whatever the caller draws into it later still lies beneath
    // them.
    const Canvas body = window.group();

    if (options.help) {
        window.imageButton("images/icon/button_info.png", kHelpButton,
                           [this, topic = *options.help] { helpInfofcn(game_, topic); });
    }
    // closeTime counts only for this default. It is copied into the action because `options` is
    // gone by the time the button is pressed.
    if (!options.onClose) {
        options.onClose = [this, time = options.closeTime] { game_.navigation.hideOver(time); };
    }
    const auto close = window.imageButton("images/icon/button_close.png", kCloseButton,
                                          options.onClose, {.sound = Click::Out});
    game_.tutorial.getTarget("close_button", close);
    return body;
}

}  // namespace brimhold
