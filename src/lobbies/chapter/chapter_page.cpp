/*
 * Shows one chapter, lets the player turn to the other open ones, and leads on to stages, raids,
 * the map and the city. create draws the background, enter loads chapters_ and builds the controls
 * after a short wait, and turnTo replaces both. showControls redraws from the player's progress
 * and then hands out what news_ holds, taking pieces out so that the next redraw does not repeat
 * them. A raid boss, whether it comes from news_ or through hear, passes through download, cut-in
 * and popup to attack.
 */
#include "lobbies/chapter/chapter_page.h"

#include <fmt/core.h>

#include "common/flows/offer_shop.h"
#include "common/widgets/badges.h"
#include "core/storage/signed_files.h"
#include "data/player_data.h"
#include "engine/screen.h"
#include "engine/time/timeline.h"
#include "lobbies/chapter/ambience.h"
#include "lobbies/chapter/boss_cut_in.h"
#include "lobbies/chapter/return_popups.h"
#include "lobbies/chapter/stage_path.h"
#include "lobbies/lobby_parts.h"
#include "lobbies/raid/boss_popup.h"
#include "lobbies/story.h"
#include "shell/chat/chat.h"
#include "shell/game.h"
#include "shell/navigation/navigation.h"
#include "shell/net/art_download.h"
#include "shell/routes/formation.h"
#include "shell/routes/login.h"
#include "shell/sound/sound.h"
#include "shell/tutorial/tutorial.h"
#include "texts/dungeon.h"

