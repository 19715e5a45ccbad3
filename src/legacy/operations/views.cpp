/*
 * Draws small pieces of screens onto a canvas that the caller supplies, and hands most of them
 * back as a new group for the caller to place or remove. Numbers are set digit by digit from
 * picture sheets. The pet strip reads the player's data when it is built and writes to it only on
 * a tap. Movement and fading run in the caller's scope.
 */
#include "legacy/operations/views.h"

#include <fmt/format.h>

#include "common/heroes/hero_info.h"
#include "common/heroes/hero_tile.h"
#include "data/codes.h"
#include "data/player_data.h"
#include "engine/screen.h"
#include "shell/game.h"
#include "shell/popups/popups.h"
#include "shell/toolkit/sheets.h"
#include "shell/top_bar/top_bar.h"

namespace brimhold::legacy {
namespace {

constexpr float kChapterPitch = 20;
constexpr float kClosePitch = 18;
constexpr float kWidePitch = 33;

constexpr Millis kSlideTime = 200;

constexpr float kStripPitch = 100;
constexpr Point kStripSkill{28, 28};
constexpr float kStripSkillScale = 0.5F;
// The numbers of the skill pictures repeat their looks in blocks of this many.
constexpr int kSkillLooks = 50;

// Drops the sign and steps one pitch per digit: -105 at a pitch of 20 shows 1, 0 and 5 at x 0, 20
// and 40. The sheet must hold the frames of 0 to 9 in a row from `zeroFrame`.
Canvas addDigits(const Canvas& row, int number, const SheetRef& sheet, int zeroFrame, float pitch) {
    Point at;
    for (const char digit : std::to_string(std::abs(number))) {
        row.sheetImage(sheet, zeroFrame + (digit - '0'), at);
        at.x += pitch;
    }
    return row;
}

}  // namespace

Canvas addChapterNumber(const Canvas& parent, int number, Point at, ChapterDigits style) {
    // Indexed by the code of ChapterDigits, so both must keep the same order. The chosen code is
    // in turn the frame of that colour's zero.
    constexpr Digits kStyles[] = {Digits::White, Digits::Yellow, Digits::ShadowGreen, Digits::Blue};
    return addDigits(parent.group(at), number, imageNumberSheet(parent.game()),
                     codeOf(kStyles[codeOf(style)]), kChapterPitch);
}

Canvas addFloorNumber(const Canvas& parent, int number, Point at, FloorDigits style) {
    // Zero is frame 1 in this sheet, so a 7 is frame 8.
    return addDigits(parent.group(at), number, imageNumber2(parent.game()), 1,
                     style == FloorDigits::Close ? kClosePitch : kWidePitch);
}

int getNumberLength(std::int64_t number) {
    // Raising negatives to 0 keeps the minus sign out of the count: -45 gives 1, 1200 gives 4.
    return static_cast<int>(std::to_string(std::max<std::int64_t>(number, 0)).size());
}

Canvas addPlainButton(const Canvas& parent, const PlainButton& look, Point at) {
    // In the order of ButtonColor. Size "94x43" with Grey gives button_94x43_grey.png.
    constexpr std::string_view kColors[] = {"green", "grey", "yellow", "orange"};
    const Canvas button = parent.group(at);
    button.image(
        fmt::format("images/button/button_{}_{}.png", look.size, kColors[codeOf(look.color)]));
    button.text(look.text, {}, {.size = 20, .bold = true});
    return button;
}

Canvas heroInfo(const Canvas& parent, Scope& scope, Id unit_idx) {
    const Canvas view = heroInfo2(parent, unit_idx);
    if (view) {
        // The start puts the first child's origin on the right edge: on a screen 960 wide, a child
        // at x 100 makes the view start at 860 and slide to 0. An empty view is returned as it is.
        view->x = parent.game().screen.sw - view->child(0).x;
        scope.tween(view, {.x = 0, .time = kSlideTime, .ease = Ease::OutQuad});
    }
    return view;
}

Canvas addPetStrip(const Canvas& parent, Point start) {
    PlayerData& data = parent.game().data;
    const Canvas strip = parent.group(start, "pet_strip");
    for (const Pet& pet : data.pets.all()) {
        const PetSpec* kind = data.specs.getPetInfo(pet.pet_index);
        const PetSkillSpec* skill =
            kind != nullptr ? data.specs.getPetSkill(pet.pet_lv, kind->skill1) : nullptr;
        if (skill == nullptr) {
            continue;
        }
        // Placed by the entries already there, not by the pets seen, so a skipped pet leaves no
        // gap: the third entry stands at x 200.
        const Canvas entry = strip.group({kStripPitch * strip->numChildren(), 0});
        addPortrait(entry, kind->img);
        // 123 becomes look 23; a picture number that cannot be read becomes look 0.
        const int look = parseInt(skill->skill_img).value_or(0) % kSkillLooks;
        const auto icon = entry.serverImage(fmt::format("skill_{}.png", look), kStripSkill,
                                            {.scale = kStripSkillScale});
        // The pet's index is copied because the tap comes after the loop. The party is read anew
        // at the tap, so its other settings stay as they are by then.
        entry.button(icon, [&data, chosen = pet.up_index] {
            Party party = data.formations.party();
            party.pet = chosen;
            data.formations.setParty(party);
        });
    }
    return strip;
}

void setFillColorTransition(Scope& scope, const Handle<Node>& node, Color color, Millis time) {
    // Cancelled first, so that no earlier tween goes on writing to the node. The starting tint is
    // then taken once, which keeps both ends of the fade fixed.
    scope.cancelTweens(node);
    const auto paint = [node, from = node->tint, color](float share) {
        node->tint = mix(from, color, share);
    };
    scope.animate(node, {.time = time, .onValue = paint});
}

void showComingSoon(Game& game, Scope& scope) {
    game.topBar.topView(false);
    game.popups.notice(scope, "Coming Soon", [&game] { game.topBar.topView(true); });
}

}  // namespace brimhold::legacy
