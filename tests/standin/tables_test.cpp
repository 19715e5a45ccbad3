/*
 * Tests how game tables are read from TSV files and whether the texts and columns in use are
 * complete. The first two tests write small tables to a scratch folder and look at the rows or the
 * error that come out. The other two compare the real data with its users: the row types that the
 * client reads, and the message names in the server's sources.
 */
#include <gmock/gmock.h>

#include <regex>
#include <set>

#include "core/formats/tsv.h"
#include "data/specs/spec_names.h"
#include "standin/folders.h"
#include "standin/tables/specs.h"
#include "tests/standin/client.h"

namespace brimhold::standin {
namespace {

TEST(Tables, RulesAreSpelledOut) {
    const files::ScratchFolder folder;
    files::write(folder.path() / "Metal.tsv", "id\tname\n1\tTin|주석|錫|錫\n2\tIron|철|鉄|鐵\n");
    // With ^ before *, the price is 2 + 3 * 1 = 5 for size 1 and 2 + 3 * 4 = 14 for size 2. The
    // ids grow by 10 with the size, so sorting puts both metals of size 1 before those of size 2.
    // The last row has id 2, takes its name from the joined metal and comes first.
    files::write(
        folder.path() / "Bar.tsv",
        "id\tname\n@sort\tid\n@each\tmetal=Metal\tsize=1..2\n@set\tprice\t=2 + 3 * size ^ 2\n"
        "=10 * size + metal.n\t{metal.name}\\n{price}\n"
        "@columns\tid\n@join\tmetal=Metal\n@set\tname\t{metal.name}\n2\n");
    const Tables tables(folder.path());
    std::vector<std::string> names;
    for (const Row& bar : tables["Bar"]) {
        names.push_back(bar.text("name", Language::Korean));
    }
    EXPECT_THAT(names, testing::ElementsAre("철", "주석\n5", "철\n5", "주석\n14", "철\n14"));
}

TEST(Tables, AMistakeIsNamedWithFileAndLine) {
    const std::pair<std::string, std::string> cases[] = {
        {"1\t2\t3", "3 cells"},     {"=1 +", "cannot work out"},  {"=1 / 0", "cannot work out"},
        {"=b\t=a", "on itself"},    {"=c", "no column \"c\""},    {"one|two", "one text or 4"},
        {"@each\tx=3..1", "range"}, {"@each\tx=None", "no such"}, {"@each\tx=Bad", "from itself"},
    };
    for (const auto& [line, reason] : cases) {
        const files::ScratchFolder folder;
        files::write(folder.path() / "Bad.tsv", "# note\na\tb\n" + line + "\n");
        EXPECT_THAT([&] { Tables(folder.path())["Bad"]; },
                    testing::ThrowsMessage<TsvError>(testing::AllOf(testing::HasSubstr("Bad.tsv:3"),
                                                                    testing::HasSubstr(reason))))
            << line;
    }
}

TEST_F(Beginner, TheClientIsSentEveryColumnThatItReads) {
    // The client keeps these two itself.
    const std::set<std::string> own{"id", "t_done"};
    server.withAccount([&](Context& c) {
        const Json sent = specTexts(c.tables, Language::English);
        const auto check = [&]<class Row>(const SpecTable<Row>& table) {
            const Json columns = Json::parse(sent[fieldFileOf(table.name)].text()).value();
            // An empty row turned into JSON lists the names of the fields that are read, whatever
            // their values.
            const Json read = toJson(Row{});
            for (const auto& [column, value] : read.members()) {
                EXPECT_TRUE(own.contains(column) ||
                            std::ranges::count(columns.items(), Json(column)) > 0)
                    << "add " << column << " of " << table.name << " to standin/tables/specs.cpp";
            }
        };
        // Calls check once for each table of the tuple, whose row types differ.
        std::apply([&](const auto&... table) { (check(table), ...); }, kSpecTables);
    });
}

TEST_F(Beginner, EveryMessageThatTheServerNamesExists) {
    // Finds names written as literals right after one of these three forms; a name put together at
    // run time is not seen.
    const std::regex use(R"re((?:refuse\(|message\(|\.subject = )"([\w.]+)")re");
    server.withAccount([&](Context& c) {
        for (const auto& file :
             std::filesystem::recursive_directory_iterator(gameDataFolder() / "../../standin")) {
            if (file.path().extension() != ".cpp") {
                continue;
            }
            // Has to stay alive during the loop, because the regex iterator and its matches point
            // into this text.
            const std::string code = files::read(file).value();
            for (std::sregex_iterator at(code.begin(), code.end(), use), end; at != end; ++at) {
                EXPECT_NO_THROW(c.message(at->str(1))) << at->str(1);
            }
        }
    });
}

}  // namespace
}  // namespace brimhold::standin
