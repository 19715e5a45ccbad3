/*
 * Builds the six buildings from one constant table and opens a building's page when it is tapped.
 * The constructor adds the sites in table order, so an index into signs_ is also an index into the
 * table. Which of plate and lock is seen is left to showLocks(), and employCheck() must come after
 * it because it reads the hero hall's plate. For a newly opened chapter, playOpening() runs the
 * show, refreshes the hire mark and may offer a review before it calls `then`.
 */
#include "home/hub/town/town.h"

#include <fmt/format.h>

#include "core/settings.h"
#include "data/player_data.h"
#include "data/specs/story_rules.h"
#include "engine/device/device.h"
#include "engine/screen.h"
#include "home/api.h"
#include "home/rules/marks.h"
#include "shell/build.h"
#include "shell/game.h"
#include "shell/language/texts.h"
#include "shell/navigation/navigation.h"
#include "shell/popups/popups.h"
#include "shell/routes/formation.h"
#include "shell/routes/heroes.h"
#include "shell/routes/home.h"
#include "shell/routes/items.h"
#include "shell/routes/lobbies.h"
#include "shell/sound/sound.h"
#include "shell/time/server_clock.h"
#include "shell/tutorial/tutorial.h"
#include "texts/base.h"

namespace brimhold::home {

namespace words = text::base;

// One row of the table. The buttons keep references to rows, so a Site must live as long as the
// program.
struct Town::Site {
    struct Lock {
        int chapter;  // That opens the building.
        // From the middle of the screen.
        Point icon;
        Point glow;
        // Only a view, so the texts must outlive the table. A single text is passed as a span of
        // length 1, as the dragon hall does.
        std::span<const TextId> refusal;
        TextId opened;
        // Puts the review offer between the end of the show and the caller's `then`.
        bool asksForReview = false;
    };

    std::string_view name;  // Of the hit area, and in the file name of the plate.
    std::string_view page;
    Box area;
    Point plate;  // From the middle of the area.
    std::string_view tutoName;
    Click sound = Click::Silent;
    // Empty for a building that is open from the start, which gets neither a lock picture nor a
    // place for the glow.
    std::optional<Lock> lock;

