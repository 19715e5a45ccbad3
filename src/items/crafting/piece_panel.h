// Lets the player pick the piece of equipment that a design uses up: a list, and the card of the
// piece beside it.
#pragma once

#include "common/widgets/tap_list.h"
#include "data/player/item.h"
#include "shell/popups/modal.h"

namespace brimhold::items {

class PiecePanel : public Modal {
public:
    // Lists every owned piece of the kind `id`. Picking one leaves the panel open.
    PiecePanel(Game& game, int id, std::function<void(const Item&)> onPick);

private:
    void addRow(const Canvas& row, int index);
    void showCard(int index);

    std::function<void(const Item&)> onPick_;
    std::vector<Item> pieces_;
    Handle<TapList> list_;
    Handle<Image> mark_;
    Canvas card_;
};

}  // namespace brimhold::items
