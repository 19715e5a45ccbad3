/*
 * Reads each table below a folder into a preset named after its file, and makes the names that the
 * generated code uses. For each row the key is checked, the text stored and then the constant or
 * list name recorded. The text has to be stored first, because addConstant looks up the place of
 * an earlier key when two rows claim one name.
 */
#include "tools/content/texts/presets.h"

#include <fmt/core.h>

#include <algorithm>
#include <cctype>

#include "tools/content/base/table.h"

namespace brimhold::content {
namespace {

constexpr std::string_view kListMark = "[]";
constexpr std::size_t kMostKeyParts = 3;
// Keeps an index below 10000, so that it can later be read as an int.
constexpr std::size_t kMostIndexDigits = 4;

// A leading digit is allowed, since constantName puts a "k" in front. The letters are taken as
// unsigned because isalnum is undefined for negative values.
bool isIdentifier(std::string_view name) {
    const auto fits = [](unsigned char letter) { return std::isalnum(letter) || letter == '_'; };
    return !name.empty() && std::ranges::all_of(name, fits);
}

// Refusing a leading zero gives each member one spelling: "short.3" passes, "short.03" and
// "short.0" do not.
bool isListIndex(std::string_view part) {
    return !part.empty() && part.size() <= kMostIndexDigits && part.front() != '0' &&
           part.find_first_not_of("0123456789") == part.npos;
}

void checkKey(const Row& row) {
    const auto parts = explode(".", row.text("key"));
    if (parts.size() > kMostKeyParts || !isIdentifier(parts.front()) ||
        !std::all_of(parts.begin() + 1, parts.end(), isListIndex)) {
        row.fail(fmt::format("\"{}\" is no key: write title, short.3 or list.2.1 (counted from 1)",
                             row.text("key")));
    }
}

Text readText(const Row& row) {
    Text text{.where = row.where()};
    for (std::size_t i = 0; i < kLanguages.size(); ++i) {
        const std::string& cell = row.text(kLanguages[i]);
        if (cell.empty()) {
            row.fail(fmt::format("no wording for {} (write && for an empty text)", kLanguages[i]));
        }
        text.wording[i] = cell;
    }
    return text;
}

void addConstant(Preset& preset, const Row& row, Duplicates duplicates) {
    std::string name = row.optional("name");
    const std::string& key = row.text("key");
    // A member such as "short.3" can still be reached through the array of its list.
    if (name.empty()) {
        if (key.find('.') == key.npos) {
            row.fail("only a member of a list can do without a name");
        }
        return;
    }
    // "greetings[]" on the key "short.1" names the list "short", and on "list.2.1" the inner list
    // "list.2". On a key without a dot the brackets stay, and the check below refuses them.
    const bool namesList = name.ends_with(kListMark) && key.find('.') != key.npos;
    if (namesList) {
        name.resize(name.size() - kListMark.size());
    }
    if (!isIdentifier(name)) {
        row.fail(fmt::format("\"{}\" cannot be the name of a constant", name));
    }
    if (namesList) {
        preset.listNames[key.substr(0, key.rfind('.'))] = name;
        return;
    }
    const auto [constant, added] = preset.constants.emplace(constantName(name), key);
    // The same name for the same key is no conflict; it happens when a repeated key is let
    // through.
    if (!added && constant->second != key) {
        reportDuplicate(duplicates, "the name " + name, row.where(),
                        preset.texts.at(constant->second).where);
    }
}

Preset readPreset(const Path& file, Duplicates duplicates) {
    Preset preset;
    for (const Row& row : readTable(file)) {
        checkKey(row);
        const auto [text, added] = preset.texts.emplace(row.text("key"), readText(row));
        // The first row keeps the key, and a later one does not replace its wording.
        if (!added) {
            reportDuplicate(duplicates, "the key " + text->first, row.where(), text->second.where);
        }
        addConstant(preset, row, duplicates);
    }
    return preset;
}

}  // namespace

Presets readPresets(const Path& folder, Duplicates duplicates) {
    Presets presets;
    for (const Path& file : filesBelow(folder, ".tsv")) {
        presets.emplace(file.stem().string(), readPreset(file, duplicates));
    }
    return presets;
}

std::string constantName(std::string_view name) {
    // "kItem" is taken as finished, while "kind" has a small second letter and becomes "kKind".
    if (name.size() > 1 && name[0] == 'k' && std::isupper(name[1])) {
        return std::string(name);
    }
    std::string constant = "k";
    for (std::string& word : explode("_", name)) {
        if (!word.empty()) {
            word[0] = static_cast<char>(std::toupper(word[0]));
            constant += word;
        }
    }
    return constant;
}

std::string snakeCase(std::string_view name) {
    std::string snake;
    char before = '_';
    for (const char letter : name) {
        // Only a capital after a small letter or a digit starts a new word: "heroInfo" gives
        // "hero_info", but "XMLFile" gives "xmlfile".
        if (std::isupper(letter) && (std::islower(before) || std::isdigit(before))) {
            snake += '_';
        }
        snake += static_cast<char>(std::tolower(letter));
        before = letter;
    }
    return snake;
}

}  // namespace brimhold::content
