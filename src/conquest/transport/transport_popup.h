// Sends stones to a member of the guild, in steps of five and within the day's cap.
#pragma once

#include "common/widgets/drop_list.h"
#include "conquest/transport/api.h"
#include "conquest/war/war_state.h"
#include "shell/popups/modal.h"

namespace brimhold::conquest {

class TransportPopup : public Modal {
public:
    // It stays open after a transport.
    TransportPopup(Game& game, std::vector<Recipient> members, WarState& war);

private:
    void addAmountRow();
    void addNotes();
    void addButtons();
    void showNumbers();
    int allowance() const { return dailyCap_ - war_.transportedToday; }

    void openMembers();
    void changeAmount(int step);
    void confirm();
    void send();

    std::vector<Recipient> members_;
    WarState& war_;
    int dailyCap_ = 0;
    int amount_ = 0;
    std::optional<int> chosen_;  // In members_.
    Handle<DropBox> recipientBox_;
    Handle<Text> amountLabel_;
    Handle<Text> allowanceLabel_;
};

}  // namespace brimhold::conquest
