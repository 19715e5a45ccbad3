// The conquest map: the land with its castles, the player's holdings, and the ways to the guild,
// the history, the stone transport and the ranking. It owns the war's state for the visit.
#pragma once

#include <optional>

#include "conquest/map/castle_selection.h"
#include "conquest/transport/stone_transport.h"
#include "shell/page.h"
#include "shell/routes/conquest.h"

namespace brimhold {
class LoadingPanel;
}

namespace brimhold::conquest {

class HoldingsBar;
class MiniMap;

class WarMapPage : public Page {
public:
    WarMapPage(Game& game, route::CtfBattle params);

    void create() override;
    void enter() override;
    void exit() override;
    void overlayClosed() override;
    void hear(const route::WarMapNews& news);

    // Empty until the entry record is there.
    const std::optional<WarState>& war() const { return war_; }

private:
    void rememberGuards();
    void followGuild();
    void build(const WarEntry& entry);
    void addLeftButtons(const Canvas& controls, const Canvas& utilities);
    void goToMainCastle();
    void addMenu(const Canvas& controls);
    void addOpenBetaLine(const Canvas& controls);
    GridPoint firstFocus() const;

    void begin();
    void step();
    void redraw();
    void goHome();

    route::CtfBattle params_;
    Handle<LoadingPanel> loadingPanel_;
    // These three are empty until the entry record is there.
    std::optional<WarState> war_;
    std::optional<CastleSelection> selection_;
    std::optional<StoneTransport> transport_;
    Handle<Land> land_;
    Handle<MiniMap> miniMap_;
    Handle<HoldingsBar> holdings_;
    Handle<Image> restCover_;
    Task mainCastleRest_;
    Canvas popups_;
    Task loop_;
};

}  // namespace brimhold::conquest
