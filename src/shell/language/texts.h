// The language of this run and the texts of its pack:
//     game.texts(text::arena::kSeasonOver)
//     game.texts(text::arena::kRank, rank)
#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "core/text/placeholders.h"
#include "shell/language/language.h"
#include "shell/language/text_id.h"

namespace brimhold {

class Texts {
public:
    // A text that the pack lacks is logged as missing and reads as empty.
    const std::string& operator()(TextId id) const;

    // The text with its placeholders filled in order.
    template <class First, class... Rest>
    std::string operator()(TextId id, const First& first, const Rest&... rest) const {
        return fillText((*this)(id), first, rest...);
    }

    // The text of a list that has this number, from 1. Empty for a number beyond the list.
    std::string nth(std::span<const TextId> ids, int number) const;
    // Every text of a list; and the same as one text with a line for each.
    std::vector<std::string> list(std::span<const TextId> ids) const;
    std::string lines(std::span<const TextId> ids) const;

    Language language() const { return language_; }
    std::string_view nation() const { return buildNation(language_); }  // "en"
    std::string suffix() const { return nationSuffix(language_); }      // "_en"
    float scale() const { return textScale(language_); }

    void setLanguage(Language language) { language_ = language; }
    // The pack's texts in the order of its rows.
    void setRows(std::vector<std::string> rows) { rows_ = std::move(rows); }

private:
    Language language_ = Language::Korean;
    std::vector<std::string> rows_;
};

}  // namespace brimhold
