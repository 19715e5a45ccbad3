/*
 * Tests the rules beneath the war map without starting the game: which sectors the cell cache asks
 * for and keeps, how the grid and the camera turn places into cells, and how the war's state and
 * the markers follow from the server's entry. The cache gets a callback that only notes each
 * request, so a test can move the focus, read the requests and then answer them in an order of its
 * choice. Times are passed in as numbers, which lets one call jump over any span.
 */
#include <gmock/gmock.h>

#include "conquest/map/view/camera.h"
#include "conquest/map/view/markers.h"
#include "conquest/map/world/cell_cache.h"

namespace brimhold::conquest {
namespace {

using testing::ElementsAre;

constexpr std::int64_t kNow = 1'000'000;
// Both ids exceed 32 bits, so a narrowing anywhere on the way would make the comparisons fail.
constexpr Id kPlayer = 5'000'000'001;
constexpr Id kGuild = 5'000'000'002;

class CellCacheTest : public testing::Test {
protected:
    // Empties the list as well, so each call tells what was asked for since the one before.
    std::vector<std::int64_t> takeRequests() { return std::exchange(numbers_, {}); }

    // Answers the last request for that sector.
    void answer(std::int64_t number, const std::vector<SectorCastle>& castles) {
        // The cache must still hold the sector: the map has just a weak pointer, and a sector that
        // was let go can no longer be filled.
        sectors.at(number).lock()->fill(castles, {kPlayer, kGuild}, kNow);
    }

