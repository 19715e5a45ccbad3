// What a figure looks like: its body plan, its colours and the parts that it is put together from.
#pragma once

#include <map>
#include <string>
#include <string_view>

#include "tools/content/base/table.h"
#include "tools/content/figures/ink.h"

namespace brimhold::content::figures {

enum class Mood { Calm, Happy, Surprised, Angry };

class Figure {
public:
    // Reads the columns body, scale, skin, main, trim, accent and parts.
    explicit Figure(const Row& row);

    bool has(std::string_view part) const;
    void remove(const std::string& part) { parts_.erase(part); }
    // For "hair=long:#e2543a" the style of "hair" is "long". Empty where the part is missing.
    std::string style(std::string_view part) const;
    Colour colourOf(std::string_view part, const Colour& otherwise) const;

    // The entry of `styles` that the part names; nothing where the figure lacks the part.
    template <class Styles>
    const typename Styles::mapped_type* choose(std::string_view part, const Styles& styles) const {
        if (!has(part)) {
            return nullptr;
        }
        const auto found = styles.find(style(part));
        if (found == styles.end()) {
            fail("there is no " + std::string(part) + " \"" + style(part) + "\"");
        }
        return &found->second;
    }

    [[noreturn]] void fail(std::string_view reason) const;

    std::string body;
    double scale;
    Colour skin;
    Colour main;
    Colour trim;
    Colour accent;
    Mood mood = Mood::Calm;

private:
    std::map<std::string, std::string, std::less<>> parts_;
    std::string where_;
};

// The ways to draw one part, by the name of the style.
using Styles = std::map<std::string, void (*)(Ink&, const Figure&)>;

// Draws the part in the style that the figure has, if it has one.
void drawPart(Ink& ink, const Figure& figure, std::string_view part, const Styles& styles);

}  // namespace brimhold::content::figures
