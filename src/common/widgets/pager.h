// The buttons that turn a list's pages, with the present page and their number between them.
//
//     pager_ = window->add<Pager>(game_, kPager, [this](int step) { turn(step); });
//     pager_->show(page, pages);
#pragma once

#include <functional>
#include <vector>

#include "shell/toolkit/widget.h"

namespace brimhold {

struct PageButton {
    std::string image;
    float x = 0;  // From the middle.
    int step = 0;
    std::string name;  // Else the picture's.
};

struct PagerStyle {
    enum class Numbers { YellowDigits, Text };

    std::vector<PageButton> buttons{{"images/icon/button_left_01.png", -96, -1, "page_back"},
                                    {"images/icon/button_right_01.png", 96, 1, "page_next"}};
    Numbers numbers = Numbers::YellowDigits;
};

class Pager : public Widget {
public:
    // `onTurn` gets the button's step, whether or not there is such a page.
    Pager(Game& game, Point at, const std::function<void(int step)>& onTurn,
          const PagerStyle& style = {});

    // In digits, the two numbers are named "page_2" and "pages_5".
    void show(int page, int pages);

private:
    PagerStyle::Numbers style_;
    Canvas numbers_;
};

}  // namespace brimhold
