// What the home screen hands out and announces: attendance, the legend box, the review reward,
// the notices and the banner.
#include <fmt/format.h>

#include <ctime>

#include "core/seconds.h"
#include "standin/area.h"
#include "standin/game/collection.h"
#include "standin/game/guide.h"

namespace brimhold::standin {
namespace {

constexpr Goods kLegendBoxPrice{RewardType::Spirit, 200};
constexpr Goods kReviewGift{RewardType::Ruby, 50};

// Puts a veteran in the middle of things: in a calendar of seven days, 11 claims make the next
// gift that of day 5, as 11 % 7 + 1 = 5.
constexpr int kVeteranClaims = 11;

struct Events {
    static constexpr auto kName = "events";
    int claims = 0;  // Days of attendance so far. The calendars start over when they are through.
    // This and `greetedOn` hold a day as `c.today()` numbers it, so nothing has to be reset when a
    // new day begins.
    int claimedOn = 0;
    int greetedOn = 0;
    bool reviewed = false;
    BRIMHOLD_FIELDS(claims, claimedOn, greetedOn, reviewed)
};

// A beginner is left in peace until the guide is through.
bool isSettledIn(const Context& c) {
    return !isGuided(c.account);
}

Goods giftOf(const Row& day) {
    return {static_cast<RewardType>(day.integer("type")), day.integer("amount"),
            day.integer("item")};
}

// Mails the next gift of the calendar.
Json claim(Context& c, const Table& calendar) {
    Events& events = c.state<Events>();
    // The exchange marks today as claimed and hands back the day of the last claim. Both calendars
    // come through here and share `claimedOn`, so a claim in one of them uses up the day for the
    // other too.
    if (std::exchange(events.claimedOn, c.today()) == c.today()) {
        c.refuse("event.claimed");
    }
    // Turns the running count into a day that starts at 1. In a calendar of seven days, 6 earlier
    // claims give day 7, and 7 give day 1 again. The calendar must have at least one row, and its
    // keys must run from 1 without gaps.
    const int day = events.claims++ % static_cast<int>(calendar.size()) + 1;
    sendMail(c, {.subject = "event.attendance",
                 .argument = std::to_string(day),
                 .gift = giftOf(calendar.at(day))});
    return Json::object({{"day", day}, {"mailCount", c.account.mail.size()}});
}

// The whole calendar goes into `reward`, under each day's number as text, while the gift itself
// has already gone out by mail in `claim`.
Json claimOfWeek(Context& c) {
    const Table& calendar = c.tables["AttendanceWeek"];
    Json reply = claim(c, calendar);
    for (const Row& day : calendar) {
        const Goods gift = giftOf(day);
        reply.edit("reward").set(
            std::to_string(day.integer("day")),
            Json::object(
                {{"type", codeOf(gift.type)}, {"num", gift.amount}, {"item", gift.itemId}}));
    }
    return reply;
}

// The calendar names its month, so its version changes with the month.
Json claimOfMonth(Context& c) {
    const Table& calendar = c.tables["AttendanceMonth"];
    Json reply = claim(c, calendar);
    const std::time_t today = c.clock.date;
    std::tm date{};
    localtime_r(&today, &date);
    const int month = date.tm_mon + 1;
    // Year and two digits of month: March 2024 has `tm_year` 124 and `tm_mon` 2, which gives
    // "202403".
    const std::string version = fmt::format("{}{:02}", 1900 + date.tm_year, month);
    // A client that already holds this month's calendar gets the short reply, without rewards or
    // version.
    if (c.form.text("n_date", "") == version) {
        return reply;
    }
    for (const Row& day : calendar) {
        const Goods gift = giftOf(day);
        reply.edit("reward").push(Json::object({{"e_reward_type_1", codeOf(gift.type)},
                                                {"e_reward_amount_1", gift.amount},
                                                {"e_reward_index_1", gift.itemId},
                                                {"e_month", month}}));
    }
    return reply.set("day_spec_ver", version);
}

// `first` is read in two ways. If it is the design of a gear set, the prize is drawn from that
// set. Otherwise `first` and `last` bound a range of item ids, and one of them is drawn. A `first`
// of 0 skips the search for a set.
Goods drawLegendPrize(Context& c) {
    const Row& prize = pickByWeight(c.random, c.tables["LegendBox"], "weight");
    const int first = prize.integer("first");
    const Row* set = first == 0 ? nullptr : c.tables["GearSet"].find({{"design", first}});
    return {static_cast<RewardType>(prize.integer("type")), prize.integer("amount"),
            set ? drawDesign(c, *set) : c.random.between(first, prize.integer("last"))};
}

Json openLegendBox(Context& c) {
    // Room in the bag is checked before the price is paid, so that a full bag costs no spirit.
    requireBagPlaces(c);
    pay(c, kLegendBoxPrice);
    const Goods prize = drawLegendPrize(c);
    grant(c, prize);
    const Json reward = Json::object(
        {{"type", codeOf(prize.type)}, {"index", prize.itemId}, {"amount", prize.amount}});
    // `changedItems` and `personal` are read after the payment and the grant, so that the reply
    // shows the prize and the new balance.
    return Json::object({{"reward", reward}, {"item", changedItems(c)}, {"personal", personal(c)}});
}

Json rewardReview(Context& c) {
    // The exchange sets the mark and reads the old one in a single step. A second request finds it
    // true and is refused, so the rubies are granted once.
    if (std::exchange(c.state<Events>().reviewed, true)) {
        c.refuse("event.reviewed");
    }
    grant(c, kReviewGift);
    return Json::object(
        {{"msg", c.message("event.rubies", kReviewGift.amount)}, {"personal", personal(c)}});
}

void addEventFields(Context& c, Json& record) {
    const Events& events = c.state<Events>();
    // Stays true through the day until `claim` has set `claimedOn`.
    record.set("chkDaily", isSettledIn(c) && events.claimedOn != c.today());
    record.set("review_yn", int{events.reviewed});
    // Both announcements get the same window, from a day before the account was created to a day
    // after `c.midnight()`. The end is computed for each record, so it moves on with the days.
    for (const char* message : {"event.dailyGifts", "event.legendBox"}) {
        record.edit("event").push(Json::object({{"dt_start", c.account.createdAt - kDay},
                                                {"dt_end", c.midnight() + kDay},
                                                {"msg", c.message(message)}}));
    }
}

// The first login of a day is greeted with a notice.
void addNotice(Context& c, Json& reply) {
    // The order of the two tests matters: while the guide runs, the exchange is not reached and
    // `greetedOn` keeps its value. A player who finishes the guide can therefore still be greeted
    // at a later login on the same day.
    if (isSettledIn(c) && std::exchange(c.state<Events>().greetedOn, c.today()) != c.today()) {
        const std::string url =
            fmt::format("{}/notices/world_boss_{}.jpg", c.world.url, nationOf(c.language));
        reply.edit("notiImg").push(Json::object({{"url", url}}));
    }
}

}  // namespace

// One `Events` record links these handlers and hooks. The two attendance handlers set `claimedOn`,
// from which the personal record tells whether a gift is still waiting, and the review handler
// sets the mark that the record sends as `review_yn`.
void addEventArea(Areas& areas) {
    areas.on("/game/event/attendance", claimOfWeek);
    areas.on("/game/event/attendance2", claimOfMonth);
    areas.on("/game/arena/legend_box_new", openLegendBox);
    areas.on("/game/item/reviewReward", rewardReview);
    areas.onPersonal.push_back(addEventFields);
    areas.onLogin.push_back(addNotice);
    areas.onVeteran.push_back([](Context& c) { c.state<Events>().claims = kVeteranClaims; });
}

}  // namespace brimhold::standin
