/*
 * Builds a modal box out of plain nodes: a shade over the whole screen that swallows touches, a
 * panel, and on it the texts and a row of buttons. The content is laid out from the top down, and
 * only then is the height known, so the panel gets its size last. A button and the back key end in
 * the same closure, which removes the box and then reports the number.
 */
#include "engine/widgets/alert.h"

#include "engine/display/shapes.h"
#include "engine/display/text.h"
#include "engine/engine.h"

namespace brimhold {
namespace {

constexpr float kWidth = 560;
constexpr float kMargin = 28;
constexpr float kGap = 18;
constexpr Size kButtonSize{150, 48};
constexpr float kCornerRadius = 12;
constexpr Color kGold = Color::hex(0xd8b25c);
constexpr Fill kPanel{Color::hex(0x37304f), Color::hex(0x18142a)};
constexpr Fill kButton{Color::hex(0x5d9f47), Color::hex(0x2c6326)};

// Returns the y below the text.
float addParagraph(Engine& engine, Group& box, float top, const std::string& words, TextStyle style,
                   Color color) {
    if (words.empty()) {
        return top;
    }
    style.align = Align::Center;
    style.box.width = kWidth - 2 * kMargin;
    // With the anchor at the top, `top` is where the text begins, however many lines it takes.
    const auto text = box.add<Text>(engine.fonts, words, style, Point{0, top});
    text->anchorY = 0;
    text->fill = color;
    return top + text->height() + kGap;
}

void addButton(Engine& engine, Group& box, Point position, const std::string& label,
               Action action) {
    const auto button = box.addGroup(position, "alertButton");
    button->add<Rect>(Point{}, kButtonSize, kButton, kCornerRadius)->setStroke(2, kGold);
    button->add<Text>(engine.fonts, label,
                      TextStyle{.bold = true, .maxWidth = kButtonSize.width - kGap});
    // Only a release inside the button counts, so a finger that slides off calls the press off.
    button->onTouch([button, action = std::move(action)](const Touch& touch) {
        if (touch.began()) {
            touch.takeFocus(*button);
        } else if (touch.ended() && touch.focusedOn(*button) &&
                   button->contentBounds().contains(touch.position)) {
            action();
        }
        return true;
    });
}

}  // namespace

Handle<Group> showAlert(Engine& engine, Alert alert) {
    auto root = engine.stage.addGroup(engine.screen.center(), "alert");
    root->add<Rect>(Point{}, engine.screen.size(), kBlack.withAlpha(0.6F))->swallowTouches();
    // Added before the texts and buttons so that it lies beneath them; its size follows below.
    const auto panel = root->add<Rect>(Point{}, Size{}, kPanel, kCornerRadius);
    panel->setStroke(3, kGold);

    const auto choose = [root, onChoice = std::move(alert.onChoice)](int number) {
        root->remove();
        if (onChoice) {
            onChoice(number);
        }
    };
    const auto box = root->addGroup();
    float y = addParagraph(engine, *box, kMargin, alert.title, {.size = 26, .bold = true}, kGold);
    y = addParagraph(engine, *box, y, alert.message, {}, kWhite);
    const int count = static_cast<int>(alert.buttons.size());
    for (int i = 0; i < count; ++i) {
        // Centres the row: two buttons stand at -84 and 84, three at -168, 0 and 168.
        const Point position{(i - (count - 1) / 2.0) * (kButtonSize.width + kGap),
                             y + kButtonSize.height / 2};
        addButton(engine, *box, position, alert.buttons[i], [choose, i] { choose(i + 1); });
    }
    const float height = y + kButtonSize.height + kMargin;
    panel->setSize({kWidth, height});
    // The content starts at the box's y, so half the height up centres it. Without any text, y is
    // 28, the height 104 and the box stands at -52.
    box->y = -height / 2;

    // Ends text editing, so that a field behind the box is no longer the editor.
    engine.input.setEditor(nullptr);
    engine.input.claimBackKey(*root, [choose] { choose(1); });
    return root;
}

}  // namespace brimhold
