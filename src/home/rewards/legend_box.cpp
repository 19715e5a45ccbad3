/*
 * Runs the exchange of fight points for a box, from the press of the button to the reveal of the
 * reward. exchange() checks the bag and the points on the device before it asks the server, and
 * either answer passes through open(), which blocks input and leaves the rest to a timer of the
 * popup's scope. A granted prize goes on to reveal(), and once that popup is closed rewardSeen()
 * refreshes the points and tells the caller. Each path out of open() has to remove `blocker_`.
 */
#include "home/rewards/legend_box.h"

#include <fmt/format.h>

#include "common/items/item_tile.h"
#include "common/widgets/badges.h"
#include "common/widgets/reveal.h"
#include "common/widgets/reward_popup.h"
#include "data/player_data.h"
#include "home/api.h"
#include "shell/language/texts.h"
#include "shell/popups/modal.h"
#include "shell/popups/popups.h"
#include "shell/sound/sound.h"
#include "texts/base.h"

namespace brimhold::home {
namespace {

namespace words = text::base;

// Both shown on the price plate and checked in exchange(). A player with exactly 200 points can
// trade, one with 199 cannot.
constexpr int kPrice = 200;

// From the middle of the window.
constexpr Point kBoxPicture{-180, -34};
constexpr Point kFirstLine{-30, -138};
constexpr float kLinePitch = 32;
constexpr float kLineWidth = 320;
constexpr Point kPricePlate{-180, 108};
constexpr Point kOwnedPlate{50, 108};
constexpr Point kExchangeButton{226, 108};
constexpr Point kHelpLine{0, 168};
constexpr float kHelpWidth = 600;
// From the middle of a plate.
constexpr Point kPlateIcon{-56, 0};
constexpr Point kPlateValue{14, 0};
constexpr Point kPlateCaption{0, -34};

// From the middle of the reward.
constexpr Point kItemLevel{0, 34};
constexpr Point kItemName{0, 72};
constexpr float kItemNameWidth = 300;
constexpr float kDropHeight = 500;
constexpr Millis kDropTime = 200;

// The pieces of the finest set, and their designs.
bool isLegendary(int itemId) {
    // Two runs of fourteen ids each, with both ends included.
    return (itemId >= 702 && itemId <= 715) || (itemId >= 940 && itemId <= 953);
}

// The two crafting materials have none.
bool hasLevel(int itemId) {
    return itemId != 992 && itemId != 993;
}

// Types that the reward popup is asked to draw itself. Items get their card from addItemCard
// instead.
bool hasIcon(RewardType type) {
    return type == RewardType::Gold || type == RewardType::Ruby || type == RewardType::Honor;
}

// Builds the card from the back to the front: box, frame, picture, level, name. An id without a
// spec leaves just the empty box, since everything after it reads `kind`.
void addItemCard(const Canvas& window, int itemId) {
    window.image("images/icon/box_hero.png");
    const ItemSpec* kind = window.game().data.specs.itemInfo(itemId);
    if (kind == nullptr) {
        return;
    }
    if (isLegendary(itemId)) {
        window.image(classFrame(ItemClass::Orange));
    }
    addItemImage(window, kind->item_image);
    if (hasLevel(itemId)) {
        addCaptionStrip(window, fmt::format("Lv. {}", kind->item_level), kItemLevel);
    }
    window.text(kind->name, kItemName,
                {.size = 23, .bold = true, .maxWidth = kItemNameWidth, .outline = 2});
}

// The modal window of the exchange. It keeps a handle to the number of owned points, because that
// text outlives the trade and is rewritten after each reward.
class LegendBoxPopup : public Modal {
public:
    LegendBoxPopup(Game& game, Action onRewardSeen)
        : Modal(game, {.frame = "images/layer/popup_box_legend.png",
                       .closeButton = true,
                       .dim = 0.5F,
                       .name = "legend_box"}),
          onRewardSeen_(std::move(onRewardSeen)) {
        window().image("images/icon/image_box_legend.png", kBoxPicture);
        addDescription();
        addPoints(kPricePlate, words::kLegendPrice, kPrice);
        owned_ = addPoints(kOwnedPlate, words::kLegendOwned, game_.data.player->p_b_point);
        owned_->name = "fight_points";
        window().labelledButton({.text = words::kExchange}, kExchangeButton, [this] { exchange(); },
                                {.name = "exchange"});
        window().text(words::kLegendSwapText, kHelpLine,
                      {.size = 19, .fill = palette::kMuted, .maxWidth = kHelpWidth});
    }

private:
    // The first line is the heading.
    void addDescription() {
        TextOptions style{.size = 32,
                          .bold = true,
                          .align = Align::Left,
                          .fill = palette::kGoldGradient,
                          .maxWidth = kLineWidth};
        // The heading sits half a pitch higher than the grid of lines: it is at y -154, and the
        // lines below it at -106, -74 and so on.
        window().text(words::kLegendTextArr.front(), kFirstLine - Point{0, kLinePitch / 2}, style);
        style.size = 21;
        style.bold = false;
        style.fill = palette::kCream;
        for (std::size_t i = 1; i < words::kLegendTextArr.size(); ++i) {
            window().text(words::kLegendTextArr[i], kFirstLine + Point{0, kLinePitch * i}, style);
        }
    }

