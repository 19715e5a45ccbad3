/*
 * Finds the undone page with the lowest t_num that passes a test, t_com for the main step or area
 * and chapter for a waiting one, and returns copies, so the result does not depend on the caller's
 * pages staying alive.
 */
#include "shell/tutorial/steps.h"

#include <algorithm>
#include <functional>

namespace brimhold {
namespace {

// Null when no page that is still to do passes the test.
const TutorialPage* firstPending(std::span<const TutorialPage> pages,
                                 const std::function<bool(const TutorialPage&)>& test) {
    const TutorialPage* first = nullptr;
    for (const TutorialPage& page : pages) {
        // Strictly less, so of several pages with the same number the first in the list wins.
        if (!page.t_done && test(page) && (first == nullptr || page.t_num < first->t_num)) {
            first = &page;
        }
    }
    return first;
}

}  // namespace

std::optional<TutorialPage> nextMainStep(std::span<const TutorialPage> pages) {
    const TutorialPage* first = firstPending(pages, &TutorialPage::t_com);
    return first == nullptr ? std::nullopt : std::optional(*first);
}

std::vector<TutorialPage> pendingStep(std::span<const TutorialPage> pages, TutorialArea area,
                                      std::optional<ChapterReached> chapter) {
    const TutorialPage* first = firstPending(pages, [&](const TutorialPage& page) {
        // Without a chapter report this holds for every page. With m_dungeon 2 and m_is_clear 3 it
        // takes pages of chapter 2 whose t_stage is at most 3.
        const bool reached = !chapter || (page.t_chapter == chapter->m_dungeon &&
                                          page.t_stage <= chapter->m_is_clear);
        return page.t_area == codeOf(area) && reached;
    });
    std::vector<TutorialPage> step;
    if (first != nullptr) {
        // Chapter and stage are not tested again, so the first page brings in the rest of its
        // step.
        std::ranges::copy_if(pages, std::back_inserter(step), [first](const TutorialPage& page) {
            return page.t_num == first->t_num && page.t_area == first->t_area && !page.t_done;
        });
    }
    return step;
}

bool awaitsPrerequisite(std::span<const TutorialPage> pages, const TutorialPage& page) {
    // The first page of that number stands for its whole step. A t_term of 0 means no
    // prerequisite.
    const auto before = std::ranges::find(pages, page.t_term, &TutorialPage::t_num);
    return page.t_term > 0 && before != pages.end() && !before->t_done;
}

}  // namespace brimhold
