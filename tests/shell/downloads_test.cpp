/*
 * Runs art downloads and the queue for remote pictures against a local test server that can drop,
 * cut short, refuse or garble a reply, and checks what the temporary folder holds afterwards. A
 * download that runs to its end calls its action once however its files fared, so finished_ counts
 * ends and not successes. It lives no longer than scope_. A picture that could not be fetched is
 * still served from those shipped with the game.
 */
#include <fmt/format.h>
#include <gmock/gmock.h>

#include <asio/io_context.hpp>
#include <asio/ip/tcp.hpp>

#include "core/storage/data_folder.h"
#include "core/storage/files.h"
#include "engine/engine.h"
#include "shell/env.h"
#include "shell/language/texts.h"
#include "shell/net/art_download.h"
#include "shell/net/remote_images.h"
#include "shell/popups/popups.h"
#include "shell/toolkit/resources.h"
#include "tests/support/game_test.h"
#include "texts/lib_net.h"

namespace brimhold {
namespace {

using standin::Spoil;
using testing::ElementsAre;

const std::vector<ArtFile> kBackgrounds{
    {"BG_Act1.jpg", "bg"}, {"BG_Act2.jpg", "bg"}, {"BG_Act3.jpg", "bg"}};

std::string pathOf(const ArtFile& file) {
    return "/images_en/bg/" + file.name;
}

class DownloadTest : public GameTest {
protected:
    void SetUp() override {
        login();
        // Pictures left from an earlier test would count as present and keep a download from
        // asking for them.
        files::wipe(game().folder.temporary());
        scope_.emplace(engine().clock);
    }

    void download(DownloadOptions options) {
        options.action = [this] { ++finished_; };
        downLoadImage(game(), *scope_, std::move(options));
    }

    std::vector<std::string> stored() { return files::list(game().folder.temporary()); }

