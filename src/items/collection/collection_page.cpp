/*
 * Shows the collection as four tabs over one list of groups, and claims the rubies of a full
 * group. Entering the page asks for the player's records, and the first tab then fills the list;
 * its cells are drawn from the status that the page holds. A claim marks the group as paid at
 * once, and the reply then replaces the status and opens the reward popup.
 */
#include "items/collection/collection_page.h"

#include <fmt/core.h>

#include "common/items/item_tile.h"
#include "common/widgets/reward_popup.h"
#include "core/numbers.h"
#include "items/collection/api.h"
#include "items/collection/design_popup.h"
#include "shell/language/texts.h"
#include "shell/popups/popups.h"
#include "texts/collection.h"

namespace brimhold::items {
namespace {

namespace label = text::collection;

constexpr Point kHint{560, 98};
constexpr Point kFirstTab{138, 164};
constexpr Point kTabStep{166, 0};
constexpr Box kList = Box::at({53, 194}, {853, 405});
constexpr float kWellMargin = 6;
constexpr float kGroupPitch = 292;

// From the middle of a group.
constexpr Point kHeader{0, -108};
// Seven columns of 116 run from -348 to 348, so the row is centred in its group. A change of pitch
// or of entries in a row needs a new start.
constexpr Point kFirstEntry{-348, -18};
constexpr Size kEntryPitch{116, 106};
constexpr int kEntriesInRow = 7;
constexpr float kMissingAlpha = 0.3F;

// From the middle of its header.
constexpr Point kTitle{-236, 0};
constexpr float kTitleWidth = 270;
constexpr Point kCount{-8, 0};
constexpr Point kRewardFrame{150, 0};
constexpr Point kRuby{120, 0};
constexpr float kRubyScale = 0.55F;
constexpr Point kRubies{172, 0};
constexpr Point kState{330, 0};

// From the middle of the reward popup.
constexpr Point kRewardText{0, 76};
constexpr float kRewardTextWidth = 300;

struct Tab {
    int picture;  // The selected look has the next number.
    CollectionList list;
    // Numbers within the list, with both ends included.
    int firstGroup;
    int lastGroup;
};

// The ranges repeat the totals of the book's series: 13 + 10 Rare, 3 + 1 Epic and 1 + 1 Legendary.
// A set added there stays out of sight until a range here grows, and a range beyond groupCount()
// would give groups without entries.
constexpr Tab kTabs[] = {{1, CollectionList::Rare, 1, 13},
                         {7, CollectionList::Rare, 14, 23},
                         {3, CollectionList::Epic, 1, 4},
                         {5, CollectionList::Legendary, 1, 2}};

constexpr Color kPaleYellow = Color::hex(0xfff6cf);
// This array and the next are indexed by the list's code less one, so both keep the order of
// CollectionList.
constexpr Color kListColors[] = {palette::kBlue, palette::kViolet, palette::kOrange};
constexpr ItemClass kListClasses[] = {ItemClass::Blue, ItemClass::Violet, ItemClass::Orange};

TextId titleOf(const CollectionGroup& group) {
    if (group.list == CollectionList::Rare) {
        return label::kRareItem[group.number - 1];
    }
    // Epic and Legendary share one array of titles, Epic first. Legendary 2 comes after the four
    // Epic groups, at index 4 + 2 - 1 = 5.
    const int before =
        group.list == CollectionList::Legendary ? groupCount(CollectionList::Epic) : 0;
    return label::kHeroItem[before + group.number - 1];
}

std::string tabPicture(int number) {
    return fmt::format("images/button/collection_btn{}.png", number);
}

}  // namespace

void CollectionPage::create() {
    const Canvas window = addWindow({.titleImage = "images/menu/title_guide.png",
                                     .help = HelpTopic::Collection,
                                     .closeTime = 300,
                                     .dim = 0.5F});
    window.image("images/menu/text_guide.png", kHint);
    addTabs(window);
    window.image("images/layer/win_in.png", kList.center(),
                 {.size = kList.grown(kWellMargin).size()});
    // The list stays empty until enter() leads to selectTab().
    list_ = window->add<TapList>(
        game_, TapListOptions{
                   .area = kList, .pitch = {0, kGroupPitch}, .scrollBar = true, .name = "groups"});
}

void CollectionPage::enter() {
    const auto received = [this](const CollectionStatus& records) {
        // The status has to be in place before the tab opens, since the cells read it while they
        // are drawn.
        status_ = records;
        selectTab(0);
    };
    // The way on opens the first tab too. With no records received, the book still shows its
    // groups, with the entries faded.
    api::collectionStatus(game_, scope(), {received, {.wayOn = [this] { selectTab(0); }}});
}

void CollectionPage::addTabs(const Canvas& window) {
    tabs_ = window->add<TabBar<int>>(game_, [this](int tab) { selectTab(tab); });
    for (int tab = 0; tab < std::ssize(kTabs); ++tab) {
        // Pictures come in pairs: the second tab uses number 7, and 8 when it is open.
        const int picture = kTabs[tab].picture;
        tabs_->addTab(tab, kFirstTab + kTabStep * static_cast<float>(tab),
                      pictureTab(tabPicture(picture), tabPicture(picture + 1)));
    }
}

void CollectionPage::selectTab(int tab) {
    tabs_->markOpen(tab);
    const Tab shown = kTabs[tab];
    // All tabs share this list, so without the reset a new tab would open at the old tab's scroll
    // position.
    list_->scrollTo(0);
    // The second tab has 23 - 14 + 1 = 10 cells, and its cell 0 is group 14. `shown` is held by
    // value, so the callback does not depend on this call's locals.
    list_->fill(shown.lastGroup - shown.firstGroup + 1,
                [this, shown](const Canvas& cell, int index) {
                    addGroup(cell, collectionGroup(shown.list, shown.firstGroup + index));
                });
}

void CollectionPage::addGroup(const Canvas& cell, const CollectionGroup& group) {
    addHeader(cell.group(kHeader), group);
    for (int place = 0; place < std::ssize(group.entries); ++place) {
        const CollectionEntry& entry = group.entries[place];
        // A record is enough for the full look, even one without a count, which the header's
        // number leaves out.
        const bool recorded = status_.isRecorded(group, entry);
        // Place 9 falls in row 1, column 2, which is 232 to the right of the first entry and 106
        // below it.
        const int row = place / kEntriesInRow;
        const Point offset{place % kEntriesInRow * kEntryPitch.width, row * kEntryPitch.height};
        const Canvas tile = addFramedItem(
            cell, entry.c_title, recorded ? kListClasses[codeOf(group.list) - 1] : ItemClass::Brown,
            kFirstEntry + offset);
        tile->name = fmt::format("entry_{}", entry.s_idx);
        tile->alpha = recorded ? 1 : kMissingAlpha;
        // The group is a temporary that is gone by the time of a tap, so the callback keeps a copy
        // of the design's id and no reference to the entry.
        list_->onTap(tile, "select",
                     [this, design = entry.c_make_idx] { openDesignPopup(game_, design); });
    }
}

void CollectionPage::addHeader(const Canvas& header, const CollectionGroup& group) {
    header.image("images/layer/box_guide_name.png", kTitle);
    header.text(titleOf(group), kTitle,
                {.size = 24,
                 .bold = true,
                 .fill = {kPaleYellow, kListColors[codeOf(group.list) - 1]},
                 .maxWidth = kTitleWidth,
                 .outline = 2});
    header.text(fmt::format("{} / {}", status_.collected(group), kGroupSize), kCount,
                {.size = 24, .bold = true, .fill = palette::kCream, .name = "count"});
    header.image("images/icon/frame_reward.png", kRewardFrame);
    header.image("images/icon/icon_ruby02.png", kRuby, {.scale = kRubyScale});
    header.text(numberText(group.reward()), kRubies,
                {.size = 24, .bold = true, .fill = palette::kGold});
    // The state gets a canvas of its own, because showState() clears whatever lies on it.
    showState(header.group(kState), group, status_.state(group));
}

void CollectionPage::showState(const Canvas& place, const CollectionGroup& group,
                               GroupState state) {
    // The place is drawn again when a claim starts or is undone, so the old button or picture must
    // go first. An incomplete group leaves it empty.
    place->removeChildren();
    if (state == GroupState::Paid) {
        place.image("images/icon/text_reward_complete.png", {}, {.name = "paid"});
    } else if (state == GroupState::Claimable) {
        place.imageButton("images/button/button_reward_get.png", {},
                          [this, place, group] { claim(place, group); }, {.name = "claim"});
    }
}

void CollectionPage::claim(const Canvas& place, const CollectionGroup& group) {
    // Showing the group as paid before the request goes out removes the button, so a second tap
    // cannot send the claim again.
    showState(place, group, GroupState::Paid);
    const auto restore = [this, place, group] {
        // A change of tab may have removed the cell in the meantime, and then there is nothing to
        // draw on.
        if (place) {
            showState(place, group, GroupState::Claimable);
        }
    };
    const auto answered = [this](const ClaimReply& reply) {
        // A reply without a status leaves the current one in force. The list is not filled again,
        // as the place already shows the group as paid.
        status_ = reply.alldata.value_or(status_);
        presentReward(reply.c_reward);
    };
    api::claimCollectionReward(game_, scope(), group, {answered, {.wayOn = restore}});
}

void CollectionPage::presentReward(const std::string& rubies) {
    const Canvas window =
        openRewardPopup(game_, {.titleImage = "images/menu/text_guide_reward.png"})->window();
    window.image("images/icon/frame_hero_img.png");
    window.image("images/icon/icon_ruby02.png");
    const Texts& texts = game_.texts;
    // The amount is the reply's own text, shown without number formatting.
    window.text(fmt::format("{} {} {}", texts(label::kRuby), rubies, texts(label::kAcquisition)),
                kRewardText,
                {.size = 24,
                 .bold = true,
                 .fill = palette::kGoldGradient,
                 .maxWidth = kRewardTextWidth,
                 .outline = 2});
}

}  // namespace brimhold::items
