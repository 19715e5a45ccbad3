#include "core/storage/database.h"

#include <gtest/gtest.h>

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
    EXPECT_EQ(db_.queryRow("SELECT * FROM units WHERE id = ?", {1}),
              Json::object({{"id", 1}, {"name", name}}));
    EXPECT_TRUE(db_.queryRow("SELECT * FROM units WHERE id = ?", {2}).isNull());
    EXPECT_THROW(db_.run("DELETE FROM units WHERE id = ?"), SqlError);
}

TEST_F(DatabaseTest, AStatementRunsAgainAfterAFailure) {
    Statement insert = db_.prepare("INSERT INTO units VALUES (?, ?)");
    EXPECT_THROW(insert.run({1, nullptr}), SqlError);
    insert.run({1, 3.0});
    EXPECT_EQ(names(), "3");
}

TEST_F(DatabaseTest, ATransactionThatIsNotCommittedIsUndoneEvenInsideAnother) {
    Transaction outer(db_);
    db_.run("INSERT INTO units VALUES (1, 'kept')");
    try {
        Transaction inner(db_);
        db_.run("DELETE FROM units");
        db_.run("INSERT INTO units VALUES (1, NULL)");
        inner.commit();
    } catch (const SqlError&) {
    }
    outer.commit();
    EXPECT_EQ(names(), "kept");
}

TEST(DatabaseFile, IsKeptWhenSoundAndReplacedWhenDamaged) {
    const files::ScratchFolder folder;
    const auto file = folder.path() / "game.db";
    Database::open(file).execute("CREATE TABLE units (id)");
    EXPECT_NO_THROW(Database::openOrReplace(file).execute("DELETE FROM units"));

    const std::string sound = files::read(file).value();
    for (const std::size_t intact : {0, 4096}) {
        files::write(file, sound.substr(0, intact) + std::string(sound.size() - intact, '?'));
        EXPECT_THROW(Database::open(file), SqlError);
        EXPECT_NO_THROW(Database::openOrReplace(file).execute("CREATE TABLE units (id)"));
    }
}

}  // namespace
}  // namespace brimhold
