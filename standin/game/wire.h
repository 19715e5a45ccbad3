// The records of replies, as the client reads them.
#pragma once

#include "standin/context.h"

namespace brimhold::standin {

// The player record as it stands now, so ask for it last.
Json personal(Context& c);

Json wire(const Context& c, const OwnedHero& hero);
Json wire(const Context& c, const OwnedItem& item);
Json wire(const Context& c, const OwnedPet& pet);
// {"1": slot, ... "4": slot}
Json wire(const Context& c, const FormationSlots& formation);
Json wire(const Context& c, const Friendship& friendship);

template <class Thing>
Json wire(const Context& c, const std::vector<Thing>& things) {
    Json list = Json::list();
    for (const Thing& thing : things) {
        list.push(wire(c, thing));
    }
    return list;
}

// What this request has done so far: lists of the records that are new or differ, and of the idx
// of the items that are gone.
Json changedHeroes(const Context& c);
Json changedItems(const Context& c);
Json deletedItems(const Context& c);

// `myDungeon`: the stages cleared in each open chapter.
Json chapterProgress(const Account& account);
// The list of open chapters, with the one that has just opened marked for the world map.
Json openChapters(const Account& account, int justOpened = 0);
// `my_position` of an account, which may be a computer player's.
Json formationSettings(const Context& c, const Account& account);

// The `images` of a start reply: the poses of every figure in this list of hero or monster
// records, each figure once.
Json poseImages(const Json& fighters);

}  // namespace brimhold::standin
