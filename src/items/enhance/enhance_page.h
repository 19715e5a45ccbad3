// The workbench that raises gear grade by grade, for gold and perhaps a lucky stone.
#pragma once

#include "common/flows/offer_shop.h"
#include "items/enhance/enhance_run.h"
#include "items/enhance/rules.h"
#include "items/workbench/api.h"
#include "items/workbench/gear_bench.h"

namespace brimhold::items {

class EnhancePage : public GearBench {
public:
    EnhancePage(Game& game, const route::ItemUpgrade& route);

    void create() override;

private:
    void choose(const Item& item) override;
    void clearChoice() override;
    void showList() override;
    void work(const Item& item) override;
    void close() override;

    void addLuckyStone(const Canvas& bench);
    void toggleLuckyStone();
    int luckyStones() const;
    void addOutlook(const StatPreview& preview);
    void offerShopAndReturn(ShopTab tab, const Words& question);
    void playUpgradeRun(const Item& before, const EnhanceReply& reply);
    void finishUpgrade(const Item& after);

    Handle<EnhanceRun> run_;
    Handle<Text> stoneCount_;
    Canvas stoneMark_;  // Shows while the next attempt is to use a stone.
    Handle<Group> blocker_;
    int price_ = 0;  // Of the next attempt on the chosen item.
};

}  // namespace brimhold::items
