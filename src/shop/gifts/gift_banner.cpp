/*
 * Builds the strip that tells what a mail brought. showGiftBanner() shows either an item in its
 * frame or a row of the look table, and falls back on showAllReceivedBanner() when neither fits.
 * Both begin with addStrip(), which also starts the timer that removes the strip. The returned
 * handle lets the caller take it away sooner.
 */
#include "shop/gifts/gift_banner.h"

#include <fmt/core.h>

#include "common/items/item_tile.h"
#include "core/text/text.h"
#include "data/player_data.h"
#include "engine/screen.h"
#include "shell/language/texts.h"
#include "shell/toolkit/widget.h"
#include "texts/gift_box.h"

namespace brimhold::shop {
namespace {

namespace words = text::gift_box;

constexpr Millis kShowTime = 1500;
constexpr Point kPrize{-220, 0};
constexpr Point kMessage{-150, 0};
constexpr Point kAboveGold{0, -38};  // The gold banner lies over the middle of the strip.
constexpr float kMessageWidth = 480;

struct GiftLook {
    RewardType type;
    std::string_view icon;
    TextId message;
    // For icons that need enlarging to suit the frame; Honor names none and is drawn at 1.
    float scale = 1;
};

// Items are missing here on purpose of the lookup: they have a branch of their own. A type without
// a row gets the general message.
constexpr GiftLook kLooks[] = {
    {RewardType::Gold, "images/icon/icon_gold.png", words::kGainGold, 1.6F},
    {RewardType::Ap, "images/icon/icon_ap.png", words::kGainAp, 1.3F},
    {RewardType::Bp, "images/icon/icon_bp.png", words::kGainBp, 1.3F},
    {RewardType::Ruby, "images/icon/icon_ruby.png", words::kGainRuby, 1.6F},
    {RewardType::Honor, "images/icon/honor_icon.png", words::kGainhonor},
    {RewardType::Friendship, "images/icon/icon_friendship_point.png", words::kGainfriendShip,
     1.15F},
    {RewardType::Spirit, "images/icon/icon_spirit.png", words::kGainspirit, 1.15F},
};

Canvas addStrip(const Canvas& parent) {
    const auto banner = parent->add<Widget>(parent.game(), parent.game().screen.center());
    banner->name = "gift_banner";
    banner->canvas().image("images/layer/mail_box_message.png");
    // The timer belongs to the strip's own scope and not to the page's.
    banner->scope().after(kShowTime, [banner] { banner->remove(); });
    return banner->canvas();
}

void addMessage(const Canvas& strip, const Words& message, Point at, Align align) {
    strip.text(message, at,
               {.size = 30,
                .bold = true,
                .align = align,
                .fill = palette::kGoldGradient,
                .maxWidth = kMessageWidth,
                .outline = 2});
}

// Equipment, jewels and designs carry their level. Three pieces of a level 5 "Ring" read
// "Lv.5Ring(3)"; a single piece gets no number.
std::string itemLabel(const Item& item, std::int64_t pieces) {
    const bool hasLevel = item.item_type == ItemType::Equipment ||
                          item.item_type == ItemType::Jewel || item.item_type == ItemType::Design;
    const std::string label =
        hasLevel ? fmt::format("Lv.{}{}", item.item_level, item.name) : item.name;
    return pieces > 1 ? fmt::format("{}({})", label, pieces) : label;
}

}  // namespace

Handle<Group> showGiftBanner(const Canvas& parent, const MailReply& reply, std::int64_t pieces) {
    const Game& game = parent.game();
    // at() throws on an empty list, so the caller must first make sure that the reply names a
    // type, as GiftBoxPage::received() does.
    const RewardType type = reply.itemType.at(0);
    const auto* look = std::ranges::find(kLooks, type, &GiftLook::type);
    // An item type without an item counts as no item. As the table has no row for it, the general
    // banner is shown.
    const bool isItem = type == RewardType::Item && !reply.items.empty();
    // Past this test `look` points at a row whenever isItem is false, which the icon and the
    // message below rely on.
    if (!isItem && look == std::end(kLooks)) {
        return showAllReceivedBanner(parent, false);
    }
    const Canvas strip = addStrip(parent);
    strip.image("images/icon/box_take_item.png", kPrize);
    std::string message;
    if (isItem) {
        // Filled in from the specs before the picture, the class and the label are read from it.
        const Item item = completed(reply.items.front(), game.data.specs);
        addFramedItem(strip, item.item_image, item.item_class, kPrize);
        message = game.texts(words::kGainItem, itemLabel(item, pieces));
    } else {
        strip.image("images/icon/frame_brown.png", kPrize);
        strip.image(look->icon, kPrize, {.scale = look->scale});
        message = game.texts(look->message, numberFormat(reply.amount));
    }
    // Gold moves the text up to (-150, -38), clear of the gold banner.
    addMessage(strip, message, type == RewardType::Gold ? kMessage + kAboveGold : kMessage,
               Align::Left);
    return strip;
}

Handle<Group> showAllReceivedBanner(const Canvas& parent, bool withGold) {
    const Canvas strip = addStrip(parent);
    addMessage(strip, words::kItemAllGain, withGold ? kAboveGold : Point{}, Align::Center);
    return strip;
}

}  // namespace brimhold::shop
