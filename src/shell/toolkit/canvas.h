// A handle to a group that also knows how to draw into it. Copies refer to the same group.
//
//     Canvas row = window.group({0, 120});
//     row.image("images/icon/box_gold.png", {20, 0});
//     row.text(price, {44, 0}, {.size = 20, .bold = true, .align = Align::Left});
//     row.imageButton("images/icon/button_exp_plus.png", {180, 0}, [this] { buy(); });
//
// A position is that of the new node's centre, in the group's coordinates.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/display/group.h"
#include "engine/display/image.h"
#include "engine/display/shapes.h"
#include "engine/display/text.h"
#include "engine/widgets/scroll_view.h"
#include "shell/toolkit/buttons.h"
#include "shell/toolkit/labelled_button.h"
#include "shell/toolkit/palette.h"
#include "shell/toolkit/words.h"

namespace brimhold {

struct Game;

namespace anchor {
inline constexpr Point kCenter{0.5, 0.5};
inline constexpr Point kLeft{0, 0.5};
inline constexpr Point kRight{1, 0.5};
inline constexpr Point kTop{0.5, 0};
inline constexpr Point kBottom{0.5, 1};
inline constexpr Point kTopLeft{0, 0};
inline constexpr Point kBottomLeft{0, 1};
}  // namespace anchor

struct ImageOptions {
    std::optional<Size> size;  // Else the picture's own.
    float scale = 1;
    Point anchor = anchor::kCenter;
    float alpha = 1;
    Color tint;
    bool swallow = false;  // Takes every touch and does nothing with it.
    std::string name;      // Else the file's name without folder and suffix.
};

struct TextOptions {
    float size = 13;  // Before the language's factor.
    bool bold = false;
    // Which edge stands at the position. The lines of a box stay flush left.
    Align align = Align::Center;
    Fill fill;
    // With a width the text wraps. A height of 0 grows with it.
    float width = 0;
    float height = 0;
    // `align` lays out the lines instead, and the box is centred on the position.
    bool fixedAlign = false;
    bool fromTop = false;  // The top edge stands at the position.
    float maxWidth = 0;    // Shrinks the letters when they would be wider.
    float outline = 0;     // The width of a dark rim, for text on a picture.
    float rotate = 0;
    bool systemFont = false;  // For what players typed, in whichever script.
    std::string font;
    std::string name;
};

struct ShapeOptions {
    float alpha = 1;
    float cornerRadius = 0;
    float strokeWidth = 0;
    Color stroke = palette::kEdge;
    std::string name;
};

class Canvas : public Handle<Group> {
public:
    Canvas() = default;
    Canvas(Game& game, Handle<Group> group) : Handle(std::move(group)), game_(&game) {}

    Game& game() const { return *game_; }
    Canvas group(Point at = {}, std::string name = {}) const;
    // A canvas for another group, such as a scroll view's content.
    Canvas on(Handle<Group> group) const { return {*game_, std::move(group)}; }

    // A picture that ships with the client, by its path: "images/icon/arrow.png".
    Handle<Image> image(std::string_view path, Point at = {}, const ImageOptions& = {}) const;
    // A picture of the server's art, by its bare name: "S_P_W1.png".
    Handle<Image> serverImage(std::string_view name, Point at = {}, const ImageOptions& = {}) const;
    // One frame of a sheet, from 1.
    Handle<Image> sheetImage(const SheetRef& sheet, int frame, Point at = {},
                             const ImageOptions& = {}) const;
    // These cover the screen and keep the picture's shape.
    Handle<Image> background(std::string_view path) const;
    Handle<Image> serverBackground(std::string_view name) const;

    Handle<Text> text(const Words& words, Point at = {}, const TextOptions& = {}) const;
    // Wraps at `width`, and has exactly that size in every language.
    Handle<Text> wrappedText(const Words& words, Point at, float width, float size) const;

    Handle<Rect> rect(Point at, Size size, Fill fill = kWhite, const ShapeOptions& = {}) const;
    Handle<Circle> circle(Point at, float radius, Fill fill = kWhite,
                          const ShapeOptions& = {}) const;
    // Black over the whole screen, wherever this group stands. It takes every touch, also at 0.
    Handle<Rect> dim(float opacity = 0.6F) const;
    // An area that is hit but not seen, to make a button of.
    Handle<Rect> area(Point at, Size size, std::string name = {}) const;

    // Makes a button of any node, wherever it is.
    void button(const Handle<Node>& node, Action action, const ButtonOptions& = {}) const;
    // The same for a row of a scroll view: it does not bounce, and a drag scrolls.
    void scrollButton(const Handle<Node>& node, Action action) const;
    Handle<Image> imageButton(std::string_view path, Point at, Action action,
                              const ButtonOptions& = {}) const;
    // Without an action it is only the picture of a button.
    Handle<LabelledButton> labelledButton(const ButtonLabel& label, Point at, Action action = {},
                                          const ButtonOptions& = {}) const;

    // Fill it through `on(list->content())`. For a bar, pass `scrollBarOption(game)`.
    Handle<ScrollView> scrollView(ScrollOptions options) const;

private:
    Handle<Image> covering(const Handle<Image>& image) const;
    Point screenCenter() const;

    Game* game_ = nullptr;
};

// Shrinks the letters of a wrapped text that is taller than `height`.
void limitHeight(Text& text, float height);

// Where a point of a node lies on the screen once its page has finished sliding in.
Point restingPlace(Game& game, const Node& node, Point local = {});

}  // namespace brimhold
