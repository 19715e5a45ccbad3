// The story's stages: starting, winning, losing and sweeping them.
#include <cmath>

#include "core/text/text.h"
#include "standin/area.h"
#include "standin/game/battles/raid_bosses.h"
#include "standin/game/battles/spoils.h"
#include "standin/game/guide.h"

namespace brimhold::standin {
namespace {

constexpr int kPracticeStage = 0;
constexpr int kRevivals = 3;
constexpr int kRevivalRubies = 10;
constexpr double kTreasureChance = 0.15;
// The monsters of the next stage lose strength with each defeat that they deal, so that nobody is
// stuck there for good.
constexpr double kStrengthAfterDefeat = 0.97;

// The stage that is being fought; chapter 0 when none is.
struct StageRun {
    static constexpr const char* kName = "stageRun";

    int chapter = 0;
    int stage = 0;
    int revivals = 0;
    Spoils spoils;

    BRIMHOLD_FIELDS(chapter, stage, revivals, spoils)
};

struct Defeats {
    static constexpr const char* kName = "defeats";

    int number = 0;  // since a stage was first won

    BRIMHOLD_FIELDS(number)
};

bool isWon(const Context& c, int chapter, int stage) {
    return stage <= c.account.stagesCleared.at(chapter - 1);
}

// Ends the stage that is being fought, if any, without a win.
void endInDefeat(Context& c) {
    const StageRun run = std::exchange(c.state<StageRun>(), {});
    if (run.chapter != 0 && !isWon(c, run.chapter, run.stage)) {
        ++c.state<Defeats>().number;
    }
}

// The guide's battle is the first stage's, free of charge. Its end is never reported, so the
// experience that it shows is paid at once.
Json startPractice(Context& c) {
    Spoils spoils = basicSpoils(c, 1);
    spoils.gold1 = spoils.gold2 = 0;
    if (isGuided(c.account)) {
        grantSpoils(c, spoils);
    }
    c.state<StageRun>() = {};
    return startReply(c, stageMonsters(c, 1, 1), spoils).set("chapter", 1);
}

void payForStage(Context& c, int chapter, int stage) {
    const Row& area = c.tables["DungeonSet"].at(chapter);
    pay(c, {RewardType::Ap, area.integer(stage == kStagesPerChapter ? "d_boss_ap" : "d_ap")});
}

Json startStage(Context& c) {
    const int chapter = c.form.integer("c");
    const int stage = c.form.integer("s");
    petOf(c);
    if (stage == kPracticeStage) {
        return startPractice(c);
    }
    if (!isStageOpen(c.account, chapter, stage)) {
        c.refuse("notOpen");
    }
    payForStage(c, chapter, stage);

    // Who tries again at once reports no defeat.
    endInDefeat(c);
    StageRun& run = c.state<StageRun>();
    run = {.chapter = chapter, .stage = stage, .spoils = rollStageSpoils(c, chapter, stage)};
    const int defeats = isWon(c, chapter, stage) ? 0 : c.state<Defeats>().number;
    const double strength = std::pow(kStrengthAfterDefeat, defeats);
    return startReply(c, stageMonsters(c, chapter, stage, strength), run.spoils)
        .set("chapter", chapter)
        .set("r_ruby", kRevivalRubies);
}

// The request names no party, so the arena's fights: the only one that the server keeps.
Json startWithKeptParty(Context& c) {
    std::vector<int> party(kPartySize);
    for (const OwnedHero& hero : c.account.heroes) {
        if (hero.s_num != 0) {
            party.at(hero.s_num - 1) = hero.unit_idx;
        }
    }
    const Form form(fmt::format("c={}&s={}&unitArr=[{}]", c.form.integer("c"), c.form.integer("s"),
                                join(party, ",")));
    Context withParty(c.world, c.account, form, c.random, c.clock);
    const Json reply = startStage(withParty);
    withParty.storeStates();
    return reply;
}

Json winStage(Context& c) {
    const StageRun run = std::exchange(c.state<StageRun>(), {});
    if (run.chapter == 0) {
        c.refuse("refused");
    }
    const bool hasBoss = run.stage == kStagesPerChapter;
    const bool isFirstWin = !isWon(c, run.chapter, run.stage);
    const bool endsChapter = hasBoss && isFirstWin;
    if (isFirstWin) {
        c.state<Defeats>() = {};
    }
    const bool opensNext = clearStage(c, run.chapter, run.stage);
    Json setting =
        Json::object({{"clear", endsChapter}, {"myDungeon", chapterProgress(c.account)}});
    if (opensNext) {
        setting.set("open_chapter", openChapters(c.account, run.chapter + 1));
    }

    Json reply = grantSpoils(c, run.spoils).set("setting", setting);
    if (hasBoss || c.random.chance(kTreasureChance)) {
        const int level = stageRow(c.tables, run.chapter, run.stage).integer("level");
        reply.set("treasure_box", openTreasure(c, level, isFirstWin));
    }
    if (!endsChapter) {
        if (const Json boss = maybeWakeRaidBoss(c, run.chapter); !boss.isNull()) {
            reply.set("raidBoss", boss);
        }
    }
    return reply.set("personal", personal(c));
}

Json sweepStage(Context& c) {
    const int chapter = c.form.integer("c");
    const int asked = c.form.integer("s");
    const int stage = asked == kPracticeStage ? 1 : asked;
    if (!isStageOpen(c.account, chapter, stage) || !isWon(c, chapter, stage)) {
        c.refuse("notOpen");
    }
    payForStage(c, chapter, stage);
    count(c, Deed::StageWon);
    Json reply = sweepSpoils(c, rollStageSpoils(c, chapter, stage));
    if (const Json boss = maybeWakeRaidBoss(c, chapter); !boss.isNull()) {
        reply.set("raidBoss", boss);
    }
    return reply.set("personal", personal(c));
}

Json loseStage(Context& c) {
    endInDefeat(c);
    return Json::object();
}

Json revive(Context& c) {
    StageRun& run = c.state<StageRun>();
    if (run.chapter == 0 || run.revivals >= kRevivals) {
        c.refuse("refused");
    }
    pay(c, {RewardType::Ruby, kRevivalRubies});
    ++run.revivals;
    return Json::object({{"personal", personal(c)}});
}

}  // namespace

void addBattleArea(Areas& areas) {
    areas.on("/game/battle/dungeonSet_new", startStage);
    areas.on("/game/battle/dungeonSet", startStage);
    areas.on("/game/battle/goBattleNew", startWithKeptParty);
    areas.on("/game/battle/getData_new", winStage);
    areas.on("/game/battle/getData_fail", loseStage);
    areas.on("/game/battle/normalBattleSkip", sweepStage);
    areas.on("/game/dungeon/revival", revive);
}

}  // namespace brimhold::standin
