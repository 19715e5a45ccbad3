/*
 * Shows a queue of remote pictures one at a time, then all text lines together on one sheet, and
 * at last removes itself and runs the callback. checkNext() drives it all: the constructor shows
 * nothing, so the owner must call it once, and afterwards the close button or a picture that fails
 * to load calls it again. Each step builds a new panel in place of the last.
 */
#include "login/title/notice_board.h"

#include "engine/screen.h"
#include "shell/net/remote_images.h"
#include "texts/login.h"

namespace brimhold::login {
namespace {

constexpr Point kPanel = kContentCenter + Point{0, 80};
constexpr Size kFrameSize{568, 441};
constexpr Box kFrame = Box::around({}, kFrameSize);
constexpr float kSlideDistance = 40;
constexpr float kArrowDegreesPerFrame = 10;

// The frame lies around the panel's origin, so its top is at -220.5, the title at -210.5 and the
// first line at -170.5.
constexpr float kTitleRow = kFrame.top + 10;
constexpr float kFirstLine = kFrame.top + 50;
constexpr float kLineGap = 3;
constexpr float kLinesDrop = 20;
constexpr float kUsualLineSize = 13;
constexpr float kLargestLineSize = 100;
constexpr Color kUsualLineColor{0.8, 0.8, 0.8};

// Sizes below 1, zero and negative ones among them, mean the usual size, and large ones are
// capped: 0 gives 13, 40 stays 40 and 250 gives 100.
float sizeOf(const NoticeLine& line) {
    return line.size < 1 ? kUsualLineSize : std::min(line.size, kLargestLineSize);
}

// Fewer than three channels give the usual grey; channels after the third are ignored.
Color colorOf(const NoticeLine& line) {
    const std::vector<float>& channels = line.color;
    return channels.size() < 3 ? kUsualLineColor : Color{channels[0], channels[1], channels[2]};
}

std::pair<Align, float> placeOf(const NoticeLine& line) {
    if (line.align == "right") {
        return {Align::Right, kFrame.right - 20};
    }
    if (line.align == "center") {
        return {Align::Center, 5};
    }
    // An empty or unknown alignment ends up here too.
    return {Align::Left, kFrame.left + 30};
}

}  // namespace

NoticeBoard::NoticeBoard(Game& game, const std::vector<std::string>& pictures,
                         std::vector<NoticeLine> lines, Action onRead)
    : Widget(game),
      pictures_(pictures.begin(), pictures.end()),
      lines_(std::move(lines)),
      onRead_(std::move(onRead)) {
    name = "notices";
    game.remoteImages.exiting = false;
}

void NoticeBoard::checkNext() {
    // The player may close a picture that is still loading, so its request is dropped before its
    // panel goes.
    game_.remoteImages.cancel();
    panel_.remove();
    if (!pictures_.empty()) {
        // Moved out before the pop, which destroys the element.
        const std::string url = std::move(pictures_.front());
        pictures_.pop_front();
        showPicture(url);
    } else if (!lines_.empty()) {
        // Leaves lines_ empty, so that the next call reaches the end instead of showing the text
        // again.
        showTextNotice(std::exchange(lines_, {}));
    } else {
        remove();
        onRead_();
    }
}

// Gives the close button.
Handle<Node> NoticeBoard::addPanel() {
    panel_ = canvas().group(kPanel);
    panel_.image("images/layer/bg_black_l.png", {}, {.size = kFrameSize});
    return panel_.imageButton("images/icon/button_close.png", {kFrame.right, kFrame.top},
                              [this] { checkNext(); }, {.name = "close_notice"});
}

void NoticeBoard::showPicture(const std::string& url) {
    const Handle<Node> close = addPanel();
    // With `from` set the values are the start: the panel slides in from 40 to the right, at half
    // strength, to its own place.
    scope().tween(
        panel_,
        {.x = kPanel.x + kSlideDistance, .alpha = 0.5, .ease = Ease::InOutExpo, .from = true});
    const auto arrow = panel_.image("images/icon/arrow.png");
    scope().eachFrame([arrow] {
        // The frame step belongs to the board's scope and runs on after the arrow has gone with
        // its panel or made way for the picture, hence the test.
        if (arrow) {
            arrow->rotation += kArrowDegreesPerFrame;
        }
    });
    game_.remoteImages.add(scope(), panel_, url, [this, arrow, close](Handle<Image> picture) {
        // A picture that cannot be had is skipped without a word to the player.
        if (!picture) {
            checkNext();
            return;
        }
        arrow->remove();
        // The picture joins the panel after the close button and would otherwise cover it.
        close->toFront();
        picture->name = "notice_picture";
        scope().tween(picture, {.scale = 0.95F, .alpha = 0, .ease = Ease::InOutExpo, .from = true});
    });
    game_.remoteImages.start();
}

void NoticeBoard::showTextNotice(const std::vector<NoticeLine>& lines) {
    addPanel();
    const Canvas sheet = panel_.group();
    float y = kFirstLine;
    for (const NoticeLine& line : lines) {
        const auto [align, x] = placeOf(line);
        const auto label = sheet.text(
            line.text, {x, y},
            {.size = sizeOf(line), .align = align, .fill = colorOf(line), .fromTop = true});
        // Each line starts below the measured height of the one before: a label 20 high moves the
        // next line down by 23.
        y += label->height() + kLineGap;
    }
    // The lines share a group so that they drop in as one, from 20 above their place, while the
    // title stays out of this movement.
    scope().tween(
        sheet, {.y = -kLinesDrop, .alpha = 0, .time = 1200, .ease = Ease::InOutExpo, .from = true});
    addTitle();
}

void NoticeBoard::addTitle() {
    panel_.image("images/button/button_battle_result_green.png", {0, kTitleRow});
    const auto copy = [this](float drop, Fill fill, Point startScale) {
        const auto title = panel_.text(text::login::kNoticeTitle, {0, kTitleRow + drop},
                                       {.size = 26, .bold = true, .fill = fill});
        scope().tween(title, {.xScale = startScale.x,
                              .yScale = startScale.y,
                              .time = 360,
                              .ease = Ease::OutBack,
                              .from = true});
    };
    // The shadow is made first and so lies under the white copy, 2 lower. The two start from
    // different scales and spring into the same shape.
    copy(2, kBlack.withAlpha(0.5), {0.2, 1.5});
    copy(0, {kWhite, Color::hex(0xd9ccff)}, {0.5, 1.3});
}

}  // namespace brimhold::login
