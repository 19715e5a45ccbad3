#include "core/json.h"

#include <gmock/gmock.h>

#include <cmath>

#include "core/fields.h"
#include "core/log.h"

namespace brimhold {
namespace {

using testing::ElementsAre;
using testing::Field;
using testing::HasSubstr;
using testing::StrEq;
using testing::ThrowsMessage;
using testing::UnorderedElementsAre;

enum class Job { Warrior = 1, Cleric };

struct Unit {
    int unit_idx = 0;
    int grade = 1;
    Job job = Job::Warrior;
    std::string name;
    std::optional<int> pet;

    void fields(Fields& f) {
        f.required("unit_idx", unit_idx);
        f("class", grade);
        BRIMHOLD_EACH_FIELD(f, job, name, pet)
    }
};

struct Reply {
    bool win = false;
    std::int64_t gold = 0;
    std::vector<Unit> units;
    std::optional<Unit> boss;
    std::map<int, double> rates;
    BRIMHOLD_FIELDS(win, gold, units, boss, rates)
};

Reply read(std::string_view text) {
    return fromJson<Reply>(Json::parse(text).value());
}

TEST(Json, WritesWhatItParsed) {
    const std::string text =
        R"({"z":[1,-2.5,true,null],"a":{"id":90071992547409931},"t":"\"영\\\n\u0001"})";
    EXPECT_EQ(Json::parse(text).value().dump(), text);
    EXPECT_EQ(Json::list({3.0, HUGE_VAL, "\xFF"}).dump(), "[3,null,\"\uFFFD\"]");
}

TEST(Json, RefusesWhatIsNotJsonOrNestsWithoutEnd) {
    const std::string deep = std::string(100'000, '[') + std::string(100'000, ']');
    for (const std::string& text :
         {std::string(), std::string("{\"a\":"), std::string("{} x"), deep}) {
        EXPECT_FALSE(Json::parse(text));
    }
    EXPECT_EQ(Json::parse("\"cut \xEC\x98\"").value().text(), "cut \uFFFD");
}

TEST(Json, ReadingWhatIsNotThereGivesTheFallback) {
    const Json reply = Json::object({{"list", Json::list({"7"})}});
    EXPECT_EQ(reply["list"][0].asInt(), 7);
    EXPECT_EQ(reply["list"][-1]["x"][3].asInt(5), 5);
    EXPECT_EQ(reply["list"].asText("none"), "none");
}

TEST(Json, FindsARecordByTheNumberInAField) {
    const Json rows = Json::parse(R"([{"n":1},{"id":"3","n":2},{"id":3,"n":3}])").value();
    EXPECT_EQ(rows.getArray("id", 3)["n"], 2);
    EXPECT_TRUE(rows.getArray("id", "x").isNull());
}

TEST(Json, MayBeGivenAPartOfItself) {
    Json value = Json::parse(R"({"a":{"b":{"c":1}}})").value();
    value.merge(value["a"]);
    value = value["b"];
    EXPECT_EQ(value, Json::object({{"c", 1.0}}));
}

TEST(Fields, TakeNumbersAsTextAndKeepDefaults) {
    const Reply reply =
        read(R"({"units":[{"name":12,"job":"2","unit_idx":"7","class":"","pet":null}],
                                 "win":"1","rates":{"3":"0.5"},"boss":false})");
    ASSERT_EQ(reply.units.size(), 1U);
    EXPECT_EQ(
        toJson(reply).dump(),
        R"({"win":true,"gold":0,"units":[{"unit_idx":7,"class":1,"job":2,"name":"12"}],"rates":{"3":0.5}})");
}

TEST(Fields, TakeAKeyedRecordOrNothingForAList) {
    EXPECT_EQ(read(R"({"units":{"1":{"unit_idx":4}}})").units.at(0).unit_idx, 4);
    for (const char* text : {R"({"units":{}})", R"({"units":false})", R"({"units":""})", "[]"}) {
        EXPECT_TRUE(read(text).units.empty()) << text;
    }
}

TEST(Fields, HoldHostileNumbersWithinBounds) {
    const Reply reply = read(R"({"gold":1e300,"units":[{"unit_idx":"-99999999999999999999"}]})");
    EXPECT_EQ(reply.gold, kInt64Limit);
    EXPECT_EQ(reply.units.at(0).unit_idx, -kIntLimit);
}

TEST(Fields, NameThePathOfWhatIsWrong) {
    const std::pair<const char*, const char*> cases[] = {
        {R"({"units":[{"unit_idx":1},{}]})", "units[1].unit_idx: is missing"},
        {R"({"boss":{"unit_idx":1,"class":"high"}})",
         R"(boss.class: expected a number, found "high")"},
        {R"({"units":7})", "units: expected a list, found 7"},
    };
    for (const auto& entry : cases) {
        const auto readStrictly = [&] {
            fromJson<Reply>(*Json::parse(entry.first), Place({}, Place::Reader::Strict));
        };
        EXPECT_THAT(readStrictly, ThrowsMessage<FieldError>(StrEq(entry.second)));
    }
}

TEST(Fields, LoseNoMoreThanWhatIsWrongAndLogIt) {
    std::vector<std::string> logged;
    const log::Listener listener(
        [&logged](log::Level, std::string_view line) { logged.emplace_back(line); });
    const Reply reply = read(R"({"gold":"much","boss":{"unit_idx":"none"},
        "units":[{"unit_idx":1,"class":"high"},{},"text",{"unit_idx":4}]})");

    EXPECT_EQ(reply.gold, Reply().gold);
    EXPECT_FALSE(reply.boss);
    EXPECT_THAT(reply.units, ElementsAre(Field(&Unit::unit_idx, 1), Field(&Unit::unit_idx, 4)));
    EXPECT_THAT(logged,
                UnorderedElementsAre(HasSubstr("gold"), HasSubstr("boss.unit_idx"),
                                     HasSubstr("units[0].class"), HasSubstr("units[1].unit_idx"),
                                     HasSubstr("units[2]")));
}

}  // namespace
}  // namespace brimhold
