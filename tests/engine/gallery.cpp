/*
 * Fills the stage with a grid of captioned exhibits on a dark backdrop. One counter places them:
 * each new cell takes the next free spot, so the order of the calls decides the layout, and a cell
 * put in between moves the later ones along. Both textures are computed in code before the first
 * cell is built, and the exhibits share them. The endless animations belong to the caller's scope
 * and go on after the building is done.
 */
#include "tests/engine/gallery.h"

#include "engine/display/shapes.h"
#include "engine/display/sprite.h"
#include "engine/display/text.h"
#include "engine/widgets/scroll_view.h"
#include "engine/widgets/text_field.h"

namespace brimhold {
namespace {

constexpr int kColumns = 6;
constexpr Size kCell{160, 160};
constexpr int kSide = 96;
constexpr Color kRed{1, 0, 0};
constexpr Color kGold = Color::hex(0xf0cb74);

// Calls `colorAt` for the centre of each pixel, measured from the middle: with a side of 96 the
// offsets run from -47.5 to 47.5 and do not hit 0. Channels have to lie between 0 and 1, since the
// conversion cuts off the fraction (0.5 gives 127) and a larger value would not fit a byte.
TextureRef paintTexture(const std::function<Color(Point)>& colorAt) {
    Pixels pixels(kSide, kSide);
    for (int y = 0; y < kSide; ++y) {
        for (int x = 0; x < kSide; ++x) {
            const Color color = colorAt({x + 0.5 - kSide / 2.0, y + 0.5 - kSide / 2.0});
            std::ranges::transform(std::array{color.r, color.g, color.b, color.a}, pixels.at(x, y),
                                   [](float channel) { return std::uint8_t(channel * 255); });
        }
    }
    return std::make_shared<Texture>(std::move(pixels));
}

class Gallery {
public:
    Gallery(Engine& engine, Scope& scope) : engine_(engine), scope_(scope) {}

    void addPictures() {
        picture("image");
        cell("sized, tinted")->add<Image>(quarters_, Point{}, Size{120, 50})->tint = {1, 0.5, 0.5};
        const auto turned = picture("turned, mirrored");
        turned->xScale = -0.8F;
        scope_.tween(turned, {.rotation = 360, .time = 6000, .iterations = kEndless});
        const auto sheet = Sheet::grid(quarters_, {kSide / 2, kSide / 2}, 4);
        cell("sheet frame")->add<Image>(sheet, 2);
        cell("sprite")
            ->add<Sprite>(engine_.clock, sheet, Sequence{.count = 4, .time = 1200, .repeats = true})
            ->play();
        picture("corners")->corners = {{{20, 0}, {-10, 0}, {10, 0}, {-20, 15}}};
    }

    void addLooks() {
        const auto added = cell("add");
        added->add<Circle>(Point{-18, 0}, 40, kRed);
        added->add<Circle>(Point{18, 0}, 40, Color{0, 1, 0})->blend = Blend::Add;
        picture("mask")->setMask({disc_});
        picture("linear wipe")->wipe = {Wipe::Kind::Linear, 0.4F};
        picture("radial wipe")->wipe = {Wipe::Kind::Radial, 0.4F};
        picture("hue")->setHueRotation(120);
        picture("blur")->setHorizontalBlur(24);
        const auto twisted = picture("swirl");
        // The animation outlives this method, so the callback keeps its own copy of the handle.
        scope_.animate(
            {.time = 2000, .iterations = kEndless, .yoyo = true, .onValue = [twisted](float value) {
                 twisted->swirl = value;
             }});
        cell("clip")->add<Container>(Point{}, Size{110, 50})->add<Circle>(Point{}, 48, kGold);
    }