    // Weak pointers, so that the test itself keeps no sector alive and can count those the cache
    // owns.
    std::map<std::int64_t, std::weak_ptr<Sector>> sectors;
    CellCache cache{Grid{}, [this](const std::shared_ptr<Sector>& sector) {
                        numbers_.push_back(sector->number());
                        sectors[sector->number()] = sector;
                    }};

private:
    std::vector<std::int64_t> numbers_;
};

TEST_F(CellCacheTest, AFocusAsksForTheSectorsRoundACastleAlsoAtTheEdgeOfTheWorld) {
    struct Case {
        GridPoint castle;
        std::vector<std::int64_t> sectors;
    };
    // Sectors are numbered from 1, row by row, 41 to a row. Point {100, 380} is cell {99, 379}, in
    // column 4 and row 15: 15 * 41 + 4 + 1 = 620. It comes with its neighbours in a block of two
    // by two. The cell lies 3 from the block's left edge, so the column before it, 619 and 660, is
    // asked for too. {27, 27} is near two edges and adds a column, then a row. In the other two
    // cases the block spans the world's corner.
    for (const Case& c : std::vector<Case>{{{100, 380}, {620, 621, 661, 662, 619, 660}},
                                           {{1, 1}, {1681, 1641, 41, 1}},
                                           {{984, 984}, {1681, 1641, 41, 1}},
                                           {{27, 27}, {43, 44, 84, 85, 42, 83, 1, 2}}}) {
        cache.focusTo(cellOf(c.castle));
        EXPECT_EQ(takeRequests(), c.sectors) << c.castle.x;
    }
}

TEST_F(CellCacheTest, ItFollowsTheCameraRoundTheWorldAndHoldsFourSectors) {
    Cell middle{10, 10};
    cache.focusTo(middle);
    answer(2, {{.ucc_idx = 7, .ucc_x = 30, .ucc_y = 3}});
    takeRequests();
    const auto walkTo = [&](int x) {
        // One cell per call, as a camera would move, so the exact step at which the block shifts
        // can be told.
        while (middle.x != x) {
            middle.x += x > middle.x ? 1 : -1;
            cache.checkTileDataAsync(middle);
        }
        return takeRequests();
    };
    EXPECT_THAT(walkTo(40), ElementsAre());
    // The block covers x from 0 to 47. Near its far end it shifts by one column: sectors 3 and 44
    // come in, 1 and 42 go, and 2 and 43 stay.
    EXPECT_THAT(walkTo(41), ElementsAre(3, 44));
    EXPECT_THAT(walkTo(30), ElementsAre()) << "a step back does not shift back";
    EXPECT_EQ(cache.at({29, 2}).castle->index, 7) << "a sector that stays keeps its castles";
    // The block now begins at x = 24, and 5 cells from that edge it shifts back. The gap between
    // 41 and 29 keeps a camera that sways about one spot from asking again and again.
    EXPECT_THAT(walkTo(29), ElementsAre(1, 42));
    EXPECT_THAT(walkTo(5), ElementsAre(41, 82));

    // Column 984 is the world's last, which the cache also knows as x = -1. Both ways to the
    // castle must end at the same object.
    answer(41, {{.ucc_idx = 8, .ucc_x = 984, .ucc_y = 1}});
    EXPECT_EQ(cache.at({-1, 0}).castle, cache.findCastle(8));
    EXPECT_TRUE(cache.findCastle(8));

    // More than three times round the world. Sectors left behind must be freed, or their weak
    // pointers would still be alive.
    walkTo(-3000);
    EXPECT_EQ(std::ranges::count_if(sectors, [](const auto& s) { return !s.second.expired(); }), 4);
}

TEST_F(CellCacheTest, AReplyPlacesItsOwnCastlesAndLeavesTheRestToTheLand) {
    cache.focusTo({10, 10});
    // Sector 1 holds the points 1 to 24. Castles 1 and 2 share a point, and the later one wins.
    // Castle 3 at x = 25 belongs to the next sector and castle 4 at x = 0 to no point of this one,
    // so both are left out. Castle 5 stands on the last point that counts.
    answer(1, {{.ucc_idx = 1, .ucc_x = 1, .ucc_y = 1},
               {.ucc_idx = 2, .ucc_x = 1, .ucc_y = 1, .wall_lv = 5, .truce_ct = 60},
               {.ucc_idx = 3, .ucc_x = 25, .ucc_y = 1},
               {.ucc_idx = 4, .ucc_x = 0, .ucc_y = 2},
               {.ucc_idx = 5, .ucc_x = 24, .ucc_y = 24, .wall_lv = 99}});

    EXPECT_EQ(cache.at({0, 0}).castle->index, 2);
    EXPECT_EQ(cache.at({0, 0}).castle->truce_end_time, kNow + 60);
    EXPECT_EQ(castleType(cache.at({0, 0}).castle->wall_lv), TileType::LastCastle);
    // A level of 99 looks like level 5: what lies above the top counts as the top.
    EXPECT_EQ(castleType(cache.at({23, 23}).castle->wall_lv), TileType::LastCastle);
    EXPECT_FALSE(cache.findCastle(1) || cache.findCastle(3) || cache.findCastle(4));
    EXPECT_NE(cache.at({0, 1}).terrain, TileType::Unloaded);
    EXPECT_EQ(cache.at({0, 1}).owner(), OwnerType::Terrain);
    // Sector 2 has been asked for but not answered, while x = -1 was not asked for at all. To a
    // reader both look unloaded.
    EXPECT_EQ(cache.at({24, 0}).terrain, TileType::Unloaded) << "still on its way";
    EXPECT_EQ(cache.at({-1, 0}).terrain, TileType::Unloaded) << "outside the cache";
}

TEST_F(CellCacheTest, ASectorThatIsAskedForAgainShowsTheSameLand) {
    const auto firstRow = [this] {
        cache.focusTo({10, 10});
        // With no castles in the reply the whole row is bare land. It has to come from the cell
        // alone, since the second reply fills the sector anew.
        answer(1, {});
        std::vector<TileType> land;
        for (int x = 0; x < 24; ++x) {
            land.push_back(cache.at({x, 0}).terrain);
        }
        return land;
    };
    const std::vector<TileType> before = firstRow();
    EXPECT_EQ(firstRow(), before);
}

TEST(Grid, ItTakesItsSizesFromTheLastKoreanRowIfThatIsUsable) {
    const auto sizes = [](const std::vector<ConquerSetInfoSpec>& rows) {
        const Grid grid = Grid::of(warSettings(rows));
        return std::pair{grid.cellsPerSector, grid.sectorsPerSide};
    };
    // The second kr row counts, as the last of its kind, and 110 / 20 is cut to 5 sectors. The cn
    // row is passed over although it stands last.
    EXPECT_EQ(sizes({{"kr", 30, 90}, {"kr", 20, 110}, {"cn", 16, 160}}), std::pair(20, 5));
    // None of these gives a usable grid: no kr row, a sector without cells, a world without cells,
    // and sizes at the limit of an int. The grid then keeps 24 cells by 41 sectors, a side of 984.
    for (const ConquerSetInfoSpec& row : std::vector<ConquerSetInfoSpec>{
             {"cn", 16, 160}, {"kr", 0, 984}, {"kr", 24, 0}, {"kr", kIntLimit, kIntLimit}}) {
        EXPECT_EQ(sizes({row}), std::pair(24, 41)) << row.grid_min;
    }
}

TEST(Grid, TerrainComesInItsShares) {
    // 90,000 cells are enough for the shares to lie within 0.4 of a percent of their targets,
    // which add up to 100.
    constexpr int kSide = 300;
    std::map<TileType, double> percent;
    for (int i = 0; i < kSide * kSide; ++i) {
        percent[terrainAt({i % kSide, i / kSide})] += 100.0 / (kSide * kSide);
    }
    using enum TileType;
    for (const auto& [type, expected] : std::map<TileType, double>{{ClearSpace, 1},
                                                                   {Swamp, 1},
                                                                   {Lake, 3},
                                                                   {StoneMountain, 5},
                                                                   {Forest, 10},
                                                                   {Grass, 80}}) {
        EXPECT_NEAR(percent[type], expected, 0.4);
    }
}

TEST(Camera, ACellIsHitInItsDiamondHoweverFarTheLandHasMoved) {
    Camera camera;
    camera.jumpTo({99, 379});
    // One step along x leads right and down, one along y left and down, each by half a cell.
    EXPECT_LT((camera.placeOf({100, 379}) - Point{95.04, 47.52}).length(), 0.01);
    EXPECT_LT((camera.placeOf({99, 380}) - Point{-95.04, 47.52}).length(), 0.01);

    // Many small slides instead of one long one, so that rounding errors would add up and show.
    for (int step = 0; step < 10'000; ++step) {
        camera.slide({-40, -13});
    }
    EXPECT_LT((camera.placeOf({99, 379}) - Point{-400'000, -130'000}).length(), 1);
    const Cell cell = camera.middle() + Cell{2, -1};
    const Point place = camera.placeOf(cell);
    // A point belongs to the cell while |dx| / 95.04 + |dy| / 47.52 stays below 1. {94, 0} and {0,
    // -47} give 0.99 and are just inside. {50, -26} gives 1.07 and falls to the neighbour on that
    // side.
    EXPECT_EQ(camera.cellAt(place + Point{94, 0}), cell);
    EXPECT_EQ(camera.cellAt(place + Point{0, -47}), cell);
    // The extra parentheses hide the comma between the braces from the macro.
    EXPECT_EQ(camera.cellAt(place + Point{50, -26}), (cell + Cell{0, -1}));
    EXPECT_EQ(camera.cellAt(place + Point{50, 26}), (cell + Cell{1, 0}));
}

TEST(WarRules, OwnersAreToldApart) {
    EXPECT_EQ(classifyCastle(kPlayer, kGuild, {kPlayer, kGuild}), OwnerType::Own);
    // A castle without a player belongs to nobody, even if a guild is still written on it.
    EXPECT_EQ(classifyCastle(0, kGuild, {kPlayer, kGuild}), OwnerType::Nobody);
    EXPECT_EQ(classifyCastle(9, kGuild, {kPlayer, kGuild}), OwnerType::GuildMate);
    EXPECT_EQ(classifyCastle(9, 3, {kPlayer, kGuild}), OwnerType::Rival);
    // Two players without a guild both have 0 there, which must not make them guild mates.
    EXPECT_EQ(classifyCastle(9, 0, {kPlayer, 0}), OwnerType::Rival);
}

class WarStateTest : public testing::Test {
protected:
    static WarEntry entry() {
        // Ids and numbers come both as text and as plain numbers, and castle 2 belongs to somebody
        // else. Durations are given in seconds from the moment of the reply.
        return fromJson<WarEntry>(*Json::parse(R"({
            "conquer": {"castle_cnt": "2", "c_point": 0},
            "castle": [
                {"ucc_idx": "6000000001", "user_index": "5000000001", "wall_lv": "1",
                 "wall_upg_ct": "100", "quarry_lv": 5, "up_idx": "4", "p_grp": 2},
                {"ucc_idx": 2, "user_index": 9, "main_yn": 1},
                {"ucc_idx": 3, "user_index": 5000000001, "main_yn": "1", "wall_lv": 5,
                 "wall_upg_ct": 10, "quarry_lv": 4, "quarry_upg_ct": 200, "md_idx": 2}],
            "deploy": {"6000000001": {"2": "7000000001", "4": 12}},
            "cooltime": {"12": "30"}})"));
    }

