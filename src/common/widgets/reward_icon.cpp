#include "common/widgets/reward_icon.h"

#include <fmt/core.h>

#include "common/items/item_tile.h"
#include "data/player_data.h"
#include "shell/game.h"
#include "shell/language/texts.h"
#include "texts/base.h"

namespace brimhold {
namespace {

constexpr float kSmallItemScale = 0.5F;
// Spirit has no small icon of its own.
constexpr float kSmallSpiritScale = 0.7F;

// For a table that promises an item without naming it.
constexpr std::string_view kAnyItemIcon = "images/icon/아이템.png";

struct RewardLook {
    RewardType type;
    std::array<std::string_view, 3> icons;  // In the order of RewardArt.
};

// The first also stands in for what has no row.
constexpr RewardLook kLooks[] = {
    {RewardType::Ruby, {"item_6_ruby", "icon_ruby02", "icon_giftbox_ruby"}},
    {RewardType::Gold, {"item_2_gold", "battle_i_box_take_gold", "gold_05"}},
    {RewardType::Ap, {"item_3_ap", "icon_ap2", "icon_ap"}},
    {RewardType::Bp, {"item_4_bp", "icon_bp2", "icon_attack"}},
    {RewardType::Honor, {"item_5_honor", "battle_i_honor", "icon_giftbox_honor"}},
    {RewardType::Friendship, {"icon_friendship_point", "friendship", "friendship"}},
    {RewardType::Spirit, {"icon_spirit", "icon_giftbox_spirit", "icon_giftbox_spirit"}},
};

const RewardLook& lookOf(RewardType type) {
    const auto* look = std::ranges::find(kLooks, type, &RewardLook::type);
    return look == std::end(kLooks) ? kLooks[0] : *look;
}

const ItemSpec* itemOf(const Game& game, const Reward& reward) {
    return reward.type == RewardType::Item ? game.data.specs.itemInfo(reward.itemId) : nullptr;
}

}  // namespace

Handle<Image> addRewardIcon(const Canvas& parent, const Reward& reward, Point at, RewardArt art,
                            float scale) {
    const bool small = art == RewardArt::Small;
    if (const ItemSpec* item = itemOf(parent.game(), reward)) {
        return addItemImage(parent, item->item_image, at, small ? scale * kSmallItemScale : scale);
    }
    if (reward.type == RewardType::Item && reward.itemId == 0 && art != RewardArt::Calendar) {
        return parent.image(kAnyItemIcon, at, {.scale = scale});
    }
    if (small && reward.type == RewardType::Spirit) {
        scale *= kSmallSpiritScale;
    }
    const std::string_view icon = lookOf(reward.type).icons[codeOf(art)];
    return parent.image(fmt::format("images/icon/{}.png", icon), at, {.scale = scale});
}

std::string rewardLabel(const Game& game, const Reward& reward) {
    if (const ItemSpec* item = itemOf(game, reward)) {
        return item->name;
    }
    return game.texts(text::base::kDailyEventItemList[codeOf(lookOf(reward.type).type) - 1]);
}

}  // namespace brimhold
