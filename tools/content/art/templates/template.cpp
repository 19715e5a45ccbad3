/*
 * Compiles an SVG template into a flat list of pieces and runs that list each time the template is
 * drawn. `parse` cuts the source into plain SVG and placeholders, and `matchBlocks` links each
 * opening piece to the one that closes it, so that running can jump by index. A `Filling` holds
 * the variables and its own copy of the look for one drawing, while the parsed template stays
 * unchanged. An expression is evaluated when its piece is reached, so a variable or default must
 * be set before the piece that reads it.
 */
#include "tools/content/art/templates/template.h"

#include <algorithm>
#include <cstdio>

#include "standin/tables/expression.h"
#include "tools/content/art/canvas.h"
#include "tools/content/art/templates/template_functions.h"
#include "tools/content/base/mistake.h"
#include "tools/content/base/strings.h"

namespace brimhold::content {
namespace {

enum class Kind { Svg, Print, Let, Default, If, Repeat, Else, End };

struct Piece {
    Kind kind = Kind::Svg;
    std::string text;  // SVG, or an expression
    std::string name;  // of the variable that Let, Default and Repeat set
    int line = 0;
    std::size_t blockEnd = 0;  // of If, Repeat and Else: the index of the closing Else or End
};

struct Template {
    std::string file;
    std::vector<Piece> pieces;
    Size viewBox;  // of a drawing with a fixed size, which is stretched over the picture

    std::string where(int line) const { return fmt::format("{}:{}", file, line); }
};

// Cuts the first word and the space after it off `text`: "let x w / 2" returns "let" and leaves "x
// w / 2". Without a space the whole text is the word and nothing is left.
std::string takeWord(std::string& text) {
    const std::string word = text.substr(0, text.find(' '));
    text.erase(0, word.size() + 1);
    return word;
}

Piece parsePlaceholder(const std::string& text, int line) {
    const std::map<std::string, Kind> keywords{{"let", Kind::Let},   {"default", Kind::Default},
                                               {"if", Kind::If},     {"repeat", Kind::Repeat},
                                               {"else", Kind::Else}, {"end", Kind::End}};
    std::string rest = text;
    const auto keyword = keywords.find(takeWord(rest));
    if (keyword == keywords.end()) {
        // Printing keeps the full `text`, as `rest` has already lost its first word. A space
        // straight after the braces makes that word empty, so a keyword must follow them directly.
        return {.kind = Kind::Print, .text = text, .line = line};
    }
    const Kind kind = keyword->second;
    const bool named = kind == Kind::Let || kind == Kind::Default || kind == Kind::Repeat;
    const std::string name = named ? takeWord(rest) : "";
    return {.kind = kind, .text = rest, .name = name, .line = line};
}

// Keeps a stack of open blocks. An Else closes the block before it and opens its own: with Svg,
// If, Svg, Else, Svg, End at 0 to 5, the If gets blockEnd 3 and the Else gets 5.
void matchBlocks(Template& parsed) {
    std::vector<std::size_t> open;
    for (std::size_t i = 0; i < parsed.pieces.size(); ++i) {
        const Kind kind = parsed.pieces[i].kind;
        if (kind == Kind::Else || kind == Kind::End) {
            if (open.empty()) {
                throw Mistake(parsed.where(parsed.pieces[i].line), "there is no block to close");
            }
            parsed.pieces[open.back()].blockEnd = i;
            open.pop_back();
        }
        if (kind == Kind::If || kind == Kind::Repeat || kind == Kind::Else) {
            open.push_back(i);
        }
    }
    if (!open.empty()) {
        throw Mistake(parsed.where(parsed.pieces[open.back()].line), "{{end}} is missing");
    }
}

// Blanks the comments and the <svg> element round the drawing, keeping the line numbers.
std::string withoutWrapping(std::string svg) {
    // Comments go first, so that a tag inside one is not taken for a real tag. Placeholders in
    // comments vanish too, before `parse` looks for them.
    for (const auto& [open, close] : {std::pair("<!--", "-->"), std::pair("<?xml", "?>"),
                                      std::pair("<svg", ">"), std::pair("</svg", ">")}) {
        for (auto start = svg.find(open); start != svg.npos; start = svg.find(open, start)) {
            const std::string found =
                svg.substr(start, svg.find(close, start) + std::string_view(close).size() - start);
            svg.replace(start, found.size(), std::ranges::count(found, '\n'), '\n');
        }
    }
    return svg;
}

Template parse(const std::string& source, const std::string& file) {
    Template parsed{.file = file};
    // Read from the raw source, since the tag that holds the viewBox is blanked below. If there is
    // none that starts at 0 0, the size stays 0, which `templatePainter` takes as no fixed size.
    if (const auto at = source.find("viewBox=\"0 0 "); at != source.npos) {
        std::sscanf(source.c_str() + at, "viewBox=\"0 0 %lf %lf", &parsed.viewBox.w,
                    &parsed.viewBox.h);
    }
    const std::string svg = withoutWrapping(source);
    for (std::size_t at = 0; at < svg.size();) {
        // When no "{{" is left, npos is cut down to the size, and the rest of the text becomes the
        // last piece.
        const auto open = std::min(svg.find("{{", at), svg.size());
        parsed.pieces.push_back({.text = svg.substr(at, open - at)});
        if (open == svg.size()) {
            break;
        }
        const int line = 1 + static_cast<int>(std::count(svg.begin(), svg.begin() + open, '\n'));
        const auto close = svg.find("}}", open);
        if (close == svg.npos) {
            throw Mistake(parsed.where(line), "}} is missing");
        }
        parsed.pieces.push_back(parsePlaceholder(svg.substr(open + 2, close - open - 2), line));
        at = close + 2;
    }
    matchBlocks(parsed);
    return parsed;
}

// One use of a template.
class Filling {
public:
    Filling(const Template& parsed, Canvas& canvas, const Look& look)
        : template_(parsed), canvas_(canvas), look_(look) {}

