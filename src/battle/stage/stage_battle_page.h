// The battle of a story stage, and the tutorial's.
#pragma once

#include "battle/api.h"
#include "battle/stage/rounds_battle_page.h"
#include "shell/routes/battle.h"

namespace brimhold::battle {

class StageBattlePage : public RoundsBattlePage {
public:
    StageBattlePage(Game& game, const route::NormalBattle& params);

private:
    bool readRecord() override;
    void onMissingRecord() override;
    void setUpSides() override;
    void open() override;
    void awaitStart(Millis bannerTime, Action start) override;
    void win() override;
    void lose() override;
    void showDrop(const Drop& drop) override;
    void leaveForLobby() override;

    bool isPractice() const { return params_.stage == 0; }
    void showPracticeWin();
    void onWinGranted(const WinReply& reply);
    void celebrate();
    void showWinPopup();
    bool endsChapter() const;
    void addRevivalButton(const Canvas& frame);
    void askForRevival();
    void goOnWith(int stage);
    // For that stage, or else for the chapter's page.
    void leave(std::optional<int> stage);
    // The picture with which the chapter's page celebrates; empty when there is nothing new.
    std::string fallenBoss() const;

    route::NormalBattle params_;
    int revivalsLeft_;
    // Before this battle.
    bool storyWasWon_ = false;
    std::optional<WinReply> won_;
    Canvas losePopup_;
};

}  // namespace brimhold::battle