    // Rows are matched with signs_ by position, in showLocks() as in playOpening().
    static const std::array<Site, 6> kAll;
};

// The tutorial points at the buildings of one name in this order.
const std::array<Town::Site, 6> Town::Site::kAll{{
    {.name = "stronghold",
     .page = route::StrongHoldBase::kPage,
     .area = Box::around({140, 240}, {200, 160}),
     .plate = {0, 100},
     .tutoName = "build_all"},
    {.name = "arena",
     .page = route::Arena::kPage,
     .area = Box::around({515, 150}, {200, 200}),
     .plate = {-20, 60},
     .tutoName = "build_all",
     .lock = Lock{.chapter = kArenaChapter,
                  .icon = {25, -170},
                  .glow = {25, -170},
                  .refusal = words::kArenaLocked,
                  .opened = words::kArenaOpened,
                  .asksForReview = true}},
    {.name = "herotower",
     .page = route::HeroTower::kPage,
     .area = Box::around({710, 210}, {200, 200}),
     .plate = {0, 60},
     .tutoName = "build_all",
     .lock = Lock{.chapter = kHeroTowerChapter,
                  .icon = {240, -110},
                  .glow = {235, -110},
                  .refusal = words::kHeroTowerLocked,
                  .opened = words::kHeroTowerOpened,
                  .asksForReview = true}},
    {.name = "forge",
     .page = route::ForgeSetting::kPage,
     .area = Box::around({570, 410}, {200, 200}),
     .plate = {0, 70},
     .tutoName = "Smithy"},
    {.name = "herohall",
     .page = route::HeroTempleSetting2::kPage,
     .area = Box::around({292, 438}, {200, 200}),
     .plate = {0, 60},
     .tutoName = "HallofHero",
     .lock = Lock{.chapter = kHeroHallChapter,
                  .icon = {-180, 100},
                  .glow = {-190, 100},
                  .refusal = words::kHeroHallLocked,
                  .opened = words::kHeroHallOpened}},
    {.name = "dragon_hall",
     .page = route::PetPosition::kPage,
     .area = Box::around({325, 160}, {130, 150}),
     .plate = {0, 70},
     .sound = Click::Open,
     .lock = Lock{.chapter = kDragonHallChapter,
                  .icon = {-150, -150},
                  .glow = {-170, -130},
                  .refusal = {&words::kDragonHallLocked, 1},
                  .opened = words::kDragonHallOpened}},
}};

namespace {

// Inside the herohall area, 86 to the right of its middle (292, 438) and 44 below.
constexpr Point kHireMark{378, 482};
constexpr float kHireMarkScale = 0.75F;
constexpr Point kExplorationTag{140, 300};

// For a review in the game's store, whose page the link server knows.
void offerReviewReward(Game& game, Scope& scope, const Action& then) {
    // There is nothing to offer here, but `then` must still run, or whatever waits for the end of
    // the show would stop.
    if (game.data.player->review_yn) {
        then();
        return;
    }
    // Runs on the server's reply, whose message is set between the two halves of the text. `then`
    // waits for the notice.
    const auto thank = [&game, &scope, then](const api::ReviewReply& reply) {
        game.device.openUrl(game.settings.link_server_url + "/review");
        game.popups.notice(scope,
                           game.texts(words::kAfterReviewTextArr[0]) + reply.msg +
                               game.texts(words::kAfterReviewTextArr[1]),
                           then);
    };
    // These lambdas run long after this function has returned: `game` and `scope` are held by
    // reference and must outlive the popups, while `then` is copied into each step as its way on.
    const auto ask = [&game, &scope, thank, then] {
        api::reviewReward(game, scope, {thank, {.wayOn = then}});
    };
    game.popups.confirm(scope, words::kAfterReviewMent, ask, then);
}

}  // namespace

Town::Town(Game& game)
    : Widget(game), openChapters_(static_cast<int>(game.data.progress.openChapters().size())) {
    for (const Site& site : Site::kAll) {
        addSite(site);
    }
    employNew_ = canvas().image("images/icon/mark.png", kHireMark,
                                {.scale = kHireMarkScale, .name = "employNew"});
    // Hidden until employCheck() decides.
    employNew_->visible = false;
    // Decided once, against the server's time. The handle is not kept, so the town does not change
    // the tag later.
    canvas().image("images/icon/tag_success_explore.png", kExplorationTag)->visible =
        game_.data.heroes.countBackFromExploring(game_.serverClock.t()) > 0;
}

void Town::showLocks(int justOpened) {
    // A building that is about to open is still locked.
    const int open = justOpened != 0 ? justOpened - 1 : openChapters_;
    // With justOpened 5, `open` is 4: a building of chapter 5 still shows its lock and one of
    // chapter 4 its plate. Buildings without a lock are skipped, since they have no lock picture
    // to hide.
    for (std::size_t i = 0; i < signs_.size(); ++i) {
        if (const auto& lock = Site::kAll[i].lock) {
            signs_[i].plate->visible = open >= lock->chapter;
            signs_[i].lock->visible = !signs_[i].plate->visible;
        }
    }
}

void Town::playOpening(int justOpened, Action then) {
    // The first match wins, so a chapter may open one building at most; a second one would get no
    // show.
    const auto site = std::ranges::find_if(Site::kAll, [justOpened](const Site& candidate) {
        return candidate.lock && candidate.lock->chapter == justOpened;
    });
    if (site == Site::kAll.end()) {
        then();
        return;
    }
    // The plate is visible by the time this runs, which employCheck() depends on. It holds `this`,
    // so the town must still exist when the show ends.
    const auto afterwards = [this, lock = *site->lock, then = std::move(then)] {
        employCheck();
        if (lock.asksForReview) {
            offerReviewReward(game_, scope(), then);
        } else {
            then();
        }
    };
    // The distance from the start of the table picks the signs of the same building.
    playUnlock(scope(), signs_[site - Site::kAll.begin()], site->lock->opened, afterwards);
}

void Town::employCheck() {
    const PlayerData& data = game_.data;
    employNew_->visible = heroHallPlate_->visible &&
                          canHireSomeone(data.player.getPersonal(), data.specs.specUnitInfo(),
                                         data.heroes.all(), data.progress.getMyDungeon());
}

// `site` must be an element of kAll, because the button keeps a reference to it and not a copy.
void Town::addSite(const Site& site) {
    const auto area = canvas().area(site.area.center(), site.area.size(), std::string(site.name));
    canvas().button(area, [this, &site] { visit(site); }, {.sound = site.sound, .bounce = false});
    game_.tutorial.getTarget(std::string(site.tutoName), area);

    // Added for a building without a lock too, or the later indexes would slip. The reference
    // holds only until the next emplace_back().
    BuildingSigns& signs = signs_.emplace_back();
    signs.plate = canvas().image(fmt::format("images/menu/name_{}.png", site.name),
                                 site.area.center() + site.plate);
    if (site.page == route::HeroTempleSetting2::kPage) {
        heroHallPlate_ = signs.plate;
    }
    if (site.lock) {
        const Point center = game_.screen.center();
        // The group is made before the lock so that the glow lies under it.
        signs.glowPlace = canvas().group(center + site.lock->glow);
        signs.lock = canvas().image("images/icon/icon_lock_02.png", center + site.lock->icon,
                                    {.name = fmt::format("lock_{}", site.name)});
    }
}

void Town::visit(const Site& site) {
    // Tests the chapter count and not the lock picture. A count equal to the lock's chapter is
    // enough, and emulCheck lets a tap through whatever the count is.
    if (site.lock && openChapters_ < site.lock->chapter && !game_.build.emulCheck) {
        game_.popups.notice(site.lock->refusal);
        return;
    }
    game_.sound.ePlay("Building");
    game_.navigation.movePage(Route::named(site.page), fade(0));
}

}  // namespace brimhold::home
