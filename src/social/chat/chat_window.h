// The window in which the player reads the chat, writes to it and changes the channel.
#pragma once

#include "common/text/word_filter.h"
#include "engine/widgets/text_field.h"
#include "shell/toolkit/widget.h"
#include "social/chat/chat_log.h"

namespace brimhold::social {

class ChatWindow : public Widget {
public:
    // `onClose` runs when the player wants it closed. Its owner removes it.
    ChatWindow(Game& game, Action onClose, ChatLog::NameAction onName);

private:
    void addLog(ChatLog::NameAction onName);
    void addField();
    void addButtons();
    void setChannelTitle();
    void backPressed();

    void edited(EditPhase phase);
    void submit();
    void typeOn();

    void openChannelPrompt();
    void channelEdited(EditPhase phase, const std::string& typed);
    void changeChannel();
    void closeChannelPrompt();

    Action onClose_;
    WordFilter filterChat_;
    Handle<ChatLog> log_;
    Handle<Text> title_;
    Handle<TextField> field_;
    std::optional<std::int64_t> lastSent_;  // Device clock, seconds.

    Handle<Group> channelSelect_;
    Handle<TextField> channelField_;
    Handle<Rect> keyboardCatcher_;
    std::optional<int> enteredChannel_;
};

}  // namespace brimhold::social
