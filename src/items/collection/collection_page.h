// The collection: a book of everything that can be crafted, which pays rubies for each full set.
#pragma once

#include "common/widgets/tab_bar.h"
#include "common/widgets/tap_list.h"
#include "items/collection/collection_book.h"
#include "shell/page.h"

namespace brimhold::items {

class CollectionPage : public Page {
public:
    using Page::Page;

    void create() override;
    void enter() override;

private:
    void addTabs(const Canvas& window);
    void selectTab(int tab);
    void addGroup(const Canvas& cell, const CollectionGroup& group);
    void addHeader(const Canvas& header, const CollectionGroup& group);
    void showState(const Canvas& place, const CollectionGroup& group, GroupState state);
    void claim(const Canvas& place, const CollectionGroup& group);
    void presentReward(const std::string& rubies);

    CollectionStatus status_;
    Handle<TapList> list_;
    Handle<TabBar<int>> tabs_;
};

}  // namespace brimhold::items
