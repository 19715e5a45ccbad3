/*
 * Puts a button's picture together once, in the constructor: the backing if the face has one, the
 * face, the label and then the price. The size of the loaded face decides where the label and the
 * price icon stand, so the face has to exist before either. Nothing here reacts to taps; the group
 * only holds the parts, and its public handles let others reach them.
 */
#include "shell/toolkit/labelled_button.h"

#include "data/codes.h"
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

// Where the label and the icon stand, as shares of the face's size, and the price beside the icon.
// In the order of ButtonLabel::Place and ButtonPrice::Place.
constexpr Point kLabelPlaces[] = {{0, 0}, {0, -0.2F}, {-0.2F, 0}, {0.2F, 0}};
constexpr Point kIconPlaces[] = {{0, 0}, {0, 0.25F}, {-0.25F, 0}, {0.25F, 0}};
// These are pixels, unlike the shares in the two tables above. Only Left puts the amount to the
// left of its icon.
constexpr Point kIconToPrice[] = {{15, 0}, {20, 0}, {-15, 0}, {15, 0}};

constexpr float kLabelMargin = 7;
constexpr float kLabelOutline = 1.5F;
constexpr float kIconGap = 2;

std::string buttonPath(std::string_view name) {
    return "images/button/" + std::string(name) + ".png";
}

Point placeOn(Size face, Point share) {
    return {face.width * share.x, face.height * share.y};
}

}  // namespace

LabelledButton::LabelledButton(Game& game, const ButtonLabel& label, Point position)
    : Group(position) {
    name = label.face;
    const Canvas canvas(game, *this);
    // A face that is not in the table matches nothing, and buttonBg stays empty.
    for (const auto& [face, backing] : kBackings) {
        if (face == label.face) {
            buttonBg = canvas.image(buttonPath(backing));
        }
    }
    buttonImg = canvas.image(buttonPath(label.face), {}, {.name = "face"});

    const Size face = buttonImg->size();
    const Point at = placeOn(face, kLabelPlaces[codeOf(label.align)]);
    // A label off the centre loses its shift on both sides, because it spreads evenly around its
    // own middle. On a face 127 wide, a centred label gets 127 - 2 * 7 = 113 pixels, and one at
    // Left, shifted by 25.4, gets 62.2.
    const float room = face.width - 2 * (kLabelMargin + std::abs(at.x));
    // On a very narrow face the room would come out negative, so it is held at 0.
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
    const Point icon = placeOn(buttonImg->size(), kIconPlaces[codeOf(price.align)]);
    const Point amount = icon + kIconToPrice[codeOf(price.align)];
    // Icon counts from 1 and the table from 0, so Gold, which is 4, takes entry 3.
    optionImg = canvas.image(kPriceIcons[codeOf(price.icon) - 1], icon);
    optiontext = canvas.text(
        price.text, amount,
        {.size = price.size, .bold = true, .fill = price.fill, .outline = kLabelOutline});

    // The icon gives way to an amount that would run into it.
    const float clearance = (optiontext->width() + optionImg->width()) / 2 + kIconGap;
    // Both x values are middles, so half of each width plus the gap must fit between them. With an
    // amount 40 wide and an icon 30 wide that is 37 pixels; Down leaves only 20, so the icon moves
    // to 37 left of the amount. The amount itself keeps its place.
    if (std::abs(amount.x - icon.x) < clearance) {
        optionImg->x = amount.x + (icon.x < amount.x ? -clearance : clearance);
    }
}

}  // namespace brimhold
