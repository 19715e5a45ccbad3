// The workbench that breaks rare gear into materials.
#pragma once

#include "items/workbench/api.h"
#include "items/workbench/gear_bench.h"

namespace brimhold::items {

// Adds to the bench what is done with an item: the question, the request and the show of its
// yield.
class DismantlePage : public GearBench {
public:
    DismantlePage(Game& game, const route::ItemDismantle& route);

    void create() override;

private:
    void work(const Item& item) override;

    // Starts the show, which calls the two below in turn.
    void crumble(const std::vector<DismantleReply::Drop>& drops);
    void showDrops(const std::vector<DismantleReply::Drop>& drops);
    void addDrop(const DismantleReply::Drop& drop, int place);

    Canvas sparkles_;
    Canvas drops_;
};

}  // namespace brimhold::items
