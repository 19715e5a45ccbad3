// What the conquest war reports: the season's ranking, the guilds' territories, and the history.
#include <fmt/chrono.h>

#include "standin/area.h"
#include "standin/game/guilds.h"
#include "standin/game/war/history.h"
#include "standin/game/war/ranking.h"
#include "standin/game/war/war.h"

namespace brimhold::standin {
namespace {

// Builds the war's three reports. `rank` and `territories` each work out the ranking afresh with
// `warRanking` and show the head of its lists, while the player's own standing and castles are
// given however low they rank. `history` is the one that changes anything: it lets the rivals
// play, and it may delete entries before it lists a page.
constexpr std::size_t kListedLeaders = 50;
constexpr std::size_t kGuildsOnMap = 10;
constexpr int kEntriesOnPage = 10;

Json figuresOf(const Holding& holding) {
    return Json::object({{"castle_cnt", holding.castles.size()}, {"c_point", holding.c_point}});
}

// All three figures are 0 for an owner who holds nothing.
Json standingOf(const std::vector<Holding>& holdings, int owner) {
    // Places count from 1, and 0 means that the owner isn't in the list: place 3 is `holdings[2]`.
    const int place = placeOf(holdings, owner);
    return figuresOf(place == 0 ? Holding{} : holdings[place - 1]).set("rank", place);
}

// Gives a view and not a copy, so the list must outlive it. The smaller of the two counts is taken
// because a span's `first` must not ask for more than there is.
std::span<const Holding> firstOf(const std::vector<Holding>& holdings, std::size_t most) {
    return std::span(holdings).first(std::min(holdings.size(), most));
}

Json rank(Context& c) {
    const Guilds guilds(c);
    const WarRanking ranking = warRanking(c);
    Json players = Json::list();
    for (const Holding& holding : firstOf(ranking.players, kListedLeaders)) {
        const bool isPlayer = holding.owner == c.account.p_idx;
        players.push(figuresOf(holding).set(
            "user_name",
            isPlayer ? c.account.p_username : computerPlayer(c, holding.owner).p_username));
    }
    Json leadingGuilds = Json::list();
    for (const Holding& holding : firstOf(ranking.guilds, kListedLeaders)) {
        leadingGuilds.push(figuresOf(holding)
                               .set("ucg_idx", holding.owner)
                               .set("guild_name", guilds.find(holding.owner)->name));
    }
    return Json::object({{"my_rank", standingOf(ranking.players, c.account.p_idx)},
                         {"guild_rank", standingOf(ranking.guilds, ranking.ownGuild)},
                         {"top_rank", players},
                         {"g_top_rank", leadingGuilds},
                         {"CURRENT_DATE", fmt::format("{:%F}", fmt::localtime(c.clock.date))}});
}

Json pairOf(Spot spot) {
    return Json::list({spot.x, spot.y});
}

Json territories(Context& c) {
    const WarRanking ranking = warRanking(c);
    Json all = Json::list();
    for (const Holding& guild : firstOf(ranking.guilds, kGuildsOnMap)) {
        Json xy = Json::list();
        for (const Spot spot : guild.castles) {
            xy.push(pairOf(spot));
        }
        all.push(Json::object({{"ucg_idx", guild.owner}, {"xy", xy}}));
    }
    Json own = Json::list();
    for (const Castle* castle : ownCastles(c)) {
        own.push(pairOf(castle->spot()));
    }
    return Json::object({{"ALL", all}, {"MY", own}});
}

Json entryRecord(const Context& c, const WarHistory::Entry& entry) {
    // An entry without a castle has `ucc_idx` 0, which isn't looked up on the grid; it gets a
    // default `Spot`.
    const Spot spot = entry.ucc_idx == 0 ? Spot{} : WarGrid(c.tables).spotOf(entry.ucc_idx);
    Json record = toJson(entry);
    // The stored castle number and time give way to the coordinates and the formatted local date
    // set below.
    record.erase("ucc_idx");
    record.erase("at");
    return record.set("uch_castle_x", spot.x)
        .set("uch_castle_y", spot.y)
        .set("dt_reg", fmt::format("{:%F %R}", fmt::localtime(c.clock.dateOf(entry.at))));
}

// Deletes the entries that the request names, if any, and gives a page of what is left.
Json history(Context& c) {
    // Runs before the entries are read, so that fresh events are in the list.
    playRivals(c);
    std::vector<WarHistory::Entry>& entries = c.state<WarHistory>().entries;
    const bool deletes = c.form.has("uch_idx");
    if (deletes) {
        const std::vector<int> doomed = c.form.integers("uch_idx");
        // Removes them from the saved history itself, so the page and the total below already
        // leave them out.
        std::erase_if(entries, [&doomed](const WarHistory::Entry& entry) {
            return std::ranges::count(doomed, entry.uch_idx) != 0;
        });
    }
    // A request that deletes must also name the type, while a plain one may omit it; 0 lists
    // entries of all types.
    const int type = deletes ? c.form.integer("uch_type") : c.form.integer("uch_type", 0);
    const int page = c.form.integer("page");
    Json list = Json::list();
    int total = 0;
    for (const WarHistory::Entry& entry : entries) {
        if (type != 0 && WarEvent(type) != entry.uch_type) {
            continue;
        }
        // `total` counts the matches before this one, so with ten to a page the 11th gives 10 / 10
        // = 1 and falls on page 2. The loop goes on after the page is full, since the reply needs
        // the total of all matches.
        if (total++ / kEntriesOnPage == page - 1) {
            list.push(entryRecord(c, entry));
        }
    }
    return Json::object({{"list", list},
                         {"total", total},
                         {"conquer", Json::object({{"s_cnt", warOf(c).stones}})}});
}

}  // namespace

void addWarReportsArea(Areas& areas) {
    areas.on("/game/conquer/rank", rank);
    areas.on("/game/conquer/getTop10GuildPostion", territories);
    areas.on("/game/conquer/history", history);
}

}  // namespace brimhold::standin
