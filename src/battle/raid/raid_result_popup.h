// The result of a raid attempt. After a loss it offers another, with or without bombs, if the boss
// is still abroad and the player can pay.
#pragma once

#include <functional>

#include "common/flows/raid_list.h"
#include "shell/toolkit/widget.h"

namespace brimhold::battle {

class RaidResultPopup : public Widget {
public:
    struct Options {
        bool won = false;
        std::int64_t damage = 0;
        Id r_uid = 0;
        std::int64_t bomb_gold = 0;
        Action onLeave;
        std::function<void(bool bomb)> onRetry;
    };

    RaidResultPopup(Game& game, Options options);

private:
    void addTale();
    void addLossButtons();
    void showBombPrice(std::int64_t price);
    void retry(bool bomb);
    void retryIfListed(const RaidListReply& reply, bool bomb);
    bool lacksGold(bool bomb) const;
    void offerShopFor(TextId reason);

    Options options_;
    Canvas frame_;
    Canvas bombPrice_;
    // Once a retry has been refused, the server is not asked again while the player is still short.
    bool wasRefused_ = false;
    bool wasShortOfGold_ = false;
};

}  // namespace brimhold::battle
