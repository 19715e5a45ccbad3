// Routes to the start-up and login pages, and to the settings.
#pragma once

#include <string>
#include <string_view>

#include "shell/routes/page_kind.h"
#include "shell/routes/plain_route.h"

namespace brimhold::route {

// The publisher's logo, where every start and restart begins.
using Logo = PlainRoute<"logo", PageKind::Startup>;
using LogoTovik = PlainRoute<"logo_tovik", PageKind::Startup>;  // The studio's logo.
using LanguageSet = PlainRoute<"language_set", PageKind::Startup>;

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
using LogoPellar = PlainRoute<"logo_pellar", PageKind::Startup>;
using LogoCha = PlainRoute<"logo_cha", PageKind::Startup>;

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
    bool agreed = false;      // The player has been asked about the download.
};

struct IntroRegister {
    static constexpr std::string_view kPage = "introRegister";
    static constexpr PageKind kKind = PageKind::Login;
    static constexpr Surroundings kSurroundings{
        .topBar = false, .music = Bgm::Intro, .absence = Absence::Reminds};
};

using GameSetting = PlainRoute<"gameSetting", PageKind::Overlay>;

}  // namespace brimhold::route
