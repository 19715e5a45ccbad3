// A signed-in veteran, and the check that client and server agree on what he owns.
#pragma once

#include "core/text/text.h"
#include "data/player_data.h"
#include "standin/area.h"
#include "tests/support/game_test.h"

namespace brimhold::shop {

class ShopTest : public GameTest {
protected:
    void SetUp() override { login(); }

    // Changes the account on the server, and lets the client know of the new balances.
    void change(const std::function<void(standin::Context&)>& work) {
        server().withAccount([&](standin::Context& c) {
            work(c);
            game().data.player.personalSet(standin::personal(c));
        });
    }

    void expectAgreement() {
        driver().settle();
        server().withAccount([this](standin::Context& c) {
            const standin::Account& account = c.account;
            EXPECT_EQ(player().p_gold, account.gold);
            EXPECT_EQ(player().p_ruby, account.ruby);
            EXPECT_EQ(player().p_f_point, account.honor);
            EXPECT_EQ(player().p_s_point, account.friendship);
            EXPECT_EQ(player().p_ap_point, account.ap.points);
            EXPECT_EQ(game().data.items.all().size(), account.items.size());
            for (const standin::OwnedItem& item : account.items) {
                EXPECT_EQ(game().data.items.find(item.idx).value_or(Item{}).item_num,
                          item.item_num);
            }
        });
        EXPECT_TRUE(driver().showsText(numberFormat(player().p_ruby))) << "in the top bar";
    }
};

}  // namespace brimhold::shop
