// The screen on which formations are bought, and the buffs of their slots raised and rerolled.
#pragma once

#include "formation/rules/buff_rules.h"
#include "shell/page.h"

namespace brimhold::formation {

class BuffBoard;

class UpgradePage : public Page {
public:
    using Page::Page;

    void create() override;

private:
    Formation current() const;
    int formationsOwned() const;
    void openFormation(int number);
    void showTabs();
    Canvas addTab(int row, Action action);
    void showSlots();

    bool canPayOrOfferShop(const Price& price);
    void levelUp(int slot, int gold);
    void toggleLock(int slot);
    void askToReroll();
    void reroll();
    void revealRerolled();
    void askToAddFormation(const Price& price);
    void addFormation(const Price& price);

    int number_ = 1;
    Locks locks_{};
    Canvas tabs_;
    Handle<BuffBoard> board_;
};

}  // namespace brimhold::formation
