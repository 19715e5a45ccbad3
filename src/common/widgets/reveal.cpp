#include "common/widgets/reveal.h"

#include "shell/popups/modal.h"

namespace brimhold {

Handle<Group> blockInput(Game& game, float dim) {
    return openModal(game, {.dim = dim, .back = ModalOptions::Back::Ignored, .name = "blocker"});
}

Handle<Group> playFlash(const Canvas& parent, Point at, const FlashOptions& options) {
    const auto flash = parent->add<Widget>(parent.game(), at);
    flash->canvas().image("images/layer/effect_reinforce.png");
    flash->touchable = false;
    flash->blend = options.blend;
    flash->alpha = options.fromAlpha;
    flash->setScale(options.fromScale);
    flash->scope().tween(flash, {.scale = options.toScale,
                                 .alpha = options.toAlpha,
                                 .time = options.time,
                                 .delay = options.delay,
                                 .ease = options.ease,
                                 .removeAtEnd = true});
    return flash;
}

Handle<Group> playRisingBanner(const Canvas& parent, std::string_view image, Point at,
                               const RisingBannerOptions& options) {
    const auto banner = parent->add<Widget>(parent.game(), at);
    banner->canvas().image(image);
    banner->touchable = false;
    banner->scope().tween(banner, {.y = at.y - options.rise,
                                   .time = options.time,
                                   .ease = options.ease,
                                   .removeAtEnd = options.removeAtEnd});
    return banner;
}

}  // namespace brimhold
