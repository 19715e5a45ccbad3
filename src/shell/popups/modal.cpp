/*
 * Puts a popup together from back to front and gives it one way to close. The dim comes first, as
 * it can serve as the button for taps outside, then the frame, the window for the content and the
 * close button. Buttons, Enter and, by default, the back key go through close(), while a page
 * change removes the popup directly.
 */
#include "shell/popups/modal.h"

#include "engine/display/framed_image.h"
#include "engine/engine.h"
#include "shell/navigation/back_key.h"
#include "shell/navigation/navigation.h"
#include "shell/toolkit/resources.h"

namespace brimhold {
namespace {

constexpr float kTitleBelowEdge = 38;
constexpr float kCloseInset = 34;
// Leaves room for the close button on either side.
constexpr float kTitleMargin = 70;
// Holds the frame's ornaments in the corners and the band of a title.
constexpr float kFrameBorder = 64;

}  // namespace

Modal::Modal(Game& game, ModalOptions options) : Widget(game), onClose(std::move(options.onClose)) {
    name = options.name;
    // Takes the keyboard from the field being edited, so that typing does not go on below the
    // popup.
    game_.engine.input.setEditor(nullptr);
    dim_ = canvas().dim(options.dim);
    if (options.closeOnTapOutside) {
        closeOnTapOutside();
    }
    addFrame(options);
    takeBackKey(options.back);

    if (!options.outlivesPage) {
        game_.navigation.onPageChange.connect(scope(), [this] {
            // A modal added to a page has another parent and is left alone here.
            if (parent() == game_.layers.rootPopupLayer.get()) {
                remove();
            }
        });
    }
}

void Modal::close() {
    if (removed()) {
        return;
    }
    // Removed first, so that onClose can already open the next popup and a second close() stops at
    // the check above.
    remove();
    if (onClose) {
        onClose();
    }
}

Action Modal::closer() {
    return [modal = Handle<Modal>(*this)] {
        if (modal) {
            modal->close();
        }
    };
}

Action Modal::soleCloser() {
    game_.engine.input.claimEnter(*this, [this] {
        // Enter must not close a popup that something else covers.
        if (isInFront()) {
            close();
        }
    });
    return closer();
}

void Modal::closeOnTapOutside(Click sound) {
    button(game_, dim_, closer(), {.sound = sound, .bounce = false});
}

void Modal::addFrame(const ModalOptions& options) {
    const Canvas center = canvas().group(game_.screen.center());
    Size size = options.size.value_or(kContentSize);
    if (!options.frame.empty()) {
        // The frame's real size counts, since without a given size it takes that of its picture.
        size = addWindowFrame(center, options.frame, options.size)->size();
    }
    frameBox_ = Box::around({}, size);
    if (!options.title.empty()) {
        center.text(options.title, {0, frameBox_.top + kTitleBelowEdge},
                    {.size = 28,
                     .bold = true,
                     .fill = palette::kGoldGradient,
                     .maxWidth = size.width - 2 * kTitleMargin,
                     .outline = 2,
                     .name = "title"});
    }
    // Created between the title and the close button, because later children lie on top.
    window_ = center.group();
    if (options.closeButton) {
        center.imageButton("images/icon/button_close.png",
                           {frameBox_.right - kCloseInset, frameBox_.top + kCloseInset}, closer(),
                           {.sound = Click::Out});
    }
}

// Whether a touch in the middle would reach the popup, rather than what covers it.
bool Modal::isInFront() const {
    const auto listening = game_.engine.input.listenersAt(game_.screen.center());
    const Node* node = listening.empty() ? nullptr : listening.front().get();
    // Climbs from the front listener towards the root; the popup is in front if it meets itself on
    // the way. No listener at all counts as not in front.
    while (node != nullptr && node != this) {
        node = node->parent();
    }
    return node != nullptr;
}

void Modal::takeBackKey(ModalOptions::Back back) {
    using Back = ModalOptions::Back;
    if (back == Back::PassesOn) {
        return;
    }
    // A press uses a reservation up, so a popup that ignores the key reserves it again.
    const Action action =
        back == Back::Ignored ? Action([this, back] { takeBackKey(back); }) : closer();
    game_.backKey.reserve(
        {.obj = *this, .func = action, .topLayer = back == Back::ClosesFirst, .firm = true});
}

Handle<Image> addWindowFrame(const Canvas& parent, std::string_view path,
                             std::optional<Size> size) {
    const auto frame =
        parent->add<FramedImage>(parent.game().resources.picture(path), kFrameBorder, size);
    frame->name = "window_frame";
    // Without this a tap on the window would reach the dim and could close the popup.
    frame->swallowTouches();
    return frame;
}

}  // namespace brimhold
