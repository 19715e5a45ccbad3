/*
 * Opens a popup that asks the server for notices, downloads their pictures and then stacks
 * subject, picture and text of each in a scrolling list. The steps are chained by callbacks: the
 * reply goes to fetchPictures(), which keeps and sorts the notices and starts the download, whose
 * action is makeContents(). The pictures come first because the layout reads the height of what it
 * has just drawn to place what follows.
 */
#include "legacy/screens/notice_board.h"

#include <charconv>

#include "core/storage/files.h"
#include "core/text/text.h"
#include "shell/net/art_download.h"
#include "shell/toolkit/sheets.h"

namespace brimhold::legacy {
namespace {

constexpr Point kOkButton{0, 195};
constexpr Point kTitleButton{0, -200};
constexpr Size kTitlePlate{150, 38};  // It ends where the notices begin.
constexpr Box kViewport = Box::at({210, 140}, {530, 340});
constexpr float kTextSize = 20;
constexpr float kTextX = 270;
constexpr float kPictureX = 275;
constexpr float kSubjectDrop = 15;
constexpr float kGap = 10;

// Its name is empty when the notice has no picture.
ArtFile pictureOf(const Notice& notice) {
    // The name is cut off the end of the address and the rest becomes the folder, so "a/b/c.png"
    // gives "c.png" and "a/b/".
    const std::string_view name = files::lastSegment(notice.image_url);
    return {std::string(name), notice.image_url.substr(0, notice.image_url.size() - name.size())};
}

// Gives the height at which the next notice begins.
float addNotice(const Canvas& group, const Notice& notice, float top) {
    // The drop shifts only the drawing and is not added to the height: a subject 24 high under a
    // top of 0 leaves top at 34.
    top += group.text(notice.subject, {kTextX, top + kSubjectDrop}, {.size = kTextSize})->height() +
           kGap;
    if (const std::string name = pictureOf(notice).name; !name.empty()) {
        top += group.serverImage(name, {kPictureX, top}, {.anchor = anchor::kTop})->height() + kGap;
    }
    const TextOptions style{
        .size = kTextSize, .fill = convertHexToRGB(notice.f_color), .fromTop = true};
    for (const std::string& line : splitLines(notice.content, "@n")) {
        // An empty line keeps its height.
        top += group.text(line.empty() ? " " : line, {kTextX, top}, style)->height();
    }
    return top;
}

class BoardPopup : public Modal {
public:
    explicit BoardPopup(Game& game)
        : Modal(game, {.frame = "images/layer/popup_flag_modify.png",
                       .dim = 0.3F,
                       .outlivesPage = true,
                       .name = "notice_board"}) {
        window().labelledButton({.text = "확 인", .size = kTextSize}, kOkButton, closer(),
                                {.name = "ok"});
        const auto title = window().labelledButton(
            {.face = "button_battle_result_blue", .text = "공지 사항", .size = kTextSize},
            kTitleButton, closer(), {.name = "title"});
        title->buttonImg->setSize(kTitlePlate);
        // The frame and its buttons stand before the reply arrives, so the popup can be closed
        // while the notices are still on their way.
        api::getNoticeList(game_, scope(),
                           [this](const NoticeListReply& reply) { fetchPictures(reply); });
    }

private:
    void fetchPictures(const NoticeListReply& reply) {
        // Copied into the member because makeContents() runs later, when the reply passed here by
        // reference may be gone.
        notices_ = reply.notice_list;
        DownloadOptions download{
            .action = [this] { makeContents(); }, .bgImg = "BG_Act1.jpg", .gameLoad = true};
        for (const Notice& notice : notices_) {
            if (ArtFile picture = pictureOf(notice); !picture.name.empty()) {
                download.images.push_back(std::move(picture));
            }
        }
        // A stable sort keeps the server's order among notices with equal sort values. It comes
        // before the download starts, since the download's action draws notices_ in the order it
        // finds them.
        std::ranges::stable_sort(notices_, {}, &Notice::sort);
        downLoadImage(game_, scope(), std::move(download));
    }

    void makeContents() {
        const Canvas contents = canvas().group({}, "contents");
        const auto list =
            contents.scrollView({.area = kViewport, .scrollBar = scrollBarOption(game_)});
        float height = 0;
        for (const Notice& notice : notices_) {
            // Each group sits at the origin; the height passed in is where this notice starts, and
            // the result is where the next one does.
            height = addNotice(contents.on(list->content()).group({}, "notice"), notice, height);
        }
    }

    std::vector<Notice> notices_;
};

}  // namespace

std::vector<std::string> splitLines(std::string_view text, std::string_view separator) {
    // Only one empty piece goes from each end: "@na@n@nb@n" gives "a", "" and "b", and the inner
    // empty piece remains as a blank line. Emptiness is tested again before the front, because the
    // first removal may have taken the only piece.
    std::vector<std::string> pieces = explode(separator, text);
    if (!pieces.empty() && pieces.back().empty()) {
        pieces.pop_back();
    }
    if (!pieces.empty() && pieces.front().empty()) {
        pieces.erase(pieces.begin());
    }
    return pieces;
}

Color convertHexToRGB(std::string_view hex) {
    constexpr std::size_t kLength = 7;
    std::uint32_t rgb = 0;
    const char* end = hex.data() + hex.size();
    // The length is tested first, which keeps front() off an empty text. from_chars stops at the
    // first character that is no hexadecimal digit, so "#12g456" ends early and fails the
    // comparison with the end.
    const bool isColor = hex.size() == kLength && hex.front() == '#' &&
                         std::from_chars(hex.data() + 1, end, rgb, 16).ptr == end;
    return isColor ? Color::hex(rgb) : kWhite;
}

void NoticeBoard::init() {
    // Must come first: once popup_ is overwritten, remove() can no longer reach the earlier popup.
    remove();
    popup_ = openPopup<BoardPopup>(game_);
}

}  // namespace brimhold::legacy
