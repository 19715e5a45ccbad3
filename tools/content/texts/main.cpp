// brimhold-texts: a program of its own, so that compiling the client never waits for pictures.
#include <fmt/core.h>

#include "tools/content/texts/generate.h"

int main(int argc, char** argv) {
    using namespace brimhold::content;
    const std::vector<std::string> arguments(argv + 1, argv + argc);
    const bool lenient = arguments.size() == 3 && arguments[2] == "--lenient";
    if (arguments.size() != 2 && !lenient) {
        fmt::print(stderr, "usage: brimhold-texts TABLE_FOLDER BUILD_FOLDER [--lenient]\n");
        return 2;
    }
    try {
        const Duplicates duplicates = lenient ? Duplicates::Warn : Duplicates::Refuse;
        writeTexts(readPresets(arguments[0], duplicates), arguments[1]);
    } catch (const std::exception& error) {
        fmt::print(stderr, "{}\n", error.what());
        return 1;
    }
    return 0;
}
