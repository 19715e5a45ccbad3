// The question before several items are sold at once.
#pragma once

#include "items/workbench/stock.h"
#include "shell/toolkit/canvas.h"

namespace brimhold::items {

struct BulkSaleQuestion {
    std::vector<Item> goods;
    std::vector<SaleWarning> warnings;  // It shows the one that the goods call for.
    Words total;
    // Without these the popup has the standard OK and Cancel.
    Words sell;
    Words cancel;
    // One of them runs when the popup has closed. The back key cancels.
    Action onSell;
    Action onCancel;
};

void askBulkSale(const Canvas& parent, const BulkSaleQuestion& question);

}  // namespace brimhold::items