    void addShapes() {
        cell("gradient")->add<Rect>(Point{}, Size{110, 80}, Fill{kRed, Color{0, 0, 1}});
        cell("rounded")
            ->add<Rect>(Point{}, Size{110, 80}, Color::hex(0x355070), 18)
            ->setStroke(4, kGold);
        cell("circle")
            ->add<Circle>(Point{}, 44, Fill{kWhite, kGold, Direction::Right})
            ->setStroke(2, kRed);
        cell("line")
            ->add<Line>(Point{-55, 30}, Point{-10, -35}, 4, kGold)
            ->points.emplace_back(55, 20);
    }

    void addTexts() {
        const auto title = cell("outline")->add<Text>(
            engine_.fonts, "Brimhold", TextStyle{.size = 44, .bold = true, .maxWidth = 140});
        title->fill = {kWhite, kGold};
        title->setOutline(3, Color::hex(0x7a2a10));
        const TextStyle boxed{.size = 15, .align = Align::Center, .box = {140, 0}};
        // A 0xFF byte cannot occur in valid UTF-8, so this also exercises broken input. The space
        // behind the escape has to stay, or the `b` would be read as another hex digit.
        cell("wrapped")->add<Text>(
            engine_.fonts, "Heroes and dragon pets guard the hold, broken \xFF byte.", boxed);
        cell("scripts")->add<Text>(engine_.fonts,
                                   "영웅과 드래곤\n英雄とドラゴンが、城を守る。\n英雄與龍", boxed);
    }

    void addWidgets() {
        const auto list =
            cell("scroll view")
                ->add<ScrollView>(engine_.clock,
                                  ScrollOptions{.area = Box::around({}, {130, 100}),
                                                .scrollBar = Sheet::grid(quarters_, {6, 6}, 3)});
        // The last row stands at 14 + 28 * 11 = 322, far below the 100 high view, so there is
        // something to scroll.
        for (int row = 0; row < 12; ++row) {
            list->content()->add<Text>(engine_.fonts, "Row " + std::to_string(row + 1), TextStyle{},
                                       Point{55, 14 + 28 * row});
        }
        cell("text field")
            ->add<TextField>(
                engine_,
                TextFieldOptions{.size = {140, 90}, .placeholder = "Type here", .multiline = true});
    }

private:
    // Takes the next place, left to right and then down, and returns the group for the exhibit.
    // The row has to be worked out before `count_` goes up in the next line. The eighth cell has
    // count 7, so row 1 and column 1, and its middle is at 240, 232.
    Handle<Group> cell(const std::string& caption) {
        const int row = count_ / kColumns;
        const Point middle{(count_++ % kColumns + 0.5) * kCell.width, (row + 0.45) * kCell.height};
        auto group = engine_.stage.addGroup(middle, caption);
        group->add<Text>(engine_.fonts, caption, TextStyle{.size = 13}, Point{0, 68});
        return group;
    }

    Handle<Image> picture(const std::string& caption) {
        return cell(caption)->add<Image>(quarters_);
    }

    Engine& engine_;
    Scope& scope_;
    int count_ = 0;
    // Red, green, then blue and white below them.
    TextureRef quarters_ = paintTexture([](Point p) {
        return p.y < 0 ? Color{p.x<0, p.x> 0, 0} : Color{p.x > 0, p.x > 0, 1};
    });
    TextureRef disc_ = paintTexture([](Point p) {
        // White up to 44 from the middle and black from 45, with a blend between for a smooth
        // edge.
        return mix(kWhite, kBlack, std::clamp(p.length() - (kSide / 2.0F - 4), 0.0F, 1.0F));
    });
};

}  // namespace

// The backdrop goes in first to lie beneath the cells. `gallery` is gone when this returns, so no
// callback may capture it.
void buildGallery(Engine& engine, Scope& scope) {
    engine.stage.add<Rect>(engine.screen.center(), engine.screen.size(), Color::bytes(32, 32, 48));
    Gallery gallery(engine, scope);
    gallery.addPictures();
    gallery.addLooks();
    gallery.addShapes();
    gallery.addTexts();
    gallery.addWidgets();
}

}  // namespace brimhold
