#include "shell/toolkit/labelled_button.h"

#include "shell/toolkit/canvas.h"

namespace brimhold {
namespace {

// The faces that lie on a backing. All others lie bare.
constexpr std::pair<std::string_view, std::string_view> kBackings[] = {
    {"button_73x73_green", "bg_button_73x73"},
    {"button_73x73_orange", "bg_button_73x73"},
    {"button_75x43_green", "bg_button_75x43"},
    {"button_94x43_green", "bg_button_94x43"},
    {"button_94x43_grey", "bg_button_94x43"},
    {"button_94x43_orange", "bg_button_94x43"},
    {"button_94x43_yellow", "bg_button_94x43"},
    {"button_123x87", "bg_button_127x87"},
    {"button_127x43", "bg_button_127x43"},
    {"button_127x43_brown", "bg_button_127x43"},
    {"button_127x43_green", "bg_button_127x43"},
    {"button_127x43_orange", "bg_button_127x43"},
    {"button_127x43_yellow", "bg_button_127x43"},
    {"button_127x60_orange", "bg_button_127x60"},
    {"button_127x87_green", "bg_button_127x87"},
    {"button_127x87_orange", "bg_button_127x87"},
    {"button_139x50_brown", "bg_button_139x50_brown"},
    {"button_157x43_green", "bg_button_157x43"},
    {"button_157x43_orange", "bg_button_157x43"},
    {"button_quantity_transport", "button_bg_quantity_transport"},
};

// In the order of ButtonPrice::Icon.
constexpr std::string_view kPriceIcons[] = {
    "images/icon/box_ap_ea.png", "images/icon/box_bp_ea.png", "images/icon/box_ruby_ea.png",
    "images/icon/box_gold.png"};

constexpr float kLabelMargin = 7;
constexpr float kLabelOutline = 1.5F;
constexpr float kIconGap = 2;
constexpr float kPriceBesideIcon = 15;
constexpr float kPriceBelowLabel = 20;

std::string buttonPath(std::string_view name) {
    return "images/button/" + std::string(name) + ".png";
}

Point labelPlace(ButtonLabel::Place place, Size face) {
    switch (place) {
        case ButtonLabel::Place::Up:
            return {0, -face.height / 5};
        case ButtonLabel::Place::Left:
            return {-face.width / 5, 0};
        case ButtonLabel::Place::Right:
            return {face.width / 5, 0};
        case ButtonLabel::Place::Center:
            break;
    }
    return {};
}

struct PricePlace {
    Point icon;
    Point text;
};

PricePlace pricePlace(ButtonPrice::Place place, Size face) {
    const float side = face.width / 4;
    switch (place) {
        case ButtonPrice::Place::Down:
            return {{0, face.height / 4}, {kPriceBelowLabel, face.height / 4}};
        case ButtonPrice::Place::Left:
            return {{-side, 0}, {-side - kPriceBesideIcon, 0}};
        case ButtonPrice::Place::Right:
            return {{side, 0}, {side + kPriceBesideIcon, 0}};
        case ButtonPrice::Place::Center:
            break;
    }
    return {{}, {kPriceBesideIcon, 0}};
}

}  // namespace

LabelledButton::LabelledButton(Game& game, const ButtonLabel& label, Point position)
    : Group(position) {
    name = label.face;
    const Canvas canvas(game, *this);
    for (const auto& [face, backing] : kBackings) {
        if (face == label.face) {
            buttonBg = canvas.image(buttonPath(backing));
        }
    }
    buttonImg = canvas.image(buttonPath(label.face), {}, {.name = "face"});

    const Size face = buttonImg->size();
    const Point at = labelPlace(label.align, face);
    const float room = face.width - 2 * (kLabelMargin + std::abs(at.x));
    text = canvas.text(label.text, at,
                       {.size = label.size,
                        .bold = label.bold,
                        .fill = label.fill,
                        .fixedAlign = true,
                        .maxWidth = std::max(room, 0.0F),
                        .outline = kLabelOutline});
    if (label.price) {
        addPrice(game, *label.price);
    }
}

void LabelledButton::addPrice(Game& game, const ButtonPrice& price) {
    const Canvas canvas(game, *this);
    const PricePlace place = pricePlace(price.align, buttonImg->size());
    optionImg = canvas.image(kPriceIcons[static_cast<int>(price.icon) - 1], place.icon);
    optiontext = canvas.text(
        price.text, place.text,
        {.size = price.size, .bold = true, .fill = price.fill, .outline = kLabelOutline});

    // The icon gives way to an amount that would run into it.
    const float clearance = (optiontext->width() + optionImg->width()) / 2 + kIconGap;
    if (std::abs(place.text.x - place.icon.x) < clearance) {
        optionImg->x = place.text.x + (place.icon.x < place.text.x ? -clearance : clearance);
    }
}

}  // namespace brimhold
