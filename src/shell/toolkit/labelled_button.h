// The picture of a standard button: a face on its backing, a label, and perhaps a price.
#pragma once

#include <optional>
#include <string>

#include "engine/display/group.h"
#include "engine/display/image.h"
#include "engine/display/text.h"
#include "shell/toolkit/words.h"

namespace brimhold {

struct Game;

struct ButtonPrice {
    enum class Icon { Ap = 1, Bp, Ruby, Gold };
    enum class Place { Center, Down, Left, Right };

    Icon icon = Icon::Gold;
    Words text;
    float size = 18;
    Place align = Place::Down;
    Fill fill;
};

struct ButtonLabel {
    enum class Place { Center, Up, Left, Right };

    // The picture in images/button/, without its suffix.
    std::string face = "button_127x43_green";
    Words text;  // It shrinks to fit the face.
    float size = 22;
    bool bold = true;
    Place align = Place::Center;
    Fill fill;
    std::optional<ButtonPrice> price;
};

class LabelledButton : public Group {
public:
    LabelledButton(Game& game, const ButtonLabel& label, Point position = {});

    // The parts that it lacks are empty.
    Handle<Image> buttonBg;
    Handle<Image> buttonImg;
    Handle<Text> text;
    Handle<Image> optionImg;
    Handle<Text> optiontext;

private:
    void addPrice(Game& game, const ButtonPrice& price);
};

}  // namespace brimhold
