/*
 * Looks texts up by id through the generated row table, with the list helpers built on the single
 * lookup.
 */
#include "shell/language/texts.h"

#include "core/log.h"
#include "core/text/text.h"
#include "shell/language/portdata.h"

namespace brimhold {

const std::string& Texts::operator()(TextId id) const {
    // Static, because the caller gets a reference. One to a row lasts only until setRows replaces
    // the rows.
    static const std::string kAbsent;
    const std::optional<std::size_t> row = packRow(id);
    if (!row || *row >= rows_.size()) {
        log::error("missing text {}.{}", id.preset, id.key);
        return kAbsent;
    }
    return rows_[*row];
}

std::string Texts::nth(std::span<const TextId> ids, int number) const {
    // Number 1 is ids[0]. With five ids, 0 and 6 give an empty text and log nothing.
    return number >= 1 && number <= std::ssize(ids) ? (*this)(ids[number - 1]) : std::string();
}

std::vector<std::string> Texts::list(std::span<const TextId> ids) const {
    std::vector<std::string> texts;
    texts.reserve(ids.size());
    for (const TextId id : ids) {
        // A missing text keeps its place as an empty entry, and so becomes a blank line in
        // lines().
        texts.push_back((*this)(id));
    }
    return texts;
}

std::string Texts::lines(std::span<const TextId> ids) const {
    return join(list(ids), "\n");
}

}  // namespace brimhold
