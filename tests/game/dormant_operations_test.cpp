// The operations of the game that no control of this build leads to.
#include <gmock/gmock.h>

#include "common/heroes/hero_info.h"
#include "common/items/item_button.h"
#include "common/items/item_options.h"
#include "core/storage/data_folder.h"
#include "data/player_data.h"
#include "engine/engine.h"
#include "formation/arena/arena_page.h"
#include "lobbies/digit_rows.h"
#include "login/settings/account_actions.h"
#include "shell/build.h"
#include "shell/chat/chat.h"
#include "shell/language/language_pack.h"
#include "shell/navigation/navigation.h"
#include "shell/routes/battle.h"
#include "shell/routes/conquest.h"
#include "shell/sound/sound.h"
#include "shell/toolkit/motion.h"
#include "shell/toolkit/resources.h"
#include "shell/toolkit/sheets.h"
#include "shell/top_bar/top_bar.h"
#include "tests/support/game_test.h"

namespace brimhold {
namespace {

class DormantOperations : public GameTest {
protected:
    void SetUp() override { login(); }

    Canvas page() { return {game(), engine().pages.page()->view()}; }
    Scope& scope() { return engine().pages.page()->scope(); }
};

TEST_F(DormantOperations, TheArenaFetchesItsRanksAnew) {
    play("open arena\nwait node rank_1");
    server().rewrite("/game/arena/main", [](Json& reply) {
        reply.edit("rank").editItems().front().set("p_username", "Newcomer");
    });
    dynamic_cast<formation::ArenaPage&>(*engine().pages.page()).refreshRanking();
    play("wait text \"Newcomer\"");
}

TEST_F(DormantOperations, ADevelopersBuildWinsARaidByItsTestButton) {
    auto& build = const_cast<Build&>(game().build);
    build.gameReal = false;
    build.showSkipButton = true;
    play("open battleRaid\nwait node auto\ntap \"Win\"");
    driver().settle();
    EXPECT_EQ(server().requestCount("/game/raid/raidEnd"), 1);
}

TEST_F(DormantOperations, TheChatTellsTheDefenderOfAnArenaBattle) {
    // The notice goes to the defender alone, so the player has to be both.
    server().rewrite("/game/arena/battle_new",
                     [me = player().p_idx](Json& reply) { reply.set("user_index", me); });
    play("open arenaBattle\nwait node result");
    driver().waitUntil("the notice", [this] {
        return std::ranges::any_of(game().chat.chatStack(),
                                   [](const ChatMessage& line) { return line.win.has_value(); });
    });
}

TEST_F(DormantOperations, TheLoadingPageLeadsBackToACastleOnTheWarMap) {
    play("open ctfBattle\nwait node own_castle\ntap exit\nwait page base");
    using Move = route::MovepageScene;
    game().navigation.movePage(Move{Move::ConquestMap{.x = 100, .y = 380}}, fade(200));
    play("wait page ctfBattle\nwait no node loading_panel");
    const auto map = game().navigation.current_scene().back().as<route::CtfBattle>();
    EXPECT_TRUE(map.fromBattle);
    EXPECT_EQ(map.last_x, 100);
    EXPECT_EQ(map.last_y, 380);
}

TEST_F(DormantOperations, ViewsDrawWhatTheyAreGiven) {
    const Canvas chapter = lobbies::addChapterNumber(page(), 12, {}, lobbies::ChapterDigits::Blue);
    EXPECT_EQ(chapter->child(1).x, 20);
    const Canvas floor = lobbies::addFloorNumber(page(), 105, {}, lobbies::FloorDigits::Wide);
    EXPECT_EQ(floor->child(2).x, 66);
    EXPECT_EQ(getNumberLength(105), 3);
    const Canvas button = makeButton(page(), {.color = ButtonColor::Grey, .text = "Later"});
    EXPECT_TRUE(button->find("button_94x43_grey"));

    const Canvas panel = heroInfo(page(), scope(), data().heroes.all().front().unit_idx);
    EXPECT_GT(panel->x, 0);
    game().motion.setFillColorTransition(scope(), floor, kBlack, 300);
    driver().wait(1000);
    EXPECT_EQ(panel->x, 0);
    EXPECT_EQ(floor->tint, kBlack);

    login::showComingSoon(game(), scope());
    EXPECT_FALSE(game().topBar.isShown());
    play("wait text \"Coming Soon\"\ntap button_ok");
    EXPECT_TRUE(game().topBar.isShown());
    EXPECT_THAT(driver().missingContent(), testing::IsEmpty());
}

TEST_F(DormantOperations, ServicesAnswer) {
    EXPECT_EQ(data().items.newItemCheck(), 2);
    EXPECT_EQ(compare({.def = 9}, {.def = 4}, statNames(game().texts)).at(0).stat, 5);

    // An entry that the stack of music lacks is passed over.
    for (const int entry : {0, 1, 2}) {
        game().sound.setbgmVol(entry, 0.5F);
    }
    EXPECT_EQ(game().sound.getBgmArr(), std::vector{Bgm::Main});

    const LanguagePack pack(game().folder.documents(), game().settings.resource_dir);
    EXPECT_TRUE(pack.checkLanguageData(Language::English));
    pack.removeLanguage();
    EXPECT_FALSE(pack.checkLanguageData(Language::English));

    constexpr auto kSheet = "image/menu/invenSheet.png";
    const SheetRef sheet = game().resources.preloadSheet(kSheet);
    const long owners = sheet.use_count();
    game().resources.releaseSheet(kSheet);
    EXPECT_EQ(sheet.use_count(), owners - 1);
}

}  // namespace
}  // namespace brimhold
