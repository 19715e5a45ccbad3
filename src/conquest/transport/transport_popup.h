// Sends stones to a member of the guild, in steps of five and within the day's cap.
#pragma once

#include "common/widgets/drop_list.h"
#include "conquest/transport/api.h"
#include "shell/popups/modal.h"

namespace brimhold::conquest {

struct StoneCounts {
    int d_stoneCount = 0;  // Sent today.
    int t_stoneCount = 0;  // Held.
};

class TransportPopup : public Modal {
public:
    // It stays open after a transport, of which `onSent` hears.
    TransportPopup(Game& game, std::vector<Recipient> members, StoneCounts counts,
                   std::function<void(StoneCounts)> onSent);

private:
    void addAmountRow();
    void addNotes();
    void addButtons();
    void showNumbers();
    int allowance() const { return dailyCap_ - counts_.d_stoneCount; }

    void openMembers();
    void changeAmount(int step);
    void confirm();
    void send();

    std::vector<Recipient> members_;
    StoneCounts counts_;
    std::function<void(StoneCounts)> onSent_;
    int dailyCap_ = 0;
    int amount_ = 0;
    std::optional<int> chosen_;  // In members_.
    Handle<DropBox> recipientBox_;
    Handle<Text> amountLabel_;
    Handle<Text> allowanceLabel_;
};

}  // namespace brimhold::conquest
