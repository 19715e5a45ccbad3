/*
 * Draws the painting of the town with what moves on it: flags, chimney smoke, surf, clouds, birds
 * and drifting lights. The constructor sets up all that runs by itself, while smoke and surf need
 * update() once a frame and birds need rollBirds(). Smoke and surf come from Sources, which count
 * down and tell when the next picture is due. What is released this way is removed at its end, so
 * the scene doesn't fill up.
 */
#include "home/hub/town/scenery.h"

#include "engine/display/sprite.h"
#include "engine/screen.h"
#include "home/rules/flocks.h"
#include "shell/game.h"
#include "shell/particles/particles.h"
#include "shell/toolkit/motion.h"
#include "shell/toolkit/resources.h"
#include "shell/toolkit/sheets.h"

namespace brimhold::home {
namespace {

// These places match the painting.
constexpr Size kPainting{1280, 720};
constexpr std::array kChimneys{Point{570, 400}, Point{620, 360}};
constexpr std::array kFlags{Point{460, 62}, Point{482, 82}};
constexpr Point kCove{-15, 290};
constexpr Point kAboveTower{724, -20};
constexpr Point kSun{0, -20};

// Both periods are counted in calls of update(), not in milliseconds.
constexpr int kPuffPeriod = 60;
constexpr int kSurfPeriod = 241;
constexpr float kFaint = 0.1F;
// How far a puff rises while it fades, and the surf runs in each half of its life.
constexpr float kShortWay = 10;

struct Cloud {
    std::string_view frame;
    float y;
    int shortest;  // Milliseconds for one crossing.
    int longest;
};

// The lower a cloud hangs, the faster it crosses.
constexpr std::array kClouds{
    Cloud{"cloud_01", 0, 120'000, 150'000},
    Cloud{"cloud_02", 200, 100'000, 120'000},
    Cloud{"cloud_03", 500, 80'000, 100'000},
};
// Half of the widest cloud, and a little more.
constexpr float kCloudMargin = 600;
constexpr int kFurthestCloud = 1000;

struct Loop {
    int start;
    int count;
    int shortest;  // Milliseconds for one pass.
    int longest;
};

constexpr Loop kFlagWaving{24, 16, 800, 1000};
// The pictures of a loop follow one another in the sheet: the bird flying right uses 6 to 12, and
// the one flying left 13 to 20.
constexpr Loop kBirdFlyingRight{6, 7, 400, 1400};
constexpr Loop kBirdFlyingLeft{13, 8, 400, 1400};
constexpr float kBirdScale = 0.6F;

Handle<Sprite> playLoop(const Canvas& parent, Clock& clock, const SheetRef& sheet, const Loop& loop,
                        Random& random, Point at) {
    // The time of a pass is drawn once for each sprite, so the two flags seldom wave in step.
    const Sequence sequence{
        .start = loop.start,
        .count = loop.count,
        .time = static_cast<Millis>(random.between(loop.shortest, loop.longest)),
        .repeats = true};
    const auto sprite = parent->add<Sprite>(clock, sheet, sequence, at);
    sprite->play();
    return sprite;
}

}  // namespace

bool Scenery::Source::due() {
    // The count goes down before the test, so a wait of 2 is due on the second call. After that
    // the source is due once in every period, such as each 60th call for a chimney.
    if (--wait > 0) {
        return false;
    }
    wait = period;
    return true;
}

Scenery::Scenery(Game& game)
    : Widget(game),
      random_(game.random.fork()),
      sheet_(game.resources.sheet("images/sheet/main_sheet.png")) {
    name = "scenery";
    touchable = false;
    canvas().serverImage("mainbase.jpg", game_.screen.center(), {.size = kPainting});
    // This group lies over the painting and under the lights, which are added to the canvas later.
    // Clouds and birds go into it too, and so stay under the lights whenever they are added.
    life_ = canvas().group();
    for (const Point place : kFlags) {
        addFlag(place);
    }
    surf_ = addSource(kCove, kSurfPeriod, "surf");
    for (std::size_t i = 0; i < smokes_.size(); ++i) {
        smokes_[i] = addSource(kChimneys[i], kPuffPeriod, "smoke");
    }
    addLights();
    addClouds();
}

void Scenery::update() {
    for (Source& chimney : smokes_) {
        if (chimney.due()) {
            releasePuff(chimney);
        }
    }
    if (surf_.due()) {
        releaseSurf();
    }
}

void Scenery::rollBirds() {
    for (const Flight& flight : rollFlock(random_, static_cast<int>(game_.screen.smw))) {
        launch(flight);
    }
}

Scenery::Source Scenery::addSource(Point place, int period, std::string name) {
    // The first wait is random, so two chimneys with the same period seldom puff together.
    return {place, period, random_.between(2, period), life_.group({}, std::move(name))};
}

void Scenery::addFlag(Point place) {
    playLoop(life_, scope().clock(), sheet_, kFlagWaving, random_, place);
}

// These run on their own once they are set up; update() doesn't touch them.
void Scenery::addLights() {
    const Particles dust{.imageSheet = wholePicture(game_, "images/effect/sf_sg9.png"),
                         .scale = {0.3, 0.3},
                         .scaleVar = 1.5F,
                         .maxAlpha = 0.5F,
                         .amount = 0.1};
    newFlow(canvas(), game_.screen.center(),
            {.look = dust,
             .range = game_.screen.size(),
             .angle = 10,
             .randomTurnRange = 10,
             .velocity = 0.5F,
             .life = 360,
             .screenClip = true});

    const Particles towerLight{.imageSheet = wholePicture(game_, "images/effect/glow2_blue.png"),
                               .scale = {0.2, 3},
                               .scaleVar = 0.5F,
                               .maxAlpha = 0.4F,
                               .blendMode = Blend::Add,
                               .amount = 0.4};
    newFlow(canvas(), kAboveTower,
            {.look = towerLight,
             .range = {10, 30},
             .angle = 91,
             .randomTurnRange = 0,
             .velocity = 4,
             .life = 40});

    const Particles sunRays{.imageSheet = wholePicture(game_, "images/effect/beam.png"),
                            .scale = {1, 2.5},
                            .scaleVar = 0.4F,
                            .maxAlpha = 0.2F,
                            .blendMode = Blend::Add,
                            .amount = 0.05};
    newBeam(canvas(), kSun,
            {.look = sunRays,
             .range = {150, 20},
             .rotateSpeed = 0.015F,
             .angleRange = {120, 120},
             .anchor = anchor::kBottomLeft,
             .life = 120});
}

void Scenery::addClouds() {
    const Canvas sky = life_.group({}, "clouds");
    for (const Cloud& cloud : kClouds) {
        // The clouds begin scattered over the sky instead of all coming in from the left. The
        // first trip gets the time of a full crossing, so a shorter one is slower: with smw at
        // 1280, a cloud from 1000 has 880 to go, and on later trips 2480.
        const int x = random_.between(static_cast<int>(-kCloudMargin), kFurthestCloud);
        drift(addFrame(sky, cloud.frame, {x, cloud.y}), cloud.shortest, cloud.longest);
    }
}

// A cloud thins out on its way.
void Scenery::drift(const Handle<Image>& cloud, int shortest, int longest) {
    // It starts at 0.6 to 1 and thins to between 0.05 and 0.25 by the end of the crossing.
    cloud->alpha = tenths(6, 10);
    // Past the right edge the cloud jumps back beyond the left one and sets off with a new time
    // and alpha, so the same image is used again and again.
    const auto again = [=, this] {
        cloud->x = -kCloudMargin;
        drift(cloud, shortest, longest);
    };
    scope().tween(cloud, {.x = game_.screen.smw + kCloudMargin,
                          .alpha = tenths(1, 5) / 2,
                          .time = timeBetween(shortest, longest),
                          .onComplete = again});
}

void Scenery::releasePuff(const Source& chimney) {
    const auto puff = addFrame(chimney.group, "smoke_do", chimney.place);
    puff->alpha = kFaint;
    puff->setScale(0.2F);
    // Runs when the rise has ended, so puff->y is the height reached by then. A puff from y 400
    // that rose 60 is at 340 and fades out on its way to 330.
    const auto fade = [this, puff] {
        scope().tween(
            puff, {.y = puff->y - kShortWay, .alpha = kFaint, .time = 500, .removeAtEnd = true});
    };
    scope().tween(puff, {.y = puff->y - static_cast<float>(random_.between(50, 70)),
                         .xScale = tenths(5, 10),
                         .yScale = tenths(5, 10),
                         .alpha = 1,
                         .time = timeBetween(2000, 3000),
                         .onComplete = fade});
}

void Scenery::releaseSurf() {
    const auto surf = addFrame(surf_.group, "wave00", surf_.place);
    surf->blend = Blend::Add;
    surf->xScale = 0.8F;
    surf->alpha = kFaint;
    // The second half starts where the first one ended: from 290 the surf runs to 300 while it
    // brightens, and on to 310 while it fades.
    const auto runOut = [this, surf] {
        scope().tween(surf, {.y = surf->y + kShortWay,
                             .alpha = kFaint,
                             .time = timeBetween(2000, 3500),
                             .removeAtEnd = true});
    };
    scope().tween(surf, {.y = surf->y + kShortWay,
                         .xScale = 1,
                         .alpha = 1,
                         .time = timeBetween(2000, 3500),
                         .onComplete = runOut});
}

void Scenery::launch(const Flight& flight) {
    // A movex of 0 counts as leftward.
    const Loop& wings = flight.movex > 0 ? kBirdFlyingRight : kBirdFlyingLeft;
    const auto bird =
        playLoop(life_, scope().clock(), sheet_, wings, random_, {flight.x, flight.y});
    bird->name = "bird";
    bird->setScale(kBirdScale);
    game_.motion.move(scope(), bird,
                      {.to = {flight.movex, flight.movey},
                       .speed = tenths(7, 12),
                       .onComplete = [bird] { bird->remove(); }});
}

Handle<Image> Scenery::addFrame(const Canvas& parent, std::string_view frame, Point at) const {
    return parent.sheetImage(sheet_, sheet_->getFrameIndex(frame), at);
}

// The generator is given whole numbers, so tenths(5, 10) turns 5 to 10 into 0.5 to 1 in steps of
// 0.1.
float Scenery::tenths(int low, int high) {
    return static_cast<float>(random_.between(low, high)) / 10;
}

Millis Scenery::timeBetween(int shortest, int longest) {
    return random_.between(shortest, longest);
}

}  // namespace brimhold::home
