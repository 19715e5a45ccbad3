/*
 * Exercises the SQLite wrapper: bound values, nested transactions, a full disk, damaged files and
 * two connections to one file. The fixture's tests share one table in memory, while the
 * DatabaseFile tests work on a real file in a scratch folder. Several of them close the database
 * by ending a block, and only then read or overwrite its bytes.
 */
#include "core/storage/database.h"

#include <gtest/gtest.h>

#include <thread>

#include "core/storage/files.h"

namespace brimhold {
namespace {

class DatabaseTest : public testing::Test {
protected:
    DatabaseTest() {
        db_.execute("CREATE TABLE units (id INTEGER PRIMARY KEY, name TEXT NOT NULL)");
    }

    std::string names() { return db_.queryValue("SELECT group_concat(name) FROM units").asText(); }

    Database db_ = Database::inMemory();
};

TEST_F(DatabaseTest, ValuesAreDataAndNeverSql) {
    const std::string name = "x'); DROP TABLE units; --";
    db_.run("INSERT INTO units VALUES (?, ?)", {1, name});
    EXPECT_EQ(db_.query("SELECT * FROM units WHERE id = ?", {1})[0],
              Json::object({{"id", 1}, {"name", name}}));
    EXPECT_TRUE(db_.query("SELECT * FROM units WHERE id = ?", {2}).empty());
    // A placeholder without a value is an error and is not taken as NULL, which would let the
    // statement run and match nothing.
    EXPECT_THROW(db_.run("DELETE FROM units WHERE id = ?"), SqlError);
}

TEST_F(DatabaseTest, AStatementRunsAgainAfterAFailure) {
    Statement insert = db_.prepare("INSERT INTO units VALUES (?, ?)");
    EXPECT_THROW(insert.run({1, nullptr}), SqlError);
    // The statement must be reset after the failure, or it could not run again. SQLite would store
    // a real 3.0 in a TEXT column as "3.0", so the "3" below shows that whole numbers are bound as
    // integers.
    insert.run({1, 3.0});
    EXPECT_EQ(names(), "3");
}

TEST_F(DatabaseTest, ATransactionThatIsNotCommittedIsUndoneEvenInsideAnother) {
    Transaction outer(db_);
    db_.run("INSERT INTO units VALUES (1, 'kept')");
    try {
        Transaction inner(db_);
        db_.run("DELETE FROM units");
        // This breaks NOT NULL and throws, so inner.commit() is not reached. The end of the inner
        // transaction takes back its DELETE as well, while the row from the outer one stays.
        db_.run("INSERT INTO units VALUES (1, NULL)");
        inner.commit();
    } catch (const SqlError&) {
    }
    outer.commit();
    EXPECT_EQ(names(), "kept");
}

TEST_F(DatabaseTest, WhatFollowsAFullDiskIsNotStoredAlone) {
    // Three pages are far too few for the 100,000 bytes inserted below, so that insert fails as on
    // a full disk.
    db_.execute("PRAGMA max_page_count = 3");
    {
        Transaction outer(db_);
        db_.run("INSERT INTO units VALUES (1, 'before')");
        try {
            Transaction inner(db_);
            db_.run("INSERT INTO units VALUES (2, ?)", {std::string(100'000, 'x')});
        } catch (const SqlError& error) {
            EXPECT_EQ(error.cause, SqlError::Cause::Unwritable);
        }
        // SQLite may roll back the whole transaction when the disk is full. A statement run after
        // that would be stored on its own, without the row 'before', so run() and commit() must
        // refuse until the outer transaction has ended.
        EXPECT_THROW(db_.run("INSERT INTO units VALUES (3, 'after')"), SqlError);
        EXPECT_THROW(outer.commit(), SqlError);
    }
    db_.run("INSERT INTO units VALUES (4, 'next')");
    EXPECT_EQ(names(), "next");
}

TEST(DatabaseFile, IsSetAsideWhenDamagedAndGivesWhatCanBeRead) {
    const files::ScratchFolder folder;
    const auto file = folder.path() / "game.db";
    {
        Database sound = Database::openOrMend(file);
        sound.execute("CREATE TABLE parties (id INTEGER PRIMARY KEY, name)");
        sound.execute("CREATE TABLE pets (id)");
        sound.execute("INSERT INTO parties VALUES (3, 'kept'); INSERT INTO pets VALUES (1)");
    }
    // The first page names the tables, and each has a page of its own after it.
    constexpr std::size_t kPage = 4096;
    const std::string sound = files::read(file).value();
    // With two pages intact, the third page is overwritten and parties can still be read. With
    // none intact, the first page is lost and the tables with it. Each round starts again from the
    // sound bytes in memory.
    for (const std::size_t intact : {2 * kPage, 0 * kPage}) {
        const std::string damaged = sound.substr(0, intact) + std::string(kPage, '?');
        files::write(file, damaged + sound.substr(damaged.size()));
        EXPECT_THROW(Database::open(file), SqlError);

        Database mended = Database::openOrMend(file);
        EXPECT_EQ(files::read(file.string() + ".damaged")->substr(0, damaged.size()), damaged);
        // After the second round the mended file has no tables, so this creates one and lets the
        // query below find nothing rather than fail.
        mended.execute("CREATE TABLE IF NOT EXISTS parties (id INTEGER PRIMARY KEY, name)");
        EXPECT_EQ(mended.queryValue("SELECT name FROM parties WHERE id = 3"),
                  intact > 0 ? Json("kept") : Json());
    }
}

TEST(DatabaseFile, StaysWhereItIsWhileTheDiskIsTooFullToMendIt) {
    const files::ScratchFolder folder;
    const auto file = folder.path() / "game.db";
    {
        Database sound = Database::openOrMend(file);
        sound.execute("CREATE TABLE parties (name); INSERT INTO parties VALUES ('kept')");
        sound.execute("CREATE TABLE pets (name); INSERT INTO pets VALUES ('lost')");
    }
    const std::string sound = files::read(file).value();
    files::write(file, sound.substr(0, sound.size() - 4096) + std::string(4096, '?'));

    // A folder in its place keeps the draft from being written.
    const auto full = folder.path() / ".game.db";
    // The folder inside makes the blocking one non-empty, so it cannot be replaced or removed like
    // a file.
    std::filesystem::create_directories(full / "full");
    EXPECT_THROW(Database::openOrMend(file), SqlError);
    std::filesystem::remove_all(full);
    // The row can still be rescued now, which shows that the failed attempt left the damaged file
    // in its place.
    EXPECT_EQ(Database::openOrMend(file).queryValue("SELECT name FROM parties"), "kept");
}

TEST(DatabaseFile, ACommitWaitsForAReaderAndFailsWholeWhenItStays) {
    const files::ScratchFolder folder;
    const auto file = folder.path() / "game.db";
    Database game = Database::open(file);
    game.execute("CREATE TABLE units (id)");
    const auto add = [&game](int id) {
        Transaction transaction(game);
        game.run("INSERT INTO units VALUES (?)", {id});
        transaction.commit();
    };
    Database reader = Database::open(file);
    // The SELECT takes a read lock, and because of the BEGIN it is held until COMMIT.
    const auto beginReading = [&reader] { reader.execute("BEGIN; SELECT * FROM units"); };

    beginReading();
    EXPECT_THROW(add(1), SqlError);
    reader.execute("COMMIT");
    add(2);

    beginReading();
    // The reader lets go after 200 ms, so add(3) succeeds only if a commit waits at least that
    // long. The thread is joined before the reader is used here again.
    std::jthread patience([&reader] {
        std::this_thread::sleep_for(std::chrono::milliseconds(200));
        reader.execute("COMMIT");
    });
    add(3);
    patience.join();
    EXPECT_EQ(reader.queryValue("SELECT group_concat(id) FROM units"), "2,3");
}

}  // namespace
}  // namespace brimhold
