// The exploration: heroes are sent to friends' lands, and bring something back.
#pragma once

#include "common/widgets/countdowns.h"
#include "common/widgets/tab_bar.h"
#include "common/widgets/tap_list.h"
#include "shell/page.h"
#include "social/exploration/api.h"

namespace brimhold::social {

class ExplorationPage : public Page {
public:
    explicit ExplorationPage(Game& game);

    void create() override;
    void enter() override;

private:
    enum class Tab : std::uint8_t { Places, Own };

    void addFrame();
    void build(const PlacesReply& reply);
    void addTabButton(Tab tab, TextId label, Point at);
    void switchTo(Tab tab);
    // Reads the heroes again, sorts both lists and draws the present tab.
    void refresh();
    void drawTab();
    void addList(Box area, Size pitch, int lanes);

    void drawPlaces();
    void addPlace(const Place& place);
    void drawOwn();
    void addLevelPanel();
    void addHeroRow(const Hero& hero);
    void addRewardButton(const Canvas& row, const Hero& hero, Point at);
    // The sign and the clock of a hero who is away. They give way to a reward button at `at`.
    void addCountdown(const Canvas& row, const Hero& hero, Point at, Action onReturn = {});
    void arm(const Handle<Node>& button, std::string name, Action action);

    void chooseHero(const Place& place);
    void send(Id f_user_index, Id unit_idx);
    void claim(const Hero& hero);
    void offerLevelUp();
    void levelUp();

    Explorations explorations_;
    ExplorationLevel level_;
    ExplorationLevel nextLevel_;
    Tab tab_ = Tab::Places;
    ServerSeconds lastSwitch_;

    Canvas window_;
    Canvas content_;
    Handle<TabBar<Tab>> tabs_;
    Handle<TapList> list_;
    Handle<Node> levelUpPopup_;
    Countdowns countdowns_;
};

}  // namespace brimhold::social
