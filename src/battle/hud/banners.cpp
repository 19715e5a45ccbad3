/*
 * Puts up the plates and words of a battle as groups of nodes under a parent from the caller, and
 * moves them with tweens and timers on the caller's scope. Nothing is remembered between calls.
 * The name tag and the ready banner are handed back to the caller, while the bomb banner, the cast
 * banner and the boss warning are captured by the closure that ends them and so remove themselves.
 * Where an Action is passed, it runs once the nodes are gone.
 */
#include "battle/hud/banners.h"

#include "engine/screen.h"
#include "shell/game.h"
#include "shell/sound/sound.h"
#include "shell/toolkit/palette.h"

namespace brimhold::battle {
namespace {

constexpr Point kNameTag{158, 32};  // From the screen's top left corner.
constexpr float kNameWidth = 250;
constexpr float kBannerY = 100;
constexpr Millis kBombBannerTime = 800;
constexpr Millis kCastBannerTime = 500;
constexpr float kCastNameWidth = 300;
constexpr float kWarningY = 200;
constexpr Color kWarningRed{0.85, 0, 0};
constexpr Millis kBlinkTime = 500;
constexpr Millis kWarningTime = 2000;
constexpr float kBlinkLow = 0.1F;
constexpr float kBlinkHigh = 0.5F;

// Centres the group on the screen's middle at height y, both counted from the parent's origin, so
// the parent is expected to start where the screen's coordinates do.
Canvas bannerGroup(const Canvas& parent, float y, std::string name) {
    Canvas banner = parent.group({parent.game().screen.scx, y}, std::move(name));
    banner->touchable = false;
    return banner;
}

void blink(Scope& scope, const Handle<Node>& node) {
    // The tween has no last iteration, so it never completes by itself. Whoever calls this must
    // end it by other means, as the timer of the boss warning does.
    scope.tween(node,
                {.alpha = kBlinkLow, .time = kBlinkTime, .iterations = kEndless, .yoyo = true});
}

}  // namespace

Canvas addNameTag(const Canvas& parent, const Words& place) {
    const Screen& screen = parent.game().screen;
    Canvas tag = parent.group(Point{screen.sx, screen.sy} + kNameTag, "name_tag");
    tag.image("images/icon/tag_name_worldboss.png");
    tag.text(place, {},
             {.size = 24, .bold = true, .fill = palette::kGoldGradient, .maxWidth = kNameWidth});
    return tag;
}

Canvas addReadyBanner(const Canvas& parent, Scope& scope) {
    Canvas banner = bannerGroup(parent, kBannerY, "ready_banner");
    banner.image("images/icon/text_ready_battle_bg.png");
    scope.tween(banner.image("images/icon/text_ready_battle.png", {}, {.scale = 2}),
                {.scale = 1, .time = kReadyBannerTime, .ease = Ease::OutElastic});
    return banner;
}

void playBombBanner(const Canvas& parent, Scope& scope, Action then) {
    Canvas banner = bannerGroup(parent, kBannerY, "bomb_banner");
    banner.image("images/icon/battle_i_bg_attack_bomb.png");
    // The lambda holds the banner's handle, and it is mutable because it calls remove() on that
    // copy. The banner goes before the callback runs, so that whatever the callback puts up does
    // not share the field with it.
    const auto done = [banner, then = std::move(then)]() mutable {
        banner.remove();
        then();
    };
    scope.tween(
        banner.image("images/icon/battle_i_text_attack_bomb.png", {}, {.scale = 0.1F}),
        {.scale = 1, .time = kBombBannerTime, .ease = Ease::OutElastic, .onComplete = done});
}

void playCastBanner(const Canvas& parent, Scope& scope, const Words& skillName) {
    // The next cast may come sooner, and its name would lie on this one.
    if (const Handle<Node> earlier = parent->find("cast_banner")) {
        earlier->remove();
    }
    // The name must match the one searched for above, or the next cast would not find this banner.
    Canvas banner = bannerGroup(parent, kBannerY, "cast_banner");
    banner.image("images/icon/box_skill_name.png")->yScale = 1.5F;
    const auto label = banner.text(skillName, {},
                                   {.size = 32,
                                    .bold = true,
                                    .fill = palette::kGoldGradient,
                                    .maxWidth = kCastNameWidth,
                                    .outline = 1.5F});
    // The name drops from three times its size to one and a half, and the banner disappears as
    // soon as it has landed, 500 ms after the start.
    label->setScale(3);
    scope.tween(label, {.scale = 1.5F,
                        .time = kCastBannerTime,
                        .ease = Ease::OutElastic,
                        .onComplete = [banner]() mutable { banner.remove(); }});
}

void playBossWarning(const Canvas& parent, Scope& scope, Action then) {
    Canvas warning = parent.group({}, "boss_warning");
    const Handle<Rect> wash = warning.dim(kBlinkHigh);
    wash->fill = kWarningRed;
    wash->alpha = kBlinkHigh;
    blink(scope, wash);

    // The banner is a child of the warning, so that one remove() takes the red wash and the words
    // away together.
    const Canvas banner = bannerGroup(warning, kWarningY, {});
    banner.image("images/icon/battle_i_bg_attack_bomb.png");
    blink(scope, banner.image("images/icon/text_warning.png"));
    parent.game().sound.ePlay("Boss_warning");
    scope.after(kWarningTime, [warning, then = std::move(then)]() mutable {
        warning.remove();
        then();
    });
}

}  // namespace brimhold::battle
