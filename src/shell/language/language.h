// The four languages of the client, and what depends on them.
#pragma once

#include <string>
#include <string_view>

namespace brimhold {

enum class Language { Korean, English, Japanese, Chinese };

// The language for a device's code, such as "ko" or "zh-Hant". Unknown codes get English.
Language languageOfDevice(std::string_view code);

// "kr", "en", "jp" or "cnt": the language as the server and the names of pictures spell it.
std::string_view buildNation(Language language);

// "_kr", "_en", "_jp" or "_cnt": ends the names of pictures of words and of the server's art trees.
std::string nationSuffix(Language language);

// The factor on every font size. English needs more letters for the same button.
float textScale(Language language);

// The resources that list the forbidden words.
std::string textfilterNick(Language language);
std::string textfilterChat(Language language);

}  // namespace brimhold
