/*
 * Keeps the tutorial pages with their done marks, and the help texts, in the local store.
 * rebuild() refills both from the game data and clears the marks; restoreProgress() sets them
 * again from the player record, so it has to follow each rebuild().
 */
#include "data/player/guidance.h"

#include "core/text/text.h"
#include "data/player/personal.h"
#include "data/specs/specs.h"
#include "data/store/local_store.h"

namespace brimhold {
namespace {

// The keys start at 1 again, which matters: some tutorial pictures hang on a page's id.
template <typename Row>
void refill(RecordTable<Row>& table, const std::vector<Row>& rows) {
    // all_of() stops at the first insert that fails, and the lambda's result tells atomically()
    // whether the whole refill succeeded.
    table.atomically([&] {
        return table.remove() &&
               std::ranges::all_of(rows, [&](const Row& row) { return table.insert(row); });
    });
}

// Pages with t_com are measured against p_tutorial, the others against p_scenario. With a
// p_tutorial of 5, a t_com page numbered 4 is done, and one numbered 7 only if p_info lists 7.
bool isDoneFor(const TutorialPage& page, const Personal& personal) {
    const int lastDone = page.t_com ? personal.p_tutorial : personal.p_scenario;
    return page.t_num <= lastDone || std::ranges::count(personal.p_info, page.t_num) > 0;
}

}  // namespace

std::vector<TutorialPage> Guidance::tutorialPages() const {
    return store_.tutorial.all();
}

void Guidance::markStepDone(int t_num) {
    store_.tutorial.update({{"t_num", t_num}}, Json::object({{"t_done", true}}));
}

// Several pages can share a t_num, and all of them must be done. A number that no page has counts
// as done.
bool Guidance::isStepDone(int t_num) const {
    return std::ranges::none_of(store_.tutorial.all(), [t_num](const TutorialPage& page) {
        return page.t_num == t_num && !page.t_done;
    });
}

int Guidance::lastMainStepDone() const {
    int last = 0;
    for (const TutorialPage& page : store_.tutorial.all()) {
        last = page.t_com && page.t_done ? std::max(last, page.t_num) : last;
    }
    return last;
}

std::vector<std::string> Guidance::helpInfo(int h_idx) const {
    const auto topic = store_.help.find(&HelpSpec::h_idx, h_idx);
    // Empty pieces are kept: "a@@b" gives three, the middle one empty.
    return topic ? explode("@", topic->contents) : std::vector<std::string>{};
}

void Guidance::rebuild(const Specs& specs) {
    std::vector<TutorialPage> pages = specs.tutorialRows();
    for (TutorialPage& page : pages) {
        page.t_done = false;
    }
    refill(store_.tutorial, pages);
    refill(store_.help, specs.helpRows());
}

void Guidance::restoreProgress(const Personal& personal) {
    store_.tutorial.atomically([&] {
        for (const TutorialPage& page : tutorialPages()) {
            const bool done = isDoneFor(page, personal);
            // Only pages whose mark differs are written, each by its own id, as pages that share a
            // t_num may differ in t_com.
            if (page.t_done != done) {
                store_.tutorial.update({{"id", page.id}}, Json::object({{"t_done", done}}));
            }
        }
        return true;
    });
}

}  // namespace brimhold
