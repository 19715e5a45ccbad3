// A fixture whose player has just joined the war, and lays siege to the neighbours of the home.
#pragma once

#include <gmock/gmock.h>

#include "shell/chat/chat.h"
#include "shell/routes/conquest.h"
#include "standin/game/war/war.h"
#include "tests/battle/battle_test.h"

namespace brimhold::conquest {

inline constexpr const char* kSiegeStart = "/game/conquer/battle_start";
inline constexpr const char* kSiegeEnd = "/game/conquer/battle_end";

// By their steps from the main castle, as in ConquerNeighbour.tsv.
namespace neighbour {
// These are offsets, not map coordinates; castleAt adds them to the spot of the player's first
// castle.
inline constexpr standin::Spot kEmpty{2, 0};
inline constexpr standin::Spot kBareWall{-2, 1};
inline constexpr standin::Spot kHeroes{0, 2};
inline constexpr standin::Spot kHeroesBehindWall{1, -2};
inline constexpr standin::Spot kMonsters{-2, -1};
}  // namespace neighbour

class SiegeTest : public battle::BattleTest {
protected:
    // The login comes first because the account is edited after it. Waiting for the chat matters
    // to noticesHeard, which can only find notices that arrive once the chat has been entered.
    void SetUp() override {
        login();
        server().withAccount(standin::foundMainCastle);
        driver().waitUntil("the chat", [this] { return game().chat.entered(); });
    }

    // Looks the castle up on the server's side and returns it as it stands at the call. With home
    // at (10, 10), steps of {0, 2} give (10, 12). A castle that a siege has changed must be looked
    // up again.
    standin::Castle castleAt(standin::Spot steps) {
        standin::Castle castle;
        server().withAccount([&](standin::Context& c) {
            const standin::Spot home = standin::ownCastles(c).front()->spot();
            const standin::Spot spot{home.x + steps.x, home.y + steps.y};
            castle = standin::findCastle(c, standin::WarGrid(c.tables).indexOf(spot));
        });
        return castle;
    }

    // Builds the target from the castle's current index and wall level, so repeated sieges see the
    // wall as the last one left it. `rests` maps a hero to the server time, in seconds, at which
    // its rest ends. The extra wait outlasts the 200 ms fade before taps begin.
    void openFormation(standin::Spot steps, std::map<Id, std::int64_t> rests = {}) {
        const standin::Castle castle = castleAt(steps);
        const route::SiegeTarget target{.defence_castle_index = castle.ucc_idx,
                                        .defence_castle_wall_lv = castle.wall.level,
                                        .defence_castle_name = castleName,
                                        .lastBattlePos = std::array{16, 490}};
        game().navigation.openOverlay(route::GuildBattlePosition{std::move(rests), target},
                                      fade(200));
        driver().waitPage("guild_BattlePosition");
        driver().wait(500);
    }

    // Read when openFormation builds the target, so a change has to come before that call.
    std::string castleName = "Crowkeep";

    Id heroId(int place) { return data().heroes.all().at(place).unit_idx; }

    // Stores the first preset.
    void prepare(const SiegePreset& preset) { data().conquest.setGuildPosition({preset}); }

    // The notices to the castle's holder come back to the player, who can then be asked for them.
    void hearAsDefender(const std::function<void(Json&)>& edit = {}) {
        // The callback runs when the reply is made, after this method has returned, so it holds
        // its own copies of the player's index and of `edit`. `edit` runs last and can override
        // the index.
        server().rewrite(kSiegeStart, [edit, p_idx = player().p_idx](Json& reply) {
            reply.edit("monster").set("user_index", p_idx);
            if (edit) {
                edit(reply);
            }
        });
    }

    std::vector<int> noticesHeard() {
        // Gives notices time to arrive after the battle's reply.
        driver().wait(300);
        std::vector<int> notices;
        for (const ChatMessage& message : game().chat.chatStack()) {
            if (message.type == ChatType::Arena) {
                // The chat stack is not emptied here, so the result covers the whole session. A
                // notice without a number counts as 0.
                notices.push_back(message.etc.value_or(0));
            }
        }
        return notices;
    }
};

}  // namespace brimhold::conquest
