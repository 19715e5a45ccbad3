// The one-line box that flashes new chat messages over any screen while the window is closed.
#pragma once

#include "shell/chat/chat_message.h"
#include "shell/toolkit/widget.h"

namespace brimhold::social {

class ChatTicker : public Widget {
public:
    explicit ChatTicker(Game& game);

    // A message without a ticker text leaves the box as it is.
    void showSimpleChat(const ChatMessage& message);

private:
    void place();
    void showBanner(const std::string& text);

    Canvas box_;
    Handle<Rect> panel_;
    Handle<Text> text_;
    Task showTimer_;
};

}  // namespace brimhold::social
