/*
 * Draws the details of an item, as a full card for equipment and as a smaller popup for the rest.
 * itemDetailView() makes that choice and adds the closing button to either. The card is built from
 * its background through header, values and options to the sockets, with positions counted from
 * the card's corner. Options and sockets depend on each other: the option rows draw closer
 * together to stay above the first socket, whose place both get from itemCardSocket(). Value and
 * option rows that come out too wide are scaled down as a whole.
 */
#include "common/items/item_detail.h"

#include <fmt/core.h>

#include "common/items/card_values.h"
#include "common/items/class_colors.h"
#include "common/items/item_summary.h"
#include "core/numbers.h"
#include "core/text/text.h"
#include "data/player_data.h"
#include "shell/game.h"
#include "shell/language/texts.h"
#include "shell/toolkit/text_row.h"
#include "texts/inventory.h"
#include "texts/lib_item.h"

namespace brimhold {
namespace {

// Counted from the card's upper right corner, and used unchanged when the popup is drawn in place
// of the card.
constexpr Point kCloseButton{kItemCard.right - 32, kItemCard.top + 34};
// Takes a distance from the card's upper left corner, so moving kItemCard moves everything that is
// placed with it.
constexpr Point onCard(float x, float y) {
    return {kItemCard.left + x, kItemCard.top + y};
}

// 12 taller than the card and centred on it, so it reaches 6 beyond the card at both ends.
constexpr Size kSeam{26, kItemCard.height() + 12};

constexpr Point kNameBar = onCard(237, 38);
constexpr float kNameBarStretch = 1.2F;
constexpr float kNameWidth = 340;
constexpr Point kFrame = onCard(80, 122);
constexpr Point kCoin = onCard(46, 190);
constexpr Point kMainValue = onCard(152, 92);
constexpr Point kBaseValue = onCard(152, 124);
constexpr Point kKind = onCard(152, 160);
constexpr Point kLevel = onCard(152, 190);
constexpr Point kGrade = onCard(446, 190);
// The value lines start at 152, so this width ends them at 446, in line with the right end of the
// grade and of the options.
constexpr float kHeaderWidth = 294;
constexpr float kWordGap = 8;
constexpr float kValueGap = 5;
constexpr int kHighestGrade = 15;

constexpr Point kFirstOption = onCard(30, 233);
constexpr float kOptionsWidth = 416;
constexpr float kOptionRowPitch = 25;
constexpr float kRoomAboveSocket = 11;
constexpr int kFewestColumns = 2;
constexpr float kColumnGap = 5;
constexpr Color kOptionColor = palette::kSky;
constexpr Color kSpecialColor{1, 0.4, 1};

constexpr Point kFirstSocket = onCard(58, 320);
constexpr float kSocketPitch = 52;
// A socket does not lie in the middle of its picture.
constexpr Point kSocketPictureShift{5, 5};
constexpr float kJewelScale = 0.54F;
constexpr Point kJewelText{36, 0};
constexpr float kJewelTextWidth = 250;
constexpr Color kJewelColor = Color::hex(0xf5e2a8);

// The description of a jewel stands a little lower than that of other items.
constexpr float kJewelDescriptionDrop = 10;

struct ClassLook {
    Color bar;
    float barOpacity;
    Color name;
};

// From brown to orange, as ofClass() indexes it. A class outside that range gets the first look,
// and ofClass() accepts a table of exactly five.
constexpr ClassLook kClassLooks[] = {
    {{1, 1, 1}, 0.3F, {1, 1, 1}},
    {{0.46, 0.77, 0}, 0.5F, {0, 1, 0}},
    {{0, 0, 1}, 0.5F, {0.19, 0.78, 1}},
    {{0.47, 0, 0.61}, 0.5F, {0.78, 0.18, 0.7}},
    {{1, 0.35, 0}, 0.3F, {0.74, 0.39, 0.18}},
};

struct LineStyle {
    float wordSize;
    float valueSize;
    float arrowScale;
    Color color;
};

constexpr float kWeaponLabelSize = 27;
constexpr float kLabelSize = 26;
constexpr LineStyle kWeaponLine{30, 27, 0.75F, kWhite};
constexpr LineStyle kMainLine{25, 25, 0.75F, kWhite};
constexpr LineStyle kBaseLine{19, 19, 0.6F, palette::kMuted};

void fitWidth(const Canvas& row, float width) {
    // Shrinks and never stretches: a row 588 wide in a room of 294 gets a scale of 0.5, in height
    // as well as in width. An empty row does not pass the test, so its zero width is not divided
    // by.
    if (row->width() > width) {
        row->setScale(width / row->width());
    }
}

// Each value is followed by its arrow, if it has one, and the next starts after that.
void addLine(const Canvas& row, const CardLine& line, const LineStyle& style, float x = 0) {
    // Writes one piece at x and moves x past its measured width and a gap, so the pieces of a line
    // must be written from left to right.
    const auto write = [&](const Words& words, float size) {
        x += row.text(words, {x, 0},
                      {.size = size, .bold = true, .align = Align::Left, .fill = style.color})
                 ->width();
        x += kValueGap;
    };
    for (const CardValue& value : line) {
        if (!value.before.empty()) {
            write(value.before, style.wordSize);
        }
        write(value.value, style.valueSize);
        if (value.better) {
            const auto arrow = row.image("images/icon/icon_arrow_green.png", {x, 0},
                                         {.scale = style.arrowScale, .anchor = anchor::kLeft});
            x += arrow->bounds().width() + kValueGap;
        }
    }
    // Comes last, when the row has its full width. It scales everything in `row`, including what
    // the caller put there before.
    fitWidth(row, kHeaderWidth);
}

void addValues(const Canvas& card, const Item& item, const Item& other) {
    const CardValues values = cardValues(card.game().data.specs, card.game().texts, item, other);
    const bool weapon = isWeapon(item);
    const Canvas main = card.group(kMainValue, "main_value");
    const auto label = main.text(values.label, {},
                                 {.size = weapon ? kWeaponLabelSize : kLabelSize,
                                  .bold = true,
                                  .align = Align::Left,
                                  .fill = palette::kGoldGradient});
    // The label lies in the same group and the values start 16 after it, so a line that is too
    // long shrinks together with its label.
    addLine(main, values.main, weapon ? kWeaponLine : kMainLine, label->width() + 2 * kWordGap);
    // An item without base values has an empty line here, which leaves the group empty.
    addLine(card.group(kBaseValue, "base_value"), values.base, kBaseLine);
}

void addHeader(const Canvas& card, const Item& item) {
    const Texts& texts = card.game().texts;
    const ClassLook& look = ofClass(kClassLooks, item.item_class);
    card.image("images/layer/item_name_back.png", kNameBar,
               {.alpha = look.barOpacity, .tint = look.bar})
        ->xScale = kNameBarStretch;
    card.text(cardTitle(texts, item), kNameBar,
              {.size = 20 / texts.scale(),
               .bold = true,
               .fill = look.name,
               .maxWidth = kNameWidth,
               .outline = 2,
               .name = "title"});
    addFramedItem(card, item.item_image, item.item_class, kFrame);
    addGoldPrice(card, numberFormat(item.item_price), kCoin, 19, palette::kGold);

    // Kept because its drawn width decides where the job's text starts on the same line.
    const auto kind = card.text(kindText(texts, item), kKind,
                                {.size = 19, .align = Align::Left, .fill = palette::kCream});
    card.text(jobText(texts, item), kKind + Point{kind->width() + kWordGap, 0},
              {.size = 17, .bold = true, .align = Align::Left, .fill = palette::kGreen});
    card.text(texts(text::lib_item::kWearLevel) + std::to_string(item.item_level), kLevel,
              {.size = 19, .align = Align::Left, .fill = palette::kCream});
    card.text(fmt::format("{} {} / {}", texts(text::lib_item::kGrade), item.upgrade, kHighestGrade),
              kGrade, {.size = 19, .align = Align::Right, .fill = palette::kCream});
}

void addOption(const Canvas& card, const std::string& text, Color color, Point at, Size cell) {
    const Texts& texts = card.game().texts;
    const float size =
        std::min(texts.nation() == "en" ? 18.0F : 20.0F, cell.height / texts.scale());
    const Canvas line =
        makeMultiTextGroup(card,
                           {{.imgName = "images/icon/dot_white.png", .imgColor = color},
                            {.text = text, .size = size, .fill = color}},
                           at);
    line->name = "option";
    fitWidth(line, cell.width - kColumnGap);
}

const ItemSpecialSpec* specialOf(const Specs& specs, const Item& item) {
    const auto& specials = specs.getItemSpecial();
    // `special` counts from 1, so 1 is the first entry of the list. 0 and numbers beyond the list
    // mean that there is no special.
    return item.special >= 1 && item.special <= std::ssize(specials) ? &specials[item.special - 1]
                                                                     : nullptr;
}

// The rows move together where they would reach the first socket.
float optionRowPitch(const Item& item, int rows) {
    // The socket lies at 320 and the options start at 233, which leaves 76 after the gap: three
    // rows keep the full 25, four get 19 and five 15.2. A necklace or ring has its first socket at
    // 372, which leaves 128, and there even five rows keep 25.
    const float room = itemCardSocket(item, 0).y - kRoomAboveSocket - kFirstOption.y;
    return std::min(kOptionRowPitch, room / static_cast<float>(rows));
}

// The special takes the whole first row, so the columns beside its own start a row lower.
void addOptions(const Canvas& card, const Item& item) {
    const ItemSpecialSpec* special = specialOf(card.game().data.specs, item);
    const std::vector<StatLine> lines = cardOptions(card.game().texts, item);
    const int perColumn = special != nullptr ? 4 : 3;
    // The special counts as place 0, so the options after it start at place 1, the second row of
    // the first column.
    int place = special != nullptr ? 1 : 0;
    const int count = place + static_cast<int>(lines.size());
    // Rounded up: four options without a special make two columns of up to three.
    const int columns = (count + perColumn - 1) / perColumn;
    // A fifth row is needed once the second column is full, because that column begins one row
    // lower. With a special and eight options the count is 9: three options stand under the
    // special, four fill the second column down to the fifth row, and the last opens a third
    // column.
    const int rows = special != nullptr && count >= 2 * perColumn ? perColumn + 1 : perColumn;
    // A single column still gets half the width, 208, and an item without options does not divide
    // by 0.
    const Size cell{kOptionsWidth / std::max(columns, kFewestColumns), optionRowPitch(item, rows)};
    if (special != nullptr) {
        addOption(card, special->special_desc, kSpecialColor, kFirstOption,
                  {kOptionsWidth, cell.height});
    }
    for (const StatLine& line : lines) {
        const int column = place / perColumn;
        const int row = place % perColumn + (special != nullptr && column > 0 ? 1 : 0);
        addOption(card, fmt::format("{} + {}", line.s_name, numberText(line.stat)), kOptionColor,
                  kFirstOption + Point{column * cell.width, row * cell.height}, cell);
        ++place;
    }
}

void addJewel(const Canvas& card, const Item& jewel, Point socket) {
    addItemImage(card, jewel.item_image, socket, kJewelScale);
    // A jewel that the game data lacks keeps its picture and goes without a text.
    if (const JewelSpec* row = card.game().data.specs.jewelInfo(jewel.item_jc)) {
        card.text(
            row->j_content, socket + kJewelText,
            {.size = 20, .align = Align::Left, .fill = kJewelColor, .maxWidth = kJewelTextWidth});
    }
}

void addSockets(const Canvas& card, const Item& item, const ForeignItems& jewelRows) {
    const auto shapes = static_cast<int>(item.j_limit.size());
    // The longer list counts, so a jewel that sits beyond the listed shapes still gets its row,
    // though without a frame.
    const int sockets = std::max<int>(shapes, std::ssize(item.j_list));
    for (int socket = 0; socket < sockets; ++socket) {
        const Point at = itemCardSocket(item, socket);
        const std::string shape = socket < shapes ? socketFrame(item.j_limit[socket]) : "";
        if (!shape.empty()) {
            card.image(shape, at + kSocketPictureShift);
        }
        if (const auto jewel = socketedJewel(card.game().data.items, item, socket, jewelRows)) {
            addJewel(card, *jewel, at);
        } else if (!shape.empty()) {
            card.text(text::inventory::kEmptyBtn, at + kJewelText,
                      {.size = 20, .align = Align::Left, .fill = palette::kMuted});
        }
    }
}

void drawCard(const Canvas& card, const Item& item, const ItemDetailOptions& options) {
    card.image("images/layer/win_item_detail.png", kItemCard.center(),
               {.size = kItemCard.size(), .swallow = true});
    addHeader(card, item);
    // Without a comparison the item is set against itself, which marks nothing as better.
    addValues(card, item, options.comparison.value_or(item));
    addOptions(card, item);
    addSockets(card, item, options.jewelRows);
}

void drawPopup(const Canvas& view, const Item& item) {
    view.dim(0.5F);
    const Canvas window = view.group(kItemPopup.center());
    window.image("images/layer/win_popup.png", {}, {.size = kItemPopup.size(), .swallow = true});
    showItem(window, item, kSummaryPicture - kItemTileCenter, {.name = "tile"});

    const bool jewel = item.item_inven_type == InventoryTab::Jewels;
    constexpr ItemType kDescribed[] = {ItemType::Exchange, ItemType::Material, ItemType::Recall,
                                       ItemType::ShopItem};
    // Other types are shown without their item_content, even when the record has one.
    const bool described = jewel || std::ranges::count(kDescribed, item.item_type) > 0;
    addItemSummary(window, {.name = item.name,
                            .price = item.item_price,
                            .description = described ? item.item_content : std::string(),
                            .descriptionDrop = jewel ? kJewelDescriptionDrop : 0});
}

}  // namespace

Canvas itemDetailView(const Canvas& parent, const Item& item, const ItemDetailOptions& options) {
    const Canvas view = parent.group({}, "item_detail");
    // A unit_index other than 0 is enough for the card, whatever tab the record names.
    if (item.unit_index != 0 || item.item_inven_type == InventoryTab::Equipment) {
        drawCard(view, item, options);
    } else {
        drawPopup(view, item);
    }
    // Without an action there is no button, and closing the view is left to the caller.
    if (options.onClose) {
        view.imageButton("images/icon/button_close.png", kCloseButton, options.onClose,
                         options.closeButton);
    }
    return view;
}

void addCardSeam(const Canvas& parent) {
    parent.rect(kItemCard.center(), kSeam, palette::kInk);
}

Point itemCardSocket(const Item& item, int socket) {
    // A necklace or ring starts one row lower, so its socket 0 lies where socket 1 of another item
    // would. addOptions() relies on the same shift for its room, so a change here moves the option
    // rows too.
    const int row = socket + (isNecklaceOrRing(item) ? 1 : 0);
    return kFirstSocket + Point{0, row * kSocketPitch};
}

}  // namespace brimhold
