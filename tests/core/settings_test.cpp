#include "core/settings.h"

#include <gmock/gmock.h>

#include "core/startup_error.h"
#include "core/storage/data_folder.h"
#include "core/storage/files.h"
#include "core/text/text.h"

namespace brimhold {
namespace {

using testing::AllOf;
using testing::HasSubstr;
using testing::Not;
using testing::ThrowsMessage;

constexpr std::string_view kLeast = R"(game_server_url = "http://game"
content_server_url = "https://cdn"
request_salt = "secret-a"
reply_salt = "secret-b"
cipher_key = "secret-89abcdefghijklmnopqrstuvw"
resource_dir = "assets"
)";

class SettingsTest : public testing::Test {
protected:
    SettingsTest() { std::filesystem::create_directory(folder_.path() / "assets"); }

    Settings load(std::string_view text) {
        files::write(folder_.path() / "client.toml", text);
        return Settings::load(folder_.path() / "client.toml");
    }

    files::ScratchFolder folder_;
};

TEST_F(SettingsTest, FillsInDefaultsAndReadsBackWhatItWrote) {
    Settings settings = load(kLeast);
    EXPECT_EQ(settings.dev_server_url, "http://game");
    EXPECT_EQ(settings.resource_dir, folder_.path() / "assets");
    EXPECT_EQ(settings.market, 4000);

    settings.reply_salt = R"(a"b\c'd)";
    settings.simulator = true;
    const Settings again = load(settings.toToml());
    EXPECT_EQ(again.reply_salt, settings.reply_salt);
    EXPECT_TRUE(again.simulator);
}

TEST_F(SettingsTest, ASlashAtTheEndOfAnAddressDoesNoHarm) {
    const Settings settings = load(replaceAll(kLeast, "http://game", "http://game/"));
    EXPECT_EQ(settings.game_server_url, "http://game");
    EXPECT_EQ(settings.game_server_2_url, "http://game");
}

TEST_F(SettingsTest, SaysInOneLineWhatToMendAndShowsNoSecret) {
    const std::string least(kLeast);
    const std::pair<std::string, const char*> cases[] = {
        {replaceAll(least, "reply_salt", "# reply_salt"), "add the key reply_salt"},
        {replaceAll(least, "\"secret-b\"", "secret-b"), "line 4"},
        {replaceAll(least, "stuvw", ""), "32 characters"},
        {replaceAll(least, "http://game", "game"), "start game_server_url with"},
        {replaceAll(least, "assets", "nowhere"), "point resource_dir"},
        {least + "market = \"many\"", "make market a whole number"},
        {least + "bridge = \"remote\"", "set bridge"},
    };
    for (const auto& entry : cases) {
        EXPECT_THAT([&] { load(entry.first); },
                    ThrowsMessage<StartupError>(AllOf(HasSubstr(entry.second), Not(HasSubstr("\n")),
                                                      Not(HasSubstr("secret")))));
    }
    EXPECT_THROW(Settings::load(folder_.path() / "missing.toml"), StartupError);
}

TEST_F(SettingsTest, ADataFolderServesOneClientAtATime) {
    const auto root = folder_.path() / "data";
    {
        const DataFolder first(root);
        EXPECT_THAT([&] { DataFolder second(root); },
                    ThrowsMessage<StartupError>(HasSubstr("already running")));
    }
    EXPECT_NO_THROW(DataFolder{root});
    EXPECT_THAT([&] { DataFolder below(root / "lock" / "data"); },
                ThrowsMessage<StartupError>(HasSubstr("Cannot write")));
}

}  // namespace
}  // namespace brimhold
