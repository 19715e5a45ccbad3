// The party of nine against one golem that cannot be stunned, silenced or confused. The heroes'
// skills are ordered through a bar of offers.
#pragma once

#include "proto/scenes/field_page.h"
#include "shell/routes/page_kind.h"

namespace brimhold::route {

struct GolemBattleRenew {
    static constexpr std::string_view kPage = "golemBattle_renew";
    static constexpr PageKind kKind = PageKind::Other;
    static constexpr Surroundings kSurroundings = inBattle(Bgm::Main, BackKeyReach::Pages);
};

}  // namespace brimhold::route

namespace brimhold::proto {

class OfferBar;

class GolemBattlePage : public FieldPage {
public:
    using FieldPage::FieldPage;

private:
    Backgrounds backgrounds(const StartRecord& record) const override;
    void setUpSides(Field& field, const StartRecord& record, const Canvas& hud) override;
    void afterStep(Step step, const Speed& speed) override;

    Handle<OfferBar> offers_;
};

}  // namespace brimhold::proto
