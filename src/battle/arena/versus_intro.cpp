/*
 * Builds the versus show and the name bar that follows it. Everything is laid out for the left
 * wing and mirrored for the right, with the opponent on the left and the player on the right.
 * Captions belong to their door and move with it, while each team is a group of its own that
 * marches in and later leaves beside the door. playVersusIntro sets up all the parts first and
 * then drives them with one timeline.
 */
#include "battle/arena/versus_intro.h"

#include <fmt/core.h>

#include "common/heroes/hero_tile.h"
#include "common/heroes/pet_card.h"
#include "engine/screen.h"
#include "engine/time/timeline.h"
#include "shell/game.h"
#include "shell/sound/sound.h"
#include "texts/battle.h"

namespace brimhold::battle {
namespace {

// One wing of the gate. All else is laid out for the left one, and mirrored for the right.
struct Wing {
    std::string_view door;
    Point doorCenter;
    // -1 for the left wing and 1 for the right. It serves as a factor for movement and for
    // mirroring, so other values would also change distances and sizes.
    float outwards = 0;
};
constexpr Wing kLeftWing{"images/layer/battle_l_bg_left.png", {240, 315}, -1};
constexpr Wing kRightWing{"images/layer/battle_l_bg_right.png", {635, 315}, 1};
constexpr float kDoorOverhang = 1.02F;

constexpr std::array<Point, kPartySize> kPortraits{
    {{320, 240}, {220, 100}, {220, 380}, {120, 240}}};
constexpr Point kPetCard{90, 420};
constexpr Point kPlayerName{200, 552};
constexpr Point kRankLine{200, 596};
constexpr float kRankGap = 6;
constexpr float kPlayerNameWidth = 320;

// From the middle of a portrait.
constexpr Point kFigureBottom{0, 100};
constexpr Point kNamePlate{0, 92};
constexpr Point kHeroName{0, 82};
constexpr Point kHeroLevel{0, 103};
constexpr float kHeroNameWidth = 100;

constexpr Point kVersusMark{-10, -35};  // From the middle of the screen.
constexpr float kMarchDistance = 1040;
constexpr float kOpenDistance = 2000;
constexpr Millis kBeat = 500;
constexpr Millis kOpenTime = 1000;

constexpr Point kNameBar{212, 30};  // From the screen's top left corner.
constexpr float kBarNameX = 176;
constexpr float kBarNameWidth = 146;

// Mirrors x about the middle of the content and keeps y: 200 stays 200 on the left and becomes the
// content width less 200 on the right.
Point placed(const Wing& wing, Point onTheLeft) {
    return {wing.outwards < 0 ? onTheLeft.x : kContentSize.width - onTheLeft.x, onTheLeft.y};
}

// It grows with the screen, so that the two doors always fill it.
Canvas addDoor(const Canvas& show, const Wing& wing) {
    const Screen& screen = show.game().screen;
    Canvas door = show.group();
    const Canvas stretched = door.group(kContentCenter);
    // The group sits at the content's centre and the image is placed relative to it, so the door
    // stretches from the middle. A screen 1.2 times as wide as the content gives an xScale of 1.2.
    // The height gets 2% more, so equal heights give 1.02.
    stretched->xScale = screen.smw / kContentSize.width;
    stretched->yScale = kDoorOverhang * screen.smh / kContentSize.height;
    stretched.image(wing.door, wing.doorCenter - kContentCenter);
    return door;
}

void addCaption(const Canvas& door, const Wing& wing, const VersusSide& side) {
    door.text(
        side.team.name, placed(wing, kPlayerName),
        {.size = 30, .bold = true, .maxWidth = kPlayerNameWidth, .outline = 2, .systemFont = true});
    // The label ends 6 to the left of the group's origin and the rank starts 6 to the right, which
    // keeps a gap of 12 however long either text is.
    const Canvas line = door.group(placed(wing, kRankLine), "rank_line");
    line.text(text::battle::kRankLabel, {-kRankGap, 0},
              {.size = 30, .align = Align::Right, .fill = palette::kCream, .outline = 2});
    line.text(side.rankText, {kRankGap, 0},
              {.size = 30,
               .bold = true,
               .align = Align::Left,
               .fill = palette::kGoldGradient,
               .outline = 2});
    line->anchorChildren = true;
}

void addPortrait(const Canvas& place, const Wing& wing, const CombatStats& hero) {
    // A factor of -1 flips the figures of the left team, so the two teams are mirror images.
    addHeroFigure(place, hero.s_img, kFigureBottom)->xScale = wing.outwards;
    place.image("images/menu/box_hero_name_level.png", kNamePlate)->yScale = 0.85F;
}

void addHeroName(const Canvas& place, const CombatStats& hero) {
    place.text(hero.s_name, kHeroName,
               {.size = 20, .bold = true, .maxWidth = kHeroNameWidth, .outline = 1.5F});
    place.text(fmt::format("LV{}", hero.u_lev), kHeroLevel, {.size = 17, .fill = palette::kYellow});
}

// The team waits beyond the edge of the screen.
Canvas addTeam(const Canvas& show, const Wing& wing, const ArenaTeam& team) {
    // The group starts 1040 off to its own side while its children have their final places, so
    // moving the group to x 0 brings the whole team into position.
    Canvas march = show.group({wing.outwards * kMarchDistance, 0});
    const Canvas figures = march.group();
    for (const CombatStats& hero : team.heroes) {
        // s_num counts slots from 1 and the array from 0, so slot 1 takes the portrait at {320,
        // 240}. A hero outside 1 to 4 is left out, which also keeps the index within the array.
        if (hero.s_num < 1 || hero.s_num > kPartySize) {
            continue;
        }
        const Point at = placed(wing, kPortraits[hero.s_num - 1]);
        addPortrait(figures.group(at), wing, hero);
        // A hero in front may cover a neighbour's plate, but not the words on it.
        addHeroName(march.group(at), hero);
    }
    // Orders the figures by height on the screen, so one lower down covers one further up. The
    // names are in the outer group and take no part in the sort.
    figures->sortChildren([](const Node& a, const Node& b) { return a.y < b.y; });
    if (team.pet) {
        petImgMake(march, *team.pet, placed(wing, kPetCard), {.flip = wing.outwards < 0});
    }
    return march;
}

// The door and the team of a wing share this tween, so they leave at the same pace: 2000 to their
// side in 1000 ms.
Tween opening(const Wing& wing) {
    return {.x = wing.outwards * kOpenDistance, .time = kOpenTime};
}

}  // namespace

void playVersusIntro(const Canvas& parent, Scope& scope, const VersusIntro& intro) {
    Game& game = parent.game();
    const Canvas show = parent.group({}, "versus");
    // The order of creation is the order of layers: doors, then teams, then the flash and the mark
    // over everything.
    const Canvas rightDoor = addDoor(show, kRightWing);
    const Canvas leftDoor = addDoor(show, kLeftWing);
    addCaption(leftDoor, kLeftWing, intro.opponent);
    addCaption(rightDoor, kRightWing, intro.player);
    const Canvas leftTeam = addTeam(show, kLeftWing, intro.opponent.team);
    const Canvas rightTeam = addTeam(show, kRightWing, intro.player.team);
    const auto flash =
        show.image("images/layer/battle_l_bg_center.png", game.screen.center(), {.alpha = 0});
    const auto mark = show.image("images/icon/vs.png", game.screen.center() + kVersusMark,
                                 {.scale = 0.6F, .alpha = 0});

    // Makes a step that plays the sound when the timeline reaches it, not now. Only the pointer is
    // kept, so `key` has to be a string literal or live as long as the show.
    const auto sound = [&game](const char* key) { return [&game, key] { game.sound.ePlay(key); }; };
    const Tween march{.x = 0, .time = kBeat, .ease = Ease::InQuad};
    // `start` sets a movement going beside the next step, and `tween` is the one waited for, so
    // each parallel group ends in a `tween`. The waits add up to four beats of 500 ms and 1000 ms
    // for the gate, 3000 ms in all. The show is removed before onOver, so what the page adds there
    // does not share the screen with it.
    Timeline(scope)
        .start(leftTeam, march)
        .tween(rightTeam, march)
        .then(sound("Arena_Appear"))
        .then([mark] { mark->alpha = 0.1F; })
        .tween(mark, {.alpha = 1, .time = kBeat})
        .then(sound("Arena_vs"))
        .then([flash] { flash->alpha = 1; })
        .tween(flash, {.alpha = 0, .time = kBeat})
        .tween(mark, {.alpha = 0, .time = kBeat})
        .then(intro.onOpening)
        .then(sound("Arena_Open"))
        .start(leftDoor, opening(kLeftWing))
        .start(leftTeam, opening(kLeftWing))
        .start(rightDoor, opening(kRightWing))
        .tween(rightTeam, opening(kRightWing))
        .then([show] { show->remove(); })
        .then(intro.onOver)
        .play();
}

Canvas addNameBar(const Canvas& hud, const std::string& opponent, const std::string& player) {
    const Screen& screen = hud.game().screen;
    Canvas bar = hud.group(Point{screen.sx, screen.sy} + kNameBar, "name_bar");
    bar.image("images/icon/box_battle_name.png");
    // One style serves both names, with only the alignment changed in between. At 146 wide at
    // most, the opponent's name spans -176 to -30 and the player's 30 to 176, so long names stay
    // 60 apart.
    TextOptions style{.size = 18,
                      .bold = true,
                      .align = Align::Left,
                      .maxWidth = kBarNameWidth,
                      .systemFont = true};
    bar.text(opponent, {-kBarNameX, 0}, style);
    style.align = Align::Right;
    bar.text(player, {kBarNameX, 0}, style);
    return bar;
}

}  // namespace brimhold::battle
