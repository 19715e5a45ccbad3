/*
 * Edits text held as code points, so that a caret position is a plain index, and shows it with a
 * caret, a selection and the letters still being composed. Typing, composing, keys and touches
 * change this state and then call refresh(), which lays out the label and places everything else
 * by it. The selection lies between selectionStart_ and caret_, in either order, and is empty when
 * they are equal. Caret places are read from the label's layout, so they are those of the last
 * refresh(). The listener hears of an edit only after that.
 */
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
constexpr Color kSelectionFill = Color::hex(0x4a6fb0);
constexpr float kFarRight = 1e5F;
constexpr Millis kDoubleClickTime = 400;
constexpr std::u32string_view kBlanks = U" \n\u3000";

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
    // A block wraps a caret's width early, which leaves room for the caret after a full line. A
    // single line has no box width and is moved sideways by refresh().
    TextStyle style{.size = options_.fontSize,
                    .box = {options_.multiline ? inner.width - kCaretWidth : 0, 0}};
    // Added before the label, so that the marks lie beneath the letters.
    selectionMarks_ = page_->addGroup();
    label_ = page_->add<Text>(engine.fonts, "", style);
    // Set after the label was made, so it limits only the placeholder.
    style.maxWidth = inner.width;
    placeholder_ = page_->add<Text>(engine.fonts, options_.placeholder, style);
    placeholder_->alpha = kPlaceholderAlpha;
    for (const Handle<Text>& text : {placeholder_, label_}) {
        text->setAnchor(0, 0);
        text->fill = options_.color;
    }
    underline_ = page_->add<Rect>(Point{}, Size{}, options_.color);
    // Hangs from its bottom right corner, so that it reaches from the caret back over the composed
    // letters.
    underline_->setAnchor(1, 1);
    caretMark_ = page_->add<Rect>(Point{}, Size{kCaretWidth, options_.fontSize * kLineHeight},
                                  options_.color);
    caretMark_->setAnchor(0, 0);

    onTouch([this](const Touch& touch) { return touched(touch); });
    refresh();
}

std::string TextField::text() const {
    return utf8::encode(letters_);
}

// The listener is not told, so it may set the text itself without calling itself again.
void TextField::setText(std::string_view text) {
    letters_ = utf8::decode(text);
    composing_.clear();
    placeCaret(letters_.size());
    refresh();
}

void TextField::focus() {
    input_.setEditor(*this);
}

void TextField::blur() {
    // Without the check, this would take the focus away from another editor.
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
        // The listener therefore hears Editing before Ended, and finds the kept letters in the
        // text.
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
    // Composed letters stay out of letters_, and out of text(), until type() brings the final
    // ones. A field for digits shows none at all.
    composing_ = options_.digitsOnly ? U"" : utf8::decode(text);
    if (!composing_.empty()) {
        eraseSelection();
    }
    refresh();
}

void TextField::insert(std::u32string_view letters) {
    // Holds the input as it came, before any letter is turned down.
    newLetters_ = utf8::encode(letters);
    if (!letters.empty()) {
        eraseSelection();
    }
    for (const char32_t letter : letters) {
        const bool allowed = options_.digitsOnly
                                 ? letter >= U'0' && letter <= U'9'
                                 : letter >= U' ' || (letter == U'\n' && options_.multiline);
        // A letter of the wrong kind is skipped and the rest goes on: "1a2" becomes "12" in a
        // field for digits.
        if (!allowed || letters_.size() == kMostLetters) {
            continue;
        }
        letters_.insert(caret_, 1, letter);
        // The check needs the whole text, so each letter is put in on trial. The first refusal
        // ends the input: with room for three letters, "ab" and "cde" give "abc".
        if (options_.accepts && !options_.accepts(this->text())) {
            letters_.erase(caret_, 1);
            return;
        }
        placeCaret(caret_ + 1);
    }
}

