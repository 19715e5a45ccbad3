/*
 * Builds the pieces of a screen by adding a node to the group that the canvas refers to and then
 * applying the options to it. Pictures and shapes each have a dress function for this, while
 * buttons are ordinary nodes passed on to the free button function. Whatever has to cover the
 * screen is centred by following the group's transforms up to its page and inverting the result.
 * The canvas itself keeps just the group's handle and a pointer to the game, so a default-made one
 * must be replaced before it draws.
 */
#include "shell/toolkit/canvas.h"

#include "core/storage/files.h"
#include "engine/engine.h"
#include "shell/game.h"
#include "shell/language/texts.h"
#include "shell/toolkit/fit.h"
#include "shell/toolkit/resources.h"

namespace brimhold {
namespace {

// "images/icon/arrow.png" gives "arrow". Only the last suffix goes, so "a.b.png" gives "a.b", and
// a name without a dot stays whole.
std::string stemOf(std::string_view path) {
    const std::string_view file = files::lastSegment(path);
    return std::string(file.substr(0, file.rfind('.')));
}

Handle<Image> dress(Handle<Image> image, const ImageOptions& options, std::string_view path) {
    if (options.size) {
        image->setSize(*options.size);
    }
    image->setScale(options.scale);
    image->setAnchor(options.anchor.x, options.anchor.y);
    image->alpha = options.alpha;
    image->tint = options.tint;
    image->name = options.name.empty() ? stemOf(path) : options.name;
    if (options.swallow) {
        image->swallowTouches();
    }
    return image;
}

void dress(Rect& shape, const ShapeOptions& options) {
    shape.alpha = options.alpha;
    shape.setStroke(options.strokeWidth, options.stroke);
    shape.name = options.name;
}

// Left puts the node's left edge at the position, Right its right edge, and Center its middle.
float anchorOf(Align align) {
    return align == Align::Left ? 0 : align == Align::Right ? 1 : 0.5F;
}

// A font named in the options wins over bold. With systemFont set, options.font is passed on even
// when it is empty, and the game's own fonts are not used.
std::string fontOf(const Resources& resources, const TextOptions& options) {
    if (options.systemFont || !options.font.empty()) {
        return options.font;
    }
    return options.bold ? resources.boldFont : resources.defFont;
}

// From a node's coordinates to those of its page, which are the screen's when the page is at rest.
Transform restingTransform(Game& game, const Node& node) {
    // A page and an overlay can be present together, and the view of either one ends the walk.
    const auto isPageView = [&pages = game.engine.pages](const Node* candidate) {
        return (pages.page() != nullptr && pages.page()->view().get() == candidate) ||
               (pages.overlay() != nullptr && pages.overlay()->view().get() == candidate);
    };
    Transform transform;
    for (const Node* step = &node; step != nullptr && !isPageView(step); step = step->parent()) {
        // The parent's transform goes on the left, so the node's own is applied first. The loop
        // stops before the page's view, which keeps the offset of a page that is still sliding out
        // of the result.
        transform = step->localTransform() * transform;
    }
    return transform;
}

}  // namespace

// Only a text that is too tall gets a fixed box height; a shorter one keeps its style and its
// letters.
void limitHeight(Text& text, float height) {
    if (text.height() > height) {
        TextStyle style = text.style();
        style.box.height = height;
        text.setStyle(style);
    }
}

Point restingPlace(Game& game, const Node& node, Point local) {
    return restingTransform(game, node)(local);
}

Canvas Canvas::group(Point at, std::string name) const {
    return on((*this)->addGroup(at, std::move(name)));
}

Handle<Image> Canvas::image(std::string_view path, Point at, const ImageOptions& options) const {
    return dress((*this)->add<Image>(game_->resources.picture(path), at), options, path);
}

Handle<Image> Canvas::serverImage(std::string_view name, Point at,
                                  const ImageOptions& options) const {
    return dress((*this)->add<Image>(game_->resources.serverPicture(name), at), options, name);
}

Handle<Image> Canvas::sheetImage(const SheetRef& sheet, int frame, Point at,
                                 const ImageOptions& options) const {
    // Frames count from 1 and entries from 0, so frame 1 reads entries[0]. The check keeps a frame
    // outside the sheet from indexing past the entries; such an image gets an empty name unless
    // the options give one.
    const bool known = frame >= 1 && frame <= sheet->frameCount();
    return dress((*this)->add<Image>(sheet, frame, at), options,
                 known ? sheet->entries[frame - 1].name : std::string());
}

Handle<Image> Canvas::background(std::string_view path) const {
    return covering(image(path, screenCenter()));
}

Handle<Image> Canvas::serverBackground(std::string_view name) const {
    return covering(serverImage(name, screenCenter()));
}

Handle<Image> Canvas::covering(const Handle<Image>& image) const {
    // Fitted from the natural size, so the result does not depend on any size set before.
    image->setSize(fullFit(game_->screen, image->naturalSize()));
    return image;
}

// The screen's centre in this group's coordinates. For an unscaled group resting at (100, 50) on a
// screen of 800 by 600 it is (300, 250). A transform without an inverse, as from a scale of 0,
// falls back to the screen's own centre.
Point Canvas::screenCenter() const {
    return restingTransform(*game_, **this).inverse().value_or(Transform{})(game_->screen.center());
}

// Alignment takes one of two ways. Normally the lines are flush left and the anchor moves the
// whole node; with fixedAlign the style aligns the lines and the anchor stays in the middle.
Handle<Text> Canvas::text(const Words& words, Point at, const TextOptions& options) const {
    const TextStyle style{.size = options.size * game_->texts.scale(),
                          .bold = options.bold,
                          .font = fontOf(game_->resources, options),
                          .align = options.fixedAlign ? options.align : Align::Left,
                          .fillsLastLine = true,
                          .box = {options.width, options.height},
                          .maxWidth = options.maxWidth};
    const auto node = (*this)->add<Text>(game_->engine.fonts, words.in(game_->texts), style, at);
    node->setAnchor(options.fixedAlign ? 0.5F : anchorOf(options.align),
                    options.fromTop ? 0 : 0.5F);
    node->fill = options.fill;
    node->setOutline(options.outline, palette::kInk);
    node->rotation = options.rotate;
    node->name = options.name;
    return node;
}

Handle<Text> Canvas::wrappedText(const Words& words, Point at, float width, float size) const {
    // Divides by the factor that text will multiply by, so that the two cancel: at a factor of
    // 0.8, size 16 becomes 20 and then 16 again.
    return text(words, at, {.size = size / game_->texts.scale(), .width = width});
}

Handle<Rect> Canvas::rect(Point at, Size size, Fill fill, const ShapeOptions& options) const {
    const auto shape = (*this)->add<Rect>(at, size, fill, options.cornerRadius);
    dress(*shape, options);
    return shape;
}

Handle<Circle> Canvas::circle(Point at, float radius, Fill fill,
                              const ShapeOptions& options) const {
    const auto shape = (*this)->add<Circle>(at, radius, fill);
    dress(*shape, options);
    return shape;
}

Handle<Rect> Canvas::dim(float opacity) const {
    const auto shape =
        rect(screenCenter(), game_->screen.size(), kBlack, {.alpha = opacity, .name = "dim"});
    // Set apart from the opacity, so even an invisible dim keeps touches from what lies beneath.
    shape->swallowTouches();
    return shape;
}

Handle<Rect> Canvas::area(Point at, Size size, std::string name) const {
    return rect(at, size, kTransparent, {.name = std::move(name)});
}

void Canvas::button(const Handle<Node>& node, Action action, const ButtonOptions& options) const {
    // The qualified name is needed, because inside the class plain button finds the member and
    // hides the free function.
    brimhold::button(*game_, node, std::move(action), options);
}

void Canvas::scrollButton(const Handle<Node>& node, Action action) const {
    button(node, std::move(action), {.bounce = false, .inList = true});
}

Handle<Image> Canvas::imageButton(std::string_view path, Point at, Action action,
                                  const ButtonOptions& options) const {
    // The face first gets the file's stem as its name; options.name replaces it only if it is not
    // empty.
    const auto face = image(path, at);
    button(face, std::move(action), options);
    return face;
}

Handle<LabelledButton> Canvas::labelledButton(const ButtonLabel& label, Point at, Action action,
                                              const ButtonOptions& options) const {
    const auto face = (*this)->add<LabelledButton>(*game_, label, at);
    // Named here as well, because without an action the button call below is skipped and the name
    // would be lost.
    if (!options.name.empty()) {
        face->name = options.name;
    }
    if (action) {
        button(face, std::move(action), options);
    }
    return face;
}

Handle<ScrollView> Canvas::scrollView(ScrollOptions options) const {
    return (*this)->add<ScrollView>(game_->engine.clock, std::move(options));
}

}  // namespace brimhold
