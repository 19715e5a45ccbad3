/*
 * Plays one stage of a chapter, or the tutorial's practice battle, on top of the rounds that
 * RoundsBattlePage runs. A practice win is shown without asking the server. Any other win is
 * reported first, and the reply leads through the treasure pick, the experience and the level-ups
 * to the popup with the spoils. A loss offers a revival, a retry or the way out. won_ stays empty
 * until a full reply has come, and leave() and fallenBoss() use it to tell what happened.
 */
#include "battle/stage/stage_battle_page.h"

#include <fmt/format.h>

#include <algorithm>

#include "battle/hud/banners.h"
#include "battle/result/another_battle.h"
#include "battle/result/growth_show.h"
#include "battle/result/result_overlay.h"
#include "battle/result/treasure_pick.h"
#include "combat/pets/pet_fighter.h"
#include "combat/units/unit.h"
#include "common/flows/offer_shop.h"
#include "common/items/item_detail.h"
#include "data/player_data.h"
#include "data/specs/story_rules.h"
#include "engine/screen.h"
#include "shell/game.h"
#include "shell/language/texts.h"
#include "shell/navigation/navigation.h"
#include "shell/popups/modal.h"
#include "shell/routes/home.h"
#include "shell/routes/lobbies.h"
#include "shell/sound/sound.h"
#include "shell/toolkit/palette.h"
#include "shell/tutorial/tutorial.h"
#include "texts/battle.h"

