#include "standin/game/war/land.h"

#include "core/seconds.h"

namespace brimhold::standin {
namespace {

// Each plot has one castle, which puts about four within reach of any other.
constexpr Spot kPlot{3, 2};

// The first home lies a few drags from a sector's border and from the world's edge.
constexpr Spot kFirstHome{16, 490};
constexpr Spot kRestartStride{211, 137};
// Only the castles of ConquerNeighbour.tsv stand this close to the home.
constexpr int kNeighbourhood = 4;

// Around the home every kind of player has settled. Further off the mighty rule whole provinces,
// with a few castles of others between theirs.
constexpr int kMarches = 18;
constexpr double kHeldInMarches = 0.45;
constexpr int kProvinceSide = 48;
constexpr double kHeldByLord = 0.005;
constexpr double kHeldByOthers = 0.02;

// The neighbours of one home, and those of the next, who are a little weaker.
constexpr int kNeighbourhoods = 4;

constexpr int kLevelsForEachWall = 18;
constexpr double kGuardedByHeroes = 0.6;
constexpr double kGuardedByMonsters = 0.3;

enum class Draw : std::uint64_t { Plot = 1, Province, Name };

Random randomFor(Draw draw, Spot spot) {
    constexpr std::uint64_t kSeed = 0xB21A'401D;
    constexpr int kBits = 20;
    const std::uint64_t place = static_cast<std::uint64_t>(spot.y) << kBits | spot.x;
    return Random(kSeed ^ (static_cast<std::uint64_t>(draw) << 2 * kBits | place)).fork();
}

Spot homeAfter(int restarts, const WarGrid& grid) {
    // The neighbourhood never reaches over the world's edge.
    const int room = grid.side() - 2 * kNeighbourhood;
    const auto along = [&](int first, int stride) {
        return (first - kNeighbourhood - 1 + restarts * stride) % room + kNeighbourhood + 1;
    };
    return {along(kFirstHome.x, kRestartStride.x), along(kFirstHome.y, kRestartStride.y)};
}

}  // namespace

Land::Land(const Context& c, const LandOptions& options)
    : grid_(c.tables),
      home_(homeAfter(options.restarts, grid_)),
      names_(c.tables["ConquerCastleName"].size()),
      monsterParties_(c.tables["ConquerMonsterDepoly"].size()),
      ripeness_(options.ripeness),
      players_(warPlayers(c)) {
    int might = 0;
    for (const ComputerPlayer& player : players_) {
        might += player.level * player.level * player.level;
        mightUpTo_.push_back(might);
    }
    for (const Row& row : c.tables["ConquerNeighbour"]) {
        addNeighbour(c, row, options);
    }
}

void Land::addNeighbour(const Context& c, const Row& row, const LandOptions& options) {
    Castle castle = emptyCastle({home_.x + row.integer("dx"), home_.y + row.integer("dy")});
    if (const std::string owner = row.text("owner"); owner != "nobody") {
        castle.user_index =
            computerPlayerNamed(c, owner).p_idx + options.restarts % kNeighbourhoods;
    }
    if (row.integer("ally") != 0 && options.ally != 0) {
        castle.user_index = options.ally;
    }
    castle.nameRow = static_cast<int>(neighbours_.size()) + 2;
    castle.isMain = row.integer("main") != 0;
    castle.wall.level = row.integer("wall_lv");
    castle.md_idx = row.integer("md_idx");
    castle.hasComputerHeroes = row.integer("heroes") != 0;
    if (const int hours = row.integer("truce_hours"); hours > 0) {
        castle.truceUntil = options.foundedAt + hours * kHour;
    }
    neighbours_.push_back(castle);
}

Castle Land::emptyCastle(Spot spot) const {
    // The first name is kept for the player's main castle.
    return {.ucc_idx = grid_.indexOf(spot),
            .ucc_x = spot.x,
            .ucc_y = spot.y,
            .nameRow = randomFor(Draw::Name, spot).between(2, names_)};
}

std::optional<Castle> Land::castleAt(Spot spot) const {
    const int index = grid_.indexOf(spot);
    const auto neighbour = std::ranges::find(neighbours_, index, &Castle::ucc_idx);
    if (neighbour != neighbours_.end()) {
        return *neighbour;
    }
    const auto castle =
        castleOfPlot({spot.x - (spot.x - 1) % kPlot.x, spot.y - (spot.y - 1) % kPlot.y});
    return castle && castle->ucc_idx == index ? castle : std::nullopt;
}

void Land::visit(Spot corner, int side, const std::function<void(const Castle&)>& visitor) const {
    for (int y = corner.y; y < corner.y + side; y += kPlot.y) {
        for (int x = corner.x; x < corner.x + side; x += kPlot.x) {
            if (const auto castle = castleOfPlot({x, y})) {
                visitor(*castle);
            }
        }
    }
    for (const Castle& neighbour : neighbours_) {
        if (neighbour.spot().liesIn(corner, side)) {
            visitor(neighbour);
        }
    }
}

std::optional<Castle> Land::castleOfPlot(Spot plot) const {
    Random random = randomFor(Draw::Plot, plot);
    const Spot spot{plot.x + random.between(0, kPlot.x - 1),
                    plot.y + random.between(0, kPlot.y - 1)};
    if (grid_.distance(spot, home_) <= kNeighbourhood) {
        return std::nullopt;
    }
    Castle castle = emptyCastle(spot);
    if (const ComputerPlayer* owner = drawOwner(spot, random)) {
        const int best = std::min(1 + owner->level / kLevelsForEachWall, kTopCastleLevel);
        castle.user_index = owner->p_idx;
        // The walls rise in the course of the season, each on days of its own.
        const double finalLevel = random.between(0, best);
        castle.wall.level = floorToInt(finalLevel * ripeness_ + random.unit());
        castle.quarry.level = random.between(1, best);
        castle.hasComputerHeroes = random.chance(kGuardedByHeroes);
    }
    if (!castle.hasComputerHeroes && random.chance(kGuardedByMonsters)) {
        castle.md_idx = random.between(1, monsterParties_);
    }
    return castle;
}

const ComputerPlayer* Land::drawOwner(Spot spot, Random& random) const {
    const double draw = random.unit();
    if (grid_.distance(spot, home_) <= kMarches) {
        return draw < kHeldInMarches ? &random.pick(players_) : nullptr;
    }
    if (draw < kHeldByLord) {
        Random province =
            randomFor(Draw::Province, {spot.x / kProvinceSide, spot.y / kProvinceSide});
        return &drawByMight(province);
    }
    return draw < kHeldByLord + kHeldByOthers ? &drawByMight(random) : nullptr;
}

const ComputerPlayer& Land::drawByMight(Random& random) const {
    const auto drawn = std::ranges::lower_bound(mightUpTo_, random.between(1, mightUpTo_.back()));
    return players_[drawn - mightUpTo_.begin()];
}

}  // namespace brimhold::standin