void TextField::press(EditKey key, HeldKeys held) {
    // While it composes, the keys belong to the input method.
    if (!composing_.empty()) {
        return;
    }
    // Compared at the end, so that keys which only move the caret, or delete nothing, do not
    // report an edit.
    const std::u32string before = letters_;
    newLetters_.clear();
    if (key == EditKey::Enter) {
        if (!options_.multiline) {
            tell(EditPhase::Submitted);
            return;
        }
        insert(U"\n");
    } else if (key == EditKey::SelectAll) {
        selectionStart_ = 0;
        caret_ = letters_.size();
    } else if (key == EditKey::Backspace || key == EditKey::Delete) {
        if (caret_ == selectionStart_) {
            // Moves only the caret, which selects the part to be deleted. With control, Backspace
            // at the end of "one two" selects 4 to 7 and leaves "one ".
            caret_ = goal(key == EditKey::Delete ? EditKey::Right : EditKey::Left, held.control);
        }
        eraseSelection();
    } else if (caret_ != selectionStart_ && !held.shift &&
               (key == EditKey::Left || key == EditKey::Right)) {
        // An arrow without shift drops the selection and goes to its edge, not a letter further:
        // from 2 to 5, Left gives 2 and Right gives 5.
        placeCaret(key == EditKey::Left ? selection().first : selection().second);
    } else {
        placeCaret(goal(key, held.control), held.shift);
    }
    refresh();
    if (letters_ != before) {
        tell(EditPhase::Editing);
    }
}

// Where a key takes the caret.
std::size_t TextField::goal(EditKey key, bool far) const {
    const Point caret = caretPosition(caret_);
    const float line = caretMark_->height();
    switch (key) {
        case EditKey::Left:
            // The index is unsigned, so a step back from 0 would wrap round.
            return far ? wordStart(caret_) : caret_ - (caret_ > 0 ? 1 : 0);
        case EditKey::Right:
            return far ? wordEnd(caret_) : std::min(caret_ + 1, letters_.size());
        case EditKey::Up:
            // On the first line there is no line above, so the nearest gap is the present one and
            // the caret stays.
            return gapAt(caret - Point{0, line});
        case EditKey::Down:
            return gapAt(caret + Point{0, line});
        case EditKey::Home:
            return far ? 0 : gapAt({0, caret.y});
        case EditKey::End:
            // A place far right of the line is nearest to the last gap on it.
            return far ? letters_.size() : gapAt({kFarRight, caret.y});
        default:
            return caret_;
    }
}

std::size_t TextField::wordStart(std::size_t from) const {
    // Skips blanks to the left, then the word before them. In "one two", 7 leads to 4, and 4 leads
    // to 0.
    const std::size_t last =
        from > 0 ? letters_.find_last_not_of(kBlanks, from - 1) : letters_.npos;
    // Without a blank before the word, npos + 1 is the start of the text.
    return last == letters_.npos ? 0 : letters_.find_last_of(kBlanks, last) + 1;
}

std::size_t TextField::wordEnd(std::size_t from) const {
    // Skips blanks, then the word: in "one two", 3 leads to 7. If only blanks follow, both
    // searches find nothing and the end of the text is taken.
    const std::size_t first = letters_.find_first_not_of(kBlanks, from);
    return std::min(letters_.find_first_of(kBlanks, first), letters_.size());
}

std::pair<std::size_t, std::size_t> TextField::selection() const {
    // minmax gives references to the two members; the return type copies them, so a caller may
    // move the caret while it uses the pair.
    return std::minmax(selectionStart_, caret_);
}

std::string TextField::selectedText() const {
    const auto [from, to] = selection();
    return utf8::encode(letters_.substr(from, to - from));
}

void TextField::placeCaret(std::size_t at, bool selecting) {
    caret_ = at;
    // While selecting, the other end stays where it was.
    selectionStart_ = selecting ? selectionStart_ : at;
}

void TextField::eraseSelection() {
    const auto [from, to] = selection();
    letters_.erase(from, to - from);
    placeCaret(from);
}

// The top of the caret when it stands before the letter with that index.
Point TextField::caretPosition(std::size_t index) const {
    const auto& letters = label_->layout().letters;
    // The pen stands on the baseline, so this leads up to the top of the line.
    const Point rise{0, kBaseline * options_.fontSize};
    if (index < letters.size()) {
        return letters[index].pen - rise;
    }
    if (letters.empty()) {
        return {};
    }
    const TextLayout::Letter& last = letters.back();
    // After a final line break the caret belongs on the next line, where there is no letter yet to
    // measure by.
    return last.code == U'\n' ? Point{0, last.pen.y + kLineHeight * options_.fontSize} - rise
                              : last.pen + Point{last.advance, 0} - rise;
}

