// The workbench that raises a jewel by spending three others of its level, and sells jewels.
#pragma once

#include "items/jewels/jewel_altar.h"
#include "items/workbench/api.h"
#include "items/workbench/bench_page.h"
#include "items/workbench/stock_panel.h"
#include "shell/routes/items.h"

namespace brimhold::items {

// choice_ holds the state and redraw() carries it to the parts on screen, so a method that changes
// choice_ has to end in redraw(), directly or through listAll().
class JewelPage : public BenchPage {
public:
    JewelPage(Game& game, const route::JewelUpgrade& route) : BenchPage(game), route_(route) {}

    void create() override;

private:
    void close() override;

    void addStock(const Canvas& bench);
    void listAll();
    void redraw();
    void tapped(const Item& stack);
    void openDetail(const Item& stack);

    void chooseTarget(const Item& jewel);
    void cancelTarget();
    void enhance();
    void merge(const JewelReply& reply);

    void sellSome(const Item& stack);
    void sellWhole(const std::vector<Item>& stacks);
    void sold();

    // Its jewel may be unset. It also decides where close() leads.
    route::JewelUpgrade route_;
    JewelChoice choice_;
    // Empty until create() fills it, like the stock and the button below.
    Handle<JewelAltar> altar_;
    Handle<StockPanel> stock_;
    WorkButton workButton_;
};

}  // namespace brimhold::items
