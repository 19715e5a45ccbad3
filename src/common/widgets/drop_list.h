// A list of choices that drops from a control, and the usual such control.
//
//     box_ = window->add<DropBox>(game_, kBox, [this] { openList(); });
//     openDropList(window, {.top = box_->foot(), .entries = names, .onChoose = choose});
#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "shell/toolkit/widget.h"

namespace brimhold {

struct DropEntry {
    Words label;
    Fill fill = palette::kCream;
};

struct DropListOptions {
    Point top;  // The middle of its upper edge, in the owner's coordinates.
    Words title;
    std::vector<DropEntry> entries;  // They are named "entry_1", "entry_2" and so on.
    std::optional<int> marked;       // Entries count from 0.
    Size entrySize{204, 44};
    float tallest = 320;  // Entries that take more room than this scroll.
    bool separators = false;
    bool systemFont = false;
    std::string frame = "images/layer/box2_droblist.png";
    std::string highlight = "images/icon/list_drop_down_select.png";
    // The touch that closes it from outside is used up.
    bool modal = true;
    // These controls take their touches as ever, and leave the list open.
    std::vector<Handle<Node>> spared;
    // False marks the chosen entry and leaves the closing to the owner.
    bool closesOnChoice = true;
    std::function<void(int entry)> onChoose;  // After onClose.
    Action onClose;
    std::string name = "drop_list";
};

// It lies above all pages, so that a touch anywhere outside closes it, as the back key does. It
// hides while its owner is hidden, and goes without onClose when its owner goes or the page
// changes.
class DropList : public Widget {
public:
    DropList(Game& game, Handle<Group> owner, DropListOptions options);

    // Removes the list and then runs onClose. Closing again does nothing.
    void close();

private:
    bool touchedOutside(const Touch& touch);
    void addPanel();
    void addEntry(const Canvas& column, int index);
    void choose(int index);
    void mark(int index);

    Handle<Group> owner_;
    DropListOptions options_;
    std::vector<Handle<Image>> highlights_;
};

Handle<DropList> openDropList(const Canvas& owner, DropListOptions options);

// A box that names the present choice, with an arrow that points up while its list is open.
class DropBox : public Widget {
public:
    DropBox(Game& game, Point at, Action onTap, float width = 220);

    void setLabel(const Words& label);
    void setOpen(bool open);
    // Where its list's top belongs, in the parent's coordinates.
    Point foot() const;

private:
    Handle<Text> label_;
    Handle<Image> arrow_;
};

}  // namespace brimhold
