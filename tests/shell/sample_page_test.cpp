/*
 * Registers the sample page in the page table, visits it by its name and taps its green button,
 * which has to open a popup that shows the name of the first hero in the player's data.
 */
#include "common/widgets/tap_list.h"
#include "shell/routes/plain_route.h"
#include "shell/toolkit/text_styles.h"
#include "tests/shell/services/shell_test.h"

// The sample of docs/screens.md, as it stands there.
#include "tests/sample_page.h"

namespace brimhold {
namespace {

using SamplePageTest = ShellTest;

TEST_F(SamplePageTest, ThePageOfTheDocumentationOpens) {
    game().pageTable.add<heroes::HeroRollPage>(route::HeroRoll{});
    visit("heroRoll");
    EXPECT_TRUE(game().topBar.isShown());
    const std::string name = game().data.heroes.all().front().s_name;
    driver().tap("button_157x43_green");
    EXPECT_TRUE(game().popups.isOpen());
    EXPECT_TRUE(driver().showsText(name));
}

}  // namespace
}  // namespace brimhold
