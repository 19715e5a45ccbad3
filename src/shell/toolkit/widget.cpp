/*
 * Ends a widget's scope when its page is left, before the group handles the leaving.
 */
#include "shell/toolkit/widget.h"

#include "engine/engine.h"

namespace brimhold {

Widget::Widget(Game& game, Point position)
    : Group(position), game_(game), scope_(game.engine.clock, *this) {}

void Widget::pageLeft() {
    scope_.close();
    Group::pageLeft();
}

}  // namespace brimhold
