#include "home/api.h"

#include <map>

#include "data/player_data.h"
#include "shell/game.h"
#include "shell/net/net.h"

namespace brimhold::home::api {
namespace {

struct WeekDay {
    RewardType type = RewardType::None;
    std::int64_t num = 0;
    int item = 0;
    BRIMHOLD_FIELDS(type, num, item)

    Reward gift() const { return {type, num, item}; }
};

struct MonthDay {
    RewardType e_reward_type_1 = RewardType::None;
    std::int64_t e_reward_amount_1 = 0;
    int e_reward_index_1 = 0;
    int e_month = 0;
    BRIMHOLD_FIELDS(e_reward_type_1, e_reward_amount_1, e_reward_index_1, e_month)

    Reward gift() const { return {e_reward_type_1, e_reward_amount_1, e_reward_index_1}; }
};

template <class Day>
struct Claim {
    // A list, whose places count from 0, or a record by the number of the day.
    std::map<int, Day> reward;
    int day = 0;
    std::optional<int> mailCount;

    void fields(Fields& f){BRIMHOLD_EACH_FIELD(f, reward, day, mailCount)}

    // A calendar ends before the first day that is missing.
    Calendar calendar() const {
        Calendar calendar{.today = day};
        for (int key = reward.contains(0) ? 0 : 1; reward.contains(key); ++key) {
            calendar.days.push_back(reward.at(key).gift());
        }
        return calendar;
    }
};

void noteClaimed(Game& game, std::optional<int> mailCount) {
    game.data.player.personalSet([mailCount](Personal& personal) {
        personal.chkDaily = false;
        personal.mailCount = mailCount.value_or(personal.mailCount);
    });
}

struct MonthReply : Claim<MonthDay> {
    std::string day_spec_ver;  // The version of the days.
    Json whole;                // For the store.

    void fields(Fields& f) {
        Claim::fields(f);
        f("day_spec_ver", day_spec_ver);
        whole = f.whole();
    }
};

Calendar storedMonth(const Game& game, int today) {
    const auto month = game.data.progress.getDailyEvent<MonthReply>();
    if (!month || month->reward.empty()) {
        return {};
    }
    Calendar calendar = month->calendar();
    calendar.today = today;
    calendar.month = month->reward.begin()->second.e_month;
    return calendar;
}

}  // namespace

void attendance(Game& game, Scope& scope, std::function<void(const Calendar&)> show) {
    using Reply = Claim<WeekDay>;
    game.net.send<Reply>(
        scope,
        {.url = "/game/event/attendance",
         .store = [&game](const Reply& reply) { noteClaimed(game, reply.mailCount); }},
        [show = std::move(show)](const Reply& reply) { show(reply.calendar()); });
}

void attendance2(Game& game, Scope& scope, std::function<void(const Calendar&)> show) {
    Form form;
    if (const auto stored = game.data.progress.getDailyEvent<MonthReply>();
        stored && !stored->day_spec_ver.empty()) {
        form.add("n_date", stored->day_spec_ver);
    }
    const auto store = [&game](const MonthReply& reply) {
        if (!reply.reward.empty()) {
            game.data.progress.setDailyEvent(reply.whole);
        }
        noteClaimed(game, reply.mailCount);
    };
    game.net.send<MonthReply>(scope,
                              {.url = "/game/event/attendance2", .data = form, .store = store},
                              [&game, show = std::move(show)](const MonthReply& reply) {
                                  show(storedMonth(game, reply.day));
                              });
}

void legendBox(Game& game, Scope& scope, Handler<LegendBoxReply> handler) {
    const auto store = [&game](const LegendBoxReply& reply) {
        game.data.player.personalSet(reply.personal);
        game.data.items.setItem(reply.item);
    };
    game.net.send<LegendBoxReply>(scope, {.url = "/game/arena/legend_box_new", .store = store},
                                  std::move(handler));
}

void reviewReward(Game& game, Scope& scope, Handler<ReviewReply> handler) {
    const auto store = [&game](const ReviewReply& reply) {
        game.data.player.personalSet(reply.personal);
    };
    game.net.send<ReviewReply>(scope, {.url = "/game/item/reviewReward", .store = store},
                               std::move(handler));
}

}  // namespace brimhold::home::api