namespace brimhold::battle {
namespace {

namespace words = text::battle;

constexpr int kRevivals = 3;
constexpr int kBossRound = 2;
// The tutorial's steps that come before its battle in any game data.
constexpr int kEarlySteps = 3;

constexpr Millis kLevelUpDelay = 1000;
constexpr Millis kPopupDelay = 500;
constexpr Millis kPopupDelayAfterLevelUp = 1500;
constexpr Millis kChapterFade = 300;
constexpr Millis kQuickFade = 200;

// From the middle of the screen.
constexpr Point kPracticeHeader{0, -180};
constexpr Point kPracticeOk{350, -170};
constexpr Point kRevivalCount{-kResultButtonPitch, kDefeatButtonsY + 90};
constexpr Size kRevivalCountSize{190, 34};
constexpr float kRoomForSkipButton = 100;
constexpr Point kDropCardShift{0, -23};
constexpr Point kDropCardOk{480, 560};
// The status bar, above the hero's middle.
constexpr Point kHeroPointer{0, -90};

// Marks every step up to and including the battle's, and at least the first three. A battle at
// step 5 marks 1 to 5; one at step 2, or none at all, still marks up to 3. Pages without t_com are
// dropped first, so they are neither searched nor marked.
void markStepsUpToBattleDone(Guidance& guidance) {
    std::vector<TutorialPage> pages = guidance.tutorialPages();
    std::erase_if(pages, [](const TutorialPage& page) { return !page.t_com; });
    const auto battle =
        std::ranges::find(pages, codeOf(TutorialArea::StageBattle), &TutorialPage::t_area);
    const int last = std::max(kEarlySteps, battle == pages.end() ? 0 : battle->t_num);
    for (const TutorialPage& page : pages) {
        if (page.t_num <= last) {
            guidance.markStepDone(page.t_num);
        }
    }
}

}  // namespace

// The battlefield is not set here, because it may depend on the record, which readRecord() loads
// later. The revivals are counted per page, so a retry on a new page starts with three again.
StageBattlePage::StageBattlePage(Game& game, const route::NormalBattle& params)
    : RoundsBattlePage(game, {.loadingBackground = chapterScenery(params.chapter),
                              .loading = params.loading,
                              .testButton = true}),
      params_(params),
      revivalsLeft_(kRevivals) {}

bool StageBattlePage::readRecord() {
    const bool isWhole = RoundsBattlePage::readRecord();
    // Needs record_, so the base class has to read first. The record's own chapter goes before the
    // route's: chapter 3 gives "stage_Act3".
    settings_.battlefield = fmt::format("stage_Act{}", record_.chapter.value_or(params_.chapter));
    return isWhole;
}

// The tutorial resumes here after a restart, and must not get stuck without its battle.
void StageBattlePage::onMissingRecord() {
    markStepsUpToBattleDone(game_.data.guidance);
    // A stored record that could not be used gets the message. With no record at all, or in
    // practice, the player goes to the base without one.
    if (game_.data.battle.startRecord() && !isPractice()) {
        BattlePage::onMissingRecord();
    } else {
        game_.navigation.movePage(route::Base{}, fade(kQuickFade));
    }
}

void StageBattlePage::setUpSides() {
    // A chapter that the specs lack leaves the place empty instead of stopping the battle.
    const DungeonSpec* chapter = game_.data.specs.getDungeon(params_.chapter);
    const std::string place = chapter != nullptr ? chapter->d_name : std::string();
    // Has to be set before any result shows, since showBarForTag() dereferences it.
    nameTag_ =
        addNameTag(hud_, isPractice() ? place : fmt::format("{} - {}", place, params_.stage));
    if (isPractice() || game_.tutorial.onlyStartingHero()) {
        nameTag_->x += kRoomForSkipButton;
    }
    RoundsBattlePage::setUpSides();
}

void StageBattlePage::open() {
    RoundsBattlePage::open();
    // Null when the party has no pet. The base class has made the units visible by now.
    if (combat::PetFighter* pet = ownPet()) {
        pet->moveToStage();
    }
}

void StageBattlePage::awaitStart(Millis bannerTime, Action start) {
    Tutorial& tutorial = game_.tutorial;
    // The leader is the unit with the lowest number; enemies' numbers start at 100. There has to
    // be a unit to dereference, which readRecord() ensures by refusing an empty party.
    const combat::Unit& leader =
        **std::ranges::min_element(engine().units(), {}, &combat::Unit::num);
    tutorial.getTarget("Hero_01", canvas(), leader.home + kHeroPointer);
    // A scene without this panel simply has no skill target for the tutorial.
    if (const Handle<Node> panel = hud_->find(fmt::format("panel_{}", leader.num))) {
        tutorial.getTarget("HeroSkill_01", panel);
    }
    const bool isGuided = tutorial.check(TutorialArea::StageBattle);
    // The tutorial may end while the banner shows, so running() is asked again when the time is
    // up. Either way `start` is passed on or called, as the fight would otherwise never begin.
    scope().after(bannerTime, [this, isGuided, start = std::move(start)] {
        if (isGuided && game_.tutorial.running()) {
            game_.tutorial.goAction(scope(), start);
        } else {
            start();
        }
    });
}

void StageBattlePage::win() {
    if (isPractice()) {
        showExperience(engine(), {}, record_.experience);
        scope().after(kLevelUpDelay, [this] { showPracticeWin(); });
        return;
    }
    // Has to be read before the request, because the progress may include this very win once the
    // reply is in. endsChapter() needs to know how things stood before.
    storyWasWon_ = game_.data.progress.isChapterCleared(kLastChapter);
    reportResult([this] {
        api::getData(game_, scope(),
                     {[this](const WinReply& reply) { onWinGranted(reply); }, orLeave()});
    });
}

void StageBattlePage::showPracticeWin() {
    game_.sound.bgmStop();
    game_.sound.bgm(Bgm::Win, Sound::kOnce);
    const Canvas frame = front_.group(game_.screen.center(), "result");
    frame.image("images/layer/battle_l_winbg.png", kPracticeHeader);
    frame.imageButton("images/button/button_ok_r.png", kPracticeOk,
                      [this] { game_.navigation.movePage(route::Base{}, fade(kQuickFade)); },
                      {.name = "leave"});
}

void StageBattlePage::onWinGranted(const WinReply& reply) {
    // A reply without a setting leaves nothing to celebrate, so the chapter's page just gets the
    // news of the win. As only a reply with a setting reaches won_, fallenBoss() can dereference
    // won_->setting.
    if (!reply.setting) {
        game_.navigation.movePage(route::Dungeon{.idx = params_.chapter, .news = {.win = true}},
                                  fade(kChapterFade));
        return;
    }
    // Stored before the treasure pick opens, because celebrate() reads it.
    won_ = reply;
    treasurefcn(front_, reply.treasure_box, [this] { celebrate(); });
}

void StageBattlePage::celebrate() {
    // Experience comes first and level-ups 1000 ms later. The popup follows after another 500 ms,
    // or 1500 ms if anyone rose, to leave time for that show.
    showExperience(engine(), won_->gains, record_.experience);
    scope().after(kLevelUpDelay, [this] {
        const bool anyRose = showLevelUps(engine(), won_->gains);
        scope().after(anyRose ? kPopupDelayAfterLevelUp : kPopupDelay, [this] { showWinPopup(); });
    });
}

// The fall of a boss opens the next chapter, which is new until the map has shown it. The last one
// has none to open.
bool StageBattlePage::endsChapter() const {
    if (params_.stage != kStagesInChapter) {
        return false;
    }
    if (params_.chapter == kLastChapter) {
        // Beating the last chapter's final stage counts as its end only the first time.
        return !storyWasWon_;
    }
    // After the first win of chapter 3 the list holds four chapters and the last is still marked
    // `isopen`. On a replay with five open chapters the sizes differ, so the answer is false.
    const std::vector<OpenChapter> open = game_.data.progress.openChapters();
    return std::ssize(open) == params_.chapter + 1 && open.back().isopen;
}

void StageBattlePage::showWinPopup() {
    const Canvas frame = showSpoils(true);
    const int stage = params_.stage;
    // After a chapter's end the way leads back to its page, which celebrates it.
    const bool offersRetry = !endsChapter();
    const bool offersNext = stage != kStagesInChapter;
    // The row is centred on the buttons that there are.
    float x = -kResultButtonPitch * static_cast<float>(int{offersRetry} + int{offersNext}) / 2;
    // Places a button and moves x on, so the order of the calls is the order from left to right.
    const auto add = [&](ResultButton button, Action action) {
        button.at = {x, kResultButtonsY};
        addResultButton(frame, scope(), button, std::move(action));
        x += kResultButtonPitch;
    };
    if (offersRetry) {
        add({.colour = "red",
             .label = words::kAgain,
             .price = Price{Currency::Ap, stageCost(stage)},
             .popTime = 500,
             .name = "retry"},
            [this, stage] { goOnWith(stage); });
    }
    if (offersNext) {
        add({.label = words::kNextStage,
             .price = Price{Currency::Ap, stageCost(stage + 1)},
             .popTime = 600,
             .name = "next"},
            [this, stage] { goOnWith(stage + 1); });
    }
    add({.label = words::kOk, .popTime = 700, .name = "leave"}, [this] { leave({}); });
}

void StageBattlePage::showDrop(const Drop& drop) {
    // Works on a copy, since completeItem() and the lines below change it and the record has to
    // keep its values.
    Item item = drop;
    completeItem(item, game_.data.specs);
    if (item.item_type != ItemType::Equipment) {
        return;
    }
    // Without these the card shows no line of base values.
    item.b_min = item.b_max = item.b_def = 0;
    const auto popup = openModal(game_, {.dim = 0.5F, .name = "drop_card"});
    itemDetailView(popup->canvas(), item)->moveBy(kDropCardShift);
    popup->canvas().labelledButton({.text = words::kOk, .size = 20}, kDropCardOk,
                                   popup->soleCloser(),
                                   {.sound = Click::Out, .name = "close_drop"});
}

void StageBattlePage::lose() {
    // Kept in a member so that a granted revival can remove it.
    losePopup_ = showDefeat(true);
    // The tutorial's battle is not the server's, so there is nobody to pay.
    const bool offersRevival = revivalsLeft_ > 0 && params_.stage != 0;
    if (offersRevival) {
        addRevivalButton(losePopup_);
    }
    // With a revival on offer the three buttons stand at -1, 0 and 1 pitch. Without it the
    // remaining two move to -0.5 and 0.5 to stay centred.
    const float retryX = offersRevival ? 0 : -kResultButtonPitch / 2;
    addResultButton(losePopup_, scope(),
                    {.colour = "orange",
                     .label = words::kRetry,
                     .at = {retryX, kDefeatButtonsY},
                     .price = Price{Currency::Ap, stageCost(params_.stage)},
                     .popTime = 900,
                     .name = "retry"},
                    [this] { goOnWith(params_.stage); });
    addResultButton(losePopup_, scope(),
                    {.label = words::kOk,
                     .at = {retryX + kResultButtonPitch, kDefeatButtonsY},
                     .popTime = 1000,
                     .name = "leave"},
                    [this] {
                        // No callback is given, so the page leaves without waiting for an answer.
                        api::getDataFail(game_, scope());
                        leave({});
                    });
}

void StageBattlePage::addRevivalButton(const Canvas& frame) {
    addResultButton(frame, scope(),
                    {.colour = "red",
                     .label = words::kRevive,
                     .at = {-kResultButtonPitch, kDefeatButtonsY},
                     .price = Price{Currency::Ruby, params_.r_ruby},
                     .popTime = 800,
                     .name = "revive"},
                    [this] { askForRevival(); });
    frame.rect(kRevivalCount, kRevivalCountSize, kBlack,
               {.alpha = 0.75F, .cornerRadius = kRevivalCountSize.height / 2});
    // The count is written once and needs no update, because each loss builds a new popup.
    frame.text(fmt::format("{} {}", game_.texts(words::kRevivalsLeft), revivalsLeft_),
               kRevivalCount, {.size = 20, .fill = palette::kCream});
}

void StageBattlePage::askForRevival() {
    // When the rubies do not suffice, the shop is offered and the result stays as it is.
    if (!affordOrOfferShop(game_, scope(), {Currency::Ruby, params_.r_ruby},
                           twoLines(words::kNotEnoughRubies, words::kGoToShop), kShopSlide)) {
        return;
    }
    // The name tag returns before the answer is known; if the request fails, wayOn puts the top
    // bar back above the result that still shows.
    showBarForTag(false);
    const auto granted = [this] {
        // Counted only when the server has granted it, so a failed request uses up no revival.
        --revivalsLeft_;
        losePopup_.remove();
        revive();
    };
    api::revival(game_, scope(), {granted, {.wayOn = [this] { showBarForTag(true); }}});
}

// Leaves for the stage only from the callback of the check on its cost, so a player who falls
// short stays on the result.
void StageBattlePage::goOnWith(int stage) {
    checkAnotherBattle(game_, scope(), stageCost(stage), words::kNotEnoughAp,
                       [this, stage] { leave(stage); });
}

// Gives the picture name of the first enemy of round 2, so an s_img of "m12" becomes "m12_1". It
// is empty unless the win was granted, its setting says `clear`, and it ended the chapter. won_ is
// tested first because the next test dereferences it.
std::string StageBattlePage::fallenBoss() const {
    const auto boss = std::ranges::find(record_.enemies, kBossRound, &Enemy::c_round);
    if (!won_ || !won_->setting->clear || !endsChapter() || boss == record_.enemies.end()) {
        return {};
    }
    return boss->stats.s_img + "_1";
}

void StageBattlePage::leave(std::optional<int> stage) {
    // Clears only the stored record. fallenBoss() below still finds the enemies in record_, the
    // page's own copy.
    game_.data.battle.clearStartRecord();
    // A raid boss that has woken comes before any further battle.
    const std::optional<RaidBoss> raidBoss = won_ ? won_->raidBoss : std::nullopt;
    // An empty `stage` means the player is done. A woken raid boss overrides a chosen stage, and
    // both cases go on to the chapter's page with the news.
    if (stage && !raidBoss) {
        const route::MovepageScene::Stage next{std::min(params_.chapter, kLastChapter), *stage};
        game_.navigation.movePage(route::MovepageScene{next}, fade(kQuickFade));
        return;
    }
    game_.navigation.movePage(
        route::Dungeon{
            .idx = params_.chapter,
            .news = {.win = won_.has_value(), .raidBoss = raidBoss, .img = fallenBoss()}},
        fade(kChapterFade));
}

// Unlike leave(), this brings no news, so the chapter's page hears of neither a win nor a raid
// boss.
void StageBattlePage::leaveForLobby() {
    game_.data.battle.clearStartRecord();
    game_.navigation.movePage(route::Dungeon{.idx = params_.chapter}, fade(kChapterFade));
}

}  // namespace brimhold::battle
