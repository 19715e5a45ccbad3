/*
 * Tests file access in a scratch folder, from plain writes up to data folders and signed files. A
 * signed file is stored under a hashed name and starts with a digest, so the tests alter its bytes
 * through the plain functions and read it back through signed_. Whatever fails the check reads as
 * missing.
 */
#include "core/storage/files.h"

#include <gmock/gmock.h>

#include "core/startup_error.h"
#include "core/storage/data_folder.h"
#include "core/storage/signed_files.h"

namespace brimhold {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class FilesTest : public testing::Test {
protected:
    // Members are set up in this order, and each of the next two needs the one before it.
    files::ScratchFolder scratch_;
    const files::Path folder_ = scratch_.path();
    const SignedFiles signed_{folder_, {"prefix123", "suffix7", "content-salt"}};
};

TEST_F(FilesTest, AFileThatIsNotCommittedLeavesTheOldOneAndNothingElse) {
    ASSERT_TRUE(files::write(folder_ / "art.png", "old"));
    // The temporary ends with this statement, uncommitted, and must take its half-written file
    // with it.
    files::PendingFile(folder_ / "art.png").append("half of the new");
    EXPECT_EQ(files::read(folder_ / "art.png"), "old");
    EXPECT_THAT(files::list(folder_), ElementsAre("art.png"));
    EXPECT_FALSE(files::write(folder_ / "art.png" / "below a file", "x"));
}

TEST_F(FilesTest, WipingRemovesFilesButDoesNotDescend) {
    files::write(folder_ / "file", "x");
    files::write(folder_ / "letters" / "file", "x");
    EXPECT_TRUE(files::wipe(folder_));
    EXPECT_THAT(files::list(folder_), ElementsAre("letters"));
    EXPECT_TRUE(files::exists(folder_ / "letters" / "file"));
}

TEST_F(FilesTest, ADataFolderIsRefusedWhenItHoldsOtherPeoplesFiles) {
    for (const char* theirs : {"1.txt", "documents/.2.txt", "temporary/3.txt", "letters/4.txt"}) {
        // Gives every case a root of its own, named after its file, so that one case leaves
        // nothing behind for the next.
        const files::Path root = folder_ / files::Path(theirs).filename();
        files::write(root / theirs, "x");
        const auto before = files::list(root);
        EXPECT_THROW(DataFolder{root}, StartupError) << theirs;
        EXPECT_EQ(files::list(root), before);

        // With a device-id present, the same folder is accepted despite the file that made it
        // refused.
        files::write(root / "device-id", "of an older game");
        EXPECT_NO_THROW(DataFolder{root});
    }
    const files::Path own = folder_ / "own";
    files::write(DataFolder(own).documents() / "save", "x");
    EXPECT_NO_THROW(DataFolder{own});
    // Without the marker and the save, only empty subfolders are left, and these do not count as
    // someone else's files.
    files::remove(own / ".brimhold");
    files::remove(own / "documents" / "save");
    EXPECT_NO_THROW(DataFolder{own}) << "as a failed first start leaves it";
}

TEST(BareName, NoNameFromOutsideLeavesItsFolder) {
    EXPECT_EQ(files::inFolder("/art", "BG Act1..kr.jpg"), "/art/BG Act1..kr.jpg");
    // The zero byte needs an explicit length to get into the string. Two dots inside a name are
    // fine, as the line above shows; only a name that is nothing but dots, or starts with one, is
    // refused here.
    const std::string refused[] = {"",     "..",      "../x",      "/etc/passwd",
                                   "a\\b", ".hidden", {"a\0b", 3}, std::string(300, 'a')};
    for (const std::string& name : refused) {
        EXPECT_FALSE(files::inFolder("/art", name)) << name;
    }
}

// The name is the sha1sum of "prefix123gameSettingsuffix7"; the content starts with that of the
// name, the salt and the data.
TEST_F(FilesTest, ASignedFileAgreesWithSha1sum) {
    ASSERT_TRUE(signed_.writeFile("gameSetting", R"({"bgm":true})"));
    EXPECT_EQ(files::read(folder_ / "9e89aae2989c29dbbf6d4793cd186d3952273f9f.unc"),
              R"(c3fa7ed2bbda3513c6f2524384c14a00695c9b3a{"bgm":true})");
}

TEST_F(FilesTest, ASignedFileGivesBackItsBytesUntilItIsDeleted) {
    // Empty data must come back as empty, not as missing. The second text is 10 bytes: six for the
    // two letters, then four with a zero byte among them.
    for (const std::string& data : {std::string(), std::string("영웅\r\n\0!", 10)}) {
        ASSERT_TRUE(signed_.writeFile("../name:7", data));
        EXPECT_EQ(signed_.readFile("../name:7"), data);
    }
    signed_.deleteFile("../name:7");
    signed_.deleteFile("never written");
    EXPECT_FALSE(signed_.readFile("../name:7"));
}

TEST_F(FilesTest, ASignedFileThatWasAlteredCutOrCopiedReadsAsMissing) {
    signed_.writeFile("a", "100 gold");
    const std::string sound = files::read(signed_.pathOf("a")).value();
    // The digest fills the first 40 characters. The three cases keep it over changed data, damage
    // the digest itself, and cut it in half.
    for (const std::string& content :
         {sound.substr(0, 40) + "900 gold", "x" + sound.substr(1), sound.substr(0, 20)}) {
        files::write(signed_.pathOf("a"), content);
        EXPECT_FALSE(signed_.readFile("a")) << content;
    }
    // The digest covers the name too, so a sound file copied to another name is refused.
    files::write(signed_.pathOf("b"), sound);
    EXPECT_FALSE(signed_.readFile("b"));
}

TEST_F(FilesTest, AMissingValueNeverReplacesASignedFile) {
    signed_.writeJson("a", Json::list({1}));
    EXPECT_FALSE(signed_.writeJson("a", Json()));
    EXPECT_EQ(signed_.readJson("a"), Json::list({1}));
}

}  // namespace
}  // namespace brimhold
