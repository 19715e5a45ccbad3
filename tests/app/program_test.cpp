// Runs the real program with what a player might get wrong.
#include <gmock/gmock.h>
#include <sys/wait.h>

#include "core/storage/data_folder.h"
#include "core/storage/files.h"
#include "standin/server.h"

namespace brimhold {
namespace {

class ProgramTest : public testing::Test {
protected:
    // Runs the program through the shell with its error output sent to a file, then demands exit
    // status 2 and a single line that contains the advice.
    void expectRefusal(const std::string& arguments, const std::string& advice,
                       const std::string& environment = "SDL_VIDEODRIVER=offscreen") {
        SCOPED_TRACE(environment + " " + arguments);
        const auto output = scratch_.path() / "output";
        // `env` accepts both NAME=value and -u NAME, so `environment` may set or remove variables.
        // If the program hangs, `timeout` ends it with a status other than 2 and the check below
        // fails.
        const int status = std::system(("env " + environment + " timeout 60 '" +
                                        BRIMHOLD_PROGRAM "' " + arguments + " 2>" + output.string())
                                           .c_str());
        const std::string said = files::read(output).value_or("");
        EXPECT_EQ(WEXITSTATUS(status), 2);
        EXPECT_THAT(said, testing::HasSubstr(advice));
        EXPECT_EQ(std::ranges::count(said, '\n'), 1) << said;
    }

    files::ScratchFolder scratch_;
};

TEST_F(ProgramTest, BadInputGivesOneLineOfAdvice) {
    // A running server and its valid configuration leave the fault under test as the reason to
    // refuse.
    const standin::Server server({.dataDir = scratch_.path() / "server"});
    const std::string good = "--config " + server.clientConfig().string();
    const std::string broken = scratch_.path() / "broken.toml";
    const std::string data = scratch_.path() / "data";
    files::write(broken, "game_server_url = \"http://localhost\"\n");

    expectRefusal("--fulscreen", "--help");
    expectRefusal("--config " + broken + ".gone", "--config");
    expectRefusal("--config " + broken, "content_server_url");
    // broken.toml is a file, so no folder can be made beneath it.
    expectRefusal(good + " --data-dir " + broken + "/data", "--data-dir");
    const std::string noDesktop = "-u DISPLAY -u WAYLAND_DISPLAY -u XDG_RUNTIME_DIR ";
    // The driver is unset, empty or unknown, each time without a desktop to fall back on.
    for (const char* driver : {"-u SDL_VIDEODRIVER", "SDL_VIDEODRIVER=", "SDL_VIDEODRIVER=none"}) {
        expectRefusal(good + " --data-dir " + data, "DISPLAY", noDesktop + driver);
    }
    // A folder in a file's place stops even root, whom no permission does.
    const auto expectRefusalOf = [&](const std::string& file, const std::string& advice) {
        std::filesystem::create_directories(data + file);
        expectRefusal(good + " --data-dir " + data, advice);
        // Removes only the last folder of the path, so the parents stay for the files written
        // later.
        std::filesystem::remove(data + file);
    };
    expectRefusalOf("/device-id", "Cannot read");
    // With a readable id the program gets as far as the player's database.
    files::write(data + "/device-id", "my-phone");
    expectRefusalOf("/player/mydata.db", "Cannot keep data");
    files::write(data + "/device-id", "");
    files::write(data + "/player/device-id", "");
    expectRefusal(good + " --data-dir " + data, data + "/device-id is lost or damaged");
    // Keeps the folder in use until the test ends, so this case has to come last.
    const DataFolder inUse(data);
    expectRefusal(good + " --data-dir " + data, data);
}

}  // namespace
}  // namespace brimhold
