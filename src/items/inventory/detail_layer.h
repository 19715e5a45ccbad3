// The open item details of the inventory, with the buttons of what can be done with each item.
// Equipment from the bag stands beside the piece that the hero wears in its place.
#pragma once

#include "data/player/heroes.h"
#include "items/inventory/item_actions.h"
#include "shell/toolkit/widget.h"

namespace brimhold::items {

class DetailLayer : public Widget {
public:
    DetailLayer(Game& game, ItemActions& actions) : Widget(game), actions_(actions) {}

    // Replaces what is open. `hero` may be null.
    void open(const Item& item, const Hero* hero);
    void close() { windows_.remove(); }

private:
    struct Choice {
        const char* name;
        TextId text;
        Action action;
        const char* face = "button_127x43_green";
    };

    void addCard(const Item& item, const std::optional<Item>& comparison);
    void addSocketButtons(const Canvas& card, const Item& item);
    void addPopup(const Item& item);
    Choice mainChoice(const Item& item);
    void addMaterials(const Canvas& popup, const Item& design);
    // A button's action that hands the item to one of `actions_`.
    Action acting(void (ItemActions::*action)(const Item&), const Item& item);

    ItemActions& actions_;
    Canvas windows_;
};

}  // namespace brimhold::items
