/*
 * Keeps a scrolling column of hero tiles in step with a vector of heroes and marks one of them
 * with a frame. show() rebuilds everything, so `heroes_`, `tiles_` and the list's cells share one
 * index, which the tap handlers and `selected_` rely on. A tap goes through tapped(), which plays
 * the sound, moves the frame by select() and then tells the listener.
 */
#include "common/heroes/hero_list.h"

#include "shell/sound/sound.h"

namespace brimhold {
namespace {

// Leaves room for the selection frame of the first and the last tile.
constexpr float kPadding = 4;

}  // namespace

HeroList::HeroList(Game& game, HeroListOptions options)
    : Widget(game), options_(std::move(options)) {
    list_ = add<TapList>(game, TapListOptions{.area = options_.area,
                                              .pitch = {0, options_.pitch},
                                              .padding = kPadding,
                                              .tolerance = options_.tolerance,
                                              .name = "hero_list"});
}

void HeroList::show(std::vector<Hero> heroes, Id selectedUnitIdx) {
    // Read before clear(), and given back only once the new cells are in place.
    const float offset = list_->offset();
    heroes_ = std::move(heroes);
    list_->clear();
    tiles_.clear();
    for (int index = 0; index < std::ssize(heroes_); ++index) {
        const Canvas tile = addHeroTile(list_->addCell(), heroes_[index], {}, options_.tile);
        list_->onTap(tile, [this, index] { tapped(index); });
        tiles_.push_back(tile);
        if (options_.decorate) {
            options_.decorate(tile, heroes_[index], index);
        }
    }
    list_->scrollTo(offset);
    select(selectedUnitIdx);
}

// Searches by `unit_idx`, so the first match wins. An id that isn't in the list, such as 0 for
// nobody, leaves `selected_` at -1 and no frame.
void HeroList::select(Id unit_idx) {
    frame_.remove();
    const auto hero = std::ranges::find(heroes_, unit_idx, &Hero::unit_idx);
    selected_ = hero == heroes_.end() ? -1 : static_cast<int>(hero - heroes_.begin());
    if (selected_ >= 0) {
        frame_ = addSelectionFrame(list_->content(), list_->cellCenter(selected_));
    }
}

// Points into `heroes_`, so the next show() makes the pointer invalid.
const Hero* HeroList::selected() const {
    return selected_ >= 0 ? &heroes_[selected_] : nullptr;
}

void HeroList::tapped(int index) {
    // A copy, since the listener may show other heroes.
    const Hero hero = heroes_[index];
    game_.sound.ePlay(options_.sound);
    select(hero.unit_idx);
    if (options_.onSelect) {
        options_.onSelect(hero);
    }
}

}  // namespace brimhold
