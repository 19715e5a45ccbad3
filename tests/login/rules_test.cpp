/*
 * Checks login rules by calling them directly, without a running client: the ids made from a
 * device id, the update a market is offered and the size at which a movie is shown.
 */
#include <gtest/gtest.h>

#include "login/device_ids.h"
#include "login/intro/movie.h"
#include "login/title/image_check.h"
#include "shell/build.h"

namespace brimhold::login {
namespace {

// In the first pair 01, 23 and cdef are read as hex 1, 35 and 52719 and joined to 13552719.
// Shorter ids give fewer parts: abcdef yields just ab, which is 171, and a single digit yields
// nothing.
TEST(DeviceIds, BecomeAccountIds) {
    const std::map<std::string, std::string> guests{{"0123456789abcdef", "13552719"},
                                                    {"abcdef", "171"},
                                                    {"ff", "255"},
                                                    {"a1b2c3d4e5f6a7", "161178167"},
                                                    {"1234567", "18"},
                                                    {"f", ""},
                                                    {"zz", "0"}};
    for (const auto& [device, guest] : guests) {
        EXPECT_EQ(guestUserId(device), guest) << device;
    }
    // This id is 81985529216486895, which is rounded to 14 digits and written with an exponent.
    // The next one is short enough to stay whole, and text that is not hex comes back unchanged.
    EXPECT_EQ(numericDeviceId("0123456789abcdef"), "8.1985529216487e+16");
    EXPECT_EQ(numericDeviceId("e8d4a51000"), "1000000000000");
    EXPECT_EQ(numericDeviceId("no-hex"), "no-hex");
}

TEST(Updates, EachEditionMeasuresByItsOwnStores) {
    ImageCheckReply reply;
    // The version texts are the store names, so a result tells whose entry was used. Google's
    // build alone is ahead.
    reply.version = {"ios", "google", "tstore", kBuildVer, kBuildVer + 1, kBuildVer};
    const auto offer = [&](auto rule, int market) {
        return rule(reply, market).value_or(Update{.version = "none"}).version;
    };
    EXPECT_EQ(offer(publisherUpdate, market::kGoogle), "none");

    reply.versionBlock = ImageCheckReply::BlockLevels{};
    EXPECT_EQ(offer(publisherUpdate, market::kGoogle), "google");
    EXPECT_EQ(offer(publisherUpdate, market::kIos), "ios");
    EXPECT_EQ(offer(publisherUpdate, market::kNone), "tstore");
    EXPECT_EQ(offer(messengerUpdate, market::kMessengerGoogle), "google");
    EXPECT_EQ(offer(messengerUpdate, market::kMessengerIos), "none");
    EXPECT_EQ(offer(messengerUpdate, market::kGoogle), "none");

    std::swap(reply.version.ios_build, reply.version.google_build);
    EXPECT_EQ(offer(publisherUpdate, market::kIos), "ios");
    EXPECT_EQ(offer(publisherUpdate, market::kGoogle), "none");
}

TEST(Movies, AreShownWhole) {
    EXPECT_EQ(movieFit({.smw = 960, .smh = 720}, {960, 540}), Size(960, 540));
    // The smaller ratio wins: 640/540 is below 1280/960, so the width becomes 960 * 640/540,
    // rounded to 1138.
    EXPECT_EQ(movieFit({.smw = 1280, .smh = 640}, {960, 540}), Size(1138, 640));
}

}  // namespace
}  // namespace brimhold::login
