/*
 * Tests the JSON value and the layer that maps it to structs. A struct lists its members once in
 * fields(), and that list serves both fromJson and toJson. Reading is forgiving by default: it
 * accepts several forms of the same thing, keeps defaults and logs what it drops, while a strict
 * Place throws at the first mistake. Unit, Reply and Forms are the shapes that the tests read
 * into.
 */
#include "core/json.h"

#include <fmt/core.h>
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

    // Without unit_idx a unit is rejected, whereas the other members keep their defaults. The
    // grade is called "class" in JSON.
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
    Unit leader;
    std::map<int, double> rates;

    // An empty boss is left out when written. The leader is an alias, which is read but not
    // written back.
    void fields(Fields& f) {
        BRIMHOLD_EACH_FIELD(f, win, gold, units, boss, rates)
        f.alias("leader", leader);
    }
};

Reply read(std::string_view text) {
    return fromJson<Reply>(Json::parse(text).value());
}

TEST(Json, WritesWhatItParsed) {
    // The id is above 2^53, so it would lose digits if it were kept as a double. The keys are out
    // of alphabetical order and must stay so.
    const std::string text =
        R"({"z":[1,-2.5,true,null],"a":{"id":90071992547409931},"t":"\"영\\\n\u0001"})";
    EXPECT_EQ(Json::parse(text).value().dump(), text);
    EXPECT_EQ(Json::list({3.0, HUGE_VAL, "\xFF"}).dump(), "[3,null,\"\uFFFD\"]");
}

TEST(Json, RefusesWhatIsNotJsonOrNestsWithoutEnd) {
    // A parser that recursed without a limit could overflow its stack on 100,000 nested lists.
    const std::string deep = std::string(100'000, '[') + std::string(100'000, ']');
    for (const std::string& text :
         {std::string(), std::string("{\"a\":"), std::string("{} x"), deep}) {
        EXPECT_FALSE(Json::parse(text));
    }
}

TEST(Json, MarksWhatIsLeftOfALetterThatWasCut) {
    // Half of a surrogate pair becomes one U+FFFD, and so do the first two bytes of a three-byte
    // letter. In the fourth case the first half stands alone and the second joins the third. In
    // the last, the doubled backslash makes the rest plain text.
    const std::pair<const char*, const char*> cases[] = {
        {"cut \xEC\x98", "cut \uFFFD"},
        {R"(Ann\ud83d)", "Ann\uFFFD"},
        {R"(\uDE00 and \uD83D\uDE00)", "\uFFFD and \U0001F600"},
        {R"(\ud83d\ud83d\ude00)", "\uFFFD\U0001F600"},
        {R"(\ud83d \\ud83d)", "\uFFFD \\ud83d"},
    };
    for (const auto& [written, read] : cases) {
        EXPECT_EQ(Json::parse(fmt::format("[\"{}\"]", written)).value()[0].text(), read);
    }
}

TEST(Json, ReadingWhatIsNotThereGivesTheFallback) {
    const Json reply = Json::object({{"list", Json::list({"7"})}});
    EXPECT_EQ(reply["list"][0].asInt(), 7);
    EXPECT_EQ(reply["list"][-1]["x"][3].asInt(5), 5);
    EXPECT_EQ(reply["list"].asText("none"), "none");
}

TEST(Json, MayBeGivenAPartOfItself) {
    Json value = Json::parse(R"({"a":{"b":{"c":1}}})").value();
    // The argument lives inside the value being changed, so it must not be lost halfway.
    // Afterwards the value holds both "a" and "b", and the next line replaces it with its own "b",
    // {"c":1}.
    value.merge(value["a"]);
    value = value["b"];
    EXPECT_EQ(value, Json::object({{"c", 1.0}}));
}

TEST(Fields, TakeNumbersAsTextAndKeepDefaults) {
    // The empty "class" leaves the grade at 1, the null pet stays empty, and false stands for no
    // boss.
    const Reply reply =
        read(R"({"units":[{"name":12,"job":"2","unit_idx":"7","class":"","pet":null}],
                                 "win":"1","rates":{"3":"0.5"},"boss":false})");
    ASSERT_EQ(reply.units.size(), 1U);
    EXPECT_EQ(
        toJson(reply).dump(),
        R"({"win":true,"gold":0,"units":[{"unit_idx":7,"class":1,"job":2,"name":"12"}],"rates":{"3":0.5}})");
}

struct Forms {
    std::vector<Unit> units;
    std::vector<int> numbers;
    std::array<int, 3> places{};
    std::optional<Unit> boss;
    std::optional<int> rank;
    BRIMHOLD_FIELDS(units, numbers, places, boss, rank)
};

