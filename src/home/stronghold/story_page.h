// The story codex: a list of titles, and beside it the map of the realm or the chosen tale.
#pragma once

#include <vector>

#include "home/stronghold/story_entries.h"
#include "shell/page.h"

namespace brimhold::home {

class StoryPage : public Page {
public:
    using Page::Page;

    void create() override;

private:
    struct Row {
        Canvas cell;
        Handle<Image> highlight;
        Handle<Text> title;
    };

    void addTitles(const Canvas& window);
    void show(std::size_t index);
    void highlight(std::size_t index);

    std::vector<StoryEntry> entries_;
    std::vector<Row> rows_;
    Handle<Image> marker_;
    Handle<Image> map_;
    Handle<ScrollView> reader_;
};

}  // namespace brimhold::home
