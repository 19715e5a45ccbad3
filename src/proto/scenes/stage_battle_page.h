// The party of four against the first four monsters of a stage.
#pragma once

#include "proto/scenes/field_page.h"
#include "shell/routes/page_kind.h"

namespace brimhold::route {

struct NormalBattleRenew {
    static constexpr std::string_view kPage = "normalBattle_renew";
    static constexpr PageKind kKind = PageKind::Other;
    static constexpr Surroundings kSurroundings = inBattle(Bgm::Main, BackKeyReach::Pages);
    int chapter = 1;
};

}  // namespace brimhold::route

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
