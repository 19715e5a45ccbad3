/*
 * Finds a language's spreadsheet on disk, parses it and hands its rows to Texts, which looks texts
 * up by row number. Row positions must therefore survive parsing, and a pack from another text
 * edition is useless. A pack that cannot be used is deleted, as is one whose recorded edition
 * differs from this build's.
 */
#include "shell/language/language_pack.h"

#include "core/formats/xml.h"
#include "core/log.h"
#include "core/storage/files.h"
#include "core/text/text.h"
#include "shell/language/portdata.h"
#include "shell/language/texts.h"

namespace brimhold {
namespace {

constexpr std::string_view kFileName = "brimhold.xml";
constexpr std::string_view kEditionFile = "brimhold.edition";
constexpr std::string_view kSheetName = "Sheet1";
// A spreadsheet leaves out empty rows when it is saved, so an empty text is written like this.
constexpr std::string_view kEmptyMarker = "&&";

std::string textOfRow(const XmlElement& row) {
    // A row without a cell, or a cell without content, gives an empty text instead of being
    // skipped, because skipping it would shift every later text by one.
    if (row.children.empty() || row.children.front().children.empty()) {
        return {};
    }
    std::string text = row.children.front().children.front().text();
    if (text == kEmptyMarker || trim(text).empty()) {
        return {};
    }
    return text;
}

void appendRows(const XmlElement& sheet, std::vector<std::string>& rows) {
    for (const XmlElement* table : sheet.childrenNamed("Table")) {
        for (const XmlElement* row : table->childrenNamed("Row")) {
            // Rows of further tables and of further sheets with the same name continue the
            // numbering.
            rows.push_back(textOfRow(*row));
        }
    }
}

bool readPack(const std::filesystem::path& file, Texts& texts) {
    const std::optional<std::string> xml = files::read(file);
    if (!xml) {
        return false;
    }
    auto rows = parsePack(*xml);
    if (!rows) {
        log::warn("the language pack {} is unreadable", file.string());
        return false;
    }
    // Reached only after a successful parse, so a failed read leaves the texts as they were.
    texts.setRows(std::move(*rows));
    return true;
}

}  // namespace

std::optional<std::vector<std::string>> parsePack(std::string_view xml) {
    const std::optional<XmlElement> workbook = XmlElement::parse(xml);
    if (!workbook) {
        return std::nullopt;
    }
    std::vector<std::string> rows;
    for (const XmlElement* sheet : workbook->childrenNamed("Worksheet")) {
        if (sheet->attribute("Name") == kSheetName) {
            appendRows(*sheet, rows);
        }
    }
    // XML that parses but holds no rows is refused too, so it cannot replace the texts with
    // nothing.
    if (rows.empty()) {
        return std::nullopt;
    }
    return rows;
}

LanguagePack::LanguagePack(std::filesystem::path documents, std::filesystem::path resources)
    : documents_(std::move(documents)), resources_(std::move(resources)) {}

std::string LanguagePack::address(std::string_view contentServer, Language language) {
    // English gives "/lang_localization/brimhold_en.xml" behind the server's address.
    return std::string(contentServer) + "/lang_localization/brimhold" + nationSuffix(language) +
           ".xml";
}

std::filesystem::path LanguagePack::filepath() const {
    // The name carries no language, so there is room for one downloaded pack at a time.
    return documents_ / kFileName;
}

std::filesystem::path LanguagePack::fileOf(Language language) const {
    return isShipped(language) ? resources_ / kFileName : filepath();
}

bool LanguagePack::setPack(Texts& texts) const {
    // The downloaded pack comes second, for an installation that has lost the one it came with.
    if (readPack(fileOf(texts.language()), texts) ||
        (isShipped(texts.language()) && readPack(filepath(), texts))) {
        return true;
    }
    // Deletes the downloaded file only. The shipped copy in the resources stays, even when it was
    // the unreadable one.
    removeLanguage();
    return false;
}

void LanguagePack::removeIfOfAnotherBuild() const {
    // A missing edition file reads as no value, which differs from every edition, so the pack goes
    // then as well.
    if (files::read(documents_ / kEditionFile) != textEdition()) {
        // The pack goes before the new edition is written. In the other order, an interruption
        // between the two would leave an old pack marked as current.
        removeLanguage();
        files::write(documents_ / kEditionFile, textEdition());
    }
}

void LanguagePack::removeLanguage() const {
    files::remove(filepath());
}

}  // namespace brimhold
