// Journeys played against servers that word the same replies in other ways. The player must see the
// same screens and end up owning the same things.
#include <gmock/gmock.h>

#include <fmt/core.h>
#include <regex>
#include <sstream>

#include "core/fields.h"
#include "core/storage/files.h"
#include "core/text/text.h"
#include "shell/game.h"
#include "tests/game/holdings.h"
#include "tests/game/loose_journey.h"
#include "tools/drive/script.h"

namespace brimhold {
namespace {

const std::filesystem::path kJourneys = BRIMHOLD_JOURNEYS;
// Takes ids beyond 32 bits, in a form that withNarrowIds can find again: 42 becomes 7770000000042,
// which is 777 and ten digits. That holds for ids below 10,000,000,000.
constexpr Id kIdShift = 7'770'000'000'000;
// The stand-in's first veteran. Its id is part of the session, and stays as it is.
constexpr Id kPlayer = 5001;

using Rewording = void (*)(const Json& record, const std::string& key, Json& value);

// Goes depth first: a member's contents are reworded before the member itself, so what a rewording
// wraps or builds is not walked again. The record passed along may already have reworded members.
// The outermost value and the items of a list have no key and are not handed over.
void rewordAll(Json& value, Rewording reword) {
    if (value.isList()) {
        for (Json& item : value.editItems()) {
            rewordAll(item, reword);
        }
    } else if (value.isObject()) {
        for (auto& [key, member] : value.editMembers()) {
            rewordAll(member, reword);
            reword(value, key, member);
        }
    }
}

void numbersAsText(const Json&, const std::string& key, Json& value) {
    // The flags of the envelope have one form.
    if (value.isNumber() && !key.starts_with('_')) {
        // A 7 becomes "7", but numbers that are items of a list have no key and stay numbers.
        value = value.asText();
    }
}

void otherForms(const Json&, const std::string& key, Json& value) {
    if (key == "update_date") {
        // The number moves to the end, filled up to ten digits: 42 gives "2015-04-10 0000000042".
        value = fmt::format("2015-04-10 {:010}", value.asInt64());
    } else if (key == "msg" && value.isText()) {
        value = toJson(explode("\n", value.text()));
    } else if (key == "j_list" || key == "j_limit") {
        value = toJson(splitInts(value.asText()));
    } else if (key == "msgtext" && value.text().empty()) {
        value = false;
    } else if (key.starts_with("fieldSpec") || key.starts_with("dataSpec")) {
        // JSON that is packed into a text is unpacked; a text that does not parse stays as it is.
        value = Json::parse(value.text()).value_or(value);
    }
}

// As a server writes a list from which it has removed something.
void numberedKeys(const Json&, const std::string&, Json& value) {
    if (!value.isList() || value.empty()) {
        return;
    }
    Json numbered = Json::object();
    // ["a", "b"] becomes {"0": "a", "1": "b"}.
    for (std::size_t i = 0; i < value.size(); ++i) {
        numbered.set(std::to_string(i), value[i]);
    }
    value = numbered;
}

// An object whose first key is a number, such as {"12": ...}, is a map by number and must not be
// wrapped like a record. Only the first key is looked at.
bool isRecord(const Json& value) {
    return value.isObject() && !value.empty() && !parseInt(value.members().front().first);
}

// A single thing for a list of one, and a list of one for a single record.
void oneForAList(const Json&, const std::string& key, Json& value) {
    // These are keyed by a name, so they are no records.
    static const std::set<std::string> kMaps{"gachainfo", "ruvozMsg"};
    if (value.isList() && value.size() == 1) {
        // The copy comes first, because value[0] lives inside the value that is replaced.
        value = Json(value[0]);
    } else if (isRecord(value) && !kMaps.contains(key)) {
        value = Json::list({value});
    }
}

void otherBlanks(const Json&, const std::string& key, Json& value) {
    static const std::set<std::string> kMayBeMissing{"j_item_index", "unit_index",  "special",
                                                     "i_hp",         "hit",         "u_exp",
                                                     "isbattle",     "u_buildup_lv"};
    static const std::set<std::string> kZeroAtTheTop{"u_nextexp", "max_exp"};
    // The first branch that fits wins, so a value changes once: an empty text becomes false even
    // under a key of kMayBeMissing. An empty list turns into an empty object, and an empty object
    // into an empty text.
    if (value.isText() && value.text().empty()) {
        value = false;
    } else if ((value.isList() || value.isObject()) && value.empty()) {
        value = value.isList() ? Json::object() : Json("");
    } else if (kMayBeMissing.contains(key) && value.number() == 0.0) {
        value = Json();
    } else if (kZeroAtTheTop.contains(key) && value.number() == 0.0) {
        value = "MAX";
    }
}

void strayRows(const Json&, const std::string& key, Json& value) {
    static const std::set<std::string> kLists{
        "unit",          "pet",          "mail",          "castle",
        "guild_members", "guild_member", "random_guilds", "request_members",
        "kdata"};
    // Only what begins with an object gets the stray text at its end, so an empty list stays
    // empty.
    if (kLists.contains(key) && value[0].isObject()) {
        value.push("no record");
    }
}

Json widened(const Json& ids) {
    if (ids.isList()) {
        Json list = Json::list();
        for (const Json& id : ids.items()) {
            list.push(widened(id));
        }
        return list;
    }
    // A 0 stays, as it marks an empty slot in a party, and so do negative numbers and booleans:
    // [42, 0] becomes [7770000000042, 0].
    return ids.asInt64() > 0 && !ids.isBool() ? Json(ids.asInt64() + kIdShift) : ids;
}

// An object that has a member for each id.
Json withWidenedKeys(const Json& byId) {
    Json wide = Json::object();
    for (const auto& [id, member] : byId.members()) {
        wide.set(widened(id).asText(), member);
    }
    return wide;
}

// One key can hold an id in one record and something else in another, so the neighbours in the
// record decide: {"idx": 42, "count": 3} is widened, but {"idx": 42, "count": 3, "type": 1} is
// not.
void wideIds(const Json& record, const std::string& key, Json& value) {
    static const std::set<std::string> kIds{
        "unit_idx", "unit_index", "up_index", "j_item_index", "delete",      "delete_item",
        "up_idx",   "ucc_idx",    "ucg_idx",  "uch_idx",      "cancel_g_idx"};
    // A prize has a count, too, but its idx names a kind.
    const bool isOwnedItem = record.has("item_num") || (record.has("count") && !record.has("type"));
    const bool isParty = key == "position" && value[0].isNumber();
    const bool isOtherPlayer = key == "user_index" && value.asInt64() != kPlayer;
    if (kIds.contains(key) || isOtherPlayer || isParty || (key == "idx" && isOwnedItem)) {
        value = widened(value);
    } else if (key == "j_list") {
        value = widened(toJson(splitInts(value.asText())));
    } else if (key == "deploy") {
        // The castles' keys are widened first, then each hero inside; the keys of the slots stay.
        value = withWidenedKeys(value);
        for (auto& [castle, slots] : value.editMembers()) {
            for (auto& [slot, hero] : slots.editMembers()) {
                hero = widened(hero);
            }
        }
    } else if (value.isObject() &&
               (key == "cooltime" || (key == "item" && record.has("position")))) {
        value = withWidenedKeys(value);
    }
}

// Undoes the shift in any text: 7770000000042 turns back into 42. The lookahead wants exactly ten
// digits after 777, so 77742 is left alone.
std::string withNarrowIds(const std::string& text) {
    static const std::regex kWideId("777(?=[0-9]{10}(?![0-9]))0*([0-9]+)");
    return std::regex_replace(text, kWideId, "$1");
}

// What is in motion may be a frame further on.
std::string withoutBounds(const std::string& tree) {
    static const std::regex kBounds(R"(\[-?\d+,-?\d+ \d+x\d+\])");
    return std::regex_replace(tree, kBounds, "");
}

// The chat has a connection of its own, so its lines come at any moment.
std::string withoutTicker(const std::string& tree) {
    // The back reference followed by a space takes in the lines indented deeper than the group,
    // and so its whole subtree.
    static const std::regex kTicker(R"(( *)group chat_ticker.*\n(\1 .*\n)*)");
    return std::regex_replace(tree, kTicker, "");
}

// Screens keep the order of the shots, as they are compared one by one. Holdings are a set, so
// their order does not matter.
struct Sightings {
    std::vector<std::pair<std::string, std::string>> screens;  // Wherever the script takes a shot.
    std::set<std::string> holdings;
};

Sightings play(const std::string& journey, Rewording reword) {
    const std::filesystem::path script = kJourneys / (journey + ".drive");
    drive::Driver driver(LooseJourney(script).options());
    if (reword != nullptr) {
        // Set before the first line of the script runs. Requests get their ids narrowed again,
        // since the server knows only its own.
        driver.server().speakDialect({.request = withNarrowIds, .reply = [reword](Json& reply) {
                                          rewordAll(reply, reword);
                                      }});
    }
    Sightings seen;
    std::ostringstream printed;
    for (const std::string& line : split(files::read(script).value(), "\n")) {
        // A shot is not run as a command: the tree is kept as text instead.
        if (line.starts_with("shot ")) {
            const std::string tree = withoutTicker(withoutBounds(driver.tree()));
            seen.screens.emplace_back(line, withNarrowIds(tree));
        } else {
            drive::runCommand(driver, line, printed);
        }
    }
    for (const std::string& line : holdingsOf(driver.game().data).lines) {
        seen.holdings.insert(withNarrowIds(line));
    }
    return seen;
}

using Dialects = testing::TestWithParam<std::string>;

TEST_P(Dialects, ShowTheSameScreensAndLeaveTheSameStore) {
    const std::pair<const char*, Rewording> dialects[] = {
        {"numbers as text", numbersAsText}, {"other forms", otherForms},
        {"stray rows", strayRows},          {"wide ids", wideIds},
        {"numbered keys", numberedKeys},    {"one for a list", oneForAList},
        {"other blanks", otherBlanks}};
    const Sightings plain = play(GetParam(), nullptr);
    // Without a shot, no screen would be compared below.
    ASSERT_FALSE(plain.screens.empty());
    for (const auto& [name, reword] : dialects) {
        SCOPED_TRACE(name);
        Sightings seen;
        // A script that breaks down under a dialect fails here, and the trace names the dialect.
        ASSERT_NO_THROW(seen = play(GetParam(), reword));
        EXPECT_EQ(seen.holdings, plain.holdings);
        for (std::size_t i = 0; i < plain.screens.size(); ++i) {
            // Both plays follow one script, so screens with the same index belong together. The
            // test stops at the first that differs.
            ASSERT_EQ(seen.screens[i].second, plain.screens[i].second) << plain.screens[i].first;
        }
    }
}

// GoogleTest takes only letters, digits and underscores in a name, so battle/raid becomes
// battle_raid.
INSTANTIATE_TEST_SUITE_P(Journeys, Dialects,
                         testing::Values("arena/ranked_battle", "battle/raid", "battle/ruins",
                                         "battle/stage", "battle/tower", "battle/world_boss",
                                         "conquest/castles", "conquest/siege", "formation/defence",
                                         "guild/founding", "heroes/heroes", "heroes/pets",
                                         "items/bag_and_forge", "items/workbenches", "shop/market",
                                         "shop/rewards", "social/exploration", "social/friends"),
                         [](const auto& journey) { return replaceAll(journey.param, "/", "_"); });

}  // namespace
}  // namespace brimhold
