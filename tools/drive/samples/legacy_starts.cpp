// The dormant screens that need a party, or come before a login.
#include "common/heroes/hero_rules.h"
#include "legacy/screens/clinic/clinic_page.h"
#include "legacy/screens/trials/bridge_board_page.h"
#include "legacy/screens/trials/stage_trial_page.h"
#include "shell/lifecycle/lifecycle.h"
#include "shell/navigation/navigation.h"
#include "shell/navigation/page_table.h"
#include "tools/drive/samples/sample_party.h"
#include "tools/drive/samples/sample_starts.h"

namespace brimhold::drive {

void addLegacyStarts(SampleStarts& starts) {
    starts[route::TestPage::kPage] = [](Game& game) {
        // The page gets its chapter and stage as parameters, but the party comes from the player's
        // data and so is filled beforehand.
        ensureSampleParty(game);
        game.navigation.movePage(route::TestPage{.chapter = 2, .stage = 3}, fade(200));
    };
    starts[route::Clinic::kPage] = [](Game& game) {
        ensureSampleParty(game);
        // The flags are refreshed after the party is filled and before the page opens, so that
        // they are worked out from the data the page will find.
        refreshBattleFlags(game.data);
        game.navigation.openOverlay(route::Clinic{}, slideUp(200));
    };
    starts[route::ZellTest::kPage] = [](Game& game) {
        // Leaves the running game, as the pages before a login do, instead of moving within it.
        game.lifecycle.leaveFor(game.pageTable.sample(std::string(route::ZellTest::kPage)));
    };
}

}  // namespace brimhold::drive
