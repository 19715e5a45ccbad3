/*
 * Ties the dormant pages to their routes in the page table.
 */
#include "legacy/pages.h"

#include "legacy/effects/effect_test_page.h"
#include "legacy/screens/clinic/clinic_page.h"
#include "legacy/screens/hero_pick_page.h"
#include "legacy/screens/mock_battle_page.h"
#include "legacy/screens/pet_ability_page.h"
#include "legacy/screens/trials/avatar_page.h"
#include "legacy/screens/trials/bridge_board_page.h"
#include "legacy/screens/trials/stage_trial_page.h"
#include "shell/navigation/page_table.h"

namespace brimhold::legacy {

// A route does not always share its page's name: BridgeBoardPage answers to ZellTest, HeroPickPage
// to ChooseCharacter and MockBattlePage to TutoBattleScene. Whoever opens one of these pages must
// go by the route.
void registerPages(PageTable& table) {
    table.add<StageTrialPage>(route::TestPage{});
    table.add<AvatarPage>(route::Avatar{});
    table.add<BridgeBoardPage>(route::ZellTest{});
    table.add<HeroPickPage>(route::ChooseCharacter{});
    table.add<ClinicPage>(route::Clinic{});
    table.add<PetAbilityPage>(route::PetAbilityUpgrade{});
    table.add<EffectTestPage>(route::EffectTest{});
    table.add<MockBattlePage>(route::TutoBattleScene{});
}

}  // namespace brimhold::legacy
