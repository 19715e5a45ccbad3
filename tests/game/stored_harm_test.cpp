// What a hostile login leaves in the stored game data must not lock the player out.
#include <algorithm>
#include <span>

#include "core/json.h"
#include "core/numbers.h"
#include "tests/game/way_on.h"
#include "tests/support/game_test.h"

namespace brimhold {
namespace {

// Spoils the reply to kLoadPath before login() stores it, then plays on to see that the game can
// still be used. The rewrite has to stand before login(), which makes that request.
constexpr const char* kLoadPath = "/game/main/varn_init_new";

using StoredHarm = GameTest;

TEST_F(StoredHarm, AVersionThatTheServerRefusesIsGivenUp) {
    server().rewrite(kLoadPath,
                     [](Json& reply) { reply.edit("ver").set("s_data_version", "seven"); });
    login();
    // Only a restart makes the client read back what it stored; ver=0 below shows that it did not
    // send "seven".
    driver().restartClient();
    findWayHome(driver());
    EXPECT_TRUE(server().lastRequest(kLoadPath).starts_with("ver=0&"));
}

TEST_F(StoredHarm, ATutorialStepOfAnyNumberCanBeSkipped) {
    server().rewrite(kLoadPath, [](Json& reply) {
        const Json names = Json::parse(reply["fieldSpecTutorial"].text()).value();
        // Rows hold bare values, so the place of t_num among the names gives the column to
        // overwrite.
        const auto column = std::ranges::find(names.items(), Json("t_num")) - names.items().begin();
        Json rows = Json::parse(reply["dataSpecTutorial"].text()).value();
        for (Json& row : std::span(rows.editItems()).first(2)) {
            row.editItems().at(column) = kIntLimit;
        }
        reply.set("dataSpecTutorial", rows.dump());
    });
    login();
    play("tap button_tutorial_skip\n tap button_ok\n wait 1000");
    EXPECT_FALSE(driver().showsNode("tutorial_page"));
}

}  // namespace
}  // namespace brimhold
