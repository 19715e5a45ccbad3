#include <gmock/gmock.h>

#include "core/formats/tsv.h"
#include "core/formats/xml.h"

namespace brimhold {
namespace {

using testing::StartsWith;
using testing::ThrowsMessage;

struct Item {
    int id = 0;
    std::string name;
    int price = 9;
    BRIMHOLD_FIELDS(id, name, price)
};

TEST(Tsv, PassesOverCommentsAndFillsShortRows) {
    const auto table =
        TsvTable::parse("# Items\nid\tname\tprice\r\n\n1\tA\\nB\\\\n\t5\r\n2\n", "items.tsv");
    const auto items = table.as<Item>();
    ASSERT_EQ(items.size(), 2U);
    EXPECT_EQ(items[0].name, "A\nB\\n");
    EXPECT_EQ(items[0].price, 5);
    EXPECT_EQ(items[1].price, 9);
}

TEST(Tsv, NamesTheFileAndLineOfAnError) {
    const auto atLine3 = ThrowsMessage<TsvError>(StartsWith("items.tsv:3: "));
    const auto table = TsvTable::parse("id\n# note\none", "items.tsv");
    EXPECT_THAT([&] { table.as<Item>(); }, atLine3);
    EXPECT_THAT([&] { table.rows()[0].integer("id"); }, atLine3);
    EXPECT_THAT([&] { table.rows()[0].text("name"); }, atLine3);
    EXPECT_THAT([] { TsvTable::parse("id\n1\n2\textra", "items.tsv"); }, atLine3);
}

TEST(Xml, KeepsTheTextOfCellsWhole) {
    const auto root = XmlElement::parse(
        "<?xml version='1.0'?><Row ss:Name='one'>\n <ss:Data>a&lt;&amp;&#10;"
        "<B>b</B>c</ss:Data>\n <Data> </Data></Row>");
    ASSERT_TRUE(root);
    EXPECT_EQ(root->attribute("Name"), "one");
    const auto cells = root->childrenNamed("Data");
    ASSERT_EQ(cells.size(), 2U);
    EXPECT_EQ(cells[0]->text(), "a<&\nbc");
    EXPECT_EQ(cells[1]->text(), " ");
}

TEST(Xml, RefusesHalfADocument) {
    for (const char* text : {"", "Not Found", "<Row><Data>cut"}) {
        EXPECT_FALSE(XmlElement::parse(text)) << text;
    }
}

}  // namespace
}  // namespace brimhold
