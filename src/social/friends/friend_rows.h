// The lists of people on the friends pages: rows with a picture, a name and buttons.
#pragma once

#include "common/widgets/tap_list.h"
#include "core/numbers.h"
#include "shell/language/text_id.h"
#include "shell/net/session.h"

namespace brimhold::social {

struct RowLook {
    std::string name;
    std::string picture;  // Its address; empty for none.
    float nameWidth = 190;
};

// A handle to one row. Its origin is its middle.
class FriendRow : public Canvas {
public:
    FriendRow(const Canvas& cell, float width, const RowLook& look);

    // A place that far from the right edge.
    Point fromRight(float distance) const { return {width_ / 2 - distance, 0}; }
    // A smaller line under the name. An empty text takes it away.
    void setSecondLine(const std::string& text) const;
    // A small sign on the picture's top left corner.
    void addBadge(std::string_view path) const;
    void greyOut() const;

    Canvas avatar;

private:
    float width_;
    Handle<Text> name_;
    Handle<Text> secondLine_;
};

class FriendRows : public TapList {
public:
    // `emptyNote` stands in a list that has nobody to show.
    FriendRows(Game& game, Box area, std::string name, TextId emptyNote);

    // Rows are named "row_1", "row_2" and so on. The picture appears when it has been fetched.
    FriendRow addRow(const RowLook& look);
    // Removes the rows and goes back to the top. Until a row is added, the note shows.
    void reset();

    // A button of a row: it bounces when pressed, and acts unless the press turns into a scroll.
    Handle<Node> arm(const Handle<Node>& button, std::string name, Action action);
    Handle<Node> addIconButton(const FriendRow& row, std::string_view path, float fromRight,
                               std::string name, Action action);
    // Opens that player's heroes. Without `p_idx`, `user_id` names the player.
    Handle<Node> addViewButton(const FriendRow& row, float fromRight, std::optional<Id> p_idx,
                               const std::string& user_id, const std::string& name);

private:
    float rowWidth_;
    Handle<Text> emptyNote_;
};

// The nickname, marked when the account was withdrawn.
std::string shownName(const Game& game, const GameFriend& player);
// The player's record on the platform, as far as there is a bridge to vouch for it.
const PlatformFriend* appFriendRecord(const Game& game, const GameFriend& player);

}  // namespace brimhold::social