    std::optional<Scope> scope_;
    int finished_ = 0;
};

TEST_F(DownloadTest, MissingArtTakesAWhileAndArtThatIsThereNoTime) {
    download({.images = kBackgrounds, .bgImg = "BG_Act1.jpg", .gameLoad = true});
    // The label reaches 100% before the download has ended, and the action runs a little later.
    // With the files present, the second download below ends within the call itself, without a
    // step of the driver.
    driver().wait(2400);
    EXPECT_TRUE(driver().showsText("100%"));
    EXPECT_EQ(finished_, 0);
    driver().wait(250);
    EXPECT_EQ(finished_, 1);

    download({.images = kBackgrounds});
    EXPECT_EQ(finished_, 2);
    EXPECT_FALSE(driver().showsNode("download"));
    EXPECT_EQ(server().requestCount(pathOf(kBackgrounds[0])), 1);
}

TEST_F(DownloadTest, AFileThatCannotBeHadCostsNeitherTheOthersNorTheGame) {
    struct Case {
        const char* trouble;
        std::pair<Spoil, int> second;
        int third;  // How often that breaks off.
        std::vector<std::string> stored;
    };
    // The number says how many requests are spoiled. One HalfFile is made up for by asking again,
    // whereas after one Refuse or ErrorPage the file stays missing, although a second request
    // would have got it. Once the second file is lost to Drop, a single Drop costs the third file
    // as well, so that one is not asked for again.
    const Case cases[] = {
        {"one lost connection", {Spoil::HalfFile, 1}, 0, {"BG_Act1", "BG_Act2", "BG_Act3"}},
        {"a server without it", {Spoil::Refuse, 1}, 0, {"BG_Act1", "BG_Act3"}},
        {"a server's fault", {Spoil::ErrorPage, 1}, 0, {"BG_Act1", "BG_Act3"}},
        {"a file that always breaks off", {Spoil::HalfFile, 5}, 0, {"BG_Act1", "BG_Act3"}},
        {"no connection any more", {Spoil::Drop, 5}, 1, {"BG_Act1"}},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.trouble);
        files::wipe(game().folder.temporary());
        finished_ = 0;
        server().spoil(pathOf(kBackgrounds[1]), c.second.first, c.second.second);
        if (c.third > 0) {
            server().spoil(pathOf(kBackgrounds[2]), Spoil::Drop, c.third);
        }
        download({.images = kBackgrounds});
        driver().wait(15'000);
        EXPECT_EQ(finished_, 1);
        EXPECT_FALSE(driver().showsNode("download"));
        EXPECT_FALSE(game().popups.isOpen());
        std::vector<std::string> names = stored();
        for (std::string& name : names) {
            name.resize(name.find('.'));
        }
        EXPECT_EQ(names, c.stored);
        EXPECT_TRUE(game().resources.serverPicture(kBackgrounds[1].name));
    }
}

TEST_F(DownloadTest, AServerThatStaysSilentIsAskedOnlyTwice) {
    // The system accepts connections for it, and nobody ever answers.
    asio::io_context io;
    const asio::ip::tcp::acceptor silent(io, {asio::ip::address_v4::loopback(), 0});
    game().env.cdnUrl = fmt::format("http://127.0.0.1:{}", silent.local_endpoint().port());
    // Two waits of 1000 ms fit into the 4 seconds below; two for each of the three files would
    // not.
    game().http.patience = 1000;
    download({.images = kBackgrounds});
    driver().wait(4000);
    EXPECT_EQ(finished_, 1);
    EXPECT_FALSE(driver().showsNode("download"));
}

// The inner folder keeps the one in the file's place from being empty, so a plain delete cannot
// clear the way for the file.
TEST_F(DownloadTest, AFullDiskIsCalledByItsNameAndTheShippedPicturesServe) {
    // A folder in its place keeps the file from being written.
    std::filesystem::create_directories(game().folder.temporary() / kBackgrounds[0].name / "full");
    download({.images = kBackgrounds});
    driver().waitText(game().texts(text::lib_net::kDiskFull));
    play("tap button_ok\nwait 2500");
    EXPECT_EQ(finished_, 1);
    EXPECT_TRUE(game().resources.serverPicture(kBackgrounds[0].name));
}

TEST_F(DownloadTest, WhatIsNoPictureIsDeletedAndFetchedAgainWhileTheShippedOneServes) {
    // What the sign-in page of a hotel's network leaves behind.
    files::write(game().folder.temporary() / kBackgrounds[0].name, "<html>Welcome, guest!</html>");
    server().spoil(pathOf(kBackgrounds[1]), Spoil::Garble);
    download({.images = kBackgrounds});
    driver().wait(3000);
    EXPECT_EQ(finished_, 1);
    EXPECT_THAT(stored(), ElementsAre("BG_Act1.jpg", "BG_Act3.jpg"));
    EXPECT_TRUE(game().resources.serverPicture(kBackgrounds[1].name));

    download({.images = kBackgrounds});
    driver().wait(3000);
    EXPECT_EQ(stored().size(), 3U);
    // One request over both downloads: the first replaced the page with a picture, and the second
    // left that alone and fetched just the missing BG_Act2.jpg.
    EXPECT_EQ(server().requestCount(pathOf(kBackgrounds[0])), 1);
}

TEST_F(DownloadTest, ANameFromTheServerCannotLeaveTheFolder) {
    download({.images = {{"../device-id", "bg"}, {"../bg/BG_Act1.jpg", "bg"}}});
    // No step of the driver comes before this, so the download ended without waiting for a reply.
    EXPECT_EQ(finished_, 1);
}

TEST_F(DownloadTest, ABlankInANameIsEscapedInItsAddress) {
    EXPECT_THAT(artAddress(game(), {"box_ gold.png", "item"}),
                testing::EndsWith("/images_en/item/box_%20gold.png"));
}

TEST_F(DownloadTest, NothingIsLeftOfADownloadThatWasDeclinedOrWhosePageIsGone) {
    bool declined = false;
    download(
        {.images = kBackgrounds, .askDownload = true, .cancel_action = [&] { declined = true; }});
    driver().tap("button_cancel");
    EXPECT_TRUE(declined);
    EXPECT_THAT(stored(), ElementsAre());

    download({.images = kBackgrounds});
    // Ending the scope takes the running download with it, so the action does not run even after 3
    // seconds, in which the files would have come.
    scope_.reset();
    driver().step();
    EXPECT_FALSE(driver().showsNode("download"));
    driver().wait(3000);
    EXPECT_EQ(finished_, 0);
}

TEST_F(DownloadTest, RemotePicturesComeInTurnAndOnceAndWaitWhileAScreenCloses) {
    RemoteImages& queue = game().remoteImages;
    std::vector<float> widths;
    // A width of -1 marks a request that ended without a picture.
    const auto add = [&](const std::string& path) {
        queue.add(
            *scope_, engine().stage.addGroup(), server().url() + path,
            [&](Handle<Image> image) { widths.push_back(image ? image->width() : -1); },
            Size{56, 56});
    };
    const std::string picture = pathOf(kBackgrounds[0]);
    add(picture);
    server().spoil(pathOf(kBackgrounds[1]), Spoil::Garble);
    add(pathOf(kBackgrounds[1]));
    add(picture);
    queue.start();
    // While exiting is set no callback runs, and the three entries stay queued for the next
    // start().
    queue.exiting = true;
    driver().wait(200);
    EXPECT_THAT(widths, ElementsAre());

    queue.exiting = false;
    queue.start();
    driver().wait(200);
    // This picture arrives within add() itself, as it was fetched before. That gives the fourth
    // width without a wait, and one request for three uses.
    add(picture);
    EXPECT_THAT(widths, ElementsAre(56, -1, 56, 56));
    EXPECT_EQ(server().requestCount(picture), 1);
}

}  // namespace
}  // namespace brimhold