TEST(Fields, TakeEveryFormInWhichAServerWritesAThing) {
    const std::string plain = R"({"units":[{"unit_idx":4,"class":1,"job":1,"name":""}],)"
                              R"("numbers":[1,3],"places":[0,5,0],"boss":{"unit_idx":6,)"
                              R"("class":1,"job":1,"name":""},"rank":2})";
    // In a list, the keys of an object are dropped and gaps close: {"0":1,"2":3} gives 1 and 3.
    // For the fixed places they count: {"2":5} starts from one and {"0":0,"1":5} from zero, and
    // both put the 5 second. A lone object is a list of one, and a list of one serves as a lone
    // object.
    for (
        const char* text : {
            R"({"units":[{"unit_idx":4}],"numbers":[1,3],"places":[0,5,0],"boss":{"unit_idx":6},"rank":2})",
            R"({"units":{"7":{"unit_idx":4}},"numbers":{"0":1,"2":3},"places":{"2":5},"boss":[{"unit_idx":6}],"rank":"2"})",
            R"({"units":{"unit_idx":4},"numbers":"1,3","places":{"0":0,"1":5},"boss":{"unit_idx":6},"rank":2})",
            R"({"units":[[],{},{"unit_idx":4},"stray"],"numbers":["1","3"],"places":"0,5","boss":{"unit_idx":6},"rank":2})",
        }) {
        EXPECT_EQ(toJson(fromJson<Forms>(*Json::parse(text))).dump(), plain) << text;
    }
    EXPECT_THAT(fromJson<std::vector<int>>(7), ElementsAre(7));
    using Pairs = std::vector<std::vector<int>>;
    // The flat [3,4] is taken as a single pair, not as two lists of one number each.
    for (const char* text : {"[[3,4]]", "[3,4]", R"({"2":{"0":3,"1":"4"}})"}) {
        EXPECT_EQ(fromJson<Pairs>(*Json::parse(text)), (Pairs{{3, 4}})) << text;
    }
}

TEST(Fields, TakeEveryFormOfNothing) {
    for (const char* nothing : {"null", R"("")", "false", "[]", "{}"}) {
        Json reply = Json::object();
        // The array "places" is not set, and comes out as zeros.
        for (const char* key : {"units", "numbers", "boss", "rank"}) {
            reply.set(key, *Json::parse(nothing));
        }
        EXPECT_EQ(toJson(fromJson<Forms>(reply)).dump(),
                  R"({"units":[],"numbers":[],"places":[0,0,0]})")
            << nothing;
    }
}

TEST(Fields, RequireNothingOfWhatIsOnlyShown) {
    struct Visit {
        std::vector<Unit> units;
        // Mira has no unit_idx, which would drop her from a list read in the ordinary way.
        void fields(Fields& f) { f.lenient("units", units); }
    };
    EXPECT_EQ(fromJson<Visit>(*Json::parse(R"({"units":[{"name":"Mira"}]})")).units.size(), 1U);
}

TEST(Fields, HoldHostileNumbersWithinBounds) {
    // Both numbers are beyond their type and stop at its limit instead of wrapping round.
    const Reply reply = read(R"({"gold":1e300,"units":[{"unit_idx":"-99999999999999999999"}]})");
    EXPECT_EQ(reply.gold, kInt64Limit);
    EXPECT_EQ(reply.units.at(0).unit_idx, -kIntLimit);
}

TEST(Fields, NameThePathOfWhatIsWrong) {
    const std::pair<const char*, const char*> cases[] = {
        {R"({"units":[{"unit_idx":1},{"class":2}]})", "units[1].unit_idx: is missing"},
        {R"({"boss":{"unit_idx":1,"class":"high"}})",
         R"(boss.class: expected a number, found "high")"},
        {R"({"units":true})", "units: expected a list, found true"},
    };
    for (const auto& entry : cases) {
        const auto readStrictly = [&] {
            // The strict reader turns a mistake into an exception, whose text starts with the
            // path. List positions in it count from zero.
            fromJson<Reply>(*Json::parse(entry.first), Place({}, Place::Reader::Strict));
        };
        EXPECT_THAT(readStrictly, ThrowsMessage<FieldError>(StrEq(entry.second)));
    }
}

TEST(Fields, LoseNoMoreThanWhatIsWrongAndLogIt) {
    std::vector<std::string> logged;
    // The listener writes to the vector above, which is declared first and so outlives it.
    const log::Listener listener(
        [&logged](log::Level, std::string_view line) { logged.emplace_back(line); });
    // A bad optional value costs only itself: the first unit stays, with its default class. A bad
    // or missing unit_idx costs the whole object, so the boss stays empty, the leader falls back
    // to its defaults and the second unit is dropped. The text among the units goes too, which
    // makes six log lines in all.
    const Reply reply = read(R"({"gold":"much","boss":{"unit_idx":"none"},"leader":{"class":3},
        "units":[{"unit_idx":1,"class":"high"},{"class":2},"text",{"unit_idx":4}]})");

    EXPECT_EQ(reply.gold, Reply().gold);
    EXPECT_FALSE(reply.boss);
    EXPECT_EQ(reply.leader.grade, Unit().grade);
    EXPECT_THAT(reply.units, ElementsAre(Field(&Unit::unit_idx, 1), Field(&Unit::unit_idx, 4)));
    EXPECT_THAT(logged,
                UnorderedElementsAre(HasSubstr("gold"), HasSubstr("boss.unit_idx"),
                                     HasSubstr("leader.unit_idx"), HasSubstr("units[0].class"),
                                     HasSubstr("units[1].unit_idx"), HasSubstr("units[2]")));
}

}  // namespace
}  // namespace brimhold
