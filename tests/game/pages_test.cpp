// Opens and draws every page in every language. The pictures are left in build/tests/pages.
#include <gmock/gmock.h>

#include <filesystem>

#include "tests/support/game_test.h"

namespace brimhold {
namespace {

using testing::IsEmpty;

// A logo or a loading page has moved on by the second look, and a battle is only then under way.
constexpr Millis kFirstLook = 600;
constexpr Millis kSecondLook = 9000;

class EveryPage : public GameTest, public testing::WithParamInterface<const char*> {};

TEST_P(EveryPage, DrawsWithNothingMissing) {
    const std::filesystem::path folder = std::filesystem::path("pages") / GetParam();
    std::filesystem::create_directories(folder);

    for (const std::string& page : start({.language = GetParam()}).pageNames()) {
        SCOPED_TRACE(page);
        driver().restartClient();
        login();
        driver().open(page);
        driver().wait(kFirstLook);
        driver().shot(folder / (page + ".png"));
        driver().wait(kSecondLook - kFirstLook);
        if (driver().page() == page) {
            driver().shot(folder / (page + ".png"));
        }
        ASSERT_THAT(driver().missingContent(), IsEmpty());
        ASSERT_THAT(driver().loggedErrors(), IsEmpty());
    }
}

INSTANTIATE_TEST_SUITE_P(Languages, EveryPage, testing::Values("en", "ko", "ja", "zh-Hant"));

}  // namespace
}  // namespace brimhold
