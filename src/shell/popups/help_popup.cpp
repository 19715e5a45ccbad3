/*
 * Shows the help lines of one topic in a modal window that fits them. The lines are first laid out
 * in a group of their own to learn their height, then the window is opened to suit, and the same
 * group is put into its scroll view. Measuring has to come first because the frame gets its size
 * when the popup is opened.
 */
#include "shell/popups/help_popup.h"

#include "data/player_data.h"
#include "shell/popups/modal.h"
#include "shell/toolkit/sheets.h"
#include "texts/lib_tovik.h"

namespace brimhold {
namespace {

constexpr float kFrameWidth = 640;
// A longer list scrolls, so the window is at most 74 + 222 + 84 = 380 high.
constexpr float kTallestList = 222;
// What the frame holds above and below the list.
constexpr float kHeaderHeight = 74;
constexpr float kFooterHeight = 84;
constexpr float kTitleBelowEdge = 37;
constexpr float kButtonAboveEdge = 50;
constexpr float kListLeft = -280;
constexpr float kListRight = 290;
// With the indent a line runs from -270 to 270, which leaves 20 free before the list's right edge
// at 290.
constexpr float kLineWidth = 540;
constexpr float kLineIndent = 10;
constexpr float kLineGap = 10;

// Gives the lines' height.
float addLines(const Canvas& list, std::vector<std::string> lines) {
    for (std::string& line : lines) {
        line.insert(0, "- ");
    }
    // The blank line keeps the last one clear of the edge.
    lines.emplace_back(" ");

    // Three entries of 24 each, the blank one included, give 10 + 3 * 34 = 112.
    float y = kLineGap;
    for (const std::string& line : lines) {
        const auto shown = list.text(line, {kLineIndent, y},
                                     {.size = 20,
                                      .align = Align::Left,
                                      .fill = palette::kCream,
                                      .width = kLineWidth,
                                      .fromTop = true});
        y += shown->height() + kLineGap;
    }
    return y;
}

}  // namespace

void helpInfofcn(Game& game, HelpTopic topic) {
    const auto& titles = text::lib_tovik::kHelpArr;
    const int number = static_cast<int>(topic);
    // Topics count from 1 and the titles from 0, so topic 1 reads titles[0] below.
    if (number < 1 || number > std::ssize(titles)) {
        return;
    }
    // The window is as tall as its lines, so they are laid out first.
    const Canvas lines = game.layers.rootPopupLayer.group();
    const float listHeight =
        std::min(addLines(lines, game.data.guidance.helpInfo(number)), kTallestList);
    const auto popup =
        openModal(game, {.frame = "images/layer/popup_help.png",
                         .size = Size{kFrameWidth, kHeaderHeight + listHeight + kFooterHeight},
                         .dim = 0.5F,
                         .outlivesPage = true,
                         .name = "help_popup"});
    const Canvas window = popup->window();
    const Box frame = popup->frameBox();
    window.text(titles[number - 1], {0, frame.top + kTitleBelowEdge},
                {.size = 20, .bold = true, .fill = palette::kGoldGradient, .name = "title"});
    window.labelledButton({.text = text::lib_tovik::kConfirmation, .size = 20},
                          {0, frame.bottom - kButtonAboveEdge}, popup->soleCloser(),
                          {.name = "help_ok"});
    // For lines of 112 the frame is 270 high and the view reaches from -61 to 51, which is 112
    // again.
    window
        .scrollView({.area = {kListLeft, frame.top + kHeaderHeight, kListRight,
                              frame.bottom - kFooterHeight},
                     .scrollBar = scrollBarOption(game)})
        ->content()
        ->insert(*lines);
}

}  // namespace brimhold
