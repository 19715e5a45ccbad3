/*
 * Collects the texts of one record and one edition from the table "texts". keyed() gathers a list
 * as a map, numbered() turns such a map into a vector, and preset() fills a whole record from
 * both. The lang_ functions make a Record for the length of one call and return copies.
 */
#include "legacy/data/language_tables.h"

#include "legacy/data/tables.h"
#include "shell/build.h"

namespace brimhold::legacy {
namespace {

constexpr std::string_view kKorean = "kor";
constexpr std::string_view kChinese = "cha";

// The rows of one record of texts.tsv, in one edition.
struct Record {
    KeyedTexts keyed(std::string_view list) const {
        KeyedTexts texts;
        // The edition is also the name of the column that is read below, so an unknown one has to
        // stop here.
        if (nation != kKorean && nation != kChinese) {
            return texts;
        }
        for (const TsvRow& row : tables.table("texts")) {
            if (row["record"] == name && row["list"] == list) {
                // When a key comes twice, the first row wins.
                texts.emplace(row["key"], row[nation]);
            }
        }
        return texts;
    }

    std::vector<std::string> numbered(std::string_view list) const {
        KeyedTexts byKey = keyed(list);
        std::vector<std::string> texts;
        // Asks for "1", "2" and so on until one is missing: keys 1, 2 and 4 give two texts.
        // Walking the map instead would put "10" before "2".
        while (auto next = byKey.extract(std::to_string(texts.size() + 1))) {
            texts.push_back(std::move(next.mapped()));
        }
        return texts;
    }

    PresetTexts preset() const {
        return {.shortTexts = numbered("short"),
                .longTexts = numbered("long"),
                .classTexts = numbered("class"),
                .job = numbered("job"),
                .item_kind_type = keyed("item_kind_type")};
    }

    Tables& tables;
    std::string_view name;
    std::string_view nation;
};

}  // namespace

std::string_view nationOf(const Build& build) {
    return build.isChinaEdition() ? kChinese : kKorean;
}

AchievementTexts lang_achievements(Tables& tables, std::string_view nation) {
    const KeyedTexts reward = Record{tables, "lang_achievements", nation}.keyed("reward");
    const auto title = reward.find("title");
    // Without a title row, or in an unknown edition, the title stays unset rather than empty.
    return title == reward.end() ? AchievementTexts{} : AchievementTexts{{title->second}};
}

CommonTexts lang_common(Tables& tables, std::string_view nation) {
    const Record record{tables, "lang_common", nation};
    return {record.keyed("btn"), record.keyed("confirm")};
}

PresetTexts lang_lib_inventory(Tables& tables, std::string_view nation) {
    return Record{tables, "lang_lib_inventory", nation}.preset();
}

PresetTexts lang_lib_item(Tables& tables, std::string_view nation) {
    return Record{tables, "lang_lib_item", nation}.preset();
}

}  // namespace brimhold::legacy
