// The seven icons along the bottom edge, with the marks that say that something waits.
#pragma once

#include "shell/toolkit/widget.h"

namespace brimhold::home {

class BottomMenu : public Widget {
public:
    explicit BottomMenu(Game& game);

    // All marks but the mail badge. That of the daily missions stays once it shows.
    void markCheck();
    void mailBadge();

private:
    void addBar();
    void addIcons();
    void addFriends();
    Handle<Image> addIcon(std::string_view path, float x, std::string name, Action action);
    Handle<Image> addMark(const Handle<Image>& icon, std::string name);

    Handle<Image> invenNew_;
    Handle<Image> freegachaNew_;
    Handle<Image> achNew_;
    Handle<Image> dayNew_;
    Canvas mailBadge_;
};

}  // namespace brimhold::home
