/*
 * Shows the titles in a list on the left, and the map or a tale on the right. create() builds the
 * widgets and calls show(0) last, since show() needs the reader, the map, the rows and the marker.
 * A tap on a title calls show() with its index, which fills the reader and then moves the
 * highlight. One index serves `entries_` and `rows_` alike.
 */
#include "home/stronghold/story_page.h"

#include <fmt/format.h>

#include "common/widgets/tap_list.h"
#include "data/player_data.h"
#include "shell/toolkit/sheets.h"

namespace brimhold::home {
namespace {

// Spans 44 to 324 across, and the reader 336 to 924, which leaves a gap of 12 between the panels.
constexpr Box kListPanel = Box::around({184, 372}, {280, 468});
constexpr Box kReaderPanel = Box::around({630, 372}, {588, 468});
constexpr float kPanelEdge = 8;

constexpr float kRowPitch = 70;
constexpr float kTitleWidth = 168;
constexpr float kMarkerGap = 4;

// In the reader.
constexpr float kHeadingY = 44;
constexpr float kBodyTop = 92;
constexpr float kBodyWidth = 540;
constexpr float kSpaceBelow = 20;
constexpr Millis kRewindTime = 300;

}  // namespace

void StoryPage::create() {
    entries_ = storyEntries(game_.texts, game_.data.player->p_username);

    const Canvas window = addWindow({.titleImage = "images/menu/title_story.png", .dim = 0.5F});
    window.image("images/layer/bg_black_s.png", kListPanel.center(), {.size = kListPanel.size()});
    window.image("images/layer/bg_black_l.png", kReaderPanel.center(),
                 {.size = kReaderPanel.size()});
    map_ = window.image("images/layer/img_map.jpg", kReaderPanel.center());
    addTitles(window);
    reader_ = window.scrollView({.area = kReaderPanel.grown(-kPanelEdge),
                                 .padding = kSpaceBelow,
                                 .scrollBar = scrollBarOption(game_)});
    show(0);
}

void StoryPage::addTitles(const Canvas& window) {
    const auto list =
        window->add<TapList>(game_, TapListOptions{.area = kListPanel.grown(-kPanelEdge),
                                                   .pitch = {0, kRowPitch},
                                                   .scrollBar = true});
    // Rows are added in the order of the entries, so that `rows_[i]` belongs to `entries_[i]`. The
    // index is captured by value, as the tap comes long after the loop.
    for (std::size_t i = 0; i < entries_.size(); ++i) {
        const Canvas cell = list->addCell(fmt::format("entry_{}", i + 1));
        list->onTap(cell.image("images/layer/button_story_brown.png"), "select",
                    [this, i] { show(i); });
        // The chosen row is covered, so that a tap on it does nothing.
        const auto highlight = cell.image("images/layer/button_story_green.png");
        list->onTap(highlight, [] {});
        const auto title =
            cell.text(entries_[i].title, {},
                      {.size = 22, .bold = true, .maxWidth = kTitleWidth, .outline = 1.5F});
        rows_.push_back({cell, highlight, title});
    }
    // Anchored by its right edge, so that highlight() can place it by where the title begins. It
    // lives in the list's content and scrolls along with the rows.
    marker_ =
        list->content().image("images/icon/icon_story_02.png", {}, {.anchor = anchor::kRight});
}

void StoryPage::show(std::size_t index) {
    const Canvas page = canvas().on(reader_->content());
    // The old tale has to go first, or the new one would be written over it. For the map the
    // reader simply stays empty.
    page->removeChildren();
    reader_->scrollTo(0, kRewindTime);
    map_->visible = index == 0;
    if (index != 0) {
        const float middle = reader_->width() / 2;
        page.text(
            entries_[index].title, {middle, kHeadingY},
            {.size = 32, .bold = true, .fill = palette::kGoldGradient, .maxWidth = kBodyWidth});
        page.text(entries_[index].body, {middle, kBodyTop},
                  {.size = 24,
                   .fill = palette::kCream,
                   .width = kBodyWidth,
                   .fixedAlign = true,
                   .fromTop = true,
                   .name = "story_body"});
    }
    highlight(index);
}

// Shows one green cover and hides the others, which makes those rows open to taps again. `index`
// must be a valid row, as it is not checked.
void StoryPage::highlight(std::size_t index) {
    for (std::size_t i = 0; i < rows_.size(); ++i) {
        rows_[i].highlight->visible = i == index;
        rows_[i].title->fill = i == index ? palette::kYellow : palette::kCream;
    }
    const Row& row = rows_[index];
    // Titles differ in width, so the marker is set from the left edge of the drawn text, 4 before
    // it.
    marker_->setPosition(row.cell->position() + Point{row.title->bounds().left - kMarkerGap, 0});
}

}  // namespace brimhold::home
