// What the back key and a page move make of a page, and what surrounds it. Each route names its
// kind, which holds however the page was opened.
#pragma once

#include <cstdint>
#include <optional>

#include "shell/sound/sound_files.h"

namespace brimhold {

enum class PageKind {
    Startup,  // Before the login.
    Home,
    Login,    // The back key offers to quit.
    Overlay,  // The back key closes it.
    Hub,      // The back key leads home.
    Battle,   // The back key only closes popups.
    Passage,  // A loading page or a side battle: going back passes over it.
    Other,    // The back key leads to the previous page.
};

// How far the back key reaches.
enum class BackKeyReach : std::uint8_t { Nothing, Popups, Pages };

// What a suspend and the resume after it bring about.
enum class Absence : std::uint8_t {
    Unnoticed,
    Reminds,      // The device shows the reminders.
    EndsSession,  // The same, and a long absence restarts the game.
};

// Holds while the page is in front, by whichever way it came there.
struct Surroundings {
    bool topBar = true;
    // Nothing leaves the music as it is. An overlay always does.
    std::optional<Bgm> music = Bgm::Main;
    std::optional<Bgm> ambience{};  // Lies over the music.
    BackKeyReach backKey = BackKeyReach::Pages;
    Absence absence = Absence::EndsSession;
};

constexpr Surroundings beforeLogin(std::optional<Bgm> music = {}) {
    return {.topBar = false, .music = music, .absence = Absence::Unnoticed};
}

constexpr Surroundings inBattle(Bgm music = Bgm::NormalBattle,
                                BackKeyReach backKey = BackKeyReach::Popups) {
    return {.topBar = false, .music = music, .backKey = backKey, .absence = Absence::Reminds};
}

constexpr Surroundings usualSurroundings(PageKind kind) {
    switch (kind) {
        case PageKind::Startup:
            return {.topBar = false,
                    .music = {},
                    .backKey = BackKeyReach::Nothing,
                    .absence = Absence::Unnoticed};
        case PageKind::Login:
            return beforeLogin();
        case PageKind::Battle:
            return inBattle();
        case PageKind::Passage:
            return {.topBar = false, .music = {}};
        default:
            return {};
    }
}

}  // namespace brimhold
