/*
 * Ranks the holders of castles, players and guilds apart, and mails the rubies of a season's end.
 * warRanking adds up points and spots by owner, ranked puts them in order, placeOf reads a place
 * from that order, and rewardWarSeason turns places and victories into letters. The ranking is
 * worked out anew from the held castles at each call, so rewards follow the land as it stands
 * then.
 */
#include "standin/game/war/ranking.h"

#include "standin/game/guilds.h"
#include "standin/game/operations.h"
#include "standin/game/war/war.h"

namespace brimhold::standin {
namespace {

// The scr_type of ConquerReward.tsv.
constexpr int kPlayersReward = 1;
constexpr int kGuildsReward = 2;

// The note below the season's rewards names both (texts/guild.tsv).
constexpr int kRubiesForVictory = 2;
constexpr int kVictoriesPaid = 150;

// The map yields owners by rising number and the sort is stable, so of two with equal points the
// lower number stands first.
std::vector<Holding> ranked(std::map<int, Holding> byOwner) {
    std::vector<Holding> holdings;
    for (auto& [owner, holding] : byOwner) {
        holding.owner = owner;
        holdings.push_back(std::move(holding));
    }
    std::ranges::stable_sort(holdings, std::greater{}, &Holding::c_point);
    return holdings;
}

// A max_rank of 0 leaves a band open at its end. The first band that fits pays, and without one no
// letter is sent. Place 0, for an owner who is not ranked, fits no band that begins at 1.
void reward(Context& c, int scr_type, int place, std::string subject) {
    const auto bands = c.tables["ConquerReward"].where([=](const Row& band) {
        const int last = band.integer("max_rank");
        return band.integer("scr_type") == scr_type && place >= band.integer("min_rank") &&
               (last == 0 || place <= last);
    });
    if (!bands.empty()) {
        sendMail(c, {.subject = std::move(subject),
                     .argument = std::to_string(place),
                     .gift = {RewardType::Ruby, bands.front()->integer("scr_ruby")}});
    }
}

}  // namespace

WarRanking warRanking(Context& c) {
    const Guilds guilds(c);
    std::map<int, Holding> ofPlayers;
    std::map<int, Holding> ofGuilds;
    for (const Castle& castle : heldCastles(c)) {
        const auto addTo = [&,
                            points = castlePoints(c.tables, castle.wall.level)](Holding& holding) {
            holding.c_point += points;
            holding.castles.push_back(castle.spot());
        };
        // A castle counts in full for its owner and again for the owner's guild. The map makes an
        // empty Holding at an owner's first castle.
        addTo(ofPlayers[castle.user_index]);
        if (const Guild* guild = guilds.of(castle.user_index)) {
            addTo(ofGuilds[guild->ucg_idx]);
        }
    }
    return {ranked(std::move(ofPlayers)), ranked(std::move(ofGuilds)),
            guilds.mine() != nullptr ? guilds.mine()->ucg_idx : 0};
}

// Places count from 1, and 0 means that the owner holds nothing.
int placeOf(const std::vector<Holding>& holdings, int owner) {
    const auto own = std::ranges::find(holdings, owner, &Holding::owner);
    return own == holdings.end() ? 0 : static_cast<int>(own - holdings.begin()) + 1;
}

void rewardWarSeason(Context& c) {
    const WarRanking ranking = warRanking(c);
    reward(c, kPlayersReward, placeOf(ranking.players, c.account.p_idx), "conquest.seasonReward");
    reward(c, kGuildsReward, placeOf(ranking.guilds, ranking.ownGuild), "conquest.guildReward");
    // Paid apart from any place. With 200 victories the letter names 200, but the gift is 2 * 150
    // = 300 rubies.
    if (const int victories = warOf(c).victories; victories > 0) {
        sendMail(c, {.subject = "conquest.victories",
                     .argument = std::to_string(victories),
                     .gift = {RewardType::Ruby,
                              kRubiesForVictory * std::min(victories, kVictoriesPaid)}});
    }
}

}  // namespace brimhold::standin
