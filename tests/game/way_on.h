// A patient player who, wherever the game has been left, looks for the way back to the home page.
#pragma once

#include <functional>

#include "tools/drive/driver.h"

namespace brimhold {

// A battle cannot be left before it is decided, and this one is not after ten minutes.
class EndlessBattle : public drive::DriveError {
public:
    EndlessBattle() : DriveError("the battle does not end") {}
};

// Closes messages, goes back, fights battles out and starts the game again when it ends itself,
// until `goal` holds. Throws DriveError when there is no way on.
void playOnUntil(drive::Driver& driver, const std::function<bool()>& goal);

// The same, until the home page is in front and takes touches.
void findWayHome(drive::Driver& driver);

}  // namespace brimhold