    // Returns the number's text, so that the caller can change it later. The price never changes,
    // so its handle is dropped.
    Handle<Text> addPoints(Point at, TextId caption, int points) {
        const Canvas plate = window().group(at);
        plate.text(caption, kPlateCaption, {.size = 18, .fill = palette::kMuted});
        plate.image("images/icon/box_friendship_point.png");
        plate.image("images/icon/box_fire.png", kPlateIcon);
        return plate.text(points, kPlateValue, {.size = 24, .bold = true});
    }

    // A full bag is reported before a lack of points, and in both cases no request is sent.
    void exchange() {
        if (game_.data.items.isBagFull()) {
            game_.popups.notice(words::kBagIsFull);
            return;
        }
        if (game_.data.player->p_b_point < kPrice) {
            game_.popups.notice(words::kTooFewFightPoints);
            return;
        }
        const auto granted = [this](const api::LegendBoxReply& reply) {
            // The prize is copied into the action, because reveal() runs later, when the reply may
            // be gone.
            open([this, prize = *reply.reward] { reveal(prize); });
        };
        const auto refused = [this](const std::string& msg) {
            open([this, msg] {
                // The block is lifted before the notice opens, so that the player can answer it.
                blocker_.remove();
                game_.popups.notice(msg);
            });
        };
        api::legendBox(game_, scope(), {granted, {.onRefused = refused}});
    }

    // What the box holds shows on the next frame.
    void open(Action show) {
        // Input stays blocked from here until the refusal is shown or the reward has landed.
        blocker_ = blockInput(game_);
        game_.sound.ePlay("Gacha_1");
        scope().after(0, std::move(show));
    }

    // Gold, ruby and honor are handed to the popup as a reward with an amount. An item is drawn
    // onto its window afterwards, with `index` as the item id. Any other type gets neither.
    void reveal(const api::LegendBoxReply::Prize& prize) {
        game_.sound.ePlay("Gacha_2");
        RewardPopupOptions options{.title = words::kLegendBoxReward,
                                   .okText = words::kOk,
                                   .dim = 0.1F,
                                   .back = Back::ClosesFirst,
                                   .onClose = scope().guard([this] { rewardSeen(); })};
        if (hasIcon(prize.type)) {
            options.rewards = {{prize.type, prize.amount}};
        }
        const auto view = openRewardPopup(game_, std::move(options));
        if (prize.type == RewardType::Item) {
            addItemCard(view->window(), prize.index);
        }
        // With `from` set, the values are where the movement starts: the popup falls from 500
        // above its place and bounces there.
        scope().tween(
            view, {.y = -kDropHeight, .time = kDropTime, .ease = Ease::OutBounce, .from = true});
        // Runs for the same 200 milliseconds as the fall, so the popup cannot be closed in
        // mid-air.
        scope().after(kDropTime, [this] { blocker_.remove(); });
    }

    void rewardSeen() {
        // The balance is read anew from the player's data, not worked out from the price. The text
        // is set before the caller's action runs.
        owned_->setText(std::to_string(game_.data.player->p_b_point));
        onRewardSeen_();
    }

    using Back = ModalOptions::Back;

    Action onRewardSeen_;
    Handle<Text> owned_;
    Handle<Group> blocker_;
};

}  // namespace

void showLegendBox(const Canvas& layer, Action onRewardSeen) {
    layer->add<LegendBoxPopup>(layer.game(), std::move(onRewardSeen));
}

}  // namespace brimhold::home
