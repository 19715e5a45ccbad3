#include <gmock/gmock.h>

#include "shell/language/language.h"
#include "shell/language/language_pack.h"

namespace brimhold {
namespace {

using testing::ElementsAre;

TEST(Language, FollowsTheDevice) {
    const std::map<std::string, std::string> nations{
        {"ko", "kr"}, {"ja", "jp"}, {"zh", "cnt"}, {"zh-Hant", "cnt"}, {"fr", "en"}, {"", "en"}};
    for (const auto& [code, nation] : nations) {
        EXPECT_EQ(buildNation(languageOfDevice(code)), nation) << code;
    }
}

TEST(LanguagePack, NumbersTheFirstCellsOfEverySheet1) {
    const auto rows = parsePack(R"(<Workbook xmlns:ss="urn:sheet">
        <Worksheet ss:Name="Notes"><Table><Row><Cell><Data>no</Data></Cell></Row></Table></Worksheet>
        <Worksheet ss:Name="Sheet1"><Table><Column/>
            <Row><Cell><Data>a &lt; b </Data></Cell><Cell><Data>remark</Data></Cell></Row>
            <Row><Cell><Data>&amp;&amp;</Data></Cell></Row>
            <Row/>
            <Row><Cell/></Row>
            <Row ss:Index="9"><Cell><Data>  </Data></Cell></Row>
        </Table></Worksheet>
        <Worksheet Name="Sheet1"><Table><Row><Cell><Data>끝</Data></Cell></Row></Table></Worksheet>
    </Workbook>)");
    ASSERT_TRUE(rows);
    EXPECT_THAT(*rows, ElementsAre("a < b ", "", "", "", "", "끝"));
}

TEST(LanguagePack, RefusesWhatIsNoPack) {
    for (const char* text : {"", "<html><body>Bad gateway</body></html>",
                             R"(<Workbook><Worksheet Name="Sheet1"><Table><Row><Cell>)"}) {
        EXPECT_FALSE(parsePack(text)) << text;
    }
}

TEST(LanguagePack, ThePlainFormCountsFromOne) {
    const auto rows = parsePlainPack("first\n\nthird\n");
    EXPECT_EQ(rows.at(1), "first");
    EXPECT_EQ(rows.at(3), "third");
    EXPECT_EQ(rows.at(27), "NIL");
}

}  // namespace
}  // namespace brimhold
