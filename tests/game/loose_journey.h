// A journey played by someone who expects it to go wrong: a line that fails is no failure, and the
// play goes on at the next page that the script opens.
#pragma once

#include <filesystem>
#include <functional>
#include <string>
#include <vector>

#include "tools/drive/driver.h"

namespace brimhold {

class LooseJourney {
public:
    explicit LooseJourney(const std::filesystem::path& script);

    // Those of the script's first line that decide which requests are made.
    drive::DriverOptions options() const;
    // `afterLogin` runs whenever the script's `login` is through. Throws DriveError only when a
    // screen has no way on.
    void play(drive::Driver& driver, const std::function<void()>& afterLogin) const;

private:
    std::vector<std::string> lines_;
};

// Opens a page and presses a few things there.
void strayOn(drive::Driver& driver, const std::string& page);
// The same for the map whose button the ranking hides, so that no journey comes there.
void strayOnTerritoryMap(drive::Driver& driver);

}  // namespace brimhold
