// The requests of the home screen.
#pragma once

#include <optional>

#include "data/player/item.h"
#include "data/player/price.h"
#include "home/rules/calendar.h"
#include "shell/net/request.h"

namespace brimhold {
class Scope;
struct Game;
}  // namespace brimhold

namespace brimhold::home::api {

// Both claims note that today's reward is taken, and the new count of gifts.
void attendance(Game& game, Scope& scope, std::function<void(const Calendar&)> show);
// The server leaves the days out while the stored calendar is current. Should there be none after
// all, the calendar has no days.
void attendance2(Game& game, Scope& scope, std::function<void(const Calendar&)> show);

struct LegendBoxReply {
    struct Prize {
        RewardType type = RewardType::None;
        int index = 0;  // The item's id.
        std::int64_t amount = 0;
        BRIMHOLD_FIELDS(type, index, amount)
    };

    std::optional<Prize> reward;
    PersonalChanges personal;
    std::vector<Item> item;
    BRIMHOLD_FIELDS(reward, personal, item)
};

void legendBox(Game& game, Scope& scope, Handler<LegendBoxReply> handler);

struct ReviewReply {
    std::string msg;  // Names the reward.
    PersonalChanges personal;
    BRIMHOLD_FIELDS(msg, personal)
};

void reviewReward(Game& game, Scope& scope, Handler<ReviewReply> handler);

}  // namespace brimhold::home::api
