/*
 * Builds the scrolling lists of people and the rows in them. `FriendRows` works out the row width
 * once and hands it to each `FriendRow`, which places its picture and texts from it. Callers empty
 * the list with `reset`, add rows, then hang buttons on the row they got back. Buttons made here
 * go through `arm`, which gives them their name, their bounce and a tap that the list can tell
 * from a scroll.
 */
#include "social/friends/friend_rows.h"

#include <fmt/core.h>

#include "common/widgets/press.h"
#include "engine/engine.h"
#include "shell/bridge/bridge.h"
#include "shell/language/texts.h"
#include "shell/navigation/navigation.h"
#include "shell/net/remote_images.h"
#include "shell/routes/formation.h"
#include "texts/friends.h"

namespace brimhold::social {
namespace {

// Rows are 64 high at a pitch of 68, which leaves a gap of 4.
constexpr float kRowPitch = 68;
constexpr float kRowHeight = 64;
constexpr float kRowMargin = 16;
constexpr float kListPadding = 6;
constexpr float kWideRow = 600;
constexpr Size kTapTolerance{80, 10};

constexpr Size kAvatarSize{56, 56};
constexpr float kAvatarFromLeft = 35;
constexpr float kNameFromLeft = 74;
constexpr float kNameLift = 11;
constexpr float kSecondLineY = 15;
constexpr Point kBadgeOnAvatar{-19, -19};
constexpr Color kGreyedOut{0.45, 0.45, 0.45};

constexpr float kPressedScale = 1.2F;
constexpr Millis kSlideTime = 300;

}  // namespace

FriendRow::FriendRow(const Canvas& cell, float width, const RowLook& look)
    : Canvas(cell), width_(width) {
    image(width > kWideRow ? "images/layer/row_friend_wide.png" : "images/layer/row_friend.png", {},
          {.size = Size{width, kRowHeight}});
    // The row's origin is its middle, so distances from the left edge have half the width taken
    // off: in a row 600 wide the picture stands at 35 - 300 = -265 and the name starts at -226.
    const Point avatarAt{kAvatarFromLeft - width / 2, 0};
    image("images/icon/icon_nt_c2.png", avatarAt, {.size = kAvatarSize});
    avatar = group(avatarAt, "avatar");
    const float nameX = kNameFromLeft - width / 2;
    name_ = text(look.name, {nameX, 0},
                 {.size = 22,
                  .bold = true,
                  .align = Align::Left,
                  .fill = palette::kCream,
                  .maxWidth = look.nameWidth,
                  .systemFont = true});
    secondLine_ = text({}, {nameX, kSecondLineY},
                       {.size = 15,
                        .align = Align::Left,
                        .fill = palette::kSky,
                        .maxWidth = look.nameWidth,
                        .systemFont = true});
}

void FriendRow::setSecondLine(const std::string& text) const {
    secondLine_->setText(text);
    // Alone, the name sits in the middle; with a second line it moves up by 11 to make room, and
    // an empty text brings it back.
    name_->y = text.empty() ? 0 : -kNameLift;
}

void FriendRow::addBadge(std::string_view path) const {
    image(path, avatar->position() + kBadgeOnAvatar);
}

void FriendRow::greyOut() const {
    get()->tint = kGreyedOut;
}

FriendRows::FriendRows(Game& game, Box area, std::string name, TextId emptyNote)
    : TapList(game, {.area = area,
                     .pitch = {0, kRowPitch},
                     .padding = kListPadding,
                     .tolerance = kTapTolerance,
                     .scrollBar = true,
                     .name = std::move(name)}),
      rowWidth_(area.width() - 2 * kRowMargin) {
    emptyNote_ = canvas().text(emptyNote, area.center(),
                               {.size = 20,
                                .fill = palette::kMuted,
                                .width = rowWidth_,
                                .fixedAlign = true,
                                .name = "empty_note"});
    // Hidden until `reset` shows it, so a list that is still waiting for its people does not claim
    // to have none.
    emptyNote_->visible = false;
}

FriendRow FriendRows::addRow(const RowLook& look) {
    emptyNote_->visible = false;
    // The count is taken before the new cell exists, hence the 1: the first row becomes "row_1".
    FriendRow row(addCell(fmt::format("row_{}", cellCount() + 1)), rowWidth_, look);
    if (!look.picture.empty()) {
        game_.remoteImages.add(scope(), row.avatar, look.picture, {}, kAvatarSize);
        game_.remoteImages.start();
    }
    return row;
}

void FriendRows::reset() {
    clear();
    scrollTo(0);
    emptyNote_->visible = true;
}

Handle<Node> FriendRows::arm(const Handle<Node>& button, std::string name, Action action) {
    button->name = std::move(name);
    bounceOnPress(game_, scope(), button, kPressedScale);
    onTap(button, [this, action = std::move(action)] {
        // An open text field is closed before the action runs, so the action may open an editor of
        // its own without losing it.
        game_.engine.input.setEditor(nullptr);
        action();
    });
    return button;
}

Handle<Node> FriendRows::addIconButton(const FriendRow& row, std::string_view path, float fromRight,
                                       std::string name, Action action) {
    return arm(row.image(path, row.fromRight(fromRight)), std::move(name), std::move(action));
}

Handle<Node> FriendRows::addViewButton(const FriendRow& row, float fromRight,
                                       std::optional<Id> p_idx, const std::string& user_id,
                                       const std::string& name) {
    // Copied into the button's action, which may run long after the arguments are gone.
    const route::ArenaInventory heroes{
        .idx = p_idx, .user_id = user_id, .name = name, .bfriends = true};
    return addIconButton(row, "images/button/friend_b_view.png", fromRight, "view", [this, heroes] {
        game_.navigation.openOverlay(heroes, slideUp(kSlideTime));
    });
}

std::string shownName(const Game& game, const GameFriend& player) {
    return (player.p_del ? game.texts(text::friends::kWithdrawn) : "") + player.p_username;
}

const PlatformFriend* appFriendRecord(const Game& game, const GameFriend& player) {
    // Null without a bridge, whatever the session holds, so callers have to test the result.
    return game.bridge.present() ? game.session.ruvozInfo.findAppFriend(player.p_user_id) : nullptr;
}

}  // namespace brimhold::social
