// The territory map: the castles of the ten leading guilds on a picture of the whole world, which
// is drawn once for each of the server's days. Its button in the ranking is hidden.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "conquest/reports/api.h"
#include "shell/popups/modal.h"

namespace brimhold::conquest {

class TerritoryView;

class TerritoryPopup : public Modal {
public:
    TerritoryPopup(Game& game, std::string currentDate, std::vector<Leader> g_top_rank);

private:
    void addFrame();
    void addControls();
    void addLegend();
    std::string guildName(std::size_t index) const;

    void show(const Territories& territories);
    void drawPicture();
    void finishPicture();

    std::string currentDate_;
    std::vector<Leader> g_top_rank_;
    Territories territories_;
    std::shared_ptr<Texture> world_;
    Handle<TerritoryView> view_;
    Canvas windowButtons_;  // Hidden until the map is ready.
    Canvas waitLayer_;
};

}  // namespace brimhold::conquest
