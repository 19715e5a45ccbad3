/*
 * Maps a language to its server name, its filter files and its font scale through one table, and a
 * device's code to a language.
 */
#include "shell/language/language.h"

#include <array>

namespace brimhold {
namespace {

struct Traits {
    std::string_view nation;
    std::string_view filterSuffix;
    float textScale;
};

// The enum value is the index, so the rows must keep the order of Language: Korean is 0, Chinese
// 3.
const Traits& traitsOf(Language language) {
    static constexpr std::array<Traits, 4> kTraits{{
        {"kr", "", 1},
        {"en", "_en", 0.8F},
        {"jp", "_jp", 1},
        {"cnt", "_cn", 1},
    }};
    return kTraits[static_cast<std::size_t>(language)];
}

// The suffix differs from the nation: Chinese gives "etc/filterNick_cn.txt" though its nation is
// "cnt", and Korean has none, giving "etc/filterNick.txt".
std::string filterFile(std::string_view kind, Language language) {
    return "etc/filter" + std::string(kind) + std::string(traitsOf(language).filterSuffix) + ".txt";
}

}  // namespace

// Codes are compared whole, so "zh-Hans" and "ko-KR" both fall through to English.
Language languageOfDevice(std::string_view code) {
    if (code == "ko") {
        return Language::Korean;
    }
    if (code == "zh" || code == "zh-Hant") {
        return Language::Chinese;
    }
    return code == "ja" ? Language::Japanese : Language::English;
}

std::string_view buildNation(Language language) {
    return traitsOf(language).nation;
}

std::string nationSuffix(Language language) {
    return "_" + std::string(buildNation(language));
}

float textScale(Language language) {
    return traitsOf(language).textScale;
}

std::string textfilterNick(Language language) {
    return filterFile("Nick", language);
}

std::string textfilterChat(Language language) {
    return filterFile("Chat", language);
}

}  // namespace brimhold
