/*
 * Checks the language taken from a locale, the lasting device id, the opening of addresses and
 * timed notifications. The id tests imitate starts of the program by making a fresh Device over
 * the same folder, so an id that survives comes from the id file or its copy. By damaging or
 * removing one or both, they settle when the id is restored and when the start is refused.
 */
#include "engine/device/device.h"

#include <gmock/gmock.h>

#include "core/random.h"
#include "core/settings.h"
#include "core/startup_error.h"
#include "core/storage/data_folder.h"
#include "core/storage/files.h"
#include "engine/time/clock.h"

namespace brimhold {
namespace {

TEST(Device, NamesTheLanguageOfALocale) {
    // Taiwan's locale maps to the traditional script, the others drop their region, and C and an
    // empty locale fall back to English.
    const std::pair<const char*, const char*> cases[] = {
        {"ko_KR.UTF-8", "ko"},      {"ja", "ja"},           {"C.UTF-8", "en"}, {"", "en"},
        {"zh_TW.UTF-8", "zh-Hant"}, {"zh-Hant", "zh-Hant"}, {"zh_CN", "zh"}};
    for (const auto& [locale, language] : cases) {
        EXPECT_EQ(languageOfLocale(locale), language) << locale;
    }
}

class DeviceId : public testing::Test {
protected:
    std::string idAtStart() {
        Device device(clock_);
        device.identify({}, DataFolder(root_));
        return device.id();
    }
    void expectRefusal() {
        EXPECT_THAT([&] { idAtStart(); },
                    testing::ThrowsMessage<StartupError>(testing::HasSubstr(file_.string())));
    }

    // Members are initialised in the order of declaration, and the paths build on the folder and
    // then on root_.
    const files::ScratchFolder scratch_;
    const std::filesystem::path root_ = scratch_.path() / "data";
    const std::filesystem::path file_ = root_ / "device-id";
    const std::filesystem::path copy_ = root_ / "player/device-id";
    const Clock clock_;
};

TEST_F(DeviceId, LastsAndIsSecret) {
    using std::filesystem::perms;
    const perms secret = perms::owner_read | perms::owner_write;
    const std::string id = idAtStart();
    EXPECT_THAT(id, testing::MatchesRegex("[0-9a-f]{32}"));
    EXPECT_EQ(status(file_).permissions(), secret);

    // A file that others can read keeps its id, but its permissions are tightened at the next
    // start.
    permissions(file_, secret | perms::others_read);
    EXPECT_EQ(idAtStart(), id);
    EXPECT_EQ(status(file_).permissions(), secret);
}

TEST_F(DeviceId, IsRestoredFromItsCopyAndNeverReplacedByANewOne) {
    const std::string id = idAtStart();
    for (const std::string& damaged :
         {std::string(), std::string("\n"), id.substr(0, 16) + '\n', std::string(33, '\0')}) {
        files::write(file_, damaged);
        EXPECT_EQ(idAtStart(), id);
        EXPECT_EQ(files::read(file_), id + '\n');

        // Without the copy there is nothing to restore from: the start fails, and the damaged file
        // must stay as it was.
        files::write(file_, damaged);
        files::remove(copy_);
        expectRefusal();
        EXPECT_EQ(files::read(file_), damaged);
        EXPECT_FALSE(files::exists(copy_));
        // The id is taken even without its newline, and this start also makes the copy that the
        // next round needs.
        files::write(file_, id);
        idAtStart();
    }
    files::remove(file_);
    EXPECT_EQ(idAtStart(), id);

    files::remove(file_);
    files::remove(copy_);
    // With other data in the folder this does not count as a first start, so no new id is made.
    files::write(root_ / "documents/save", "x");
    expectRefusal();
}

TEST_F(DeviceId, MayComeFromElsewhere) {
    std::string before = idAtStart();
    for (const char* id : {"0123456789ABCDEF0123456789ABCDEF", "my-old-phone"}) {
        files::write(file_, id);
        EXPECT_EQ(idAtStart(), id);
        // exchange hands back the id of the round before and keeps the new one, so the replaced id
        // is expected in the .old file.
        EXPECT_EQ(files::read(copy_.string() + ".old"), std::exchange(before, id) + '\n');
        files::remove(file_);
        EXPECT_EQ(idAtStart(), id);
    }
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
    // After 60 the first is exactly due, and the last is still 1 short.
    clock.passWithoutFrames(60);
    notifications.poll();
    ASSERT_EQ(notifications.pending().size(), 1U);
    EXPECT_EQ(notifications.pending()[0].notification.text, "waiting");
}

}  // namespace
}  // namespace brimhold
