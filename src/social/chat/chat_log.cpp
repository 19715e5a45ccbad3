/*
 * Stacks the chat lines in one group and slides that group up and down inside a fixed area. The
 * offset content_->y is 0 when the first line shows and falls to bottomPosition(), which is zero
 * or negative, when the last one does. A touch runs from touched() through drag() to release(),
 * which may end in fling(); wheel, buttons and new messages move the group too. All of these but
 * the drag itself go through glide(), so a new movement replaces the one under way. Sums in
 * contentHeight_ decide where the next line goes, how far one can scroll and how long the bar is.
 */
#include "social/chat/chat_log.h"

#include <cmath>

#include "engine/engine.h"
#include "shell/chat/chat.h"
#include "shell/game.h"
#include "shell/toolkit/sheets.h"
#include "social/chat/chat_lines.h"

namespace brimhold::social {
namespace {

constexpr float kLineIndent = 8;
constexpr float kBesideBar = 14;
constexpr float kLineGap = 4;
// A reader who is within this many lines of the end is taken along by a new one.
constexpr float kFollowLines = 3;

// Vertical travel beyond this turns a touch into a drag, and the name under it is no longer
// tapped.
constexpr float kTapTravel = 10;
constexpr float kLongestStep = 100;
constexpr float kShortestFlingStep = 5;
// A finger that rests this long before it lifts does not fling.
constexpr Millis kFlingWindow = 50;
// The content is thrown this many times its last step: a step of 12 carries it 120 further.
constexpr float kFlingFactor = 10;
constexpr float kOvershoot = 150;
constexpr Millis kGlideTime = 500;
constexpr float kWheelStep = 72;
constexpr int kBarPieces = 3;

}  // namespace

ChatLog::ChatLog(Game& game, Box area, NameAction onName)
    : Container({area.left, area.top}, area.size()),
      game_(game),
      scope_(game.engine.clock, *this),
      onName_(std::move(onName)) {
    name = "chat_log";
    setAnchor(0, 0);
    const Canvas canvas(game, *this);
    canvas.area(localBounds().center(), area.size());
    content_ = canvas.group({}, "chat_lines");
    buildBar();
    onTouch([this](const Touch& touch) { return touched(touch); });
    // The content moves by drag, glide and growth, so the bar is worked out anew each frame and
    // none of them has to tell it.
    scope_.eachFrame([this] { updateBar(); });
}

void ChatLog::showStored(const std::deque<ChatMessage>& messages) {
    for (const ChatMessage& message : messages) {
        addChatLineUI(message);
    }
    scrollToBottom(0);
}

void ChatLog::showNew(const ChatMessage& message) {
    const float lineHeight = addChatLineUI(message);
    if (lineHeight == 0 || !overflows()) {
        return;
    }
    const float hiddenBelow = content_->y - bottomPosition();
    if (!drag_ && hiddenBelow <= kFollowLines * lineHeight) {
        scrollToBottom(0);
    }
    bar_->visible = true;
}

// There must be at least one line. A message without a row has height 0, so dropping it moves
// nothing; otherwise the rows that remain close the gap.
void ChatLog::dropOldest() {
    Line oldest = lines_.front();
    lines_.pop_front();
    oldest.row.remove();
    contentHeight_ -= oldest.height;
    for (const Line& line : lines_) {
        if (line.row) {
            line.row->y -= oldest.height;
        }
    }
}

float ChatLog::addChatLineUI(const ChatMessage& message) {
    const auto& me = game_.chat.userInfo();
    // Only notes whose name was pressed, with a copy of the message because the row outlives the
    // argument. The action waits until touched() sees the touch end without a drag, so one can
    // also scroll from a name.
    const auto onName = [this, message](const Touch& touch) {
        if (touch.began()) {
            touchUser_ = message;
        }
        return false;
    };
    const auto pieces = linePieces(game_.texts, message, me ? me->p_idx : 0, onName);
    Line line{.row = makeMultiTextGroup(content_, pieces, {kLineIndent, 0})};
    if (line.row) {
        // Whole sentences wrap; any other line that is too long is made to fit.
        const float room = width() - kLineIndent - kBesideBar;
        // The divisor is never below the room, so rows only shrink: with a room of 758, a row 1000
        // wide gets 0.758 and one 500 wide keeps 1. The bounds are read afterwards, because the
        // scale changes the height.
        line.row->setScale(room / std::max(line.row->width(), room));
        const Box box = line.row->bounds();
        // Puts the top edge half a gap below the lines so far. With 100 used and a top of -10, y
        // becomes 112 and the row starts at 102.
        line.row->y = contentHeight_ - box.top + kLineGap / 2;
        line.height = box.height() + kLineGap;
        contentHeight_ += line.height;
    }
    lines_.push_back(line);
    return line.height;
}

void ChatLog::scrollToTop(Millis time) {
    glide(0, time, Ease::OutCubic);
}

void ChatLog::scrollToBottom(Millis time) {
    glide(bottomPosition(), time, Ease::OutCubic);
}

bool ChatLog::turnWheel(float notches) {
    glide(std::clamp(content_->y - notches * kWheelStep, bottomPosition(), 0.0F), 0, Ease::Linear);
    return true;
}

// Without time the content jumps and `then` is not called.
void ChatLog::glide(float y, Millis time, Ease ease, Action then) {
    glide_.cancel();
    if (time <= 0) {
        content_->y = y;
        return;
    }
    glide_ =
        scope_.tween(content_, {.y = y, .time = time, .ease = ease, .onComplete = std::move(then)});
}

bool ChatLog::touched(const Touch& touch) {
    if (touch.began()) {
        touch.takeFocus(*this);
        glide_.cancel();
        drag_ = Drag{.startY = content_->y};
    } else if (drag_ && touch.moved()) {
        drag(touch);
    } else if (drag_) {
        // Taken out after a drag or a broken-off touch as well, or the name would still be there
        // for a later tap elsewhere.
        const auto tapped = std::exchange(touchUser_, std::nullopt);
        if (tapped && touch.ended() && !drag_->isMove) {
            onName_(*tapped);
        }
        release();
    }
    return true;
}

void ChatLog::drag(const Touch& touch) {
    const float y = drag_->startY + touch.travel().y;
    // The step is measured from the previous position, so this must come before content_->y is
    // overwritten.
    drag_->lastStep = std::clamp(y - content_->y, -kLongestStep, kLongestStep);
    drag_->lastMove = scope_.clock().now();
    // Once a drag, it stays one, even if the finger returns to where it began.
    drag_->isMove = drag_->isMove || std::abs(touch.travel().y) > kTapTravel;
    content_->y = y;
}

void ChatLog::release() {
    const Drag drag = *std::exchange(drag_, std::nullopt);
    if (content_->y > 0) {
        scrollToTop(kGlideTime);
    } else if (content_->y < bottomPosition()) {
        scrollToBottom(kGlideTime);
    } else if (std::abs(drag.lastStep) > kShortestFlingStep &&
               scope_.clock().now() - drag.lastMove < kFlingWindow) {
        fling(content_->y + kFlingFactor * drag.lastStep);
    }
}

void ChatLog::fling(float target) {
    // With the end at -505, a target of -800 is held at -655. The content gets there in 250 ms and
    // glides back to -505 in another 250; a target that is not held takes the full 500.
    const float held = std::clamp(target, bottomPosition() - kOvershoot, kOvershoot);
    const Millis time = held == target ? kGlideTime : kGlideTime / 2;
    glide(held, time, Ease::OutQuad, [this, time] {
        if (content_->y > 0) {
            scrollToTop(time);
        } else if (content_->y < bottomPosition()) {
            scrollToBottom(time);
        }
    });
}

void ChatLog::buildBar() {
    bar_ = Canvas(game_, *this).group({}, "chat_bar");
    // updateBar() counts on this order of children: top cap, middle, bottom cap.
    for (int frame = 1; frame <= kBarPieces; ++frame) {
        bar_.sheetImage(scrollBarOption(game_), frame);
    }
    bar_->xScale = 0.5F;
    bar_->x = width() - bar_->bounds().width() / 2;
    bar_->visible = false;
    bar_->touchable = false;
}

void ChatLog::updateBar() {
    // This also keeps bottomPosition() from being 0 in the division below.
    if (!overflows()) {
        return;
    }
    // The bar's share of the height is the visible share of the content: 495 of 990 gives a length
    // of 247.5.
    const float length = height() * height() / contentHeight_;
    Node& topCap = bar_->child(0);
    Node& bottomCap = bar_->child(2);
    bar_->child(1).setHeight(length);
    topCap.y = -(length + topCap.height()) / 2;
    bottomCap.y = (length + bottomCap.height()) / 2;
    const float scrolled = std::clamp(content_->y / bottomPosition(), 0.0F, 1.0F);
    bar_->y = length / 2 + (height() - length) * scrolled;
}

}  // namespace brimhold::social
