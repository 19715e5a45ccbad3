// Tabs of which one at most is shown open. A tap only tells the screen, which decides:
//
//     tabs_ = window->add<TabBar<Job>>(game_, [this](Job job) { showJob(job); });
//     tabs_->addTab(Job::Thief, {166, 90}, pictureTab(kIdle, kOpen), "thieves");
//     tabs_->markOpen(Job::Thief);
#pragma once

#include <functional>
#include <vector>

#include "shell/toolkit/widget.h"

namespace brimhold {

// Draws one of a tab's two looks around the origin.
using TabFace = std::function<void(const Canvas& face, bool open)>;

// A tab that is one picture or another.
inline TabFace pictureTab(std::string_view idle, std::string_view open, ImageOptions options = {}) {
    return [idle = std::string(idle), open = std::string(open), options = std::move(options)](
               const Canvas& face, bool isOpen) { face.image(isOpen ? open : idle, {}, options); };
}

struct TabStyle {
    Click sound = Click::Tap;
    bool bounce = false;
    bool openTabActs = false;  // Otherwise a tap on the open tab does nothing.
};

template <class Key>
class TabBar : public Widget {
public:
    TabBar(Game& game, std::function<void(Key)> onTap, TabStyle style = {})
        : Widget(game), onTap_(std::move(onTap)), style_(style) {}

    // What is drawn into the result lies on both looks.
    Canvas addTab(Key key, Point at, const TabFace& face, std::string tabName = {}) {
        const Canvas tab = canvas().group(at);
        const Looks looks{.key = key, .idle = tab.group(), .open = tab.group()};
        face(looks.idle, false);
        face(looks.open, true);
        looks.open->visible = false;
        if (!style_.openTabActs) {
            looks.open->swallowTouches();
        }
        tab.button(tab, [this, key] { onTap_(key); },
                   {.sound = style_.sound, .bounce = style_.bounce, .name = std::move(tabName)});
        tabs_.push_back(looks);
        return tab;
    }

    void markOpen(Key key) {
        for (const Looks& looks : tabs_) {
            looks.open->visible = looks.key == key;
            looks.idle->visible = looks.key != key;
        }
    }

private:
    struct Looks {
        Key key;
        Canvas idle;
        Canvas open;
    };

    std::function<void(Key)> onTap_;
    TabStyle style_;
    std::vector<Looks> tabs_;
};

}  // namespace brimhold
