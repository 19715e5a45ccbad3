/*
 * Drops a scrolling list of choices from a control and reports the one that is tapped. The
 * constructor builds the touch area and the panel, then ties the list to its owner, the back key
 * and the page. A tap on an entry goes to choose, while a touch outside goes through
 * touchedOutside to close. The highlights stand in the order of the entries, which is what lets
 * mark find one by its index.
 */
#include "common/widgets/drop_list.h"

#include <fmt/core.h>

#include "engine/input/touch.h"
#include "engine/screen.h"
#include "shell/language/texts.h"
#include "shell/navigation/back_key.h"
#include "shell/navigation/layers.h"
#include "shell/navigation/navigation.h"
#include "shell/toolkit/sheets.h"
#include "shell/toolkit/text_styles.h"

namespace brimhold {
namespace {

constexpr float kMargin = 8;
constexpr float kTitleHeight = 36;
constexpr float kLabelSize = 21;
constexpr float kHighlightGap = 2;
constexpr float kSeparatorOpacity = 0.3F;

constexpr float kBoxHeight = 44;
constexpr float kArrowFromEdge = 24;
constexpr float kArrowRoom = 28;

}  // namespace

DropList::DropList(Game& game, Handle<Group> owner, DropListOptions options)
    : Widget(game), owner_(std::move(owner)), options_(std::move(options)) {
    name = options_.name;
    canvas().area(game_.screen.center(), game_.screen.size())->onTouch([this](const Touch& touch) {
        return touchedOutside(touch);
    });
    addPanel();
    game_.backKey.reserve(*this, [this] { close(); });
    game_.navigation.onPageChange.connect(scope(), [this] { remove(); });
    // The owner sits in another branch of the scene, so its visibility has to be copied over every
    // frame. An owner_ that has become empty means the control is gone, and the list goes with it.
    scope().eachFrame([this] {
        if (owner_) {
            visible = owner_->shown();
        } else {
            remove();
        }
    });
}

// The list is removed before onClose runs, so a callback that calls close again stops at the
// removed() test instead of running twice.
void DropList::close() {
    if (removed()) {
        return;
    }
    remove();
    if (owner_ && options_.onClose) {
        options_.onClose();
    }
}

// Returning false lets the touch go on to what lies below. That happens for moves and ends, for
// touches on spared controls, and for a non-modal list, which still closes.
bool DropList::touchedOutside(const Touch& touch) {
    const auto isTouched = [&touch](const Handle<Node>& control) {
        // A spared control may be gone by now, so its handle is tested before it is used.
        return control && control->contentBounds().contains(touch.position);
    };
    if (!touch.began() || std::ranges::any_of(options_.spared, isTouched)) {
        return false;
    }
    // The focus has to be taken before close(), which removes this widget.
    if (options_.modal) {
        touch.takeFocus(*this);
    }
    close();
    return options_.modal;
}

// Needs a living owner, since owner_ is dereferenced without a test to turn options_.top into the
// panel's place.
void DropList::addPanel() {
    const Canvas panel = canvas().group(restingPlace(game_, *owner_, options_.top));
    const Size entry = options_.entrySize;
    const int count = static_cast<int>(options_.entries.size());
    // An empty list still gets the room of one entry. With entries 44 high, three take 132, while
    // ten need 440 and are cut to the default 320 and scroll.
    const float length = entry.height * std::max(count, 1);
    const Box area =
        Box::at({-entry.width / 2, kMargin + (options_.title.empty() ? 0 : kTitleHeight)},
                {entry.width, std::min(length, options_.tallest)});
    // The frame goes around the list area. Three default entries without a title end at 8 + 132 =
    // 140, so the frame is 148 high and 204 + 16 = 220 wide.
    panel.image(options_.frame, {},
                {.size = Size{entry.width + 2 * kMargin, area.bottom + kMargin},
                 .anchor = anchor::kTop,
                 .swallow = true});
    if (!options_.title.empty()) {
        panel.text(options_.title, {0, kMargin + kTitleHeight / 2},
                   {.size = text_size::kLabel,
                    .bold = true,
                    .fill = palette::kGold,
                    .maxWidth = entry.width});
    }
    const auto view = panel.scrollView({.area = area,
                                        .contentLength = length,
                                        .overscroll = false,
                                        .scrollBar = scrollBarOption(game_)});
    for (int index = 0; index < count; ++index) {
        addEntry(panel.on(view->content()), index);
    }
    if (options_.marked) {
        mark(*options_.marked);
        // Lines up the marked entry's lower edge with that of the view. Entry 9, at 44 each in a
        // view of 320, gives 320 - 440 = -120.
        view->scrollTo(area.height() - entry.height * (*options_.marked + 1));
    }
}

void DropList::addEntry(const Canvas& column, int index) {
    const Size size = options_.entrySize;
    // Half an entry is added because the group's origin is the entry's middle: entry 2 lies at 44
    // * 2.5 = 110.
    const Canvas entry = column.group({size.width / 2, size.height * (index + 0.5)});
    // Drawn first so that the label lies over it, and pushed once per entry so that its position
    // in highlights_ equals the entry's index.
    highlights_.push_back(entry.image(options_.highlight, {},
                                      {.size = Size{size.width, size.height - kHighlightGap}}));
    highlights_.back()->visible = false;
    // The line lies on the entry's upper edge, so the first entry has none.
    if (options_.separators && index > 0) {
        entry.rect({0, -size.height / 2}, {size.width - 2 * kMargin, 1}, palette::kEdge,
                   {.alpha = kSeparatorOpacity});
    }
    entry.button(entry.area({}, size), [this, index] { choose(index); },
                 {.bounce = false, .inList = true, .name = fmt::format("entry_{}", index + 1)});
    entry.text(options_.entries[index].label, {},
               {.size = kLabelSize,
                .bold = true,
                .fill = options_.entries[index].fill,
                .maxWidth = size.width - kMargin,
                .systemFont = options_.systemFont});
}

void DropList::choose(int index) {
    if (options_.closesOnChoice) {
        close();
    } else {
        mark(index);
    }
    // Tested after close(), because onClose may have taken the owner away. In that case the choice
    // is not reported.
    if (owner_ && options_.onChoose) {
        options_.onChoose(index);
    }
}

void DropList::mark(int index) {
    // Passing over all of them clears the former mark as well. An index that fits no entry leaves
    // none lit.
    for (int each = 0; each < std::ssize(highlights_); ++each) {
        highlights_[each]->visible = each == index;
    }
}

Handle<DropList> openDropList(const Canvas& owner, DropListOptions options) {
    Game& game = owner.game();
    return game.layers.rootPopupLayer->add<DropList>(game, owner, std::move(options));
}

DropBox::DropBox(Game& game, Point at, Action onTap, float width) : Widget(game, at) {
    canvas().image("images/menu/box_name_guild.png", {}, {.size = Size{width, kBoxHeight}});
    // The label moves left by half the arrow's room. In a box 220 wide it is centred on -14 and at
    // most 164 wide, so it ends at 68, short of the arrow's middle at 86.
    label_ = canvas().text({}, {-kArrowRoom / 2, 0},
                           {.size = kLabelSize,
                            .bold = true,
                            .fill = palette::kCream,
                            .maxWidth = width - 2 * kArrowRoom,
                            .systemFont = true});
    arrow_ = canvas().image("images/icon/arrow_droplist.png", {width / 2 - kArrowFromEdge, 0});
    canvas().button(*this, std::move(onTap), {.bounce = false, .name = "drop_box"});
}

void DropBox::setLabel(const Words& label) {
    label_->setText(label.in(game_.texts));
}

void DropBox::setOpen(bool open) {
    // A negative scale turns the one arrow picture upside down, so no second picture is needed.
    arrow_->yScale = open ? -1 : 1;
}

Point DropBox::foot() const {
    return position() + Point{0, kBoxHeight / 2};
}

}  // namespace brimhold
