// The China edition's notices: its pictures one after another, and then its text.
#pragma once

#include <deque>

#include "login/title/image_check.h"
#include "shell/toolkit/widget.h"

namespace brimhold::login {

class NoticeBoard : public Widget {
public:
    NoticeBoard(Game& game, const std::vector<std::string>& pictures, std::vector<NoticeLine> lines,
                Action onRead);

    // Shows the next notice. After the last one the board goes and `onRead` runs.
    void checkNext();

private:
    Handle<Node> addPanel();
    void showPicture(const std::string& url);
    void showTextNotice(const std::vector<NoticeLine>& lines);
    void addTitle();

    std::deque<std::string> pictures_;
    std::vector<NoticeLine> lines_;
    Action onRead_;
    Canvas panel_;
};

}  // namespace brimhold::login
