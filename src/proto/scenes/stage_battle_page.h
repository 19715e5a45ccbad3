// The party of four against the first four monsters of a stage.
#pragma once

#include "proto/routes.h"
#include "proto/scenes/field_page.h"

namespace brimhold::proto {

class StageBattlePage : public FieldPage {
public:
    StageBattlePage(Game& game, route::NormalBattleRenew route) : FieldPage(game), route_(route) {}

private:
    Backgrounds backgrounds(const StartRecord& record) const override;
    void setUpSides(Field& field, const StartRecord& record, const Canvas& hud) override;

    route::NormalBattleRenew route_;
};

}  // namespace brimhold::proto
