// What a row of an art table says about the look of one picture.
#pragma once

#include <map>
#include <memory>
#include <set>
#include <string>
#include <string_view>

namespace brimhold::content {

// In design pixels: the screen is 960 by 640.
struct Size {
    double w = 0;
    double h = 0;
};

struct Box {
    double x = 0;
    double y = 0;
    double w = 0;
    double h = 0;

    static Box around(double centreX, double centreY, double w, double h) {
        return {centreX - w / 2, centreY - h / 2, w, h};
    }
};

class Options {
public:
    Options() = default;
    // From "radius=8 trim=silver flip". A name on its own has the value 1.
    Options(std::string_view text);
    Options(const char* text) : Options(std::string_view(text)) {}

    void set(const std::string& name, std::string value) { values_[name] = std::move(value); }
    void erase(const std::string& name) { values_.erase(name); }

    bool has(const std::string& name) const;
    std::string text(const std::string& name, std::string_view otherwise = "") const;
    double number(const std::string& name, double otherwise) const;
    bool flag(const std::string& name) const { return number(name, 0) != 0; }

    // After `watch`, this object and its copies note the names that are asked for. An option that
    // nothing asked for is most likely misspelt; `unasked` gives the first, or an empty text.
    void watch();
    std::string unasked() const;

private:
    std::map<std::string, std::string> values_;
    std::shared_ptr<std::set<std::string>> asked_;
};

struct Look {
    std::string style;    // a template or a painter; "a+b" draws b over a
    std::string palette;  // a name from content/palettes.tsv or "#rrggbb"; empty: the style's own
    std::string glyph;
    std::string caption;  // one wording, or "en|kr|jp|cnt"
    Options options;
    Size size;  // filled in by Canvas::draw
};

}  // namespace brimhold::content
