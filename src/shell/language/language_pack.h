// The file that holds one language's texts: a spreadsheet in XML form, with one text in each row.
#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "shell/language/language.h"

namespace brimhold {

class Texts;

// The first cell of every row of the sheets named "Sheet1". Nothing when the text is not a
// workbook with at least one such row: an error page, or a file that was cut short.
std::optional<std::vector<std::string>> parsePack(std::string_view xml);

class LanguagePack {
public:
    LanguagePack(std::filesystem::path documents, std::filesystem::path resources);

    // The Chinese pack comes with the client; the others are downloaded.
    static bool isShipped(Language language) { return language == Language::Chinese; }
    // Where the content server keeps a language's pack.
    static std::string address(std::string_view contentServer, Language language);

    // Where a downloaded pack lies, whatever its language.
    std::filesystem::path filepath() const;
    // The shipped copy, or else the downloaded one.
    std::filesystem::path fileOf(Language language) const;

    // Reads the pack of the texts' language into them. False when it is missing or unreadable; a
    // downloaded pack is then deleted, so that it is fetched again.
    bool setPack(Texts& texts) const;

    // Makes the next start download the pack again.
    void removeLanguage() const;
    // Texts are found by their row, so a pack that another build fetched would give wrong ones.
    void removeIfOfAnotherBuild() const;

private:
    std::filesystem::path documents_;
    std::filesystem::path resources_;
};

}  // namespace brimhold
