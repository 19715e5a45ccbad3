// The frame of a screen's own popups: it dims what lies below, takes the back key, and closes once.
//
//     auto popup = openModal(game_, {.frame = "images/layer/win_popup.png", .closeButton = true});
//     popup->window().text(message, {0, -20}, {.size = 22});
//
// A larger popup derives from Modal and is opened with `openPopup<SellPopup>(game, item)`. To keep
// one under the top bar and under overlays, add it to the page: `canvas()->add<Modal>(game_, ...)`.
#pragma once

#include "shell/game.h"
#include "shell/navigation/layers.h"
#include "shell/toolkit/widget.h"

namespace brimhold {

struct ModalOptions {
    enum class Back { Closes, ClosesFirst, PassesOn, Ignored };

    // The window's picture, in the middle of the screen. Empty for none.
    std::string frame;
    std::optional<Size> size;
    Words title;
    bool closeButton = false;
    bool closeOnTapOutside = false;
    float dim = 0.6F;
    // ClosesFirst comes even before the standard popup; PassesOn leaves the key to the page.
    Back back = Back::Closes;
    // A popup of the root layer goes, without onClose, when a page or an overlay opens or closes.
    // One that outlives its page must not refer to it.
    bool outlivesPage = false;
    Action onClose;
    std::string name = "popup";
};

class Modal : public Widget {
public:
    explicit Modal(Game& game, ModalOptions options = {});

    // Its origin is the middle of the screen. It lies on the frame and under the close button.
    Canvas window() const { return window_; }
    // The frame's box in the coordinates of window().
    Box frameBox() const { return frameBox_; }

    // Removes the popup and then runs onClose. Closing again does nothing.
    void close();
    // close() as a button's action.
    Action closer();
    // The same for a popup's only button, which Enter then presses as well.
    Action soleCloser();
    // Makes a tap beside the window close it, with that click.
    void closeOnTapOutside(Click sound = Click::Silent);

    Action onClose;

private:
    void addFrame(const ModalOptions& options);
    void takeBackKey(ModalOptions::Back back);
    bool isInFront() const;

    Handle<Rect> dim_;
    Canvas window_;
    Box frameBox_;
};

// The picture behind a popup, in the middle of `parent` and as large as itself unless `size` is
// given. It takes every touch, and its ornaments keep their shape at any size.
Handle<Image> addWindowFrame(const Canvas& parent, std::string_view path,
                             std::optional<Size> size = {});

// Makes a popup above all pages. Its constructor takes the game and then `args`.
template <class Popup, class... Args>
Handle<Popup> openPopup(Game& game, Args&&... args) {
    return game.layers.rootPopupLayer->add<Popup>(game, std::forward<Args>(args)...);
}

inline Handle<Modal> openModal(Game& game, ModalOptions options = {}) {
    return openPopup<Modal>(game, std::move(options));
}

}  // namespace brimhold
