/*
 * Sends the requests of the home screen and writes their replies into the player's data. Each
 * request pairs a `store` function, which updates that data, with a handler for the caller's
 * screen. The two attendance claims share Claim and differ in where the days come from: the first
 * takes them from the reply, the second from the stored month, which a reply may renew.
 */
#include "home/api.h"

#include <map>

#include "data/player_data.h"
#include "shell/game.h"
#include "shell/net/net.h"

namespace brimhold::home::api {
namespace {

// The two calendars word a day differently.
struct Day {
    Reward gift;
    int e_month = 0;

    // Both wordings fill the same three members of the gift, so the code after this need not know
    // which calendar a day came from.
    void fields(Fields& f) {
        f("type", gift.type);
        f("num", gift.amount);
        f("item", gift.itemId);
        f.alias("e_reward_type_1", gift.type);
        f.alias("e_reward_amount_1", gift.amount);
        f.alias("e_reward_index_1", gift.itemId);
        f("e_month", e_month);
    }
};

struct Claim {
    // A list, whose places count from 0, or a record by the number of the day.
    std::map<int, Day> reward;
    int day = 0;
    std::optional<int> mailCount;
    std::string day_spec_ver;  // The version of a month's days.
    Json whole;                // For the store.

    void fields(Fields& f) {
        BRIMHOLD_EACH_FIELD(f, reward, day, mailCount, day_spec_ver)
        whole = f.whole();
    }

    // A calendar ends before the first day that is missing.
    Calendar calendar() const {
        Calendar calendar{.today = day};
        // Starts at 0 for a list and at 1 for a record. Keys 1, 2, 3 and 5 give three days: the
        // search stops at the missing 4, and 5 is dropped.
        for (int key = reward.contains(0) ? 0 : 1; reward.contains(key); ++key) {
            calendar.days.push_back(reward.at(key).gift);
        }
        // The month is read from the first entry alone. Without entries it keeps its default.
        if (!reward.empty()) {
            calendar.month = reward.begin()->second.e_month;
        }
        return calendar;
    }
};

void noteClaimed(Game& game, std::optional<int> mailCount) {
    game.data.player.personalSet([mailCount](Personal& personal) {
        personal.chkDaily = false;
        // A reply without a count leaves the known one as it is.
        personal.mailCount = mailCount.value_or(personal.mailCount);
    });
}

}  // namespace

void attendance(Game& game, Scope& scope, std::function<void(const Calendar&)> show) {
    game.net.send<Claim>(
        scope,
        {.url = "/game/event/attendance",
         .brings = {&Claim::day, &Claim::reward},
         .store = [&game](const Claim& reply) { noteClaimed(game, reply.mailCount); }},
        [show = std::move(show)](const Claim& reply) { show(reply.calendar()); });
}

void attendance2(Game& game, Scope& scope, std::function<void(const Calendar&)> show) {
    Form form;
    // The version tells the server which month is stored here. With nothing stored, or a month
    // without a version, the form stays empty.
    if (const auto stored = game.data.progress.getDailyEvent<Claim>();
        stored && !stored->day_spec_ver.empty()) {
        form.add("n_date", stored->day_spec_ver);
    }
    const auto store = [&game](const Claim& reply) {
        // A reply without days must not overwrite the stored month, which is then the only source
        // of them.
        if (!reply.reward.empty()) {
            game.data.progress.setDailyEvent(reply.whole);
        }
        noteClaimed(game, reply.mailCount);
    };
    const auto showStored = [&game, show = std::move(show)](const Claim& reply) {
        // Reads back what `store` has just written, so it depends on `store` running first. The
        // stored day dates from the reply that brought the month, hence today's is put in its
        // place.
        Claim month = game.data.progress.getDailyEvent<Claim>().value_or(Claim{});
        month.day = reply.day;
        show(month.calendar());
    };
    game.net.send<Claim>(
        scope,
        {.url = "/game/event/attendance2", .data = form, .brings = &Claim::day, .store = store},
        showStored);
}

void legendBox(Game& game, Scope& scope, Handler<LegendBoxReply> handler) {
    const auto store = [&game](const LegendBoxReply& reply) {
        game.data.player.personalSet(reply.personal);
        game.data.items.setItem(reply.item);
    };
    game.net.send<LegendBoxReply>(
        scope,
        {.url = "/game/arena/legend_box_new", .brings = &LegendBoxReply::reward, .store = store},
        std::move(handler));
}

void reviewReward(Game& game, Scope& scope, Handler<ReviewReply> handler) {
    const auto store = [&game](const ReviewReply& reply) {
        game.data.player.personalSet(reply.personal);
    };
    game.net.send<ReviewReply>(
        scope, {.url = "/game/item/reviewReward", .brings = &ReviewReply::personal, .store = store},
        std::move(handler));
}

}  // namespace brimhold::home::api
