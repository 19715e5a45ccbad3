/*
 * Builds a battle's result from back to front: the dimmed cover, an optional ground, the reward
 * board, the header and the caption. gameEnd() returns the frame, and callers then place their
 * buttons in it with addResultButton(), using the same coordinates. Pictures come from tables
 * indexed by enum codes: rewards and currencies count from 1 and are read at code - 1, while
 * verdicts count from 0. The board, and with it the damage figure, appears only when a list of
 * rewards is given.
 */
#include "battle/result/result_overlay.h"

#include <algorithm>

#include "common/items/item_tile.h"
#include "core/text/text.h"
#include "data/player_data.h"
#include "engine/screen.h"
#include "shell/game.h"
#include "shell/language/texts.h"
#include "shell/sound/sound.h"
#include "shell/toolkit/palette.h"
#include "texts/lib_battle.h"

namespace brimhold::battle {
namespace {

constexpr Point kHeader{0, -180};
constexpr Point kCaption{0, -80};
constexpr Point kDamageLine{0, 90};
constexpr Size kDamageBoard{400, 210};
constexpr Size kBoardSize{640, 190};
constexpr float kWidestBoard = 940;
constexpr float kBoardMargin = 50;
constexpr Fill kGroundFill{palette::kPanel, palette::kInk};
constexpr float kGroundRadius = 14;
constexpr float kRewardPitch = 110;
// Equal to the y of kRewardBoard, because the cells hang from the frame and not from the board.
constexpr float kRewardY = 10;
constexpr float kIconY = -5;  // Above an amount.
constexpr float kIconScale = 0.8F;
constexpr float kAmountY = 40;
constexpr Fill kAmountFill{Color{0.89, 0.64, 0}, Color{0.98, 0.94, 0.03}};
constexpr Millis kStampTime = 100;
constexpr Point kPricePlate{0, 48};
constexpr Point kPriceIcon{-32, 0};
constexpr Point kPriceFigure{14, 0};
constexpr double kCertain = 100;  // Percent.

// By RewardType, from Gold. An item has a picture of its own.
constexpr std::array<std::string_view, 8> kRewardIcons{
    "battle_i_box_take_gold", "icon_ap2",   "icon_bp2", "", "icon_ruby02",
    "battle_i_honor",         "friendship", "spirit"};

// By Verdict.
constexpr std::array<std::string_view, 3> kHeaders{"images/layer/battle_l_winbg.png",
                                                   "images/layer/battle_l_losebg.png",
                                                   "images/layer/battle_l_result.png"};

// By Currency, from Gold. Nothing has the fourth number.
constexpr std::array<std::string_view, 5> kPriceIcons{
    "images/icon/box_gold.png", "images/icon/box_ap_ea.png", "images/icon/box_bp_ea.png", "",
    "images/icon/box_ruby_ea.png"};

void addItemReward(const Canvas& cell, const Reward& reward) {
    // An item without a spec leaves its cell empty, but the cell keeps its place in the row.
    const ItemSpec* kind = cell.game().data.specs.itemInfo(reward.itemId);
    if (kind == nullptr) {
        return;
    }
    cell.image("images/icon/box_take_item.png", {0, kRewardY});
    const bool isGear = kind->item_type == ItemType::Equipment;
    // Gear gets a class frame only when one class is certain. The position of the 100 gives the
    // class, counted from 1: chances of 0, 0, 100 give class 3. With no such entry the frame is
    // left out.
    const auto certain = std::ranges::find(kind->classChances, kCertain);
    if (isGear && certain != kind->classChances.end()) {
        const auto itemClass = static_cast<ItemClass>(certain - kind->classChances.begin() + 1);
        cell.image(classFrame(itemClass), {0, kRewardY});
    }
    // Gear fills the cell at full size and shows no amount. Other items are drawn at 0.8 and sit
    // 15 higher, which leaves room for the amount below.
    addItemImage(cell, kind->item_image, {0, isGear ? kRewardY : kIconY}, isGear ? 1 : kIconScale);
    if (!isGear) {
        addRewardAmount(cell, reward.amount, {0, kAmountY});
    }
}

void addReward(const Canvas& cell, const Reward& reward) {
    // A code outside the table draws nothing, so an unknown kind of reward shows as a gap and
    // never reads past the array.
    const int code = codeOf(reward.type);
    if (reward.type == RewardType::Item) {
        addItemReward(cell, reward);
    } else if (code >= 1 && code <= std::ssize(kRewardIcons)) {
        cell.image("images/icon/box_take_item.png", {0, kRewardY});
        cell.image("images/icon/" + std::string(kRewardIcons[code - 1]) + ".png", {0, kIconY},
                   {.scale = kIconScale});
        addRewardAmount(cell, reward.amount, {0, kAmountY});
    }
}

// Needs options.rewards to be set, which gameEnd() checks before the call.
void addBoard(const Canvas& frame, const ResultOptions& options) {
    if (options.dmg) {
        frame.image("images/layer/battle_l_arena_take.png", kRewardBoard, {.size = kDamageBoard});
        const TextId label = options.dmgLabel.value_or(text::lib_battle::kDmgRate);
        frame.text(frame.game().texts(label) + *options.dmg, kDamageLine,
                   {.size = 24, .bold = true, .fill = palette::kYellow});
    } else {
        const auto cells = static_cast<float>(options.rewards->size() + options.cells);
        // Five cells need 600 and get the minimum of 640, seven get 820, and nine would need 1040
        // but stop at 940.
        const float width =
            std::clamp(kRewardPitch * cells + kBoardMargin, kBoardSize.width, kWidestBoard);
        frame.image("images/layer/battle_l_bg_take.png", kRewardBoard,
                    {.size = Size{width, kBoardSize.height}});
    }
    // Centres the row: three rewards stand at -110, 0 and 110. The size becomes a float before 1
    // is taken off, so an empty list cannot wrap round as an unsigned number. Cells that the
    // caller adds widen the board but do not shift this row.
    float x = -kRewardPitch * (static_cast<float>(options.rewards->size()) - 1) / 2;
    for (const Reward& reward : *options.rewards) {
        addReward(frame.group({x, 0}, "reward"), reward);
        x += kRewardPitch;
    }
}

}  // namespace

Canvas gameEnd(const Canvas& parent, const ResultOptions& options) {
    Game& game = parent.game();
    Canvas frame = parent.group(game.screen.center(), "result");
    frame.dim(0.5F);
    // The battle's music stops first, then the result's piece plays once. A neutral verdict shares
    // the winner's music unless the options name another.
    game.sound.bgmStop();
    const Bgm usual = options.n_result == Verdict::Lose ? Bgm::Lose : Bgm::Win;
    game.sound.bgm(options.music.value_or(usual), Sound::kOnce);

    if (options.ground) {
        frame.rect(options.ground->center(), options.ground->size(), kGroundFill,
                   {.cornerRadius = kGroundRadius, .strokeWidth = 3});
    }
    if (options.rewards) {
        addBoard(frame, options);
    }
    // Drawn after the ground and the board, so that it lies over both.
    const auto header = frame.image(kHeaders[codeOf(options.n_result)], kHeader);
    if (options.stamped != nullptr) {
        // Enlarged before the tween starts, so the header shrinks from 1.5 to its normal size as
        // it lands.
        header->setScale(1.5F);
        options.stamped->tween(header, {.scale = 1, .time = kStampTime, .ease = Ease::InBack});
    }
    if (options.n_result == Verdict::Win && options.rewards) {
        frame.image("images/icon/battle_i_text_take.png", kCaption);
    }
    return frame;
}

// The width limit of 88 stays below the pitch of 110 between cells, so long amounts of
// neighbouring rewards do not run into each other.
Handle<Text> addRewardAmount(const Canvas& parent, std::int64_t amount, Point at) {
    return parent.text(
        numberFormat(static_cast<double>(amount)), at,
        {.size = 28, .bold = true, .fill = kAmountFill, .maxWidth = 88, .outline = 2});
}

Canvas addPricePlate(const Canvas& parent, const Price& price, Point at) {
    Canvas plate = parent.group(at, "price");
    plate.image("images/icon/box_ap_02.png");
    // The index is not checked here, so the currency's code must lie between 1 and 5.
    plate.image(kPriceIcons[codeOf(price.currency) - 1], kPriceIcon);
    plate.text(price.amount, kPriceFigure, {.size = 24, .bold = true, .maxWidth = 62});
    return plate;
}

Canvas addResultButton(const Canvas& frame, Scope& scope, const ResultButton& button,
                       Action action) {
    Canvas group = frame.group(button.at);
    // The inner button gets an empty action. The real one goes on the whole group further down, so
    // the price plate belongs to the button as well.
    group.labelledButton(
        {.face = "button_battle_result_" + button.colour, .text = button.label, .size = 28}, {});
    if (button.price) {
        addPricePlate(group, *button.price, kPricePlate);
    }
    frame.button(group, std::move(action), {.name = button.name});
    if (button.popTime > 0) {
        // The small scale is set only when there is a tween to undo it.
        group->setScale(0.1F);
        scope.tween(group, {.scale = 1, .time = button.popTime, .ease = Ease::OutElastic});
    }
    return group;
}

}  // namespace brimhold::battle
