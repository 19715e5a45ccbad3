/*
 * Builds the chat window and carries what the player types to the chat. Text for the channel goes
 * from edited() to submit(), which applies the waiting time and the word filter before it sends.
 * The channel prompt is a popup of its own: channelEdited() keeps the number in enteredChannel_,
 * and changeChannel() checks and sends it. While channelSelect_ is set the prompt counts as open,
 * which the back key and a second press of the button both respect. Closing is left to the owner
 * through onClose_.
 */
#include "social/chat/chat_window.h"

#include "core/numbers.h"
#include "core/settings.h"
#include "core/text/text.h"
#include "engine/engine.h"
#include "shell/chat/chat.h"
#include "shell/env.h"
#include "shell/language/texts.h"
#include "shell/popups/popups.h"
#include "shell/time/server_clock.h"
#include "texts/lib_chat.h"

namespace brimhold::social {
namespace {

namespace words = text::lib_chat;

constexpr Size kWindowSize{886, 640};
constexpr Box kLog = Box::around({445, 307}, {780, 495});
constexpr Point kTitle{68, 35};
constexpr Point kField{380, 590};
constexpr Size kFieldSize{650, 53};
// The field's y while a keyboard covers the lower part of the window; otherwise it is that of
// kField.
constexpr float kFieldAboveKeyboard = 270;
constexpr float kFieldFontSize = 20;
constexpr Point kChannelButton{804, 590};
constexpr Point kCloseButton{876, 44};
constexpr Point kUpButton{874, 130};
constexpr Point kDownButton{874, 520};
constexpr Millis kScrollTime = 300;
constexpr Fill kTitleFill{kWhite, Color{0.4, 0.5, 0.78}};

// Channels run from 0, the town square, to this one.
constexpr int kLastChannel = 999;
constexpr Point kChannelField{0, 16};
constexpr Size kChannelFieldSize{150, 53};
constexpr float kPromptLift = 150;

// Every platform but Linux counts as having its keyboard on the screen. There a field waits to be
// touched, while on Linux it is given the focus by the code.
bool hasScreenKeyboard(const Device& device) {
    return device.platformName() != "Linux";
}

// Android moves the picture out of the keyboard's way by itself.
bool keyboardCovers(const Device& device) {
    return hasScreenKeyboard(device) && device.platformName() != "Android";
}

}  // namespace

ChatWindow::ChatWindow(Game& game, Action onClose, ChatLog::NameAction onName)
    : Widget(game),
      onClose_(std::move(onClose)),
      filterChat_(
          WordFilter::load(game.settings.resource_dir / textfilterChat(game.texts.language()))) {
    name = "chat_window";
    canvas().dim(0.3F);
    canvas().image("images/layer/popup_chat.png", kContentCenter, {.size = kWindowSize});
    title_ = canvas().text(
        {}, kTitle,
        {.size = 24, .bold = true, .align = Align::Left, .fill = kTitleFill, .name = "chat_title"});
    setChannelTitle();
    addLog(std::move(onName));
    addField();
    addButtons();

    game_.chat.onChannelChanged.connect(scope(), [this] { setChannelTitle(); });
    game_.engine.onResume.connect(scope(), [this] { field_->blur(); });
    game_.engine.input.claimBackKey(*this, [this] { backPressed(); });
}

void ChatWindow::addLog(ChatLog::NameAction onName) {
    log_ = add<ChatLog>(game_, kLog, std::move(onName));
    // The log must start with a line for each stored message, since each later drop takes away its
    // first one. Connecting afterwards leaves the stored ones to this call and the new ones to the
    // signal.
    log_->showStored(game_.chat.chatStack());
    game_.chat.onOldestDropped.connect(scope(), [this] { log_->dropOldest(); });
    game_.chat.onMessage.connect(scope(),
                                 [this](const ChatMessage& message) { log_->showNew(message); });
}

void ChatWindow::addField() {
    field_ = add<TextField>(
        game_.engine, TextFieldOptions{.position = kField,
                                       .size = kFieldSize,
                                       .fontSize = kFieldFontSize,
                                       .placeholder = game_.texts(words::kSaySomething),
                                       .listener = [this](EditPhase phase) { edited(phase); }});
    field_->name = "chat_field";
}

void ChatWindow::addButtons() {
    const auto add = [this](std::string_view path, Point at, Action action) {
        canvas().imageButton(path, at, std::move(action), {.sound = Click::Out});
    };
    add("images/button/button_channel_change.png", kChannelButton, [this] { openChannelPrompt(); });
    add("images/button/button_up_chat.png", kUpButton, [this] { log_->scrollToTop(kScrollTime); });
    add("images/button/button_down_chat.png", kDownButton,
        [this] { log_->scrollToBottom(kScrollTime); });
    // Copied and not moved, because backPressed() calls it as well.
    add("images/icon/button_close.png", kCloseButton, onClose_);
}

void ChatWindow::setChannelTitle() {
    const auto& me = game_.chat.userInfo();
    // Without user data or a channel, the title is just the general word for a channel.
    if (!me || !me->channel) {
        title_->setText(game_.texts(words::kChannel));
    } else if (*me->channel == 0) {
        title_->setText(game_.texts(words::kTownSquare));
    } else {
        title_->setText(game_.texts(words::kChannelNumber, *me->channel));
    }
}

// Closes one thing for each press, the topmost first: the exit popup, then the channel prompt,
// then the window.
void ChatWindow::backPressed() {
    if (game_.popups.closeExitPopup()) {
        return;
    }
    if (channelSelect_) {
        closeChannelPrompt();
    } else {
        onClose_();
    }
}

void ChatWindow::edited(EditPhase phase) {
    if (phase == EditPhase::Began && keyboardCovers(game_.device)) {
        field_->y = kFieldAboveKeyboard;
    } else if (phase == EditPhase::Ended) {
        field_->y = kField.y;
    } else if (phase == EditPhase::Submitted) {
        // The blur comes first because submit() may end in typeOn(), which gives the focus back on
        // a real keyboard. The other way round the player would lose it after every line.
        field_->blur();
        submit();
    }
}

void ChatWindow::submit() {
    if (field_->text().empty()) {
        return;
    }
    // Both times compared here come from serverClock. With the last line sent at 100 and a
    // cooldown of 5, a try at 104 is refused and one at 105 goes out; the first line never waits.
    const std::int64_t now = game_.serverClock.t();
    const int cooldown = game_.env.chatInputCooltime;
    if (lastSent_ && now < *lastSent_ + cooldown) {
        game_.popups.notice(
            scope(), game_.texts(words::kNotSoFast) + game_.texts(words::kCooldown, cooldown),
            [this] { typeOn(); });
        return;
    }
    // While the chat reconnects, the text stays for another try.
    if (game_.chat.send(ChatLine{std::string(trim(filterChat_.masked(field_->text())))})) {
        // Only a line that was sent empties the field and starts the waiting time, so a failed try
        // can be repeated at once.
        field_->setText({});
        lastSent_ = now;
    }
    typeOn();
}

// A real keyboard covers nothing, so the player keeps it.
void ChatWindow::typeOn() {
    if (!hasScreenKeyboard(game_.device)) {
        field_->focus();
    }
}

void ChatWindow::openChannelPrompt() {
    if (channelSelect_) {
        return;
    }
    // The empty lines make room for the field.
    const std::vector<std::string> question{
        game_.texts(words::kWhichChannel), game_.texts(words::kChannelRange), "", "", "", ""};
    channelSelect_ =
        game_.popups.confirmCheck(scope(), {.msg = question,
                                            .action = [this] { changeChannel(); },
                                            .cancelAction = [this] { closeChannelPrompt(); }});
    // The popups may return no prompt, and then there is nothing to put the field in.
    if (!channelSelect_) {
        return;
    }
    // channelField_ is set only when add() has returned, so a phase reported before that is passed
    // over.
    const auto listener = scope().guard([this](EditPhase phase) {
        if (channelField_) {
            channelEdited(phase, channelField_->text());
        }
    });
    channelField_ =
        channelSelect_->add<TextField>(game_.engine, TextFieldOptions{.position = kChannelField,
                                                                      .size = kChannelFieldSize,
                                                                      .fontSize = kFieldFontSize,
                                                                      .digitsOnly = true,
                                                                      .centered = true,
                                                                      .listener = listener});
    channelField_->name = "channel_field";
    if (!hasScreenKeyboard(game_.device)) {
        channelField_->focus();
    }
}

void ChatWindow::channelEdited(EditPhase phase, const std::string& typed) {
    // Read at every phase, before the branches, so that changeChannel() finds the latest number
    // whichever way the editing ends.
    enteredChannel_ = parseInt(typed);
    if (phase == EditPhase::Began && hasScreenKeyboard(game_.device)) {
        channelSelect_->y = game_.screen.scy - (keyboardCovers(game_.device) ? kPromptLift : 0);
        // A dim of 0 darkens nothing. It lies in the prompt as a button, so that a touch beside
        // the field ends the editing, and it is taken away when the editing has ended.
        keyboardCatcher_ = canvas().on(channelSelect_).dim(0);
        canvas().button(keyboardCatcher_, [this] { channelField_->blur(); },
                        {.sound = Click::Silent, .bounce = false});
    } else if (phase == EditPhase::Submitted) {
        channelField_->blur();
    } else if (phase == EditPhase::Ended) {
        channelSelect_->y = game_.screen.scy;
        keyboardCatcher_.remove();
    }
}

void ChatWindow::changeChannel() {
    // Copied first, because closing the prompt resets enteredChannel_.
    const std::optional<int> channel = enteredChannel_;
    closeChannelPrompt();
    const auto& me = game_.chat.userInfo();
    // No number, -1 and 1000 all lead to the notice, while 0 and 999 pass. The player's present
    // channel is not asked for again.
    if (!channel || *channel < 0 || *channel > kLastChannel) {
        game_.popups.notice(words::kNoSuchChannel);
    } else if (me && me->channel != channel) {
        // The title is not touched here; it changes when the chat reports the new channel through
        // onChannelChanged.
        game_.chat.send(ChannelRequest{*channel});
    }
}

// Cancel, the back key and changeChannel() all end here. The number is forgotten, so the next
// prompt cannot act on an old one.
void ChatWindow::closeChannelPrompt() {
    channelSelect_.remove();
    enteredChannel_.reset();
}

}  // namespace brimhold::social
