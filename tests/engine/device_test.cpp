#include "engine/device/device.h"

#include <gmock/gmock.h>

#include "core/random.h"
#include "core/settings.h"
#include "core/storage/data_folder.h"
#include "core/storage/files.h"
#include "engine/time/clock.h"

namespace brimhold {
namespace {

TEST(Device, NamesTheLanguageOfALocale) {
    const std::pair<const char*, const char*> cases[] = {
        {"ko_KR.UTF-8", "ko"},      {"ja", "ja"},           {"C.UTF-8", "en"}, {"", "en"},
        {"zh_TW.UTF-8", "zh-Hant"}, {"zh-Hant", "zh-Hant"}, {"zh_CN", "zh"}};
    for (const auto& [locale, language] : cases) {
        EXPECT_EQ(languageOfLocale(locale), language) << locale;
    }
}

TEST(Device, KeepsItsIdThroughAWipe) {
    const files::ScratchFolder scratch;
    const DataFolder folder(scratch.path());
    const Clock clock;
    Device first(clock);
    first.identify({}, folder);
    using std::filesystem::perms;
    const perms secret = perms::owner_read | perms::owner_write;
    EXPECT_EQ(status(folder.deviceIdFile()).permissions(), secret);
    EXPECT_THAT(first.id(), testing::MatchesRegex("[0-9a-f]{32}"));

    files::wipe(folder.documents());
    files::wipe(folder.temporary());
    permissions(folder.deviceIdFile(), secret | perms::others_read);
    Device second(clock);
    second.identify({}, folder);
    EXPECT_EQ(second.id(), first.id());
    EXPECT_EQ(status(folder.deviceIdFile()).permissions(), secret);
}

TEST(Device, OpensOnlyWebAddresses) {
    const Clock clock;
    Device device(clock);
    for (const char* url : {"", "file:///etc/passwd", "--help", "https://example.org/"}) {
        device.openUrl(url);
    }
    EXPECT_THAT(device.openedUrls(), testing::ElementsAre("https://example.org/"));
}

TEST(DeviceNotifications, LeaveWhenDueOrCancelled) {
    Clock clock;
    DeviceNotifications notifications(clock);
    notifications.schedule(60, {.text = "due"});
    notifications.cancel(notifications.schedule(120, {.text = "cancelled"}));
    notifications.schedule(61, {.text = "waiting"});
    clock.passWithoutFrames(60);
    notifications.poll();
    ASSERT_EQ(notifications.pending().size(), 1U);
    EXPECT_EQ(notifications.pending()[0].notification.text, "waiting");
}

}  // namespace
}  // namespace brimhold
