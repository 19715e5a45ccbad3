// A scrolling column of hero tiles, of which one is selected.
//
//     list_ = window->add<HeroList>(game_, HeroListOptions{
//         .area = kHeroList, .onSelect = [this](const Hero& hero) { show(hero); }});
//     list_->show(heroes, heroes.front().unit_idx);
#pragma once

#include <vector>

#include "common/heroes/hero_tile.h"
#include "common/widgets/tap_list.h"
#include "core/numbers.h"

namespace brimhold {

struct HeroListOptions {
    Box area;  // In the parent's coordinates; at least 112 wide.
    float pitch = 108;
    std::optional<Size> tolerance;  // As in TapListOptions.
    std::string sound;              // The effect of a tap, such as "select".
    HeroTileOptions tile;
    // Runs for a tap, after the selection frame has moved. It may call show().
    std::function<void(const Hero&)> onSelect;
    // Adds the screen's own marks to a tile. `index` counts from 0.
    std::function<void(const Canvas& tile, const Hero& hero, int index)> decorate;
};

class HeroList : public Widget {
public:
    HeroList(Game& game, HeroListOptions options);

    // Draws these heroes in this order and keeps the scroll position. 0 selects nobody.
    void show(std::vector<Hero> heroes, Id selectedUnitIdx = 0);
    // Moves the selection frame, without onSelect.
    void select(Id unit_idx);

    const std::vector<Hero>& heroes() const { return heroes_; }
    // Null, and -1, when nobody is selected.
    const Hero* selected() const;
    int selectedIndex() const { return selected_; }
    Canvas tile(int index) const { return tiles_.at(index); }
    Handle<TapList> list() const { return list_; }

private:
    void tapped(int index);

    HeroListOptions options_;
    Handle<TapList> list_;
    std::vector<Hero> heroes_;
    std::vector<Canvas> tiles_;
    Handle<Image> frame_;
    int selected_ = -1;
};

}  // namespace brimhold
