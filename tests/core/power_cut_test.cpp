// Cuts the power at every step of a commit.
#include <gtest/gtest.h>
#include <sqlite3.h>

#include "core/random.h"
#include "core/storage/database.h"
#include "core/storage/files.h"

namespace brimhold {
namespace {

constexpr int kRows = 30;
constexpr int kCommits = 10;

using Content = std::optional<std::string>;  // None: there is no such file.
using Change = std::function<void(Content&)>;

// A file as it is on the disk, and the changes that the system still holds in memory.
struct StoredFile {
    Content content;
    std::vector<Change> pending;

    void sync() {
        for (const Change& change : std::exchange(pending, {})) {
            change(content);
        }
    }
};

// While this lives, it watches what SQLite writes.
class Disk {
public:
    explicit Disk(std::function<void()> beforeSync) : beforeSync_(std::move(beforeSync)) {
        system_ = *real_;
        system_.zName = "watched";
        system_.szOsFile = sizeof(OpenFile);
        system_.pAppData = this;
        system_.xOpen = [](sqlite3_vfs* self, const char* path, sqlite3_file* file, int flags,
                           int* outFlags) {
            Disk& disk = *static_cast<Disk*>(self->pAppData);
            return disk.open(path, *reinterpret_cast<OpenFile*>(file), flags, outFlags);
        };
        system_.xDelete = [](sqlite3_vfs* self, const char* path, int syncsFolder) {
            Disk& disk = *static_cast<Disk*>(self->pAppData);
            disk.files_[path].pending.emplace_back([](Content& content) { content.reset(); });
            if (syncsFolder != 0) {
                disk.sync(disk.files_[path]);
            }
            return disk.real_->xDelete(disk.real_, path, syncsFolder);
        };
        sqlite3_vfs_register(&system_, 1);
    }
    ~Disk() { sqlite3_vfs_unregister(&system_); }
    Disk(const Disk&) = delete;
    Disk& operator=(const Disk&) = delete;

    // What the disk could hold if the power went now: any of the pending changes may be on it.
    std::map<std::string, Content> contentAfterCut(Random& random) const {
        std::map<std::string, Content> found;
        for (const auto& [path, file] : files_) {
            Content& content = found[path] = file.content;
            for (const Change& change : file.pending) {
                if (random.chance(0.5)) {
                    change(content);
                }
            }
        }
        return found;
    }

private:
    struct OpenFile : sqlite3_file {
        Disk* disk;
        StoredFile* stored;
        sqlite3_file* real;
    };

    int open(const char* path, OpenFile& file, int flags, int* outFlags) {
        file.disk = this;
        file.stored = &files_[path];
        file.real = static_cast<sqlite3_file*>(std::calloc(1, real_->szOsFile));
        const int result = real_->xOpen(real_, path, file.real, flags, outFlags);
        file.pMethods = file.real->pMethods != nullptr ? &kMethods : nullptr;
        return result;
    }

    void sync(StoredFile& file) {
        beforeSync_();
        file.sync();
    }

    template <auto method, class... Arguments>
    static int pass(sqlite3_file* file, Arguments... arguments) {
        sqlite3_file* real = static_cast<OpenFile*>(file)->real;
        return (real->pMethods->*method)(real, arguments...);
    }

    static int close(sqlite3_file* file) {
        const int result = pass<&sqlite3_io_methods::xClose>(file);
        std::free(static_cast<OpenFile*>(file)->real);
        return result;
    }

    static int write(sqlite3_file* file, const void* bytes, int size, sqlite3_int64 offset) {
        const std::string text(static_cast<const char*>(bytes), size);
        static_cast<OpenFile*>(file)->stored->pending.emplace_back([=](Content& content) {
            std::string& whole = content ? *content : content.emplace();
            whole.resize(std::max<std::size_t>(whole.size(), offset + size));
            whole.replace(offset, size, text);
        });
        return pass<&sqlite3_io_methods::xWrite>(file, bytes, size, offset);
    }

    static int truncate(sqlite3_file* file, sqlite3_int64 size) {
        static_cast<OpenFile*>(file)->stored->pending.emplace_back(
            [=](Content& content) { content = content.value_or("").substr(0, size); });
        return pass<&sqlite3_io_methods::xTruncate>(file, size);
    }

    static int synchronize(sqlite3_file* file, int flags) {
        const OpenFile& open = *static_cast<OpenFile*>(file);
        open.disk->sync(*open.stored);
        return pass<&sqlite3_io_methods::xSync>(file, flags);
    }

    static constexpr sqlite3_io_methods kMethods{
        .iVersion = 1,
        .xClose = close,
        .xRead = pass<&sqlite3_io_methods::xRead>,
        .xWrite = write,
        .xTruncate = truncate,
        .xSync = synchronize,
        .xFileSize = pass<&sqlite3_io_methods::xFileSize>,
        .xLock = pass<&sqlite3_io_methods::xLock>,
        .xUnlock = pass<&sqlite3_io_methods::xUnlock>,
        .xCheckReservedLock = pass<&sqlite3_io_methods::xCheckReservedLock>,
        .xFileControl = pass<&sqlite3_io_methods::xFileControl>,
        .xSectorSize = pass<&sqlite3_io_methods::xSectorSize>,
        .xDeviceCharacteristics = pass<&sqlite3_io_methods::xDeviceCharacteristics>,
    };

    sqlite3_vfs* const real_ = sqlite3_vfs_find(nullptr);
    sqlite3_vfs system_{};
    std::function<void()> beforeSync_;
    std::map<std::string, StoredFile> files_;
};

struct Mode {
    const char* name;
    Database (*open)(const std::filesystem::path&);
    bool losesNone;
};

class PowerCut : public testing::TestWithParam<Mode> {};

TEST_P(PowerCut, LeavesEveryCommitWhole) {
    struct Cut {
        int committed;
        std::map<std::string, Content> files;
    };
    const files::ScratchFolder folder;
    const auto file = folder.path() / "game.db";
    std::vector<Cut> cuts;
    Random random;
    {
        int committed = 0;
        std::function<void()> cut = [] {};
        const Disk disk([&cut] { cut(); });
        Database game = GetParam().open(file);
        game.execute("CREATE TABLE units (id INTEGER PRIMARY KEY, age, rest)");
        for (int id = 1; id <= kRows; ++id) {
            game.run("INSERT INTO units VALUES (?, 0, ?)", {id, std::string(1000, 'x')});
        }
        game.execute("PRAGMA wal_checkpoint; PRAGMA wal_autocheckpoint = 20");
        cut = [&] { cuts.push_back({committed, disk.contentAfterCut(random)}); };
        while (committed < kCommits) {
            game.run("UPDATE units SET age = ?", {committed + 1});
            ++committed;
            cut();
        }
    }
    for (const Cut& cut : cuts) {
        for (const auto& [path, content] : cut.files) {
            files::remove(path);
            if (content) {
                files::write(path, *content);
            }
        }
        Database game = Database::open(file);
        const Json ages = game.query("SELECT DISTINCT age FROM units");
        ASSERT_EQ(ages.size(), 1);
        const int age = ages[0]["age"].asInt();
        ASSERT_LE(age, cut.committed + 1);
        if (GetParam().losesNone) {
            ASSERT_GE(age, cut.committed);
        }
    }
}

INSTANTIATE_TEST_SUITE_P(Of, PowerCut,
                         testing::Values(Mode{"TheServer", Database::open, true},
                                         Mode{"TheClient", Database::openOrMend, false}),
                         [](const auto& mode) { return mode.param.name; });

}  // namespace
}  // namespace brimhold
