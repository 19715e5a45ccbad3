#include "core/log.h"

#include <gtest/gtest.h>

namespace brimhold {
namespace {

TEST(Log, ShowsControlCharactersInsteadOfSendingThemToTheTerminal) {
    std::string logged;
    const log::Listener listener([&](log::Level, std::string_view line) { logged = line; });
    log::debug("{}", "\x1b[2J영웅\n\x7f\xc2\x9b");
    EXPECT_EQ(logged, "\\x1b[2J영웅\\x0a\\x7f\xc2\\x9b");
}

}  // namespace
}  // namespace brimhold
