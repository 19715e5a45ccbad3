// The party of nine against one golem that cannot be stunned, silenced or confused. The heroes'
// skills are ordered through a bar of offers.
#pragma once

#include "proto/scenes/field_page.h"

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