    // Runs the pieces from `from` up to but not including `to`. `runPiece` returns the last index
    // it dealt with and ++i steps past it, so returning a blockEnd skips the closing piece itself.
    void run(std::size_t from, std::size_t to) {
        for (std::size_t i = from; i < to; ++i) {
            i = runPiece(i);
        }
    }

private:
    // Returns the index of the last piece that it dealt with.
    std::size_t runPiece(std::size_t index) {
        const Piece& piece = template_.pieces[index];
        switch (piece.kind) {
            case Kind::Svg:
                canvas_.addRaw(piece.text);
                break;
            case Kind::Print:
                // A function that draws has already done so while `value` ran; the empty text that
                // it returns adds nothing here.
                canvas_.addRaw(value(piece).text());
                break;
            case Kind::Let:
                variables_.insert_or_assign(piece.name, value(piece));
                break;
            case Kind::Default:
                setDefault(piece);
                break;
            case Kind::If:
                // If false, the jump lands on the Else or End, and running goes on just behind it,
                // which is the alternative if there is one.
                return value(piece).isTrue() ? index : piece.blockEnd;
            case Kind::Else:
                // Running gets here from the end of the body above, not by a jump, so the body
                // below must be skipped.
                return piece.blockEnd;
            case Kind::Repeat:
                // The count is evaluated once: 2.5 gives the passes 0, 1 and 2, and 0 or less
                // gives none. Variables have no scope, so the name stays set after the block.
                for (double i = 0, count = value(piece).number(); i < count; ++i) {
                    variables_.insert_or_assign(piece.name, i);
                    run(index + 1, piece.blockEnd);
                }
                return piece.blockEnd;
            case Kind::End:
                break;
        }
        return index;
    }

    // Fills in only what the row left open, and evaluates the expression only then. An empty
    // palette or glyph counts as open, but an option with an empty text counts as given.
    void setDefault(const Piece& piece) {
        if (piece.name == "palette" || piece.name == "glyph") {
            std::string& cell = piece.name == "palette" ? look_.palette : look_.glyph;
            cell = cell.empty() ? value(piece).text() : cell;
        } else if (!look_.options.has(piece.name)) {
            look_.options.set(piece.name, value(piece).text());
        }
    }

    Value value(const Piece& piece) {
        try {
            return standin::evaluate(piece.text,
                                     {[this](const std::string& name) { return lookUp(name); },
                                      [this](const auto& name, const auto& arguments) {
                                          return callFunction(canvas_, look_, name, arguments);
                                      }});
        } catch (const Mistake&) {
            // A Mistake already carries its place, such as one from a template drawn inside this
            // one. Other errors get the file and line of this piece below.
            throw;
        } catch (const std::exception& error) {
            throw Mistake(template_.where(piece.line), error.what());
        }
    }

    // The order decides which meaning wins. A variable named w hides the width, while an option
    // named w cannot be reached, because the size is tried before the options.
    Value lookUp(const std::string& name) const {
        if (const auto found = variables_.find(name); found != variables_.end()) {
            return found->second;
        }
        if (name == "w" || name == "h") {
            return name == "w" ? look_.size.w : look_.size.h;
        }
        if (name == "palette" || name == "glyph" || name == "caption") {
            return name == "palette" ? look_.palette
                   : name == "glyph" ? look_.glyph
                                     : look_.caption;
        }
        // For "trim.dark" the text of trim names the palette. For plain "dark", npos + 1 wraps
        // round to 0, so the tone is the whole name and the look's own palette is used.
        const auto dot = name.find('.');
        const std::string tone = name.substr(dot + 1);
        if (tone == "light" || tone == "base" || tone == "dark") {
            const Palette palette = canvas_.palette(
                dot == name.npos ? look_.palette : lookUp(name.substr(0, dot)).text());
            return tone == "light" ? palette.light : tone == "base" ? palette.base : palette.dark;
        }
        if (name == "outline") {
            return std::string(kOutline);
        }
        if (!look_.options.has(name)) {
            throw std::runtime_error(fmt::format("{} has no value", name));
        }
        const std::string option = look_.options.text(name);
        // Options are stored as text. "8" becomes a number here so that it can be calculated with,
        // while "silver" stays text.
        const auto number = parseNumber(option);
        return number ? Value(*number) : Value(option);
    }

    const Template& template_;
    Canvas& canvas_;
    // A copy, because `setDefault` writes into it. Functions receive this copy, so they see the
    // defaults set so far.
    Look look_;
    std::map<std::string, Value> variables_;
};

}  // namespace

Painter templatePainter(const std::string& svg, const std::string& file) {
    // Parsing happens once, when the painter is made, so a malformed template fails on loading and
    // not on drawing. The look is taken by value because its size may be replaced.
    return [parsed = parse(svg, file)](Canvas& canvas, Look look) {
        const Size box = look.size;
        if (parsed.viewBox.w > 0 && parsed.viewBox.h > 0) {
            look.size = parsed.viewBox;
        }
        // A viewBox of 100 by 50 in a picture of 200 by 200 is scaled by 2 and 4, and the template
        // reads w as 100 and h as 50. Without a viewBox both factors are 1.
        const std::string scale = fmt::format(R"svg(transform="scale({:.4f} {:.4f})")svg",
                                              box.w / look.size.w, box.h / look.size.h);
        canvas.group(scale, [&] { Filling(parsed, canvas, look).run(0, parsed.pieces.size()); });
    };
}

}  // namespace brimhold::content
