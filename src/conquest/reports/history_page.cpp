/*
 * Shows the war history a page at a time and lets the player filter it, tick entries and delete
 * them. create lays out the window and enter asks for the first page. Each change of page or
 * filter, and each deletion, goes out as a request whose reply ends in show, which takes over the
 * new state and rebuilds the rows. Taps on the tick boxes send nothing: they change deleteArr_,
 * and showTicks brings the marks of the rows into line with it.
 */
#include "conquest/reports/history_page.h"

#include <fmt/core.h>

#include <algorithm>

#include "common/widgets/drop_list.h"
#include "common/widgets/pager.h"
#include "common/widgets/tap_list.h"
#include "data/codes.h"
#include "shell/language/texts.h"
#include "shell/navigation/navigation.h"
#include "shell/popups/popups.h"
#include "shell/toolkit/text_styles.h"
#include "texts/guild.h"

namespace brimhold::conquest {
namespace {

namespace words = text::guild;

constexpr Point kPanel{480, 346};
constexpr Point kHeader{480, 162};
constexpr Box kList = Box::at({50, 190}, {860, 360});
// The list is 360 high, so about four rows show at once; a full page of ten takes 850 and has to
// be scrolled.
constexpr float kRowPitch = 85;
constexpr Point kFilter{680, 94};
constexpr Size kFilterEntry{204, 53};
constexpr float kFilterHeight = 330;
constexpr Point kPager{480, 588};
constexpr Point kDeleteButton{846, 588};

// From the middle of a row, or of the header.
constexpr Point kTickBox{-386, 0};
constexpr Size kTickTouch{40, 40};
constexpr Point kIcon{-322, 0};
constexpr Point kLine{-272, 0};
// The line runs from -272 to 168, which leaves a gap before the time: 220 wide around 306, it
// begins at 196.
constexpr Size kLineSize{440, 68};
constexpr Point kLineHead{-60, 0};
constexpr Point kTime{306, 0};
constexpr float kTimeWidth = 220;

constexpr float kEmptyNoteSize = 28;
constexpr Millis kScrollToTop = 150;

// How an entry type looks. The position in kTypes is at once the code of the HistoryType and the
// index of the entry in the filter's list, so the order must follow the enumeration.
struct TypeLook {
    TextId label;
    std::string_view icon;
};

// By HistoryType.
constexpr std::array<TypeLook, 6> kTypes{{
    {words::kAllEntries, ""},
    {words::kDefended, "images/icon/icon_shield_success.png"},
    {words::kWallLost, "images/icon/icon_shield_fail.png"},
    {words::kCaptured, "images/icon/icon_flag_red.png"},
    {words::kCastleLost, "images/icon/icon_flag_white.png"},
    {words::kStonesReceived, "images/icon/icon_resource_get.png"},
}};

}  // namespace

void HistoryPage::create() {
    window_ = addWindow({.title = words::kHistory, .help = HelpTopic::WarHistory, .dim = 0.2F});
    window_.image("images/layer/box_war_history.png", kPanel);
    addHeader();
    list_ = window_->add<TapList>(
        game_, TapListOptions{.area = kList, .pitch = {0, kRowPitch}, .scrollBar = true});
    emptyNote_ =
        window_.text(words::kNoHistory, kList.center(),
                     {.size = kEmptyNoteSize, .fill = palette::kMuted, .maxWidth = kList.width()});
    emptyNote_->visible = false;
    pager_ = window_->add<Pager>(game_, kPager, [this](int step) { turnPage(step); });
    // Stands at page 1 of 1 until the first reply brings the real total.
    pager_->show(shown_.page, totalPage_);
    window_.labelledButton({.face = "button_127x43_orange", .text = words::kDeleteEntries},
                           kDeleteButton, [this] { deleteTicked(); }, {.name = "delete"});
}

void HistoryPage::enter() {
    // Without its first page the window would stay empty.
    load({}, [this] { game_.navigation.hideOver(); });
}

void HistoryPage::addHeader() {
    const Canvas header = window_.group(kHeader);
    header.image("images/layer/bar_war_history.png");
    allTick_ = addTickBox(
        header, [this] { toggleAll(); }, "tick_all");
    const TextOptions head{.size = text_size::kLabel, .bold = true, .fill = palette::kGold};
    header.text(words::kEventHead, kLineHead, head);
    header.text(words::kTimeHead, kTime, head);
}

// Builds a box with its own touch area and a hidden tick, and returns the tick. The caller keeps
// that handle, since the box itself never changes the mark: the toggle has to do so.
Handle<Image> HistoryPage::addTickBox(const Canvas& parent, Action toggle, std::string name) {
    const Canvas box = parent.group(kTickBox, std::move(name));
    box.area({}, kTickTouch);
    box.image("images/icon/box_war_tick.png");
    const auto tick = box.image("images/icon/icon_war_tick.png", {}, {.name = "tick"});
    tick->visible = false;
    parent.scrollButton(box, std::move(toggle));
    return tick;
}

void HistoryPage::addRow(const HistoryEntry& entry) {
    const Canvas row = list_->addCell();
    row.image("images/layer/list_war_history.png");
    // The action keeps the id and not a reference to the entry, because show replaces entries_
    // with each page.
    ticks_.push_back(addTickBox(
        row, [this, uch_idx = entry.uch_idx] { toggle(uch_idx); },
        fmt::format("tick_{}", list_->cellCount())));
    // Code 0 is only a filter, and a code beyond the table comes from a type unknown here. Such a
    // row gets no icon, and historyLine leaves its text empty.
    if (const int type = codeOf(entry.uch_type); type >= 1 && type < std::ssize(kTypes)) {
        row.image(kTypes[type].icon, kIcon);
    }
    const auto line = row.text(historyLine(game_.texts, entry), kLine,
                               {.size = text_size::kLabel,
                                .align = Align::Left,
                                .fill = kBlack,
                                .width = kLineSize.width,
                                .systemFont = true,
                                .name = "line"});
    // The width is fixed, so a long line can only grow downwards; the limit keeps it within its
    // row.
    limitHeight(*line, kLineSize.height);
    row.text(entry.dt_reg, kTime,
             {.size = text_size::kLabel, .fill = kBlack, .maxWidth = kTimeWidth});
}

void HistoryPage::load(const HistoryQuery& query, Action onRefused) {
    // The query travels with its reply, so show knows which page and filter the entries belong to,
    // even if shown_ has changed in the meantime.
    const auto received = [this, query](const HistoryReply& reply) { show(query, reply); };
    api::history(game_, scope(), query, {received, {.wayOn = std::move(onRefused)}});
}

void HistoryPage::show(const HistoryQuery& query, const HistoryReply& reply) {
    totalPage_ = historyPages(reply.total);
    // The page asked for may have ceased to exist. If page 3 was requested and the total is now
    // 20, there are two pages, and page 2 is loaded instead. shown_ and the rows stay as they are
    // until that reply. Page 1 cannot end up here, as there is at least one page.
    if (reply.list.empty() && query.page > totalPage_) {
        load({totalPage_, query.type});
        return;
    }
    shown_ = query;
    entries_ = reply.list;
    // The test is for presence, not value: a count of 0 is also passed on to the page below.
    if (reply.conquer.s_cnt) {
        game_.navigation.tellPageBelow(route::CtfBattle{.news = {.stones = *reply.conquer.s_cnt}});
    }
    pager_->show(shown_.page, totalPage_);
    // Made with the first reply and reused afterwards, so filter_ is null until then.
    if (!filter_) {
        filter_ = window_->add<DropBox>(game_, kFilter, [this] { openFilter(); });
        filter_->name = "filter";
    }
    filter_->setLabel(kTypes[codeOf(shown_.type)].label);

    // Ticks do not outlast a reload. deleteArr_ therefore holds only ids of the entries on show,
    // which deleteTicked relies on when it compares the two sizes.
    deleteArr_.clear();
    allTick_->visible = false;
    // The old handles belong to the rows that are cleared next; addRow then adds one tick per
    // entry, in the order of entries_.
    ticks_.clear();
    list_->clear();
    for (const HistoryEntry& entry : entries_) {
        addRow(entry);
    }
    list_->view()->scrollTo(0, kScrollToTop);
    emptyNote_->visible = entries_.empty();
}

void HistoryPage::turnPage(int step) {
    const int page = shown_.page + step;
    // Only the end towards which the step goes is checked. From page 1 of 3, a step of -1 gives 0
    // and is ignored, while a step of 1 loads page 2.
    if (step < 0 ? page >= 1 : page <= totalPage_) {
        load({page, shown_.type});
    }
}

void HistoryPage::openFilter() {
    DropListOptions options{.top = filter_->foot(),
                            .marked = codeOf(shown_.type),
                            .entrySize = kFilterEntry,
                            .tallest = kFilterHeight,
                            .separators = true};
    for (const TypeLook& type : kTypes) {
        options.entries.push_back({type.label});
    }
    options.onChoose = [this](int entry) {
        // Choosing the current filter again sends nothing. A new one starts at page 1, the default
        // of the query, since the old page number means nothing under another filter.
        if (const auto type = static_cast<HistoryType>(entry); type != shown_.type) {
            load({.type = type});
        }
    };
    options.onClose = [this] {
        filter_->setOpen(false);
        list_->view()->scrollTo(0, kScrollToTop);
    };
    filter_->setOpen(true);
    openDropList(window_, std::move(options));
}

void HistoryPage::deleteTicked() {
    if (deleteArr_.empty()) {
        game_.popups.notice(words::kTickEntriesFirst);
        return;
    }
    // The reply to the deletion of a whole last page is to show the page before it.
    HistoryQuery query = shown_;
    // With 21 entries, page 3 holds a single one. Ticking it makes both sizes 1 on the last page,
    // so page 2 is requested along with the deletion. On page 1 there is nothing before it, and
    // the number stays.
    if (deleteArr_.size() == entries_.size() && query.page > 1 && query.page == totalPage_) {
        --query.page;
    }
    api::deleteHistory(game_, scope(), query, deleteArr_,
                       [this, query](const HistoryReply& reply) { show(query, reply); });
}

void HistoryPage::toggle(Id uch_idx) {
    // erase reports how many ids it removed; 0 means that the entry was not ticked, so it is now.
    if (std::erase(deleteArr_, uch_idx) == 0) {
        deleteArr_.push_back(uch_idx);
    }
    showTicks();
}

// The header's tick follows only its own taps, not those on the entries.
void HistoryPage::toggleAll() {
    if (entries_.empty()) {
        return;
    }
    // The header's own mark decides what the tap does. After a tap on it and the removal of one
    // tick by hand, the next tap clears the remaining ones instead of completing them.
    allTick_->visible = !allTick_->visible;
    deleteArr_.clear();
    if (allTick_->visible) {
        std::ranges::transform(entries_, std::back_inserter(deleteArr_), &HistoryEntry::uch_idx);
    }
    showTicks();
}

void HistoryPage::showTicks() {
    for (std::size_t i = 0; i < ticks_.size(); ++i) {
        // ticks_ and entries_ run in parallel, so both must be rebuilt together, as show does.
        ticks_[i]->visible = std::ranges::count(deleteArr_, entries_[i].uch_idx) != 0;
    }
}

}  // namespace brimhold::conquest
