// Achievements. Each row of Achievement.tsv is a ladder of targets, which are claimed in turn.
#include "core/text/text.h"
#include "standin/area.h"

namespace brimhold::standin {
namespace {

// An `ma_idx` is the row times this, plus the step.
constexpr int kStepsInRow = 100;

// By `a_cp1`, from 1.
constexpr std::array kPay{RewardType::Gold, RewardType::Honor, RewardType::Ruby};

struct Achievements {
    static constexpr auto kName = "achievements";
    std::map<std::string, int> claimed;  // Steps, by deed.
    BRIMHOLD_FIELDS(claimed)
};

// One row with the player's progress on it. `row` and `claimed` are references, so assigning
// `claimed` changes the player's state even through a const Ladder.
struct Ladder {
    int position;
    const Row& row;
    std::vector<int> targets;
    std::int64_t done;
    int& claimed;

    bool isFinished() const { return claimed >= std::ssize(targets); }
    // `claimed` is also the index of the next target, as steps count from 1 and indexes from 0.
    // The check for a finished ladder comes first to keep that index in range.
    bool rewardWaits() const { return !isFinished() && done >= targets[claimed]; }
    int payFor(int step) const { return row.integer("amount") * step; }
};

// `position` counts from 1. A deed without an entry in `claimed` gets one that starts at 0. Claims
// are kept by deed, so two rows with one deed would share their count.
Ladder ladderAt(Context& c, int position) {
    const Row& row = c.tables["Achievement"].at(position);
    const std::string deed = row.text("deed");
    return {position, row, splitInts(row.text("targets")), c.account.deeds[deed],
            c.state<Achievements>().claimed[deed]};
}

std::vector<Ladder> ladders(Context& c) {
    std::vector<Ladder> all;
    for (int position = 1; position <= c.tables["Achievement"].size(); ++position) {
        all.push_back(ladderAt(c, position));
    }
    return all;
}

// Steps count from 1.
Json wireStep(const Context& c, const Ladder& ladder, int step) {
    // Step 2 of row 3 gets the `ma_idx` 302. A claimed step reports its target as `ma_num`, an
    // open one the count so far.
    const int target = ladder.targets.at(step - 1);
    const std::string id = fmt::format("{}_{}", toLower(ladder.row.text("deed")), step);
    return Json::object(
        {{"ma_idx", std::to_string(ladder.position * kStepsInRow + step)},
         {"ma_num", step <= ladder.claimed ? target : ladder.done},
         {"a_anum", std::to_string(target)},
         {"a_cate1", ladder.row.integer("category")},
         {"a_cate2", ladder.position},
         {"a_lev", step},
         {"a_subject", fillText(ladder.row.text("subject", c.language), numberFormat(target))},
         {"a_img", ladder.position},
         {"a_cp1", ladder.row.integer("pay")},
         {"a_num1", ladder.payFor(step)},
         {"pgs_idx", id},
         {"pgs_app_idx", id}});
}

Json listInProgress(Context& c) {
    Json list = Json::list();
    for (const Ladder& ladder : ladders(c)) {
        if (!ladder.isFinished()) {
            list.push(wireStep(c, ladder, ladder.claimed + 1));
        }
    }
    return Json::object({{"list", list}});
}

Json listCompleted(Context& c) {
    Json list = Json::list();
    for (const Ladder& ladder : ladders(c)) {
        for (int step = 1; step <= ladder.claimed; ++step) {
            list.push(wireStep(c, ladder, step));
        }
    }
    return Json::object({{"list", list}});
}

Json claim(Context& c) {
    c.form.integer("type");
    const int rows = c.tables["Achievement"].size();
    // With 5 rows this allows 100 to 599, so that the division below yields a row from 1 to 5.
    const int ma_idx = c.form.within("idx", kStepsInRow, (rows + 1) * kStepsInRow - 1);
    const Ladder ladder = ladderAt(c, ma_idx / kStepsInRow);
    const int step = ma_idx % kStepsInRow;
    // Step 0 ends here too. The lines below rely on `refuse` leaving the handler.
    if (step <= ladder.claimed) {
        c.refuse("alreadyTaken");
    }
    if (step != ladder.claimed + 1 || !ladder.rewardWaits()) {
        c.refuse("shop.notReached");
    }
    // Changes the player's state through the reference, before `personal` is built for the reply.
    ladder.claimed = step;
    grant(c, {kPay.at(ladder.row.integer("pay") - 1), ladder.payFor(step)});
    return Json::object({{"personal", personal(c)}});
}

// The veteran has claimed all that he has reached, but for the latest step of each battle ladder.
void claimEarlySteps(Context& c) {
    for (const Ladder& ladder : ladders(c)) {
        const auto reached = std::ranges::count_if(
            ladder.targets, [&ladder](int target) { return target <= ladder.done; });
        const bool isForBattles = ladder.row.integer("category") == 1;
        // With targets 10, 50 and 100 and 60 done, two steps are reached: a battle ladder gets 1,
        // so that step 2 waits, and others get 2. Where nothing is reached, `max` keeps a battle
        // ladder from -1.
        ladder.claimed = std::max(0, static_cast<int>(reached) - int{isForBattles});
    }
}

}  // namespace

void addAchievementArea(Areas& areas) {
    areas.on("/game/main/achList", listInProgress);
    areas.on("/game/main/achCompleteList", listCompleted);
    areas.on("/game/main/achComplete", claim);
    areas.onPersonal.push_back([](Context& c, Json& record) {
        // A ladder counts once, however many of its steps are reached, as they are claimed one at
        // a time.
        record.set("achConut", std::ranges::count_if(ladders(c), &Ladder::rewardWaits));
    });
    areas.onVeteran.push_back(claimEarlySteps);
}

}  // namespace brimhold::standin
