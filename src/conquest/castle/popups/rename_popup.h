// The popup in which a castle's new name is typed.
#pragma once

#include <functional>
#include <string>

namespace brimhold {
struct Game;
}

namespace brimhold::conquest {

// OK closes it either way; `rename` gets only a name that has passed the check.
void newRenamePopup(Game& game, std::function<void(const std::string&)> rename);

}  // namespace brimhold::conquest
