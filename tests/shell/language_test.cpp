/*
 * Checks how a device's locale leads to a nation code, how a language pack in spreadsheet XML is
 * read into numbered rows, and which of two packs is taken. The row number ties a text to its
 * TextId, so a row skipped or counted twice would shift the texts after it.
 */
#include <gmock/gmock.h>

#include "core/storage/files.h"
#include "engine/device/device.h"
#include "shell/language/language.h"
#include "shell/language/language_pack.h"
#include "shell/language/portdata.h"
#include "shell/language/texts.h"

namespace brimhold {
namespace {

using testing::ElementsAre;

TEST(Language, FollowsTheDevice) {
    // An encoding after the dot does not matter, and zh gives cnt with either region or none.
    // French, which has no nation here, and an empty locale fall back to en.
    const std::map<std::string, std::string> nations{
        {"ko_KR.UTF-8", "kr"}, {"ja", "jp"}, {"zh", "cnt"}, {"zh_TW", "cnt"},
        {"zh_CN", "cnt"},      {"fr", "en"}, {"", "en"}};
    for (const auto& [code, nation] : nations) {
        EXPECT_EQ(buildNation(languageOfDevice(languageOfLocale(code))), nation) << code;
    }
}

TEST(LanguagePack, NumbersTheFirstCellsOfEverySheet1) {
    // Rows without text keep their number: the &&, the bare row, the empty cell and the blanks
    // each give an empty text, and the Index of 9 leaves its row the fifth. The second Sheet1 goes
    // on counting and supplies the sixth.
    const auto rows = parsePack(R"(<Workbook xmlns:ss="urn:sheet">
        <Worksheet ss:Name="Notes"><Table><Row><Cell><Data>no</Data></Cell></Row></Table></Worksheet>
        <Worksheet ss:Name="Sheet1"><Table><Column/>
            <Row><Cell><Data>a &lt; b </Data></Cell><Cell><Data>remark</Data></Cell></Row>
            <Row><Cell><Data>&amp;&amp;</Data></Cell></Row>
            <Row/>
            <Row><Cell/></Row>
            <Row ss:Index="9"><Cell><Data>  </Data></Cell></Row>
        </Table></Worksheet>
        <ss:Worksheet Name="Sheet1"><ss:Table>
            <ss:Row><Cell><Data>끝</Data></Cell></ss:Row>
        </ss:Table></ss:Worksheet>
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

TEST(LanguagePack, AShippedPackComesFirstAndADownloadStandsInForADamagedOne) {
    const files::ScratchFolder documents;
    const files::ScratchFolder resources;
    const LanguagePack pack(documents.path(), resources.path());
    const auto writePack = [](const files::ScratchFolder& folder, const std::string& text) {
        files::write(folder.path() / "brimhold.xml",
                     R"(<Workbook><Worksheet Name="Sheet1"><Table><Row><Cell><Data>)" + text +
                         "</Data></Cell></Row></Table></Worksheet></Workbook>");
    };
    // The packs written here hold a single row, so the test reads the text with the lowest row
    // number.
    const TextId first = std::ranges::min(portdata(), {}, &PortEntry::row).id;
    Texts texts;
    texts.setLanguage(Language::Chinese);
    EXPECT_FALSE(pack.setPack(texts));

    writePack(documents, "downloaded");
    writePack(resources, "shipped");
    EXPECT_TRUE(pack.setPack(texts));
    EXPECT_EQ(texts(first), "shipped");

    files::write(resources.path() / "brimhold.xml", "<Workbook>");
    EXPECT_TRUE(pack.setPack(texts));
    EXPECT_EQ(texts(first), "downloaded");
}

}  // namespace
}  // namespace brimhold
