/*
 * Plays in sittings: play() moves the server's clock by a break after each, sitDown() logs in and
 * sees to upkeep, tower and arena, and playOn() mixes front stages with practice and raids until
 * AP, time or story run out. Battles are started through the game's own functions, watched by
 * fight() and recorded by note(). When foughtChapters is not empty the run is brief: stages are
 * claimed by request, and only the front stages of those chapters are fought. Replies are read
 * after settle().
 */
#include "tools/playthrough/story_player.h"

#include <algorithm>

#include "battle/api.h"
#include "battle/scene/battle_page.h"
#include "combat/pets/pet_fighter.h"
#include "combat/units/unit.h"
#include "common/flows/offer_shop.h"
#include "common/flows/raid_list.h"
#include "common/flows/start_battle.h"
#include "core/log.h"
#include "core/seconds.h"
#include "data/specs/story_rules.h"
#include "formation/api.h"
#include "lobbies/api.h"
#include "shell/net/net.h"
#include "shell/time/server_clock.h"
#include "standin/area.h"

namespace brimhold::playthrough {
namespace {

// Two sittings a day, each until the AP or the time are spent.
constexpr ServerSeconds kSitting = 75 * kMinute;
// With a full sitting of 75 minutes a round takes 11.25 hours, which makes about two a day.
constexpr ServerSeconds kBreak = 10 * kHour;
// On the map, in the formation editor and in the menus, for each stage.
constexpr Millis kMenuTime = 15'000;
// Replays in which a newcomer catches up.
constexpr int kTrainingInSitting = 10;
// The pause between two looks at a running battle.
constexpr Millis kGlance = 500;
constexpr int kRaidChapter = 2;

// What a brief run leaves out: the time for each stage, with all that surrounds it, and what the
// arena and the raids of a sitting pay, for each level of the best hero.
constexpr ServerSeconds kTimeForStage = 200;
// With a best hero of level 30 a sitting is granted 36,000 gold.
constexpr int kGoldForLevel = 1200;

// An account that has skipped the guide.
void endGuide(standin::Context& c) {
    c.account.p_tutorial = standin::kLastTutorialStep;
    // Emptied first, so that the list ends up with just the steps whose t_com is 0.
    c.account.storySteps.clear();
    for (const standin::Row& page : c.tables["Tutorial"]) {
        if (page.integer("t_com") == 0) {
            c.account.storySteps.push_back(page.integer("t_num"));
        }
    }
}

}  // namespace

// upkeep_ is built from seat_ and options_, so both must stay declared before it in the class;
// `options` itself has been moved from by then.
StoryPlayer::StoryPlayer(drive::Driver& driver, Options options)
    : seat_(driver), options_(std::move(options)), upkeep_(seat_, options_.without) {
    driver.server().withAccount(endGuide);
    startedAt_ = driver.server().time();
}

// Leaves out the breaks: secondsBefore_ holds the finished sittings, and the time since satDownAt_
// belongs to the present one.
double StoryPlayer::hours() const {
    return static_cast<double>(secondsBefore_ + seat_.driver().server().time() - satDownAt_) /
           kHour;
}

int StoryPlayer::frontChapter() const {
    // Stays at 1 while no chapter is open.
    return std::max(1, static_cast<int>(seat_.data().progress.openChapters().size()));
}

bool StoryPlayer::canAfford(Currency currency, int amount) const {
    // Qualified, because the member of the same name hides the free function.
    return brimhold::canAfford(seat_.game(), {currency, amount});
}

bool StoryPlayer::isThrough() const {
    return seat_.data().progress.isChapterCleared(lastChapter_);
}

void StoryPlayer::play(int lastChapter, int mostDays) {
    standin::Server& server = seat_.driver().server();
    lastChapter_ = lastChapter;
    // The days are checked only between sittings, so a sitting that began in time is played to its
    // end.
    while (!isThrough() && server.time() < startedAt_ + mostDays * kDay) {
        satDownAt_ = server.time();
        sitDown();
        playOn();
        secondsBefore_ += server.time() - satDownAt_;
        // Set to the end of the break before the clock moves, so that hours() does not count the
        // break, even when asked after play() has returned.
        satDownAt_ = server.time() + kBreak;
        server.advanceTime(kBreak);
    }
}

void StoryPlayer::sitDown() {
    if (secondsBefore_ > 0) {
        seat_.driver().restartClient();
    }
    if (isBrief()) {
        // Granted on the server before the login, so that the client logs in to an account that
        // already has the gold.
        claimAsides();
    }
    seat_.driver().login();
    seat_.data().battle.setAutoPlay(true);
    upkeep_.run();
    climbTower();
    duel();
}

void StoryPlayer::playOn() {
    // Counted from the start of sitDown(), so time spent there is taken from the same sitting.
    const std::int64_t end = satDownAt_ + kSitting;
    int training = kTrainingInSitting;
    while (canAfford(Currency::Ap, 2) && !isThrough() && seat_.driver().server().time() < end) {
        upkeep_.run();
        // The count is odd right after a defeat, and practise() makes it even: lost (1), practise
        // (2), try again, lost (3), practise (4). So one practice follows each defeat, whether or
        // not there is a trainee.
        if (losses_ % 2 == 1) {
            upkeep_.takeTrainee();
            practise();
        } else if (training > 0 && upkeep_.takeTrainee()) {
            --training;
            practise();
        } else {
            // The front stage is tried with the strongest party, never with a trainee in it.
            upkeep_.chooseParty();
            playStage();
        }
        raid();
    }
    duel();
}

void StoryPlayer::playStage() {
    const int chapter = frontChapter();
    const int stage = seat_.data().progress.stagesCleared(chapter) + 1;
    // The front chapter is finished and no further one has opened.
    if (stage > kStagesInChapter) {
        return;
    }
    if (!isBrief() || options_.foughtChapters.contains(chapter)) {
        // note() runs after the battle, when a win at the last stage may already have moved the
        // front on, so the chapter is set back to the one that was fought.
        note(Fight::Kind::Stage, stage, fightStage(chapter, stage)).chapter = chapter;
    }
    const auto isWon = [&] { return seat_.data().progress.stagesCleared(chapter) >= stage; };
    // A brief run claims a stage that was skipped or lost, so that the story goes on either way.
    if (isBrief() && !isWon()) {
        claimStage(chapter, stage);
        // The tower and practice bring as much experience as the story.
        practise();
    }
    losses_ = isWon() ? 0 : losses_ + 1;
    if (isWon() && stage == kStagesInChapter) {
        options_.onCleared(*this, chapter);
    }
}

// The last stage won, for experience and spoils.
void StoryPlayer::practise() {
    int chapter = frontChapter();
    int stage = seat_.data().progress.stagesCleared(chapter);
    // Nothing is won in this chapter yet, so the last stage but one of the chapter before is
    // taken. From chapter 1 this leads to 0, which means there is nothing to repeat.
    if (stage == 0) {
        --chapter;
        stage = kStagesInChapter - 1;
    }
    // Must come before the return below: after a defeat at the very first stage there is nothing
    // to practise, but with an odd count playOn() would keep coming here instead of trying again.
    losses_ += losses_ % 2;
    if (chapter == 0) {
        return;
    }
    if (isBrief()) {
        claimStage(chapter, stage);
    } else {
        note(Fight::Kind::Practice, stage, fightStage(chapter, stage));
    }
}

bool StoryPlayer::fightStage(int chapter, int stage) {
    seat_.driver().wait(kMenuTime);
    startBattle(seat_.game(), seat_.page(), StageStart{chapter, stage});
    return fight(route::NormalBattle::kPage);
}

// Wins a stage without a battle. The first request enters it with the party and the second fetches
// the win; settling in between keeps them in order. The clock then moves by the time a stage would
// have taken.
void StoryPlayer::claimStage(int chapter, int stage) {
    Game& game = seat_.game();
    const auto store = [&game](const PersonalReply& reply) {
        game.data.player.store(reply.personal);
    };
    game.net.send<PersonalReply>(seat_.page(),
                                 {.url = "/game/battle/dungeonSet_new",
                                  .data = withParty(game, {{"c", chapter}, {"s", stage}}),
                                  .brings = &PersonalReply::personal,
                                  .store = store},
                                 [](const PersonalReply&) {});
    seat_.settle();
    battle::api::getData(game, seat_.page(), [](const battle::WinReply&) {});
    seat_.settle();
    seat_.driver().server().advanceTime(kTimeForStage);
}

void StoryPlayer::claimAsides() {
    seat_.driver().server().withAccount([](standin::Context& c) {
        // The account must own a hero, as the result is used without a check.
        const auto best =
            std::ranges::max_element(c.account.heroes, {}, &standin::OwnedHero::u_lev);
        grant(c, {RewardType::Gold, kGoldForLevel * best->u_lev});
    });
}

// Until a floor is lost.
void StoryPlayer::climbTower() {
    if (isBrief() || frontChapter() < kHeroTowerChapter) {
        return;
    }
    while (true) {
        lobbies::TowerReply tower;
        // The reply is written into a local variable by reference, so settle() has to come before
        // the end of this round. It is asked for again on each floor.
        lobbies::api::myTop(seat_.game(), seat_.page(),
                            [&tower](const lobbies::TowerReply& reply) { tower = reply; });
        seat_.settle();
        const int ap = tower.use_ap.value_or(0);
        if (tower.stage > tower.fanal_stage || !canAfford(Currency::Ap, ap)) {
            return;
        }
        startBattle(seat_.game(), seat_.page(), TowerStart{tower.stage, tower.fanal_stage, ap});
        const bool won = fight(route::HeroTopBattle::kPage);
        note(Fight::Kind::Tower, tower.stage, won);
        if (!won) {
            return;
        }
    }
}

// Those bosses that this player has woken.
void StoryPlayer::raid() {
    while (!isBrief() && frontChapter() >= kRaidChapter && canAfford(Currency::Bp, 1)) {
        RaidListReply raids;
        requestRaidList(seat_.game(), seat_.page(),
                        [&raids](const RaidListReply& reply) { raids = reply; });
        seat_.settle();
        const auto own =
            std::ranges::find(raids.list, seat_.purse().p_username, &RaidBoss::p_username);
        // A boss without life left counts as none. Otherwise the player goes on against it until
        // it falls or the BP are spent.
        if (own == raids.list.end() || own->r_hp == 0) {
            return;
        }
        startBattle(seat_.game(), seat_.page(),
                    RaidStart{.r_uid = own->r_uid, .chapter = frontChapter()});
        const bool won = fight(route::BattleRaid::kPage);
        // fight() returns without leaving the page, so the damage can still be read from the
        // finished battle.
        const auto& battle = dynamic_cast<battle::BattlePage&>(*seat_.game().engine.pages.page());
        note(Fight::Kind::Raid, own->b_chapter, won).share = battle.engine().totalDmg / own->b_hp;
    }
}

void StoryPlayer::duel() {
    if (isBrief() || frontChapter() < kArenaChapter) {
        return;
    }
    // A trainee may still be in the party after practice, so the strongest is chosen before it is
    // entered for the arena.
    upkeep_.chooseParty();
    const Party party = seat_.data().formations.party();
    formation::api::entryUnit(seat_.game(), seat_.page(),
                              {.heroes = party.heroes, .pet = party.pet}, [] {});
    seat_.settle();
    while (canAfford(Currency::Bp, 1)) {
        startBattle(seat_.game(), seat_.page(), ArenaStart{});
        note(Fight::Kind::Arena, 0, fight(route::ArenaBattle::kPage));
    }
}

bool StoryPlayer::fight(std::string_view page) {
    drive::Driver& driver = seat_.driver();
    driver.waitPage(page);
    while (!driver.canTap("leave")) {
        if (driver.canTap("box_1")) {
            driver.tap("box_1");
        }
        driver.wait(kGlance);
    }
    const auto& battle = dynamic_cast<battle::BattlePage&>(*seat_.game().engine.pages.page());
    // The battle is won when anyone on the player's side is left alive.
    return !battle.engine().living(combat::Side::Player).empty();
}

Fight& StoryPlayer::note(Fight::Kind kind, int stage, bool won) {
    int levels = 0;
    int heroes = 0;
    for (const Id unit_idx : seat_.data().formations.party().heroes) {
        if (const auto hero = seat_.data().heroes.find(unit_idx)) {
            levels += hero->u_lev;
            ++heroes;
        }
    }
    // Only gains count, as spending lowers the purse: going from 100 to 160, 40 and 90 adds 60, 0
    // and 50.
    honorEarned_ +=
        std::max(0, seat_.purse().p_f_point - std::exchange(lastHonor_, seat_.purse().p_f_point));
    const auto today = seat_.driver().server().time();
    log::info("{} {}-{} {} level {}, {:.2f} h, AP {} gold {} bag {}", static_cast<int>(kind),
              frontChapter(), stage, won ? "won" : "lost", levels / std::max(1, heroes), hours(),
              getAp(seat_.game()), seat_.purse().p_gold, seat_.data().items.bagCount());
    // The reference holds only until the next note(), which may move the elements. Days start at
    // 1, so 30 hours after the start is day 2.
    return fights_.emplace_back(Fight{.kind = kind,
                                      .chapter = frontChapter(),
                                      .stage = stage,
                                      .won = won,
                                      .level = levels / std::max(1, heroes),
                                      .hours = hours(),
                                      .honor = honorEarned_,
                                      .day = 1 + static_cast<int>((today - startedAt_) / kDay)});
}

}  // namespace brimhold::playthrough
