#include "shell/popups/help_popup.h"

#include "data/player_data.h"
#include "shell/popups/modal.h"
#include "shell/toolkit/sheets.h"
#include "texts/lib_tovik.h"

namespace brimhold {
namespace {

constexpr Size kFrameSize{640, 380};
constexpr Point kTitle{0, -153};
constexpr Box kListArea{-280, -116, 290, 106};
constexpr Point kOkButton{0, 140};
constexpr float kLineWidth = 540;
constexpr float kLineIndent = 10;
constexpr float kLineGap = 10;

void addLines(const Canvas& list, std::vector<std::string> lines) {
    for (std::string& line : lines) {
        line.insert(0, "- ");
    }
    // The blank line keeps the last one clear of the edge.
    lines.emplace_back(" ");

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
}

}  // namespace

void helpInfofcn(Game& game, HelpTopic topic) {
    const auto& titles = text::lib_tovik::kHelpArr;
    const int number = static_cast<int>(topic);
    if (number < 1 || number > std::ssize(titles)) {
        return;
    }
    const auto popup = openModal(game, {.frame = "images/layer/popup_help.png",
                                        .size = kFrameSize,
                                        .dim = 0.5F,
                                        .outlivesPage = true,
                                        .name = "help_popup"});
    const Canvas window = popup->window();
    window.text(titles[number - 1], kTitle,
                {.size = 20, .bold = true, .fill = palette::kGoldGradient, .name = "title"});
    window.labelledButton({.text = text::lib_tovik::kConfirmation, .size = 20}, kOkButton,
                          popup->closer(), {.name = "help_ok"});

    const auto list = window.scrollView({.area = kListArea, .scrollBar = scrollBarOption(game)});
    addLines(window.on(list->content()), game.data.guidance.helpInfo(number));
}

}  // namespace brimhold
