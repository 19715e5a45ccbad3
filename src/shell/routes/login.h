// Routes to the start-up and login pages, and to the settings.
#pragma once

#include <string>
#include <string_view>

namespace brimhold::route {

// The publisher's logo, where every start and restart begins.
struct Logo {
    static constexpr std::string_view kPage = "logo";
};

// The studio's logo.
struct LogoTovik {
    static constexpr std::string_view kPage = "logo_tovik";
};

struct LanguageSet {
    static constexpr std::string_view kPage = "language_set";
};

struct LoginZell {
    static constexpr std::string_view kPage = "login_zell";
};

// The messenger edition's login.
struct Login {
    static constexpr std::string_view kPage = "login";
};

// The China edition's logos and login.
struct LogoPellar {
    static constexpr std::string_view kPage = "logo_pellar";
};

struct LogoCha {
    static constexpr std::string_view kPage = "logo_cha";
};

struct LoginCha {
    static constexpr std::string_view kPage = "login_cha";
};

// Plays a movie. A new player goes on to the nickname page; the others return.
struct IntroClip {
    static constexpr std::string_view kPage = "introClip";
    bool fromStrongHold = false;
    bool fromDeseart = false;
    bool enableTouchCancel = false;
    std::string movieName{};  // Empty for the first movie.
};

struct IntroRegister {
    static constexpr std::string_view kPage = "introRegister";
};

struct GameSetting {
    static constexpr std::string_view kPage = "gameSetting";
};

}  // namespace brimhold::route
