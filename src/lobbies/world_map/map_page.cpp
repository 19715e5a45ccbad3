/*
 * Draws one region of the world map and leads from it to chapters, to other regions or home.
 * create() reads the open chapters, sets a marker for each one in the region's range and starts
 * the show for a newly opened chapter, which ends in a popup; enter() then marks that chapter as
 * seen. A tap on a marker passes isListed() before the page moves to the dungeon. chapters_ and
 * unlocking_ are read once in create(), so what opens later does not appear on this page.
 */
#include "lobbies/world_map/map_page.h"

#include <fmt/core.h>

#include "data/player_data.h"
#include "engine/screen.h"
#include "engine/time/timeline.h"
#include "lobbies/lobby_parts.h"
#include "lobbies/story.h"
#include "lobbies/world_map/regions.h"
#include "shell/game.h"
#include "shell/language/texts.h"
#include "shell/navigation/back_key.h"
#include "shell/navigation/navigation.h"
#include "shell/popups/modal.h"
#include "shell/popups/popups.h"
#include "shell/routes/home.h"
#include "shell/sound/sound.h"
#include "shell/tutorial/tutorial.h"
#include "texts/map.h"

namespace brimhold::lobbies {
namespace {

constexpr Point kNameBelowMarker{0, 56};
// On the mainland the tap area is this square around the marker's middle, whatever the size of its
// image.
constexpr Size kMarkerReach{120, 120};
constexpr Point kHomeFromCorner{56, -50};
constexpr float kSignpostInset = 76;
constexpr Point kMiniatureBelowSign{0, 62};
constexpr Point kPopupMarker{-180, 0};
constexpr Point kPopupMessage{76, 0};
constexpr Size kPopupMessageSize{340, 104};
constexpr float kPopupRowOffset = 98;
// At one percent the layer cannot be made out by eye.
constexpr float kBarelyDim = 0.01F;

constexpr PlaceGlow kNewestChapterGlow{.image = "images/effect/hitFx4.png",
                                       .rotateSpeed = 0.5F,
                                       .life = 60,
                                       .amount = 0.3,
                                       .scale = 0.7F,
                                       .scaleVar = 0.1F,
                                       .maxAlpha = 0.2F};

// Used for the marker and for the popup, so that both show the same picture.
std::string markerImage(int chapter) {
    return fmt::format("images/icon/icon_c{}.png", chapter);
}

}  // namespace

void MapPage::create() {
    Progress& progress = game_.data.progress;
    chapters_ = progress.openChapters();
    // Takes the length of the list for the number of the newest chapter, which holds only while
    // chapters open in order without gaps.
    const int newest = static_cast<int>(chapters_.size());
    const ChapterRange range = chaptersOf(region_);
    unlocking_ = chapterToUnlock(region_, chapters_);
    const Region& look = regionLook(region_);

    canvas().serverImage(look.background, game_.screen.center(), {.swallow = true});
    // Made before the home button, so that the markers added to it later still lie beneath that
    // button.
    const Canvas markers = canvas().group();
    canvas().imageButton("images/button/button_city.png",
                         Point{game_.screen.sx, game_.screen.sh} + kHomeFromCorner,
                         [this] { goHome(game_); }, {.sound = Click::Dungeon});
    // In a region with chapters 5 to 8, six open chapters give markers for 5 and 6. With only four
    // open the loop does not run, and the map stays without markers.
    for (int chapter = range.first; chapter <= std::min(range.last, newest); ++chapter) {
        const Canvas marker = addMarker(markers, chapter);
        // The glow appears only if the newest chapter of all lies in this region.
        if (chapter == newest) {
            addPlaceGlow(markers, marker->position(), kNewestChapterGlow);
        }
        // An empty unlocking_ equals no chapter, so without a new one no show plays.
        if (chapter == unlocking_) {
            playUnlock(chapter, marker);
        }
    }
    // Chapters beyond this region get no marker here. Those with isopen set are marked as seen
    // straight away, without a show. The index is one less than the chapter, since chapters count
    // from 1.
    for (int chapter = range.last + 1; chapter <= newest; ++chapter) {
        if (chapters_[chapter - 1].isopen) {
            progress.markChapterSeen(chapter);
        }
    }
    for (const Signpost& signpost : look.signposts) {
        addSignpost(signpost);
    }
}

void MapPage::enter() {
    // Who turns back on the way in sees the show at the next visit.
    if (unlocking_) {
        game_.data.progress.markChapterSeen(*unlocking_);
    }
    game_.tutorial.check(TutorialArea::WorldMap);
}

void MapPage::exit() {
    // Keeps the region in the environment, which outlives the page.
    game_.env.mapMoveFlag = region_;
}

Canvas MapPage::addMarker(const Canvas& markers, int chapter) {
    const Canvas marker = markers.group(chapterPlace(chapter));
    const auto image = marker.image(markerImage(chapter));
    game_.tutorial.getTarget("Icon_CitySewer", image);
    // A chapter without a spec gets no name below it but can still be tapped.
    if (const DungeonSpec* spec = game_.data.specs.getDungeon(chapter)) {
        marker.text(
            spec->d_name, kNameBelowMarker,
            {.size = 18, .bold = true, .fill = palette::kCream, .maxWidth = 156, .outline = 3});
    }

    const std::string name = fmt::format("chapter_{}", chapter);
    // The flourish plays its own sound and scales the marker itself, so this button is silent and
    // does not bounce. In the other regions the image is the button, and the usual click sound
    // does the work.
    if (region_ == MapRegion::Mainland) {
        marker.button(marker.area({}, kMarkerReach),
                      [this, chapter, marker] { openChapterWithFlourish(chapter, marker); },
                      {.sound = Click::Silent, .bounce = false, .name = name});
    } else {
        marker.button(image, [this, chapter] { openChapter(chapter); },
                      {.sound = Click::DungeonOpen, .name = name});
    }
    return marker;
}

bool MapPage::isListed(int chapter) const {
    // The list must hold at least first - 1 entries, or subspan() is undefined. This holds because
    // only markers lead here, and a marker exists only for an open chapter of the region. With
    // first at 5 and six open chapters, four are skipped and two searched.
    const auto fromHereOn = std::span(chapters_).subspan(chaptersOf(region_).first - 1);
    return std::ranges::count(fromHereOn, chapter, &OpenChapter::o_chapter) > 0;
}

// A chapter that is not listed is passed over without a message.
void MapPage::openChapter(int chapter) {
    if (isListed(chapter)) {
        game_.navigation.movePage(route::Dungeon{.idx = chapter}, fade(kPageFade));
    }
}

void MapPage::openChapterWithFlourish(int chapter, const Canvas& marker) {
    game_.sound.ePlay("Dungeon_open");
    // A second tap could come while the first bounce still runs, and two tweens would then both
    // set the scale.
    scope().cancelTweens(marker);
    marker->setScale(1.2F);
    scope().tween(marker, {.scale = 1, .time = 500, .ease = Ease::OutBack});
    // Asked here as well as in openChapter(), so that the dim layer is not left lying over a map
    // that stays open.
    if (isListed(chapter)) {
        canvas().dim(kBarelyDim);
        // The short delay lets the marker's jump be seen before the page begins to change.
        scope().after(100, [this, chapter] { openChapter(chapter); });
    }
}

void MapPage::playUnlock(int chapter, const Canvas& marker) {
    game_.sound.ePlay("Chapter_open");
    const auto lock = canvas().image(kLockIcon, marker->position());
    const auto cover = canvas().dim(0.1F);
    // With from set, these values are the start: the marker comes in large and almost clear and
    // settles into its normal look.
    scope().tween(marker, {.xScale = 1.5F,
                           .yScale = 1.6F,
                           .alpha = 0.1F,
                           .time = 2000,
                           .ease = Ease::InOutQuad,
                           .from = true});
    // Shared by the end of the timeline and the back key, so that both ways remove the lock and
    // the cover and open the popup.
    const Action end = [this, chapter, lock, cover] {
        lock->remove();
        cover->remove();
        announce(chapter);
    };
    // The lock waits 500 ms, swells for 1000 and rises out of sight for 1000, so the popup comes
    // after 2500 ms, half a second after the marker has settled.
    const Task show =
        Timeline(scope())
            .tween(lock, {.scale = 1.5F, .time = 1000, .delay = 500, .ease = Ease::OutElastic})
            .tween(lock, {.y = lock->y - 100, .alpha = 0.1F, .time = 1000})
            .then(end)
            .play();
    // The back key only cuts the show short, for the popup may lead to a new building.
    game_.backKey.reserve({.obj = cover,
                           .func =
                               [show, end] {
                                   // Must come first. If the timeline ran on, it would call end as
                                   // well, and a second popup would open.
                                   show.cancel();
                                   end();
                               },
                           .firm = true});
}

void MapPage::announce(int chapter) {
    game_.sound.ePlay("Popup");
    const auto popup =
        openModal(game_, {.frame = "images/layer/win_popup.png", .name = "chapter_opened"});
    const Canvas window = popup->window();
    window.image("images/menu/text_chapter_open.png", {0, -kPopupRowOffset});
    window.image(markerImage(chapter), kPopupMarker);
    window.rect(kPopupMessage, kPopupMessageSize, kBlack, {.alpha = 0.3F, .cornerRadius = 10});
    // The text is 320 wide on a panel of 340, which leaves a margin of 10 at either side.
    window.text(regionLook(region_).chapterOpened, kPopupMessage,
                {.size = 23,
                 .fill = palette::kCream,
                 .width = kPopupMessageSize.width - 20,
                 .fixedAlign = true});
    window.imageButton("images/button/button_ok.png", {0, kPopupRowOffset}, popup->soleCloser());
    // Only a chapter that opens a building takes the player to the base, with its number as the
    // news. After any other the map stays.
    if (opensBuilding(chapter)) {
        popup->onClose = [this, chapter] {
            game_.navigation.movePage(route::Base{.news = {.openChapterNum = chapter}},
                                      fade(kPageFade));
        };
    }
}

void MapPage::addSignpost(const Signpost& signpost) {
    const bool atLeft = signpost.edge == Signpost::Edge::Left;
    const float x = atLeft ? game_.screen.sx + kSignpostInset : game_.screen.sw - kSignpostInset;
    const Canvas sign = canvas().group({x, signpost.y});
    if (signpost.miniature) {
        sign.image("images/icon/Varn_Worldmap_3_m.png", kMiniatureBelowSign, {.scale = 0.8F});
    }
    // The board is drawn for the left edge, and a negative scale mirrors it for the right.
    sign.image("images/icon/icon_map_sign.png")->xScale = atLeft ? 1 : -1;

    // The board's point takes room on the side that it shows to.
    const float middle = atLeft ? 8 : -8;
    // The numbers on the board are the chapters of the region it leads to, not of this one.
    const ChapterRange range = chaptersOf(signpost.to);
    sign.text(signpost.label, {middle, -22},
              {.size = 21, .bold = true, .fill = palette::kCream, .maxWidth = 104, .outline = 2});
    sign.text(fmt::format("{} ~ {}", range.first, range.last), {middle, 0},
              {.size = 18, .bold = true, .fill = palette::kGold, .outline = 2});
    // Keeps a reference to the signpost beyond create(). That works because regionLook() returns a
    // static table; a signpost from a local copy would be gone by the time of the tap.
    sign.button(sign, [this, &signpost] { follow(signpost); },
                {.sound = Click::Dungeon,
                 .name = fmt::format("to_region_{}", static_cast<int>(signpost.to))});
}

void MapPage::follow(const Signpost& signpost) {
    // If the other region began at chapter 9, eight open chapters would bring the notice and nine
    // would open the way. A signpost without closing texts lets the player pass in either case.
    if (signpost.closed.empty() || std::ssize(chapters_) >= chaptersOf(signpost.to).first) {
        goToRegion(game_, signpost.to);
        return;
    }
    game_.popups.notice(fmt::format("{}\n\n{}", game_.texts(text::map::kWayClosed),
                                    game_.texts.lines(signpost.closed)));
}

}  // namespace brimhold::lobbies
