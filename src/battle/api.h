// The requests that end a stage battle or a tower floor. Start requests are in common/flows.
#pragma once

#include "battle/rules/gains.h"
#include "shell/net/request.h"

namespace brimhold {
struct Game;
class Scope;
}  // namespace brimhold

namespace brimhold::battle {

struct WinReply {
    struct Setting {
        bool clear = false;  // The win has ended the chapter.
        Json open_chapter;
        Json myDungeon;
        int next_use_ap = 0;
        BRIMHOLD_FIELDS(clear, open_chapter, myDungeon, next_use_ap)
    };

    Gains gains;
    std::optional<Setting> setting;
    std::optional<Json> raidBoss;
    Json whole;  // For the store.

    void fields(Fields& f);
};

namespace api {

void getData(Game& game, Scope& scope, Handler<WinReply> handler);
void getDataFail(Game& game, Scope& scope);
void revival(Game& game, Scope& scope, Handler<> handler);
void topEnd(Game& game, Scope& scope, Handler<WinReply> handler);
// `then` runs however the server answers.
void topEndFail(Game& game, Scope& scope, const std::function<void()>& then);

// The conquest map, with all that the server knows of it.
void conquer(Game& game, Scope& scope, Handler<Json> handler);

}  // namespace api
}  // namespace brimhold::battle