namespace brimhold::lobbies {
namespace {

constexpr Point kTitle{480, 96};
constexpr float kArrowFromTitle = 236;
constexpr Point kLevelLabel{410, 148};
constexpr Point kStagePrice{550, 148};
constexpr float kCornerButtonsY = 108;
constexpr float kCornerInset = 56;
constexpr float kCornerPitch = 92;
constexpr Point kRaidLabelOffset{0, 34};

// Only its presence counts.
constexpr std::string_view kDesertMovieSeen = "EP2MovieViewed";

bool anyNewItem(const Game& game) {
    return std::ranges::any_of(game.data.items.all(), &Item::isnew);
}

}  // namespace

ChapterPage::ChapterPage(Game& game, route::Dungeon entry)
    : Page(game), chapter_(entry.idx), news_(std::move(entry.news)) {}

void ChapterPage::create() {
    showBackground();
}

void ChapterPage::enter() {
    // The controls wait two frames, so that what they open does not meet the page's own arrival.
    Timeline(scope())
        .wait(0)
        .wait(0)
        .then([this] {
            // Has to come before showControls, which uses the list for the glow, the arrows and
            // handleReturn. Turning to another chapter reuses it without loading it again.
            chapters_ = game_.data.progress.openChapters();
            showControls();
        })
        .play();
}

void ChapterPage::exit() {
    // chapter_ follows the arrows, so this is the region of the chapter last shown, not of the one
    // the page was entered with.
    game_.env.mapMoveFlag = regionOf(chapter_);
}

void ChapterPage::overlayOpened() {
    materialPointer_.remove();
    // An overlay takes a boss's cut-in away before its end.
    if (controls_) {
        controls_->visible = true;
    }
}

void ChapterPage::overlayClosed() {
    // Pressing the inventory button hides the mark, and this brings it back if some item is still
    // new. The handle is empty until the controls have been built.
    if (newItemMark_ && anyNewItem(game_)) {
        newItemMark_->visible = true;
    }
}

void ChapterPage::showBackground() {
    // The emitters live in this group, so removing it also ends the effects of the chapter shown
    // before. On the first call the canvas is still empty.
    background_.remove();
    background_ = canvas().group({}, "background");
    // turnTo draws a new background while the old controls are still there, and without this it
    // would cover them.
    background_->toBack();
    background_.serverBackground(chapterBackground(chapter_));
    setupBgFX(background_, chapter_);
}

void ChapterPage::showControls() {
    const int cleared = game_.data.progress.stagesCleared(chapter_);
    // Checked before anything is built or taken out of news_, because a true result means the
    // player is already on the way to the movie.
    if (startDesertMovie(cleared)) {
        return;
    }
    controls_.remove();
    controls_ = canvas().group();
    addHeading(controls_);
    addWaysOut(controls_);

    const DungeonSpec* spec = game_.data.specs.getDungeon(chapter_);
    // Without a spec the boss's price falls back to stageCost. The path glows when the chapter's
    // number equals the count of open chapters, so with 5 open only chapter 5 does.
    addStagePath(controls_, {.stagesCleared = cleared,
                             .bossAp = spec ? spec->d_boss_ap : stageCost(kStagesInChapter),
                             .glows = chapter_ == openChapters(),
                             .onStage = [this](int stage) { openStage(stage); }});
    addDropRow(controls_, chapter_);
    handleReturn();
    game_.tutorial.check(TutorialArea::Chapter, ChapterReached{chapter_, cleared});
    // Emptied as it is read, so the pointer is not drawn again when the player turns to another
    // chapter and back.
    if (const auto material = std::exchange(news_.matInfo, {})) {
        materialPointer_ = addMaterialPointer(controls_, material->stage == 1);
    }
}

bool ChapterPage::startDesertMovie(int stagesCleared) {
    const SignedFiles& files = game_.data.ownFiles();
    // All three must hold for the movie to start: the first desert chapter, no stage cleared in
    // it, and no mark from an earlier showing.
    if (chapter_ != kFirstDesertChapter || stagesCleared > 0 || files.readFile(kDesertMovieSeen)) {
        return false;
    }
    // Written before leaving, so that the next showControls finds the mark and goes on to build
    // the controls.
    files.writeFile(kDesertMovieSeen, "[]");
    game_.navigation.gotoS(route::IntroClip{.fromDeseart = true, .movieName = "introClip2.mp4"});
    return true;
}

void ChapterPage::addHeading(const Canvas& parent) {
    const DungeonSpec* spec = game_.data.specs.getDungeon(chapter_);
    parent.image("images/icon/box_dungeon_name.png", kTitle);
    parent.text(fmt::format("{}. {}", chapter_, spec ? spec->d_name : ""), kTitle,
                {.size = 30,
                 .bold = true,
                 .fill = palette::kGoldGradient,
                 .maxWidth = 340,
                 .outline = 2,
                 .name = "title"});

    const ChapterFacts& facts = chapterFacts(chapter_);
    parent.image("images/icon/box_dungeon_level.png", kLevelLabel)->visible = false;
    parent.text(fmt::format("Lv. {} ~ {}", facts.firstLevel, facts.lastLevel), kLevelLabel,
                {.size = 24, .bold = true, .fill = palette::kCream, .outline = 2});
    parent.image("images/icon/need_ap.png", kStagePrice);
    parent.text(spec ? spec->d_ap : stageCost(1), kStagePrice + Point{14, 0},
                {.size = 22, .bold = true});

    // With a single open chapter there is nowhere to turn, so the arrows are left out.
    if (openChapters() > 1) {
        parent.imageButton("images/icon/arrow_left.png", kTitle - Point{kArrowFromTitle, 0},
                           [this] { turnTo(previousChapter(chapter_, openChapters())); });
        parent.imageButton("images/icon/arrow_right.png", kTitle + Point{kArrowFromTitle, 0},
                           [this] { turnTo(nextChapter(chapter_, openChapters())); });
    }
}

void ChapterPage::addWaysOut(const Canvas& parent) {
    const Point left{game_.screen.sx + kCornerInset, kCornerButtonsY};
    parent.imageButton("images/button/button_city.png", left,
                       [this] {
                           materialPointer_.remove();
                           goHome(game_);
                       },
                       {.sound = Click::Dungeon});
    parent.imageButton("images/button/button_map.png", left + Point{kCornerPitch, 0},
                       [this] { goToMap(); }, {.sound = Click::Dungeon});

    const Canvas raids = parent.group({game_.screen.sw - kCornerInset, kCornerButtonsY - 4});
    raids.image("images/icon/button_appear.png");
    raids.image("images/icon/appear_text.png", kRaidLabelOffset);
    parent.button(raids, [this] { openRaidList({}); }, {.sound = Click::Raid, .name = "raids"});

    std::vector<MenuEntry> entries = lobbyMenu(game_);
    // The capture copies the old action before the assignment replaces it, so the new one can
    // still call it. This counts on the inventory being the first entry and on the list not being
    // empty. The mark is created further down, but before a press can reach this.
    entries.front().action = [this, openInventory = entries.front().action] {
        newItemMark_->visible = false;
        openInventory();
    };
    const MenuRow menu = addMenuRow(parent, entries);
    newItemMark_ = addNewMark(menu.group, *menu.icons.front());
    newItemMark_->visible = anyNewItem(game_);
}

// chapter_ is set first because both redraws read it. The dim comes last, so that it lies over the
// new page and fades away within a second.
void ChapterPage::turnTo(int chapter) {
    chapter_ = chapter;
    game_.navigation.reopenAs(route::Dungeon{.idx = chapter});
    showBackground();
    showControls();
    scope().tween(canvas().dim(1), {.alpha = 0.01F, .time = 1000, .removeAtEnd = true});
}

void ChapterPage::openStage(int stage) {
    const route::StageEntry entry{.chapter = chapter_, .stage = stage, .costAp = stageCost(stage)};
    game_.navigation.openOverlay(route::BattlePositionCommon{entry}, slideUp(kPageFade));
}

void ChapterPage::goToMap() {
    const int chaptersInGame = static_cast<int>(game_.data.specs.getDungeon().size());
    // When there is no region to go to, the press does nothing.
    if (const auto region = regionAfter(chapter_, chapters_, chaptersInGame)) {
        goToRegion(game_, *region);
    }
}

// Works through the news in a fixed order. A cleared chapter holds back the rest, and a chapter
// with isopen set leaves the raid news and the defeat untouched in news_. After that a raid result
// may open its list, and either a boss or the tips may follow.
void ChapterPage::handleReturn() {
    if (!news_.img.empty()) {
        openChapterClear(game_, chapter_, news_.img, [this] {
            if (chapter_ == kLastChapter) {
                // Emptying img is what ends the recursion: the second call skips this branch and
                // goes on to the raid news. After other chapters the player is taken to the map
                // instead.
                news_.img.clear();
                handleReturn();
            } else {
                goToMap();
            }
        });
        return;
    }
    if (std::ranges::any_of(chapters_, &OpenChapter::isopen)) {
        return;
    }
    if (const auto result = std::exchange(news_.raidResult, {})) {
        // Put off so that showControls can finish first. Opened at once, the list would trigger
        // overlayOpened before the material pointer exists, and the pointer would then be drawn
        // anyway.
        scope().after(0, [this, result] { openRaidList(result); });
    }
    if (const auto boss = std::exchange(news_.raidBoss, {})) {
        instantlyGaintBoss(*boss);
    } else if (std::exchange(news_.win, {}) == false) {
        openPowerUpTips(game_);
    }
}

void ChapterPage::openRaidList(std::optional<route::RaidResult> result) {
    game_.navigation.openOverlay(route::RaidList{.origin = route::RaidOrigin::Chapter,
                                                 .dunNum = chapter_,
                                                 .chapter = chapter_,
                                                 .news = std::move(result)},
                                 slideUp(kOverlaySlide));
}

void ChapterPage::hear(const route::ChapterNews& news) {
    if (news.raidBoss) {
        instantlyGaintBoss(*news.raidBoss);
    }
}

void ChapterPage::instantlyGaintBoss(const RaidBoss& boss) {
    // News can arrive through hear while enter is still waiting, when there are no controls to
    // hide and show again.
    if (!controls_) {
        return;
    }
    // boss is captured by value, since this runs after the download and the caller's object may be
    // gone by then.
    const auto cutIn = [this, boss] {
        controls_->visible = false;
        playBossCutIn(game_, boss.cutImage(), [this, boss] {
            controls_->visible = true;
            viewBoss(boss);
        });
    };
    downLoadImage(game_, scope(),
                  {.images = {{boss.cutImage(), "cut"}, {boss.titleImage(), "raid"}},
                   .action = cutIn,
                   .bgImg = chapterBackground(chapter_),
                   .gameLoad = true});
    game_.chat.announceRaid(boss.b_bossname);
}

void ChapterPage::viewBoss(const RaidBoss& boss) {
    // playBossCutIn leaves the boss music playing, so the chapter's own is put back before the
    // popup opens.
    game_.sound.bgmStop();
    game_.sound.bgm(Bgm::Dungeon);
    openBossPopup(game_, boss, BossPopupOrigin::Chapter,
                  [this, boss](bool bomb) { attack(boss, bomb); });
}

// Whether there is gold for a bomb is left to the server here.
void ChapterPage::attack(const RaidBoss& boss, bool bomb) {
    const std::array question{text::dungeon::kNoBp, text::dungeon::kGoToShop};
    // The battle overlay opens only when this returns true; otherwise the attack ends here.
    if (affordOrOfferShop(game_, scope(), kRaidPrice, question, kPageFade)) {
        const route::RaidEntry entry{.r_uid = boss.r_uid,
                                     .bomb = bomb,
                                     .place = route::RaidOrigin::Chapter,
                                     .dunNum = chapter_};
        game_.navigation.openOverlay(route::BattlePositionCommon{entry}, fade(kPageFade));
    }
}

}  // namespace brimhold::lobbies