    static constexpr Id kFirst = 6'000'000'001;
    // A wall of level n is worth the first n + 1 rows together: level 1 gives 11 points and level
    // 2 gives 111. Level 5 lies beyond the table and gets the whole of it, also 111.
    const std::vector<ConquerWallSpec> walls{{.c_point = 1}, {.c_point = 10}, {.c_point = 100}};
    WarState war{entry(), kPlayer, walls, kNow, kNow + 3600};
};

TEST_F(WarStateTest, ItKeepsThePlayersCastlesWithTheirDefenders) {
    ASSERT_EQ(war.userCastleArray.size(), 2);
    EXPECT_EQ(war.mainCastle()->ucc_idx, 3);
    // The slots "2" and "4" of the reply become the second and fourth place, and the empty ones
    // read 0.
    EXPECT_EQ(war.castle(kFirst)->deployment, (Deployment{{0, 7'000'000'001, 0, 12}, 4, 2}));
    EXPECT_EQ(war.castle(3)->deployment, Deployment{});
    EXPECT_EQ(war.userCooltimeArray.at(12), kNow + 30);
}

TEST_F(WarStateTest, AnUpgradeEndsOnceHoweverLateAndNeverPassesTheTop) {
    // The wall of castle 3 was due after 10 seconds but is at the top already, so it stays at 5.
    // The other is still one second short.
    war.finishUpgrades(kNow + 99);
    EXPECT_EQ(war.castle(3)->wall_lv, 5);
    EXPECT_EQ(war.castle(kFirst)->wall_lv, 1);
    // An upgrade ends in the very second it is due. The first castle goes from 11 points to 111,
    // beside the 111 of castle 3.
    war.finishUpgrades(kNow + 100);
    EXPECT_EQ(war.conquer.c_point, 111 + 111);
    // Long afterwards the first wall is still at 2, as a finished upgrade is not applied again,
    // while the quarry that was due after 200 seconds has risen.
    war.finishUpgrades(kNow + 9999);
    EXPECT_EQ(war.castle(kFirst)->wall_lv, 2);
    EXPECT_EQ(war.castle(3)->quarry_lv, 5);
}

TEST_F(WarStateTest, AWallThatTheServerSawRiseFirstRisesOnce) {
    // The server reports level 2 before the local upgrade is due. Finishing it afterwards must not
    // make the wall 3.
    war.takeWallLevel(kFirst, 2);
    // Castle 2 is not the player's, so its level must not add to the points.
    war.takeWallLevel(2, 5);
    war.finishUpgrades(kNow + 100);
    EXPECT_EQ(war.castle(kFirst)->wall_lv, 2);
    EXPECT_EQ(war.conquer.c_point, 111 + 111);
}

TEST_F(WarStateTest, ALossThatTheServerHasCountedAlreadyCountsOnce) {
    // The server's count is lowered before the castle goes from the list. Taking one off again
    // would give 0. The points left are those of one wall of level 1.
    war.conquer.castle_cnt = 1;
    war.loseCastle(3);
    EXPECT_EQ(war.conquer.castle_cnt, 1);
    EXPECT_EQ(war.conquer.c_point, 11);
}

TEST_F(WarStateTest, OnlyThePlayersCastlesShowTheirDefendersAndTheHammer) {
    // The tile has a flag but no guild, so no flag is shown. Its truce still has one second to
    // run.
    TileRecord tile{.index = kFirst, .scgf_idx = 4, .wall_lv = 3, .truce_end_time = kNow + 1};
    tile.ownertype = OwnerType::Rival;
    EXPECT_EQ(markersOf(tile, war, kNow),
              (Markers{.ownertype = OwnerType::Rival, .wall_lv = 3, .showDove = true}));

    tile.ownertype = OwnerType::Own;
    tile.ucg_idx = kGuild;
    // The truce is over in the second in which it ends. For an own castle the wall comes from the
    // war's state, 1, and not from the tile's 3, and the flag appears now that a guild is set.
    EXPECT_EQ(markersOf(tile, war, kNow + 1), (Markers{.ownertype = OwnerType::Own,
                                                       .wall_lv = 1,
                                                       .scgf_idx = 4,
                                                       .heroes = {0, 7'000'000'001, 0, 12}}));
    // The hammer returns when the upgrade is due, even before finishUpgrades() has run. The quarry
    // is at the top, so the wall alone decides here.
    EXPECT_TRUE(markersOf(tile, war, kNow + 100).showBuild);

    tile.index = 3;
    EXPECT_EQ(markersOf(tile, war, kNow).showMonster, 2);
    war.finishUpgrades(kNow + 200);
    EXPECT_FALSE(markersOf(tile, war, kNow + 200).showBuild) << "both are at the top";
}

}  // namespace
}  // namespace brimhold::conquest
