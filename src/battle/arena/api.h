// The requests that follow an arena battle.
#pragma once

#include "shell/net/request.h"

namespace brimhold {
struct Game;
class Scope;
}  // namespace brimhold

namespace brimhold::battle {

struct ArenaEndReply {
    int rank = 0;
    std::int64_t gold = 0;
    std::int64_t f_point = 0;  // Honor.
    std::int64_t point = 0;    // The change of the season's score.
    std::optional<std::int64_t> totalScore;
    PersonalChanges personal;

    void fields(Fields& f);
};

namespace api {

void battleEnd(Game& game, Scope& scope, bool win, Handler<ArenaEndReply> handler);

}  // namespace api
}  // namespace brimhold::battle
