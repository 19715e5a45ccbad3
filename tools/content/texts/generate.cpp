/*
 * Writes the presets out as C++ source and as one workbook for each language. writeTexts drives
 * the rest: a header of constants for each preset, a source file that gives each key a row number,
 * and the packs that hold the wording alone. A number and its wording are matched only by
 * position, so portdataSource and languagePack must walk the presets and their texts in the same
 * order. Both follow the sorted maps.
 */
#include "tools/content/texts/generate.h"

#include <fmt/core.h>

#include <algorithm>

namespace brimhold::content {
namespace {

constexpr std::string_view kNotice = "// Generated from content/texts. Edit the tables there.\n";
constexpr std::string_view kShippedLanguage = "cnt";

// The length is the highest index found, and the place is that of the first key that mentions the
// list.
struct List {
    int length = 0;
    bool holdsLists = false;
    std::string where;
};

// The lists of a preset by the key that their members start with: "short", "list", "list.2".
std::map<std::string, List> findLists(const Preset& preset) {
    std::map<std::string, List> lists;
    for (const auto& [key, text] : preset.texts) {
        const auto parts = explode(".", key);
        std::string stem = parts.front();
        for (std::size_t i = 1; i < parts.size(); ++i) {
            // "list.2.1" is taken apart in two steps: "list" gets the index 2 and holds lists,
            // then "list.2" gets the index 1 and holds texts.
            const bool holdsLists = i + 1 < parts.size();
            // An existing entry is left as it is, so the comparison below sets the first key
            // against each later one. "list.1" beside "list.2.1" is refused this way.
            List& list = lists.try_emplace(stem, List{0, holdsLists, text.where}).first->second;
            if (list.holdsLists != holdsLists) {
                throw Mistake(text.where, fmt::format("{} holds both texts and lists", stem));
            }
            // Keys are sorted as text, so "short.10" comes before "short.2" and the last key need
            // not have the highest index. checkKey admits at most four digits, which fit an int.
            list.length = std::max(list.length, std::stoi(parts[i]));
            stem += "." + parts[i];
        }
    }
    return lists;
}

// A list gives way to a single text that has its name.
std::string arrayName(const Preset& preset, const std::string& stem) {
    // Without a name of its own, "list.2" becomes "list_2" and then "kList2". If a constant
    // already has the name "kShort", the array is called "kShortList".
    const auto named = preset.listNames.find(stem);
    const std::string name =
        constantName(named == preset.listNames.end() ? replaceAll(stem, ".", "_") : named->second);
    return preset.constants.contains(name) ? name + "List" : name;
}

std::string textArray(const std::string& presetName, const Preset& preset, const std::string& stem,
                      int length) {
    // Each doubled brace prints one, so the array opens with two: one for std::array and one for
    // the array inside it.
    std::string code = fmt::format("inline constexpr std::array<TextId, {}> {}{{{{\n", length,
                                   arrayName(preset, stem));
    // Keys count from 1 and the array from 0, so "short.1" stands at index 0.
    for (int i = 1; i <= length; ++i) {
        code += fmt::format("    {{\"{}\", \"{}.{}\"}},\n", presetName, stem, i);
    }
    return code + "}};\n";
}

std::string listArray(const Preset& preset, const std::map<std::string, List>& lists,
                      const std::string& stem) {
    const int length = lists.at(stem).length;
    std::string code =
        fmt::format("inline constexpr std::array<std::span<const TextId>, {}> {}{{{{\n", length,
                    arrayName(preset, stem));
    for (int i = 1; i <= length; ++i) {
        const std::string inner = fmt::format("{}.{}", stem, i);
        // If only "list.1" and "list.3" exist, the second place gets an empty span, and "list.3"
        // keeps its index.
        code += fmt::format("    {},\n", lists.contains(inner) ? arrayName(preset, inner) : "{}");
    }
    return code + "}};\n";
}

}  // namespace

std::string presetHeader(const std::string& name, const Preset& preset) {
    std::string code = fmt::format(
        "{}#pragma once\n\n#include <array>\n#include <span>\n\n"
        "#include \"shell/language/text_id.h\"\n\nnamespace brimhold::text::{} {{\n\n",
        kNotice, snakeCase(name));
    for (const auto& [constant, key] : preset.constants) {
        code += fmt::format("inline constexpr TextId {}{{\"{}\", \"{}\"}};\n", constant, name, key);
    }
    const auto lists = findLists(preset);
    // The outer lists refer to the text arrays by name, so they have to follow them in the header.
    // The map alone would put "list" before "list.1". One pass is enough, because a key has at
    // most two indexes and lists nest no deeper.
    std::string outerLists;
    for (const auto& [stem, list] : lists) {
        if (list.holdsLists) {
            outerLists += "\n" + listArray(preset, lists, stem);
        } else {
            code += "\n" + textArray(name, preset, stem, list.length);
        }
    }
    return code + outerLists + "\n}\n";
}

std::string portdataSource(const Presets& presets) {
    std::string entries;
    std::string wordings;
    std::size_t row = 0;
    for (const auto& [name, preset] : presets) {
        for (const auto& entry : preset.texts) {
            // The number runs on from one preset to the next, and the final count becomes the size
            // of the array.
            entries += fmt::format("    {{{{\"{}\", \"{}\"}}, {}}},\n", name, entry.first, row++);
            // The wording goes into the hash but not into the entries. A corrected text thus
            // changes textEdition even though the keys and rows stay the same.
            for (const std::string& wording : entry.second.wording) {
                wordings += wording + '\n';
            }
        }
    }
    return fmt::format(
        "{}#include \"shell/language/portdata.h\"\n\n#include <array>\n\nnamespace brimhold {{\n\n"
        "constexpr std::array<PortEntry, {}> kEntries{{{{\n{}}}}};\n\n"
        "std::span<const PortEntry> portdata() {{\n    return kEntries;\n}}\n\n"
        "std::string_view textEdition() {{\n    return \"{:x}\";\n}}\n\n}}\n",
        kNotice, row, entries, std::hash<std::string>()(entries + wordings));
}

// The ampersand has to be replaced first. Done later, it would turn the "&lt;" made from "<" into
// "&amp;lt;".
std::string escapeXml(std::string_view text) {
    std::string escaped = replaceAll(text, "&", "&amp;");
    escaped = replaceAll(escaped, "<", "&lt;");
    escaped = replaceAll(escaped, ">", "&gt;");
    escaped = replaceAll(escaped, "\"", "&quot;");
    return replaceAll(escaped, "\n", "&#10;");
}

std::string languagePack(const Presets& presets, std::size_t language) {
    std::string xml =
        "<?xml version=\"1.0\" encoding=\"UTF-8\"?>\n"
        "<?mso-application progid=\"Excel.Sheet\"?>\n"
        "<Workbook xmlns=\"urn:schemas-microsoft-com:office:spreadsheet\"\n"
        " xmlns:ss=\"urn:schemas-microsoft-com:office:spreadsheet\">\n"
        "<Worksheet ss:Name=\"Sheet1\">\n<Table>\n";
    for (const auto& preset : presets) {
        for (const auto& entry : preset.second.texts) {
            // The index must be below the size of kLanguages. The row carries no key, so leaving
            // one out here would shift the wording of the keys after it.
            const std::string escaped = escapeXml(entry.second.wording[language]);
            xml += fmt::format("<Row><Cell><Data ss:Type=\"String\">{}</Data></Cell></Row>\n",
                               escaped);
        }
    }
    return xml + "</Table>\n</Worksheet>\n</Workbook>\n";
}

void writeTexts(const Presets& presets, const Path& buildFolder) {
    const Path generated = buildFolder / "generated/texts";
    for (const auto& [name, preset] : presets) {
        // An unchanged header is not written again, which spares the sources that include it from
        // being compiled anew.
        writeIfChanged(generated / (snakeCase(name) + ".h"), presetHeader(name, preset));
    }
    writeIfChanged(generated / "portdata.cpp", portdataSource(presets));
    for (std::size_t i = 0; i < kLanguages.size(); ++i) {
        const std::string pack = languagePack(presets, i);
        const std::string file = fmt::format("brimhold_{}.xml", kLanguages[i]);
        writeIfChanged(buildFolder / "cdn/lang_localization" / file, pack);
        // This language is written twice, once among the downloads and once into the assets.
        if (kLanguages[i] == kShippedLanguage) {
            writeIfChanged(buildFolder / "assets/brimhold.xml", pack);
        }
    }
}

}  // namespace brimhold::content
