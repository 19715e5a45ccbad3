// A battle against another player's defence team: for rank, or for practice.
#pragma once

#include "battle/arena/arena_record.h"
#include "battle/scene/battle_page.h"
#include "shell/routes/battle.h"

namespace brimhold::battle {

class SuddenDeathGauge;
struct ArenaEndReply;

class ArenaBattlePage : public BattlePage {
public:
    ArenaBattlePage(Game& game, route::ArenaBattle params);
    // The duel leaves the back key alone, words rank and friend request in its own way, and does
    // not report the score to the platform.
    ArenaBattlePage(Game& game, route::CtfDuelBattle params);

private:
    bool readRecord() override;
    void setUpSides() override;
    void open() override;
    void onDecided() override;
    void finish(Outcome outcome) override;
    void leaveForLobby() override;

    void playIntro();
    std::string rankText(const std::string& rank) const;

    void showResult(Outcome outcome, const ArenaEndReply& reply);
    void addResultButtons(const Canvas& frame);
    void showOpponentsHeroes();
    void rematch();
    void offerFriendRequest();
    void leave();

    route::ArenaBattle params_;
    bool isDuel_ = false;
    ArenaRecord record_;
    Handle<Rect> cover_;
    Canvas nameBar_;
    Handle<SuddenDeathGauge> suddenDeath_;
};

}  // namespace brimhold::battle
