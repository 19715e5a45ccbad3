// Routes to the start-up and login pages, and to the settings.
#pragma once

#include <string>
#include <string_view>

#include "shell/routes/page_kind.h"

namespace brimhold::route {

// The publisher's logo, where every start and restart begins.
struct Logo {
    static constexpr std::string_view kPage = "logo";
    static constexpr PageKind kKind = PageKind::Startup;
};

// The studio's logo.
struct LogoTovik {
    static constexpr std::string_view kPage = "logo_tovik";
    static constexpr PageKind kKind = PageKind::Startup;
};

struct LanguageSet {
    static constexpr std::string_view kPage = "language_set";
    static constexpr PageKind kKind = PageKind::Startup;
};

struct LoginZell {
    static constexpr std::string_view kPage = "login_zell";
    static constexpr PageKind kKind = PageKind::Login;
    static constexpr Surroundings kSurroundings = beforeLogin(Bgm::Dungeon);
};

// The messenger edition's login.
struct Login {
    static constexpr std::string_view kPage = "login";
    static constexpr PageKind kKind = PageKind::Login;
    static constexpr Surroundings kSurroundings = beforeLogin(Bgm::Dungeon);
};

// The China edition's logos and login.
struct LogoPellar {
    static constexpr std::string_view kPage = "logo_pellar";
    static constexpr PageKind kKind = PageKind::Startup;
};

struct LogoCha {
    static constexpr std::string_view kPage = "logo_cha";
    static constexpr PageKind kKind = PageKind::Startup;
};

struct LoginCha {
    static constexpr std::string_view kPage = "login_cha";
    static constexpr PageKind kKind = PageKind::Other;
    static constexpr Surroundings kSurroundings = beforeLogin(Bgm::Dungeon);
};

// Plays a movie. A new player goes on to the nickname page; the others return.
struct IntroClip {
    static constexpr std::string_view kPage = "introClip";
    static constexpr PageKind kKind = PageKind::Login;
    bool fromStrongHold = false;
    bool fromDeseart = false;
    bool enableTouchCancel = false;
    std::string movieName{};  // Empty for the first movie.
};

struct IntroRegister {
    static constexpr std::string_view kPage = "introRegister";
    static constexpr PageKind kKind = PageKind::Login;
    static constexpr Surroundings kSurroundings{
        .topBar = false, .music = Bgm::Intro, .absence = Absence::Reminds};
};

struct GameSetting {
    static constexpr std::string_view kPage = "gameSetting";
    static constexpr PageKind kKind = PageKind::Overlay;
};

}  // namespace brimhold::route
