/*
 * Lets the player send stones to a guild member, within a daily allowance. The buttons and the
 * member list only set `amount_` and `chosen_`, and `showNumbers()` copies the current numbers
 * into the labels each frame. Sending goes from `confirm()`, which checks that both are set,
 * through the player's consent to `send()`, which checks the stock and asks the server. The reply
 * updates `war_`, which the popup shares with the map, so the new stock counts there too.
 */
#include "conquest/transport/transport_popup.h"

#include <fmt/core.h>

#include "conquest/war/war_rules.h"
#include "data/player_data.h"
#include "engine/input/touch.h"
#include "shell/language/texts.h"
#include "shell/popups/popups.h"
#include "shell/sound/sound.h"
#include "shell/toolkit/text_styles.h"
#include "texts/guild.h"

namespace brimhold::conquest {
namespace {

namespace words = text::guild;

constexpr int kStep = 5;

constexpr Size kWindowSize{467, 442};
// From the middle of the window.
constexpr float kLabelX = -192;
constexpr float kLabelWidth = 124;
constexpr float kControlX = 72;
constexpr float kControlWidth = 240;
constexpr float kRecipientY = -112;
constexpr float kAmountY = -48;
constexpr float kStepButtonReach = 87;
constexpr Size kAmountBox{92, 44};
constexpr float kAllowanceY = 16;
constexpr Size kAllowanceBox{400, 44};
constexpr float kFirstNoteY = 68;
constexpr float kSecondNoteY = 96;
constexpr Point kSendButton{-84, 162};
constexpr Point kCloseButton{84, 162};

constexpr Size kMemberRow{175, 45};
constexpr float kMemberListHeight = 232;

void addLabel(const Canvas& window, float y, TextId label, float width = kLabelWidth) {
    window.text(label, {kLabelX, y},
                {.size = text_size::kBody,
                 .bold = true,
                 .align = Align::Left,
                 .fill = palette::kCream,
                 .maxWidth = width});
}

}  // namespace

TransportPopup::TransportPopup(Game& game, std::vector<Recipient> members, WarState& war)
    : Modal(game, {.frame = "images/layer/popup_explore.png",
                   .size = kWindowSize,
                   .title = words::kTransport,
                   .dim = 0.5F,
                   .name = "transport_popup"}),
      members_(std::move(members)),
      war_(war) {
    // Read before `addNotes()`, which writes the cap into its text. Without settings, `dailyCap_`
    // keeps its initial value.
    if (const auto* settings = warSettings(game_.data.specs.getConquerSetInfo())) {
        dailyCap_ = settings->s_tp_max_cnt;
    }
    addLabel(window(), kRecipientY, words::kRecipient);
    recipientBox_ = window()->add<DropBox>(
        game_, Point{kControlX, kRecipientY}, [this] { openMembers(); }, kControlWidth);
    recipientBox_->name = "recipient";
    addAmountRow();
    addNotes();
    addButtons();
    // Both labels are made empty, so they are filled here without waiting for the first frame.
    // They must exist by now.
    showNumbers();
    // The day may end while the popup is open.
    scope().eachFrame([this] { showNumbers(); });
}

void TransportPopup::addAmountRow() {
    addLabel(window(), kAmountY, words::kAmount);
    const Point middle{kControlX, kAmountY};
    window().image("images/icon/box_friendship_point.png", middle, {.size = kAmountBox});
    amountLabel_ =
        window().text({}, middle, {.size = text_size::kLead, .bold = true, .name = "amount"});
    // The sign gives side, caption and step at once: -1 makes a "-5" button at x = 72 - 87 = -15,
    // and 1 makes "+5" at 159.
    for (const int sign : {-1, 1}) {
        window().labelledButton(
            {.face = "button_quantity_transport", .text = fmt::format("{:+}", sign * kStep)},
            middle + Point{sign * kStepButtonReach, 0},
            [this, sign] { changeAmount(sign * kStep); }, {.name = sign < 0 ? "fewer" : "more"});
    }
}

void TransportPopup::addNotes() {
    window().image("images/menu/bg_text_blue.png", {0, kAllowanceY}, {.size = kAllowanceBox});
    addLabel(window(), kAllowanceY, words::kAllowance, kControlWidth);
    // The label's left edge mirrored: the number ends at 192, as far right of the middle as its
    // caption starts to the left.
    allowanceLabel_ = window().text({}, {-kLabelX, kAllowanceY},
                                    {.size = text_size::kLead,
                                     .bold = true,
                                     .align = Align::Right,
                                     .fill = palette::kGold,
                                     .name = "allowance"});
    const TextOptions note{
        .size = text_size::kNote, .fill = palette::kMuted, .maxWidth = kAllowanceBox.width};
    // Written once, unlike the allowance above it, because the cap does not change while the popup
    // is open.
    window().text(fmt::format("{}{}{}", game_.texts(words::kCapBefore), dailyCap_,
                              game_.texts(words::kCapAfter)),
                  {0, kFirstNoteY}, note);
    window().text(words::kTransportNote, {0, kSecondNoteY}, note);
}

void TransportPopup::addButtons() {
    window().labelledButton({.text = words::kSend}, kSendButton, [this] { confirm(); },
                            {.name = "send"});
    const auto closeButton = window().labelledButton(
        {.face = "button_127x43_orange", .text = words::kCloseTransport}, kCloseButton);
    closeButton->name = "close_transport";
    // It acts on the press. The focus keeps the release from the map below.
    closeButton->onTouch([this](const Touch& touch) {
        if (touch.began()) {
            // Focus is taken before `close()`, while the popup is still there to take it.
            touch.takeFocus(*this);
            game_.sound.ePlay("Menu_x");
            close();
        }
        return true;
    });
}

// Since this runs each frame, code that changes `amount_` or `war_` need not touch the labels. An
// allowance below 0 is shown as 0.
void TransportPopup::showNumbers() {
    amountLabel_->setText(std::to_string(amount_));
    allowanceLabel_->setText(std::to_string(std::max(allowance(), 0)));
}

void TransportPopup::openMembers() {
    std::vector<DropEntry> entries;
    entries.reserve(members_.size());
    // Entries keep the order of `members_`, so the index of a chosen entry is also that of its
    // member.
    for (const Recipient& member : members_) {
        entries.push_back({member.user_name});
    }
    // Captures only `this`, as the list calls it after `openMembers()` has returned and its locals
    // are gone.
    const auto choose = [this](int entry) {
        chosen_ = entry;
        recipientBox_->setLabel(members_[entry].user_name);
    };
    // The box stays marked as open until the list's `onClose` resets it.
    recipientBox_->setOpen(true);
    openDropList(window(), {.top = recipientBox_->foot(),
                            .title = words::kMemberList,
                            .entries = entries,
                            .marked = chosen_,
                            .entrySize = kMemberRow,
                            .tallest = kMemberListHeight,
                            .systemFont = true,
                            .onChoose = choose,
                            .onClose = [this] { recipientBox_->setOpen(false); }});
}

void TransportPopup::changeAmount(int step) {
    // The limit to 0 comes last, so an allowance below 0 still gives 0. With an allowance of 12,
    // "+5" leads to 5, 10 and 12, and "-5" then to 7, 2 and 0.
    amount_ = std::max(std::min(amount_ + step, allowance()), 0);
}

void TransportPopup::confirm() {
    // The amount is checked before the recipient, so with neither set the player hears of the
    // amount first.
    if (amount_ < 1) {
        game_.popups.notice(words::kNoAmount);
        return;
    }
    if (!chosen_) {
        game_.popups.notice(words::kNoRecipient);
        return;
    }
    const Texts& texts = game_.texts;
    const std::vector lines{
        members_[*chosen_].user_name + texts(words::kIsRecipient),
        fmt::format("{}{}{}", texts(words::kSendBefore), amount_, texts(words::kSendAfter))};
    // Nothing is sent until the player agrees. Declining leaves the amount and the recipient as
    // they were.
    game_.popups.confirm(scope(), lines, [this] { send(); });
}

void TransportPopup::send() {
    // `changeAmount()` limits the amount by the allowance alone, so the stones in stock are
    // compared here.
    if (amount_ > war_.conquer.s_cnt) {
        game_.popups.notice(words::kTooFewStones);
        return;
    }
    const auto sent = [this](const SendStoneReply& reply) {
        // If the reply has no counts, they are worked out here: with an allowance of 50, 200
        // stones and 20 sent, 30 may still go and 180 are left. This has to happen before `war_`
        // and `amount_` change below.
        const SendStoneReply::Stones left = reply.conquer.value_or(
            SendStoneReply::Stones{allowance() - amount_, war_.conquer.s_cnt - amount_});
        // The server tells what may still be sent, while the war state keeps what has been sent: a
        // cap of 100 with 60 left makes 40.
        war_.transportedToday = dailyCap_ - left.r_s_cnt;
        war_.conquer.s_cnt = left.s_cnt;
        // Only the amount is reset. The recipient stays chosen for another transport.
        amount_ = 0;
    };
    // `chosen_` is set by now, because `confirm()` is the only way here in this code and turns
    // back without it.
    api::sendStone(game_, scope(), members_[chosen_.value()].user_index, amount_, sent);
}

}  // namespace brimhold::conquest
