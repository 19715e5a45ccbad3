// The commands of a script, one on a line. docs/testing.md lists them.
#pragma once

#include <iosfwd>
#include <string>
#include <string_view>
#include <vector>

namespace brimhold::drive {

class Driver;

struct Word {
    std::string text;
    bool quoted = false;

    bool operator==(const Word&) const = default;
};

// Cuts a line at blanks and drops its comment. Inside quotes, \n, \" and \\ are understood.
// Throws DriveError when a quote is not closed.
std::vector<Word> splitWords(std::string_view line);

// Throws DriveError when the command is unknown, malformed, or fails.
void runCommand(Driver& driver, std::string_view line, std::ostream& out);

}  // namespace brimhold::drive
