// Where a crafting material comes from, which its item id tells.
#pragma once

namespace brimhold {

struct MaterialOrigin {
    enum class Place { Unknown, Chapter, HeroTower, Ruins, Shop, Equipment };

    Place place = Place::Unknown;
    int chapter = 0;
    int stage = 0;  // Which of the chapter's two drop stages: 1 or 0.

    bool operator==(const MaterialOrigin&) const = default;
};

MaterialOrigin materialOrigin(int item_idx);

}  // namespace brimhold
