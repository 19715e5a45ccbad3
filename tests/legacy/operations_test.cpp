#include "core/storage/data_folder.h"
#include "data/player_data.h"
#include "legacy/operations/account.h"
#include "legacy/operations/debug_log.h"
#include "legacy/operations/records.h"
#include "legacy/operations/views.h"
#include "shell/build.h"
#include "shell/navigation/layers.h"
#include "shell/sound/sound.h"
#include "shell/toolkit/resources.h"
#include "shell/toolkit/sheets.h"
#include "shell/top_bar/top_bar.h"
#include "tests/login/login_test.h"
#include "texts/game_setting.h"
#include "texts/lib_item.h"

namespace brimhold::legacy {
namespace {

using standin::Spoil;
using testing::ElementsAre;
using testing::IsEmpty;

class Operations : public login::LoginFixture {
protected:
    Canvas page() { return {game(), engine().pages.page()->view()}; }
    Scope& scope() { return engine().pages.page()->scope(); }

    // Linking the platform ends on the login_zell page, so a second login is needed before the
    // player is in the game as a member.
    void becomeAMember() {
        startWithBridge(market::kGoogle);
        play("login\nopen gameSetting\ntap platform\ntap link\nwait page login_zell\nlogin");
    }
};

TEST_F(Operations, ViewsDrawWhatTheyAreGiven) {
    login();
    const Canvas chapter = addChapterNumber(page(), 12, {}, ChapterDigits::Blue);
    // Positions show the digit widths: the second blue digit starts at 20, and the third wide one
    // at 66, which is twice 33.
    EXPECT_EQ(chapter->child(1).x, 20);
    const Canvas floor = addFloorNumber(page(), 105, {}, FloorDigits::Wide);
    EXPECT_EQ(floor->child(2).x, 66);
    EXPECT_EQ(getNumberLength(105), 3);
    // A negative number counts as one digit, whatever its size.
    EXPECT_EQ(getNumberLength(-105), 1);
    const Canvas button = addPlainButton(page(), {.color = ButtonColor::Grey, .text = "Later"});
    EXPECT_TRUE(button->find("button_94x43_grey"));

    const Canvas panel = heroInfo(page(), scope(), data().heroes.all().front().unit_idx);
    // The panel starts to the right and slides to 0. The second of waiting covers both the slide
    // and the 300 of the colour change.
    EXPECT_GT(panel->x, 0);
    setFillColorTransition(scope(), floor, kBlack, 300);
    driver().wait(1000);
    EXPECT_EQ(panel->x, 0);
    EXPECT_EQ(floor->tint, kBlack);

    showComingSoon(game(), scope());
    EXPECT_FALSE(game().topBar.isShown());
    play("wait text \"Coming Soon\"\ntap button_ok");
    EXPECT_TRUE(game().topBar.isShown());
    EXPECT_THAT(driver().missingContent(), IsEmpty());
}

TEST_F(Operations, ThePetStripStoresTheTappedPet) {
    login();
    addPetStrip(game().layers.rootPopupLayer, {100, 300});
    // The tap lands 128 right of and 28 below the strip's corner, on the second pet.
    driver().tapAt({228, 328});
    EXPECT_EQ(data().formations.party().pet, data().pets.all().at(1).up_index);
}

TEST_F(Operations, TheDebugLogScrollsAndKeepsFiftyRows) {
    login();
    const auto log = page()->add<DebugLog>(game(), Point{0, 100}, 200, 10, 500);
    for (int i = 0; i < 60; ++i) {
        log->addMsg("hit");
    }
    // The test calls update itself; sixty calls bring the last row to 486 and leave the first one
    // hidden.
    for (int frame = 0; frame < 60; ++frame) {
        log->update();
    }
    const Group& rows = *log->child(0).asGroup();
    ASSERT_EQ(rows.numChildren(), 50U);
    EXPECT_FALSE(rows.child(0).visible);
    EXPECT_EQ(rows.child(49).y, 486);
}

TEST_F(Operations, DropsStackOnEarlierDropsUnlessTheBagIsFull) {
    login();
    EXPECT_EQ(newItemCheck(data().items), 2);
    // Looks for a kind that can stack and that the player does not own, so the first drop must
    // open a new slot and cannot join an old one.
    const int kind = std::ranges::find_if(data().specs.specItemInfo(), [this](const ItemSpec& row) {
                         return row.item_max_num > 1 && data().items.ofKind(row.item_idx).empty();
                     })->item_idx;
    const std::vector<Item> drops{{.idx = 8, .id = kind, .item_num = 1}, {.idx = 9, .id = kind}};
    const DropPlan plan = itemDropPc(data(), drops);
    ASSERT_EQ(plan.insert.size(), 1U);
    EXPECT_EQ(plan.insert[0].idx, 8);
    // The second drop joins the first although that one is itself only planned: idx 8 is an insert
    // and idx 9 an update.
    ASSERT_EQ(plan.update.size(), 1U);
    EXPECT_EQ(plan.update[0].idx, 9);

    // As many copies as bagRoom allows, each with its own idx from 1,000,000 up so that they count
    // as separate items. With the bag full, even the first drop finds no slot.
    std::vector<Item> filling(data().items.bagRoom(), data().items.loose().front());
    for (std::size_t i = 0; i < filling.size(); ++i) {
        filling[i].idx = 1'000'000 + static_cast<Id>(i);
    }
    data().items.setItem(filling);
    EXPECT_THAT(itemDropPc(data(), drops).insert, IsEmpty());
}

TEST_F(Operations, RecordsAndPacksAnswer) {
    login();
    const std::string most = game().texts(text::lib_item::kMaxDamage);
    // The second record's att stands for both its least and its greatest damage: 9 - 5 gives 4,
    // while 5 - 5 gives no line at all. HP is 0 - 3.
    EXPECT_THAT(compare({.mindmg = 5, .maxdmg = 9}, {.att = 5, .hp = 3}, game().texts),
                ElementsAre(StatLine{most, 4}, StatLine{"HP", -3}));

    const Json rows = Json::parse(R"([{"n":1},{"id":"3","n":2},{"id":3,"n":3}])").value();
    // The row without an id is passed over, the text "3" matches the number 3, and the first match
    // wins.
    EXPECT_EQ(getArray(rows, "id", 3)["n"], 2);
    EXPECT_TRUE(getArray(rows, "id", "x").isNull());

    // Keys are line numbers from 1. The blank line keeps its number, so "third" is 3, and a number
    // past the end gives "NIL".
    const auto texts = parsePlainPack("first\n\nthird\n");
    EXPECT_EQ(texts.at(1), "first");
    EXPECT_EQ(texts.at(3), "third");
    EXPECT_EQ(texts.at(27), "NIL");

    const LanguagePack pack(game().folder.documents(), game().settings.resource_dir);
    EXPECT_TRUE(checkLanguageData(pack, Language::English));
    pack.removeLanguage();
    EXPECT_FALSE(checkLanguageData(pack, Language::English));
}

TEST_F(Operations, SoundAndSheetsAnswer) {
    login();
    // An entry that the stack of music lacks is passed over.
    for (const int entry : {0, 1, 2}) {
        game().sound.setbgmVol(entry, 0.5F);
    }
    EXPECT_EQ(game().sound.getBgmArr(), std::vector{Bgm::Main});

    constexpr auto kSheet = "image/menu/invenSheet.png";
    const SheetRef sheet = game().resources.preloadSheet(kSheet);
    // The test's own reference keeps the sheet alive, so the count can still be read after the
    // release, which must give up exactly one owner.
    const long owners = sheet.use_count();
    game().resources.releaseSheet(kSheet);
    EXPECT_EQ(sheet.use_count(), owners - 1);
}

TEST_F(Operations, AWithdrawalDeletesNothingUntilTheServerAgrees) {
    becomeAMember();
    // Walks through both questions and reports whether the game's stored data still has a version,
    // which tells if anything was deleted.
    const auto withdraw = [this] {
        askToWithdraw(game(), scope());
        answer(text::game_setting::kAskDeleteAccount[0]);
        answer(text::game_setting::kAskWithdrawAgain);
        driver().tap("button_ok");
        return data().specs.dataVersion(kBuildVer).has_value();
    };
    // The refusal covers one request. The first round keeps the data, and the second, now
    // accepted, deletes it and leads back to the login page.
    server().spoil("/game/main/leaveMember", Spoil::Refuse);
    EXPECT_TRUE(withdraw());
    EXPECT_FALSE(withdraw());
    EXPECT_EQ(driver().page(), "login_zell");
}

TEST_F(Operations, TheOlderLogoutStartsAgainAtTheLogos) {
    becomeAMember();
    // A flag that a fresh start would not have set; finding it cleared shows that the battle state
    // did not survive the restart.
    data().battle.buster = true;
    askToLogOutAndRestart(game(), scope());
    play("tap button_ok\nwait page logo");
    EXPECT_FALSE(data().battle.buster);
}

}  // namespace
}  // namespace brimhold::legacy
