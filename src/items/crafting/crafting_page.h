// Crafting: the owned designs on the left, and what the selected one makes and takes on the right.
#pragma once

#include "common/widgets/tap_list.h"
#include "items/crafting/recipes.h"
#include "shell/page.h"
#include "shell/routes/items.h"

namespace brimhold::items {

class PiecePanel;

class CraftingPage : public Page {
public:
    CraftingPage(Game& game, const route::ItemCreate& route)
        : Page(game), startDesign_(route.design) {}

    void create() override;
    void enter() override;

private:
    // Counts their materials in `stock`.
    void showDesigns(const std::vector<Item>& stock);
    void addDesignTile(const Canvas& cell, int index);
    void select(int index);
    void refresh();

    void craft(const Recipe& recipe);
    void pickPiece(const Recipe& recipe);
    void piecePicked(const Recipe& recipe, Id pieceIdx);
    bool affordOrOfferGold(const Recipe& recipe);
    void send(const Recipe& recipe, std::optional<Id> pieceIdx);

    void close();

    // Set when the inventory opened the page, which then leads back there.
    std::optional<std::int64_t> startDesign_;
    std::vector<Recipe> recipes_;
    Canvas window_;
    Handle<TapList> list_;
    Handle<Text> noDesigns_;
    Handle<Image> selection_;
    Canvas panel_;
    Handle<PiecePanel> pieces_;
};

}  // namespace brimhold::items
