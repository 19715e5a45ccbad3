/*
 * Finds fonts through fontconfig, picks for each letter a face that has it, and keeps the finished
 * glyphs in an atlas. The map by file owns the faces, and the maps by name and by letter point
 * into it, which works because a std::map does not move its elements. measure() decides which face
 * and which code stand for a letter; glyph() draws such a pair once and reuses the result. Glyph
 * references last until trim() empties the cache, so trim() belongs before a draw list is filled,
 * not in the middle.
 */
#include "engine/render/fonts.h"

#include <fontconfig/fontconfig.h>

#include <map>
#include <tuple>

#include "core/log.h"
#include "core/text/utf8.h"
#include "engine/render/glyph_atlas.h"
#include "engine/render/pixel_filters.h"
#include "engine/sdl/face.h"

namespace brimhold {
namespace {

constexpr std::size_t kMostAtlasPages = 24;
// Clear pixels around each letter keep its neighbours in the atlas from showing.
constexpr int kGlyphMargin = 2;
// What stands in for a letter that no font has, best first.
constexpr std::array<char32_t, 3> kReplacements{utf8::kReplacementMark, U'□', U'?'};

using Pattern = std::unique_ptr<FcPattern, decltype(&FcPatternDestroy)>;

// Han characters share their code points across languages, so the family decides which regional
// shapes appear. What is neither Japanese nor Chinese gets the Korean family.
std::string defaultFamilyFor(std::string_view language) {
    if (language.starts_with("ja")) {
        return "Noto Sans CJK JP";
    }
    return language.starts_with("zh") ? "Noto Sans CJK TC" : "Noto Sans CJK KR";
}

}  // namespace

struct Fonts::State {
    // The font of that family, or the nearest to it. Given a letter, one that has it comes first.
    Face& open(const std::string& family, bool bold, char32_t letter = 0);

    std::unique_ptr<FcConfig, decltype(&FcConfigDestroy)> config{nullptr, FcConfigDestroy};
    std::string defaultFamily = defaultFamilyFor("");
    std::map<std::pair<std::string, int>, Face> byFile;
    std::map<std::pair<std::string, bool>, Face*> byName;
    std::map<std::pair<char32_t, bool>, Face*> byLetter;
    std::map<std::tuple<const Face*, char32_t, int, int>, Glyph> glyphs;
    GlyphAtlas atlas;
};

Face& Fonts::State::open(const std::string& family, bool bold, char32_t letter) {
    if (!config) {
        config.reset(FcInitLoadConfigAndFonts());
    }
    const Pattern wanted(FcPatternCreate(), FcPatternDestroy);
    // The order is the preference: the wanted family first, then the default one.
    for (const std::string& name : {family, defaultFamily}) {
        FcPatternAddString(wanted.get(), FC_FAMILY, reinterpret_cast<const FcChar8*>(name.c_str()));
    }
    FcPatternAddInteger(wanted.get(), FC_WEIGHT, bold ? FC_WEIGHT_BOLD : FC_WEIGHT_REGULAR);
    if (letter != 0) {
        const std::unique_ptr<FcCharSet, decltype(&FcCharSetDestroy)> letters(FcCharSetCreate(),
                                                                              FcCharSetDestroy);
        FcCharSetAddChar(letters.get(), letter);
        FcPatternAddCharSet(wanted.get(), FC_CHARSET, letters.get());
        // Pictures, as of an emoji, come in one size and take no colour.
        FcPatternAddBool(wanted.get(), FC_COLOR, FcFalse);
    }
    // fontconfig needs both substitutions before a match: the first applies the configured rules,
    // the second fills in what is still unset.
    FcConfigSubstitute(config.get(), wanted.get(), FcMatchPattern);
    FcDefaultSubstitute(wanted.get());
    FcResult result = FcResultNoMatch;
    const Pattern match(FcFontMatch(config.get(), wanted.get(), &result), FcPatternDestroy);

    std::string file;
    int index = 0;
    FcChar8* found = nullptr;
    if (match && FcPatternGetString(match.get(), FC_FILE, 0, &found) == FcResultMatch) {
        // The string belongs to `match`, so it is copied before that pattern goes.
        file = reinterpret_cast<const char*>(found);
        FcPatternGetInteger(match.get(), FC_INDEX, 0, &index);
    } else {
        log::error("no font was found: install {}", defaultFamily);
    }
    // Several names can lead to one file; they then share a Face and its cached advances. A Face
    // comes back even without a match, so callers need not handle null.
    return byFile.try_emplace({file, index}, file, index, bold).first->second;
}

Fonts::Fonts() : state_(std::make_unique<State>()) {}

Fonts::~Fonts() = default;

void Fonts::setLanguage(std::string_view language) {
    state_->defaultFamily = defaultFamilyFor(language);
    // Names were resolved with the old default family as second choice, so they are looked up
    // anew. The faces themselves stay in byFile, and references to them remain valid.
    state_->byName.clear();
}

Face& Fonts::face(const std::string& family, bool bold) {
    // A new name gets a null pointer here, which marks it as not yet looked up.
    Face*& face = state_->byName[{family, bold}];
    if (face == nullptr) {
        face = &state_->open(family.empty() ? state_->defaultFamily : family, bold);
    }
    return *face;
}

// Tries the given face, then the default family in the same weight, then a font searched for this
// very letter, and last the replacement marks. The result names the face and the code to draw,
// which may both differ from those asked for. If the marks are lacking too, the advance is 0.
Fonts::Metrics Fonts::measure(Face& face, char32_t code) {
    if (const auto advance = face.advance(code)) {
        return {&face, code, *advance};
    }
    Face& fallback = this->face("", face.bold());
    if (const auto advance = fallback.advance(code)) {
        return {&fallback, code, *advance};
    }
    // Players type letters of every language.
    Face*& other = state_->byLetter[{code, face.bold()}];
    if (other == nullptr) {
        other = &state_->open(state_->defaultFamily, face.bold(), code);
    }
    if (const auto advance = other->advance(code)) {
        return {other, code, *advance};
    }
    for (const char32_t mark : kReplacements) {
        if (const auto advance = fallback.advance(mark)) {
            return {&fallback, mark, *advance};
        }
    }
    return {&fallback, code, 0};
}

const Glyph& Fonts::glyph(Face& face, char32_t code, int pixelSize, int outline) {
    // Size and outline belong to the key: one letter at 20 and at 21 pixels takes two places in
    // the atlas.
    const auto [entry, isNew] = state_->glyphs.try_emplace({&face, code, pixelSize, outline});
    if (isNew) {
        // An outline of 3 asks for 2 + 3 = 5 clear pixels, so that the thickening has room to grow
        // into.
        const Face::Picture picture = face.draw(code, pixelSize, kGlyphMargin + outline);
        entry->second = state_->atlas.add(
            outline > 0 ? thickened(picture.pixels, outline) : picture.pixels, picture.corner);
    }
    return entry->second;
}

void Fonts::trim() {
    // The glyphs lie on the atlas pages, so both go together. Each letter is drawn again when it
    // is next asked for.
    if (state_->atlas.pageCount() > kMostAtlasPages) {
        state_->glyphs.clear();
        state_->atlas = {};
    }
}

}  // namespace brimhold
