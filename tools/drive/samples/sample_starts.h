// How scripts and tests reach a page without walking there. Most pages open with the sample
// parameters of the page table; one that needs more first, such as a start record, has a start.
#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>

namespace brimhold {
struct Game;
}

namespace brimhold::drive {

// False when there is no such page. A start that asks the server opens its page later.
bool openSample(Game& game, const std::string& page);

// By the page's name.
using SampleStarts = std::map<std::string_view, std::function<void(Game&)>>;

void addSiegeStarts(SampleStarts& starts);
void addLegacyStarts(SampleStarts& starts);
void addBattleStarts(SampleStarts& starts);
void addConquestStarts(SampleStarts& starts);
void addPrototypeStarts(SampleStarts& starts);
void addGuildStarts(SampleStarts& starts);

}  // namespace brimhold::drive
