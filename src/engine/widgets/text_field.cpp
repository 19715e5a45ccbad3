#include "engine/widgets/text_field.h"

#include <cmath>

#include "core/text/utf8.h"
#include "engine/engine.h"

namespace brimhold {
namespace {

constexpr Size kPadding{10, 6};
constexpr float kCornerRadius = 6;
constexpr float kCaretWidth = 2;
constexpr Millis kBlinkTime = 530;
constexpr float kPlaceholderAlpha = 0.45F;
// Keeps a huge paste from stalling the game. Every screen has its own, lower limit.
constexpr std::size_t kMostLetters = 2000;
constexpr Color kBackground = Color::hex(0x100d1c);
constexpr Color kRim = Color::hex(0x6b5a3a);
constexpr Color kFocusedRim = Color::hex(0xf0cb74);

}  // namespace

TextField::TextField(Engine& engine, TextFieldOptions options)
    : Editor(options.position),
      input_(engine.input),
      scope_(engine.clock, *this),
      options_(std::move(options)) {
    name = "textField";
    background_ = add<Rect>(Point{}, options_.size, kBackground, kCornerRadius);
    background_->alpha = options_.background ? 1 : 0;

    const Size inner{options_.size.width - 2 * kPadding.width,
                     options_.size.height - (options_.multiline ? 2 * kPadding.height : 0)};
    window_ = add<Container>(Point{}, inner);
    page_ = window_->addGroup();
    const TextStyle style{.size = options_.fontSize,
                          .box = {options_.multiline ? inner.width - kCaretWidth : 0, 0}};
    placeholder_ = page_->add<Text>(engine.fonts, options_.placeholder, style);
    placeholder_->shrinkToFit(inner.width);
    placeholder_->alpha = kPlaceholderAlpha;
    label_ = page_->add<Text>(engine.fonts, "", style);
    for (const Handle<Text>& text : {placeholder_, label_}) {
        text->setAnchor(0, 0);
        text->fill = options_.color;
    }
    underline_ = page_->add<Rect>(Point{}, Size{}, options_.color);
    underline_->setAnchor(1, 1);
    caretMark_ = page_->add<Rect>(Point{}, Size{kCaretWidth, options_.fontSize * kLineHeight},
                                  options_.color);
    caretMark_->setAnchor(0, 0);

    onTouch([this](const Touch& touch) {
        if (touch.began()) {
            touch.takeFocus(*this);
            focus();
            placeCaretAt(touch.position);
        }
        return true;
    });
    refresh();
}

std::string TextField::text() const {
    return utf8::encode(letters_);
}

void TextField::setText(std::string_view text) {
    letters_ = utf8::decode(text);
    composing_.clear();
    caret_ = letters_.size();
    refresh();
}

void TextField::focus() {
    input_.setEditor(*this);
}

void TextField::blur() {
    if (focused_) {
        input_.setEditor(nullptr);
    }
}

void TextField::editingBegan() {
    focused_ = true;
    refresh();
    tell(EditPhase::Began);
}

void TextField::editingEnded() {
    focused_ = false;
    // What the player has put together so far is kept.
    if (!composing_.empty()) {
        type(utf8::encode(composing_));
    }
    refresh();
    tell(EditPhase::Ended);
}

void TextField::type(std::string_view text) {
    composing_.clear();
    insert(utf8::decode(text));
    refresh();
    tell(EditPhase::Editing);
}

void TextField::compose(std::string_view text) {
    composing_ = options_.digitsOnly ? U"" : utf8::decode(text);
    refresh();
}

void TextField::insert(std::u32string_view letters) {
    newLetters_ = utf8::encode(letters);
    for (const char32_t letter : letters) {
        const bool allowed = options_.digitsOnly
                                 ? letter >= U'0' && letter <= U'9'
                                 : letter >= U' ' || (letter == U'\n' && options_.multiline);
        if (allowed && letters_.size() < kMostLetters) {
            letters_.insert(caret_++, 1, letter);
        }
    }
}

void TextField::press(EditKey key) {
    // While it composes, the keys belong to the input method.
    if (!composing_.empty()) {
        return;
    }
    const std::size_t length = letters_.size();
    newLetters_.clear();
    switch (key) {
        case EditKey::Backspace:
            if (caret_ > 0) {
                letters_.erase(--caret_, 1);
            }
            break;
        case EditKey::Delete:
            letters_.erase(caret_, 1);
            break;
        case EditKey::Left:
            caret_ -= caret_ > 0 ? 1 : 0;
            break;
        case EditKey::Right:
            caret_ = std::min(caret_ + 1, length);
            break;
        case EditKey::Home:
            caret_ = 0;
            break;
        case EditKey::End:
            caret_ = length;
            break;
        case EditKey::Enter:
            if (!options_.multiline) {
                tell(EditPhase::Submitted);
                return;
            }
            insert(U"\n");
            break;
    }
    refresh();
    if (letters_.size() != length) {
        tell(EditPhase::Editing);
    }
}

// The top of the caret when it stands before the letter with that index.
Point TextField::caretPosition(std::size_t index) const {
    const auto& letters = label_->layout().letters;
    const Point rise{0, kBaseline * options_.fontSize};
    if (index < letters.size()) {
        return letters[index].pen - rise;
    }
    if (letters.empty()) {
        return {};
    }
    const TextLayout::Letter& last = letters.back();
    return last.code == U'\n' ? Point{0, last.pen.y + kLineHeight * options_.fontSize} - rise
                              : last.pen + Point{last.advance, 0} - rise;
}

void TextField::placeCaretAt(Point contentPoint) {
    const float lineHeight = kLineHeight * options_.fontSize;
    const Point point = page_->contentToLocal(contentPoint) - Point{0, lineHeight / 2};
    // The nearest line wins, and in it the nearest gap.
    const auto distance = [&](std::size_t index) {
        const Point way = caretPosition(index) - point;
        return std::pair{std::abs(way.y), std::abs(way.x)};
    };
    caret_ = 0;
    for (std::size_t index = 1; index <= letters_.size(); ++index) {
        if (distance(index) < distance(caret_)) {
            caret_ = index;
        }
    }
    refresh();
}

void TextField::refresh() {
    label_->setText(
        utf8::encode(letters_.substr(0, caret_) + composing_ + letters_.substr(caret_)));
    placeholder_->visible = label_->text().empty();
    background_->setStroke(2, focused_ ? kFocusedRim : kRim);

    const Point caret = caretPosition(caret_ + composing_.size());
    caretMark_->setPosition(caret);
    underline_->setPosition(caret + Point{0, caretMark_->height()});
    underline_->setSize({std::max(caret.x - caretPosition(caret_).x, 0.0F), 1});
    caretMark_->visible = focused_;
    blink_.cancel();
    if (focused_) {
        blink_ = scope_.every(kBlinkTime, [this] { caretMark_->visible = !caretMark_->visible; });
    }

    // The text moves so that the caret stays in sight.
    const Box window = window_->localBounds();
    const Box mark = focused_ ? caretMark_->bounds() : Box{};
    page_->x = window.left - std::max(mark.right - window.width(), 0.0F);
    if (options_.centered) {
        const float shown = (placeholder_->visible ? placeholder_ : label_)->width() + kCaretWidth;
        page_->x += std::max(window.width() - shown, 0.0F) / 2;
    }
    page_->y = options_.multiline ? window.top - std::max(mark.bottom - window.height(), 0.0F)
                                  : -caretMark_->height() / 2;
}

void TextField::tell(EditPhase phase) {
    if (options_.listener) {
        options_.listener(phase);
    }
}

}  // namespace brimhold
