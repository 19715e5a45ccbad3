/*
 * Shows the login's pictures in turn, over a dimmed screen. checkNext() holds it together: it
 * clears away the last panel, takes the next address off the shared list and hands it to show(),
 * whose panel calls checkNext() again when it closes. When the list is empty, the sequence ends in
 * closeIngameNotice(), which removes the widget and runs onEnd_.
 */
#include "home/hub/notices.h"

#include "shell/bridge/bridge.h"
#include "shell/build.h"
#include "shell/env.h"
#include "shell/net/remote_images.h"

namespace brimhold::home {
namespace {

constexpr float kSlide = 40;
constexpr Millis kAppearTime = 500;

}  // namespace

Notices::Notices(Game& game, Action onEnd) : Widget(game), onEnd_(std::move(onEnd)) {
    name = "notices";
    canvas().dim(0.5F);
}

void Notices::start() {
    // With emulCheck set no notice is shown and the list stays as it is, but onEnd_ still runs,
    // since the greeting of the home page waits for it.
    if (game_.build.emulCheck) {
        closeIngameNotice();
    } else {
        checkNext();
    }
}

void Notices::checkNext() {
    game_.remoteImages.cancel();
    panel_.remove();
    IngameNotice& notice = game_.env.ingameNotice;
    if (!notice.notiImg.empty()) {
        // Copied, because the erase destroys the string that front() refers to.
        const std::string url = notice.notiImg.front();
        notice.notiImg.erase(notice.notiImg.begin());
        show(url);
        return;
    }
    if (game_.bridge.present() && !notice.ombrelState) {
        // The flag is kept in env, so a later visit skips this call.
        notice.ombrelState = true;
        game_.bridge.showOmbrel();
    }
    closeIngameNotice();
}

void Notices::show(const std::string& url) {
    panel_ = add<Modal>(
        game_, ModalOptions{.dim = 0, .onClose = [this] { checkNext(); }, .name = "notice"});
    const Canvas panel = panel_->window();
    const Box backdrop = panel.image("images/layer/bg_black_l.png")->bounds();
    const auto arrow = panel.image("images/icon/arrow.png");
    const Canvas picture = panel.group();
    panel.imageButton("images/icon/button_close.png", {backdrop.right, backdrop.top},
                      panel_->closer(), {.name = "close_notice"});
    scope().tween(
        panel,
        {.x = kSlide, .alpha = 0.5F, .time = kAppearTime, .ease = Ease::InOutExpo, .from = true});

    // It may run at once, and move on to the next notice.
    const auto arrived = [this, arrow](const Handle<Image>& image) {
        // A picture that didn't arrive is passed over without a tap, and the sequence goes on.
        if (!image) {
            checkNext();
            return;
        }
        arrow->remove();
        image->name = "notice_image";
        scope().tween(image, {.scale = 0.95F,
                              .alpha = 0,
                              .time = kAppearTime,
                              .ease = Ease::InOutExpo,
                              .from = true});
    };
    game_.remoteImages.exiting = false;
    game_.remoteImages.add(scope(), picture, url, arrived);
    game_.remoteImages.start();
}

void Notices::closeIngameNotice() {
    remove();
    onEnd_();
}

}  // namespace brimhold::home
