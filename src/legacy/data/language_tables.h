// Screen texts of an earlier design, which shipped with the client instead of coming with the
// language pack. They exist in two editions, "kor" and "cha"; any other gets empty records.
// Dormant: nothing calls these.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace brimhold {
struct Build;
}

namespace brimhold::legacy {

class Tables;

using KeyedTexts = std::map<std::string, std::string, std::less<>>;

// Entry 1 of a list is its first. Some texts end in a blank, and one is empty.
struct PresetTexts {
    std::vector<std::string> shortTexts;
    std::vector<std::string> longTexts;
    std::vector<std::string> classTexts;
    std::vector<std::string> job;
    KeyedTexts item_kind_type;  // By the kind's code as a text. There is no "4".
};

struct AchievementTexts {
    struct Reward {
        std::optional<std::string> title;
    } reward;
};

struct CommonTexts {
    KeyedTexts btn;
    KeyedTexts confirm;
};

// The edition of that build.
std::string_view nationOf(const Build& build);

AchievementTexts lang_achievements(Tables& tables, std::string_view nation);
CommonTexts lang_common(Tables& tables, std::string_view nation);
PresetTexts lang_lib_inventory(Tables& tables, std::string_view nation);
PresetTexts lang_lib_item(Tables& tables, std::string_view nation);

}  // namespace brimhold::legacy
