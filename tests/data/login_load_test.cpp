#include "data/store/local_store.h"
#include "tests/data/device.h"

namespace brimhold {
namespace {

using sample::json;
using testing::ElementsAre;
using testing::IsEmpty;

const Party kParty{.heroes = {1, 0, 0, 0}, .pet = 4, .is_battle = 1, .is_arena = 2};
constexpr RaidSlots kRaidParty{0, 0, 1};

class LoginLoad : public Device {
protected:
    void arrangeParties() {
        data->formations.setParty(kParty);
        data->formations.setRaidParty(kRaidParty);
        data->conquest.setGuildPosition({{.positionArr = {1}, .petIdx = 4}});
    }

    static Json otherAccount() {
        Json reply = sample::loginData();
        reply.edit("personal").set("p_idx", 8);
        return reply;
    }
};

TEST_F(LoginLoad, StoresFormationsAndProgress) {
    EXPECT_THAT(unreadable, IsEmpty());
    const auto slots = data->formations.getPositionOption(1)->position;
    EXPECT_THAT(each(std::vector(slots.begin(), slots.end()), &SlotBuff::position_stat),
                ElementsAre(SlotStat::Attack, SlotStat::Defence, SlotStat::Hp, SlotStat::Critical));
    EXPECT_EQ(slots[0].strength(), 0.5);
    EXPECT_EQ(data->formations.party().is_arena, 2);
    EXPECT_THAT(data->formations.getPositionEtc().extend_cost,
                ElementsAre(Price{Currency::Gold, 900}, Price{Currency::Ruby, 300}));
    EXPECT_EQ(data->formations.getPositonResetTime(), 5100);

    EXPECT_TRUE(data->progress.isChapterCleared(1));
    EXPECT_EQ(data->progress.stagesCleared(3), 0);
    EXPECT_TRUE(data->progress.openChapters()[1].isopen);
    data->progress.markChapterSeen(2);
    EXPECT_FALSE(data->progress.openChapters()[1].isopen);
}

TEST_F(LoginLoad, MarksTheTutorialStepsThatThePlayerRecordNames) {
    data->guidance.markStepDone(15);
    EXPECT_EQ(data->guidance.lastMainStepDone(), 15);

    logIn(sample::loginData());
    EXPECT_THAT(each(data->guidance.tutorialPages(), &TutorialPage::t_done),
                ElementsAre(true, true, false, true, false, true, false));

    logIn(sample::loginDataWithSpecs());
    EXPECT_EQ(data->guidance.tutorialPages().front().id, 1);
}

TEST_F(LoginLoad, ARestartKeepsWhatBelongsToTheDeviceOnly) {
    arrangeParties();
    data->battle.setAutoPlay(true);
    restart();
    EXPECT_THAT(data->heroes.all(), IsEmpty());

    Json reply = sample::loginData();
    reply.erase("myDungeon");
    const LoadRequest request = logIn(reply);

    EXPECT_EQ(request.ver, "42");
    EXPECT_EQ(request.s_data_load, 0);
    EXPECT_EQ(data->formations.party(), kParty);
    EXPECT_EQ(data->conquest.guildPosition().at(0).petIdx, 4);
    EXPECT_TRUE(data->battle.autoPlay());
    EXPECT_EQ(data->progress.stagesCleared(2), 3);
}

TEST_F(LoginLoad, ANewBuildFetchesAllGameDataAndKeepsTheParties) {
    arrangeParties();
    origin.build += 1;
    EXPECT_EQ(logIn(sample::loginDataWithSpecs()).ver, "0");
    EXPECT_EQ(data->formations.party(), kParty);
    EXPECT_EQ(data->formations.raidParty(), kRaidParty);
    EXPECT_EQ(data->conquest.guildPosition().at(0).petIdx, 4);
}

TEST_F(LoginLoad, GameDataThatHasLostAFileIsFetchedAgain) {
    for (const char* lost : {"dataSpecJewel", "fieldSpecEvolve", "specAction"}) {
        signedFiles.deleteFile(lost);
        restart();
        EXPECT_EQ(logIn(sample::loginDataWithSpecs()).ver, "0") << lost;
        EXPECT_TRUE(signedFiles.readFile(lost)) << lost;
    }
}

TEST_F(LoginLoad, ATableThatGainsAColumnKeepsItsRows) {
    arrangeParties();
    data.reset();
    Database::open(own.path() / "mydata.db")
        .execute(
            "ALTER TABLE varn_battle_position_1 DROP COLUMN pet;"
            "ALTER TABLE varn_battle_position_1 ADD COLUMN later");
    restart();
    logIn(sample::loginData());
    Party party = kParty;
    party.pet = 0;
    EXPECT_EQ(data->formations.party(), party);
    arrangeParties();
    EXPECT_EQ(data->formations.party(), kParty);
}

TEST_F(LoginLoad, EachAccountKeepsItsOwnParties) {
    arrangeParties();
    data->items.setItem(sample::records<Item>(sample::item(1, sample::kOre)));
    logIn(otherAccount());
    EXPECT_EQ(data->formations.party(), Party{.is_arena = 2});
    EXPECT_EQ(data->formations.raidParty(), RaidSlots{});
    EXPECT_THAT(data->conquest.guildPosition(), IsEmpty());
    EXPECT_THAT(data->items.all(), IsEmpty());
    data->conquest.setGuildPosition({{.petIdx = 9}});

    logIn(sample::loginData());
    EXPECT_EQ(data->formations.party(), kParty);
    EXPECT_EQ(data->formations.raidParty(), kRaidParty);
    EXPECT_EQ(data->conquest.guildPosition().at(0).petIdx, 4);
}

TEST_F(LoginLoad, EachServerKeepsItsOwnParties) {
    arrangeParties();
    data->selectServer(2);
    origin.serverUrl = "http://two";
    EXPECT_EQ(logIn(otherAccount()).s_data_load, 1);
    EXPECT_EQ(data->formations.party().heroes, PartySlots{});
    data->conquest.setGuildPosition({{.petIdx = 9}});
    data->conquest.setBattleMap({.version = "2026-01-02", .content = json("[1]")});
    EXPECT_EQ(data->conquest.battleMap()->content, json("[1]"));

    data->selectServer(1);
    origin.serverUrl = "http://one";
    logIn(sample::loginData());
    EXPECT_EQ(data->formations.party(), kParty);
    EXPECT_EQ(data->conquest.guildPosition().at(0).petIdx, 4);
    EXPECT_FALSE(data->conquest.battleMap());
}

TEST_F(LoginLoad, AReplyWithoutThePlayerChangesNothing) {
    Json reply = sample::loginData();
    reply.erase("personal");
    reply.erase("unit");
    EXPECT_FALSE(applyLoginLoad(*data, reply, origin, kNow));
    EXPECT_TRUE(data->heroes.find(1));
}

TEST_F(LoginLoad, ARefusedRowLeavesTheOneThatItWouldReplace) {
    EXPECT_FALSE(data->store().heroes.replace({{"unit_idx", 1}}, json(R"({"unit_idx":1})")));
    EXPECT_TRUE(data->heroes.find(1));
}

TEST_F(LoginLoad, TheLastStartRecordSurvivesARestartUnchanged) {
    const Json reply = json(R"({"name":"it's \"quoted\"'); DROP TABLE varn_etc;--"})");
    data->battle.battleSetting(json(R"({"first":1})"));
    data->battle.battleSetting(reply);
    data->battle.battleSetting(Json());
    restart();
    EXPECT_EQ(data->battle.startRecord(), reply);
    data->battle.clearStartRecord();
    EXPECT_FALSE(data->battle.startRecord().has_value());
}

}  // namespace
}  // namespace brimhold
