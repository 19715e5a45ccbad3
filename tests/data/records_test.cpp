/*
 * Exercises the stored player, hero, pet and formation records through merges and replacements.
 * The fixture starts from the sample account; the tests feed JSON replies or records to the stores
 * and read them back from memory or, after a restart, from the signed files. Point changes
 * reported by merges collect in a list that one test compares.
 */
#include "tests/data/device.h"

namespace brimhold {
namespace {

using sample::hero;
using sample::json;
using sample::pet;
using sample::records;
using testing::ElementsAre;

class Records : public Device {
protected:
    Records() {
        data->player.onMerged = [this](const PointChange& change) { changes.push_back(change); };
    }

    std::vector<PointChange> changes;
};

TEST_F(Records, AMergeReportsThePointsThatMoved) {
    // An equal amount still reports a change of nothing, then come 620 - 500 = 120 and 70 - 100 =
    // -30. Storing a record adds no report.
    data->player.personalSet(json(R"({"p_gold":"500"})"));
    data->player.personalSet(json(R"({"p_gold":620,"p_ruby":70})"));
    data->player.store(json(R"({"p_gold":1})"));
    EXPECT_THAT(changes, ElementsAre(PointChange{}, PointChange{.gold = 120, .ruby = -30}));
}

TEST_F(Records, AMergeTakesOnlySoundFieldsThatTheRecordHasAndLasts) {
    // The stored record lacks mailCount, and "many" is no number, so neither is taken; p_gold and
    // later are, and must outlast the restart.
    data->player.personalSet(json(R"({"mailCount":3,"p_ruby":"many","p_gold":9,"later":2})"));
    data->player.personalSet([](Personal& personal) { personal.chkDaily = false; });
    restart();
    EXPECT_EQ(data->player->mailCount, 0);
    EXPECT_EQ(data->player->p_ruby, 100);
    EXPECT_EQ(data->player->p_gold, 9);
    EXPECT_FALSE(data->player->chkDaily);
    EXPECT_EQ(signedFiles.readJson("varn_personal")["later"], Json(2));
}

TEST_F(Records, AWholeRecordReplacesTheStoredOneAndAPartOfItDoesNot) {
    Json whole = signedFiles.readJson("varn_personal");
    data->player.store(json(R"({"p_idx":7,"mailCount":3,"achConut":2})"));
    EXPECT_EQ(data->player->p_gold, 500);
    data->player.store(whole.set("achConut", 1));
    // The whole record has no mailCount, so replacing brings the field back to 0.
    EXPECT_EQ(data->player->mailCount, 0);
    EXPECT_EQ(data->player->achConut, 1);
}

TEST_F(Records, APriceCanBePaidWithExactlyEnough) {
    EXPECT_TRUE(canPay(data->player.getPersonal(), {Currency::Ruby, 100}));
    EXPECT_FALSE(canPay(data->player.getPersonal(), {Currency::Ruby, 101}));
}

TEST_F(Records, AReplacedHeroMovesToTheEndWithAllItsValues) {
    const Json changed = hero(1, R"({"u_lev":10,"s_name":"O'Hara","s_cri":2.5,"u_buildup_lv":3})");
    data->heroes.setUnit(records<Hero>(Json::list({hero(2), changed})));
    EXPECT_THAT(data->heroes.all(), ElementsAre(fromJson<Hero>(hero(2)), fromJson<Hero>(changed)));
    EXPECT_EQ(data->heroes.find(1)->skills[2], (SkillLevel{102, 1}));
}

TEST_F(Records, AFaultyRecordCostsNeitherTheStoredHeroNorTheRestOfTheList) {
    data->heroes.setUnit(records<Hero>(
        Json::list({hero(1, R"({"u_lev":10,"s_hp":null})"), hero(1, R"({"u_lev":"ten"})"),
                    hero(2, R"({"s_name":{"en":"Mira"},"u_nextexp":"MAX","s_hit":null})")})));
    // Both versions of hero 1 are refused, so the stored one keeps level 9; hero 2 is taken
    // despite its odd name, "MAX" and null s_hit.
    EXPECT_THAT(each(data->heroes.all(), &Hero::u_lev), ElementsAre(9, 9));
}

TEST_F(Records, MarkingThePartyClearsEveryoneElse) {
    data->heroes.addHero(fromJson<Hero>(hero(2, R"({"isbattle":"1"})")));
    // A 0 is an empty slot. Hero 2 came in with its mark set and must lose it.
    data->heroes.markParty(PartySlots{0, 1, 0, 0});
    EXPECT_THAT(each(data->heroes.all(), &Hero::isbattle), ElementsAre(true, false));
}

TEST_F(Records, PetsAreNewWhenWonOrWhenTheServerSaysSo) {
    data->pets.setPet(records<Pet>(
        Json::list({pet(1), pet(2, R"({"isnew":"0"})"), pet(3, R"({"isnew":"1"})"), pet(4)})));
    // Pet 5 has no isnew and is new because it was added; pet 1 lacks it too, but came with the
    // list.
    data->pets.addPet(fromJson<Pet>(pet(5)));
    data->pets.deletePet(std::vector<Id>{4});
    EXPECT_THAT(each(data->pets.all(), &Pet::isnew), ElementsAre(false, false, true, true));
    data->pets.clearNewMarks();
    EXPECT_FALSE(data->pets.anyNew());
}

TEST_F(Records, FormationsEndAtTheirCount) {
    // Three keys make a count of three: 3 is absent and 4 lies beyond it, so 1 and 2 remain.
    data->formations.setPositionOption(
        fromJson<MyPosition>(json(R"({"position":{"1":[],"2":[],"4":[]}})")));
    EXPECT_THAT(each(data->formations.getPositionOption(), &Formation::idx), ElementsAre(1, 2));
}

}  // namespace
}  // namespace brimhold
