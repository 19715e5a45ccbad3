/*
 * Draws an item's tile and supplies the pieces that other views can reuse: frames, art, socket
 * icons, jewels and prices. showItem opens a group, puts the framed art in it, adds the level and
 * the new badge where they apply, and ends with what suits the kind of item: grade and sockets,
 * job symbols, or a count. Socket shapes come from j_limit and jewels from j_list, matched by
 * position.
 */
#include "common/items/item_tile.h"

#include <fmt/core.h>

#include "common/heroes/hero_tile.h"
#include "common/items/class_colors.h"
#include "core/text/text.h"
#include "data/player_data.h"
#include "shell/game.h"

namespace brimhold {
namespace {

constexpr Point kLevelBar{54, 35};
constexpr Size kLevelBarSize{93, 20};
constexpr Point kLevelText{55, 35};
constexpr Point kLevelBesideNewBadge{47, 35};
constexpr Point kNewBadge{90, 37};
constexpr Point kGradeBadge{83, -35};
constexpr Size kGradeBadgeSize{32, 20};
constexpr Point kGradeText{83, -36};
constexpr Point kCountBox{85, -36};
constexpr Point kCountText{87, -36};
constexpr float kCountWidth = 34;

// Each further socket lies 23 lower, so socket 2 is at (26, 18) and its jewel at (23, 15).
constexpr Point kFirstSocket{26, -28};
constexpr Point kFirstJewel{23, -31};
constexpr Point kFirstSquareJewel{22.2, -32};
constexpr Point kSocketStep{0, 23};
constexpr float kSocketScale = 0.6F;
constexpr float kJewelScale = 0.32F;

constexpr Point kFirstSymbol{87, -32};

constexpr Point kPriceBesideCoin{19, 0};
constexpr float kPriceWidth = 90;

// The position is passed in because the text moves 8 to the left when the new badge is shown; the
// bar behind it stays put.
void addLevel(const Canvas& tile, const Item& item, Point at) {
    tile.rect(kLevelBar, kLevelBarSize, kBlack, {.alpha = 0.4F});
    tile.text(fmt::format("Lv. {}", item.item_level), at, {.size = 19, .bold = true, .outline = 1});
}

void addGrade(const Canvas& tile, int grade) {
    if (grade > 0) {
        tile.rect(kGradeBadge, kGradeBadgeSize, kBlack, {.alpha = 0.5F, .cornerRadius = 10});
        tile.text(fmt::format("+{}", grade), kGradeText,
                  {.size = 17, .bold = true, .fill = palette::kYellow, .outline = 1});
    }
}

// Frames and jewels are walked separately, so the two lists may differ in length. A shape without
// a picture leaves its place bare and does not shift the next ones.
void addSockets(const Canvas& tile, const Item& item, const ItemTileOptions& options) {
    for (int socket = 0; socket < std::ssize(item.j_limit); ++socket) {
        if (const std::string shape = socketFrame(item.j_limit[socket]); !shape.empty()) {
            tile.image(shape, kFirstSocket + kSocketStep * socket, {.scale = kSocketScale});
        }
    }
    for (int socket = 0; socket < std::ssize(item.j_list); ++socket) {
        // A jewel from another player's rows is shown as found, while one from the store must also
        // have a j_item_index other than 0.
        const auto jewel = socketedJewel(tile.game().data.items, item, socket, options.jewelRows);
        // An own jewel may have been taken out since.
        if (jewel && (options.jewelRows || jewel->j_item_index != 0)) {
            const Point first =
                contains(jewel->item_image, "square") ? kFirstSquareJewel : kFirstJewel;
            addItemImage(tile, jewel->item_image, first + kSocketStep * socket, kJewelScale);
        }
    }
}

void addCount(const Canvas& tile, int count) {
    tile.image("images/icon/num_box.png", kCountBox);
    tile.text(count, kCountText,
              {.size = 19, .bold = true, .maxWidth = kCountWidth, .name = "count"});
}

}  // namespace

// Returns the tile's own group, so what a caller adds to it is placed from the tile's origin.
Canvas showItem(const Canvas& parent, const Item& item, Point at, const ItemTileOptions& options) {
    const Canvas tile =
        parent.group(at, options.name.empty() ? fmt::format("item_{}", item.idx) : options.name);
    const bool other = item.item_inven_type == InventoryTab::Other;
    const bool design = other && item.item_type == ItemType::Design;

    addFramedItem(tile, item.item_image, item.item_class, kItemTileCenter);
    const bool showsNew = item.isnew && options.newBadge;
    // Within the Other tab only designs show a level; outside it every item does.
    if (!other || design) {
        addLevel(tile, item, showsNew ? kLevelBesideNewBadge : kLevelText);
    }
    if (showsNew) {
        tile.image("images/icon/text_new.png", kNewBadge);
    }
    if (item.item_inven_type == InventoryTab::Equipment) {
        addGrade(tile, item.upgrade);
        addSockets(tile, item, options);
    } else if (design) {
        addJobSymbols(tile, designJobs(item.item_image), kFirstSymbol);
    } else {
        addCount(tile, item.item_num);
    }
    return tile;
}

std::string classFrame(ItemClass itemClass) {
    constexpr std::string_view kColors[] = {"brown", "green", "blue", "violet", "orange"};
    return fmt::format("images/icon/frame_{}.png", ofClass(kColors, itemClass));
}

// The range check has to come first, because the code less 1 is the index into the array: Star has
// index 0 and gives frame_star.png. Callers take an empty string to mean no picture.
std::string socketFrame(SocketShape shape) {
    constexpr std::string_view kShapes[] = {"star", "rect", "tri", "circle"};
    if (shape < SocketShape::Star || shape > SocketShape::Circle) {
        return {};
    }
    return fmt::format("images/icon/frame_{}.png", kShapes[codeOf(shape) - 1]);
}

// A socket past the end of j_list counts as empty, but the number must not be negative. If
// jewelRows is set but holds no rows, the store is still not asked, and no jewel is found.
std::optional<Item> socketedJewel(const Items& store, const Item& item, int socket,
                                  const ForeignItems& jewelRows) {
    const Id idx = socket < std::ssize(item.j_list) ? item.j_list[socket] : 0;
    if (idx == 0) {
        return {};
    }
    if (!jewelRows) {
        return store.find(idx);
    }
    const auto row = std::ranges::find(*jewelRows, idx, &Item::idx);
    return row == jewelRows->end() ? std::nullopt : std::optional(*row);
}

bool addSocketIcon(const Canvas& parent, SocketShape shape, Point at) {
    const std::string frame = socketFrame(shape);
    if (frame.empty()) {
        return false;
    }
    // The icon has a picture of its own: frame_star.png becomes frame_star2.png.
    parent.image(replaceAll(frame, ".png", "2.png"), at,
                 {.size = Size{kSocketIconSide, kSocketIconSide}, .name = "socket"});
    return true;
}

Handle<Image> addItemImage(const Canvas& parent, std::string_view item_image, Point at,
                           float scale) {
    return parent.serverImage(fmt::format("{}.png", item_image), at, {.scale = scale});
}

// Frame and art both sit at the origin of a new group, so they stay centred on each other when it
// moves.
Canvas addFramedItem(const Canvas& parent, std::string_view item_image, ItemClass itemClass,
                     Point at) {
    const Canvas framed = parent.group(at);
    framed.image(classFrame(itemClass));
    addItemImage(framed, item_image);
    return framed;
}

// The first word found wins, so the order of the table matters: a name with both "iron" and
// "sword" gives Warrior alone, as "sword" stands before "iron". Without a match the list is empty.
std::vector<Job> designJobs(std::string_view item_image) {
    static const std::pair<std::string_view, std::vector<Job>> kJobsByWord[] = {
        {"sword", {Job::Warrior}},
        {"dagger", {Job::Thief}},
        {"staff", {Job::Magician}},
        {"mace", {Job::Cleric}},
        {"shield", {Job::Warrior, Job::Cleric}},
        {"iron", {Job::Warrior, Job::Cleric}},
        {"leather", {Job::Thief}},
        {"cloth", {Job::Magician}},
    };
    for (const auto& [word, jobs] : kJobsByWord) {
        if (contains(item_image, word)) {
            return jobs;
        }
    }
    return {};
}

// The text starts 19 to the right of the coin's position and grows rightwards, with a width limit
// of 90: a coin at x -214 puts its start at -195.
Handle<Text> addGoldPrice(const Canvas& parent, const Words& price, Point coin, float size,
                          Fill fill) {
    parent.image("images/icon/box_gold.png", coin);
    return parent.text(price, coin + kPriceBesideCoin,
                       {.size = size,
                        .bold = true,
                        .align = Align::Left,
                        .fill = fill,
                        .maxWidth = kPriceWidth,
                        .name = "price"});
}

}  // namespace brimhold
