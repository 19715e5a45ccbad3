// The lines of the chat window: they are dragged and flung, and follow what is newly said.
#pragma once

#include <deque>

#include "shell/chat/chat_message.h"
#include "shell/toolkit/canvas.h"

namespace brimhold::social {

// Its origin is its top left corner.
class ChatLog : public Container {
public:
    using NameAction = std::function<void(const ChatMessage&)>;

    ChatLog(Game& game, Box area, NameAction onName);

    // Shows what was said before the window opened, and the end of it.
    void showStored(const std::deque<ChatMessage>& messages);
    void showNew(const ChatMessage& message);
    // Call it for every message that is dropped, whether it has a line or not.
    void dropOldest();

    void scrollToTop(Millis time);
    void scrollToBottom(Millis time);
    bool turnWheel(float notches) override;

private:
    // Returns the height of the new line, which is 0 when the message has none.
    float addChatLineUI(const ChatMessage& message);
    bool touched(const Touch& touch);
    void drag(const Touch& touch);
    void release();
    void fling(float target);
    void glide(float y, Millis time, Ease ease, Action then = {});
    void buildBar();
    void updateBar();
    bool overflows() const { return contentHeight_ > height(); }
    // The content's y when its end shows. At its start it is 0.
    float bottomPosition() const { return std::min(height() - contentHeight_, 0.0F); }

    struct Line {
        Canvas row;
        float height = 0;
    };
    struct Drag {
        float startY = 0;  // of the content
        float lastStep = 0;
        Millis lastMove = 0;
        bool isMove = false;
    };

    Game& game_;
    Scope scope_;
    NameAction onName_;
    Canvas content_;
    Canvas bar_;
    std::deque<Line> lines_;  // One for each stored message.
    float contentHeight_ = 0;
    Task glide_;
    std::optional<Drag> drag_;
    std::optional<ChatMessage> touchUser_;
};

}  // namespace brimhold::social