// The gap between letters at which the caret stands nearest to that place. The line counts first.
std::size_t TextField::gapAt(Point place) const {
    const auto distance = [&](std::size_t index) {
        const Point way = caretPosition(index) - place;
        // Pairs compare their first parts first, so the sideways distance decides only between
        // gaps that are equally near in height.
        return std::pair{std::abs(way.y), std::abs(way.x)};
    };
    std::size_t nearest = 0;
    for (std::size_t index = 1; index <= letters_.size(); ++index) {
        if (distance(index) < distance(nearest)) {
            nearest = index;
        }
    }
    return nearest;
}

bool TextField::touched(const Touch& touch) {
    if (touch.began()) {
        touch.takeFocus(*this);
        focus();
    } else if (!touch.moved() || !touch.focusedOn(*this)) {
        return true;
    }
    const Point place = page_->contentToLocal(touch.position) - Point{0, caretMark_->height() / 2};
    placeCaret(gapAt(place), touch.moved());
    if (touch.began()) {
        const Millis now = scope_.clock().now();
        if (now - std::exchange(lastPress_, now) < kDoubleClickTime) {
            // One letter on, so that a press just before a word selects that word: in "one two", 4
            // becomes 5 and leads to 4, where 4 itself would lead to 0.
            selectionStart_ = wordStart(std::min(caret_ + 1, letters_.size()));
            caret_ = wordEnd(selectionStart_);
            touch.holdStill();
        }
    }
    refresh();
    return true;
}

void TextField::refresh() {
    // Must come first, as every place below is read from this layout. The composed letters are
    // shown at the caret.
    label_->setText(
        utf8::encode(letters_.substr(0, caret_) + composing_ + letters_.substr(caret_)));
    placeholder_->visible = label_->text().empty();
    background_->setStroke(2, focused_ ? kFocusedRim : kRim);

    const Point caret = caretPosition(caret_ + composing_.size());
    caretMark_->setPosition(caret);
    underline_->setPosition(caret + Point{0, caretMark_->height()});
    // When the composed letters wrap, the caret may stand left of where they began; the width is
    // then 0 rather than negative.
    underline_->setSize({std::max(caret.x - caretPosition(caret_).x, 0.0F), 1});
    caretMark_->visible = focused_;
    // Starting anew keeps the caret visible for a full blink time after each change.
    blink_.cancel();
    if (focused_) {
        blink_ = scope_.every(kBlinkTime, [this] { caretMark_->visible = !caretMark_->visible; });
    }
    markSelection();

    // The text moves only as far as the caret needs it to stay in sight.
    const Box window = window_->localBounds();
    // Without focus the empty box stands for the caret at 0, which brings the start of the text
    // back into view.
    const Box mark = focused_ ? caretMark_->bounds() : Box{};
    const float shown = (placeholder_->visible ? placeholder_ : label_)->width() + kCaretWidth;
    const float length = std::max(shown, mark.right);
    // With a window of 200 and a caret from 250 to 252, anything from 52 to 250 shows the caret,
    // so 0 becomes 52 and 100 stays.
    scrolled_ = std::clamp(scrolled_, mark.right - window.width(), mark.left);
    // Leaves no gap on the right when the text has become shorter.
    scrolled_ = std::clamp(scrolled_, 0.0F, std::max(length - window.width(), 0.0F));
    page_->x = window.left - scrolled_;
    if (options_.centered) {
        // Only spare room is shared out: text of 80 in a window of 200 moves by 60, and text
        // longer than the window not at all.
        page_->x += std::max(window.width() - length, 0.0F) / 2;
    }
    // A block moves up by as much as the caret's bottom passes the window's height. A single line
    // is centred on the middle of the field.
    page_->y = options_.multiline ? window.top - std::max(mark.bottom - window.height(), 0.0F)
                                  : -caretMark_->height() / 2;
}

void TextField::markSelection() {
    selectionMarks_->removeChildren();
    const auto [from, to] = selection();
    const auto& letters = label_->layout().letters;
    // Without focus the loop starts at its end, so nothing is marked.
    for (std::size_t index = focused_ ? from : to; index < to;) {
        const Point start = caretPosition(index);
        // One mark for each line.
        float right = start.x;
        // The first letter is on its own line by definition, so each round takes at least one and
        // the outer loop ends.
        for (; index < to && caretPosition(index).y == start.y; ++index) {
            right = letters[index].pen.x + letters[index].advance;
        }
        selectionMarks_
            ->add<Rect>(start, Size{right - start.x, caretMark_->height()}, kSelectionFill)
            ->setAnchor(0, 0);
    }
}

void TextField::tell(EditPhase phase) {
    if (options_.listener) {
        options_.listener(phase);
    }
}

}  // namespace brimhold
