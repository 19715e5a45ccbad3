// The player's war history, ten entries to a page, which can be filtered, ticked and deleted.
#pragma once

#include <vector>

#include "conquest/reports/api.h"
#include "shell/page.h"
#include "shell/routes/conquest.h"

namespace brimhold {
class DropBox;
class Pager;
class TapList;
}  // namespace brimhold

namespace brimhold::conquest {

class HistoryPage : public Page {
public:
    using Page::Page;

    void create() override;
    void enter() override;

private:
    void addHeader();
    void addRow(const HistoryEntry& entry);
    Handle<Image> addTickBox(const Canvas& parent, Action toggle, std::string name);

    // The page and the filter change only when their reply has come.
    void load(const HistoryQuery& query, Action onRefused = {});
    void show(const HistoryQuery& query, const HistoryReply& reply);
    void turnPage(int step);
    void openFilter();
    void deleteTicked();

    void toggle(Id uch_idx);
    void toggleAll();
    void showTicks();

    HistoryQuery shown_;
    std::vector<HistoryEntry> entries_;
    int totalPage_ = 1;
    std::vector<Id> deleteArr_;  // In the order in which they were ticked.

    Canvas window_;
    Handle<TapList> list_;
    Handle<Text> emptyNote_;
    Handle<Image> allTick_;
    std::vector<Handle<Image>> ticks_;  // One for each entry.
    Handle<Pager> pager_;
    Handle<DropBox> filter_;
};

}  // namespace brimhold::conquest
