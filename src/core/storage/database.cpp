/*
 * Wraps SQLite in Database, Statement and Transaction, which work on one shared Connection that
 * owns the handle and counts the open transactions. SQL is prepared and run inside guarded(),
 * which turns the library's exceptions into SqlError with a cause; openOrMend() and takeFrom()
 * decide by that cause whether to salvage, go on or give up. Values travel as Json, through
 * bindValue() on the way in and valueOf() on the way out. Before a statement runs, the connection
 * checks that the transaction around it still stands.
 */
#include "core/storage/database.h"

#include <SQLiteCpp/Database.h>
#include <SQLiteCpp/Statement.h>
#include <sqlite3.h>

#include "core/log.h"
#include "core/storage/files.h"
#include "core/text/text.h"

namespace brimhold {
namespace {

// How long SQLite waits for a lock held by another connection before it reports SQLITE_BUSY, which
// becomes Cause::InUse.
constexpr int kBusyTimeout = 2000;  // Milliseconds.
// Locks are kept once taken, not dropped after each transaction, so another program cannot slip in
// between.
constexpr const char* kForOneProgram = "PRAGMA locking_mode = EXCLUSIVE";

SqlError::Cause causeOf(const SQLite::Exception& error) {
    switch (error.getErrorCode()) {
        case SQLITE_CORRUPT:
        case SQLITE_NOTADB:
            return SqlError::Cause::DamagedFile;
        // takeFrom() stops at this group instead of skipping a table, because the trouble lies
        // with the disk and not with the data.
        case SQLITE_FULL:
        case SQLITE_IOERR:
        case SQLITE_CANTOPEN:
        case SQLITE_READONLY:
            return SqlError::Cause::Unwritable;
        case SQLITE_BUSY:
            return SqlError::Cause::InUse;
        default:
            return SqlError::Cause::Other;
    }
}

// Runs `work` and turns the library's exceptions into ours.
template <class Work>
auto guarded(std::string_view subject, Work work) {
    try {
        return work();
    } catch (const SQLite::Exception& error) {
        throw SqlError(fmt::format("{} ({})", error.what(), subject), causeOf(error));
    }
}

// Texts are not copied: the statement runs before the value goes away.
void bindValue(SQLite::Statement& statement, int index, const Json& value) {
    if (value.isNull()) {
        statement.bind(index);
    } else if (value.isText()) {
        statement.bindNoCopy(index, value.text());
    } else if (value.isInteger() || value.isBool()) {
        statement.bind(index, value.asInt64());
    } else if (value.isNumber()) {
        // A whole number must read "3" in a text column, not "3.0".
        const double number = value.asDouble();
        // 3.0 equals its whole part and is bound as the integer 3; 2.5 does not and stays a
        // double.
        const std::int64_t whole = value.asInt64();
        if (static_cast<double>(whole) == number) {
            statement.bind(index, whole);
        } else {
            statement.bind(index, number);
        }
    } else {
        // Lists and objects go in as text, and valueOf() returns them as text too: the caller has
        // to parse them again.
        statement.bind(index, value.dump());
    }
}

void restart(SQLite::Statement& statement, std::size_t valueCount) {
    // Resetting reports the error of the previous run once more. tryReset() does not throw it, so
    // a statement that failed can be used again.
    statement.tryReset();
    // A reset keeps the old bindings. With too few values, a mark would silently reuse the one
    // from the run before.
    const int wanted = statement.getBindParameterCount();
    if (std::cmp_not_equal(valueCount, wanted)) {
        throw SqlError(
            fmt::format("{} values for {} marks ({})", valueCount, wanted, statement.getQuery()));
    }
}

void bindAll(SQLite::Statement& statement, SqlValues values) {
    restart(statement, values.all().size());
    int index = 0;
    for (const Json& value : values.all()) {
        bindValue(statement, ++index, value);
    }
}

Json valueOf(const SQLite::Column& column) {
    if (column.isNull()) {
        return {};
    }
    if (column.isInteger()) {
        return column.getInt64();
    }
    return column.isFloat() ? Json(column.getDouble()) : Json(column.getString());
}

Json rowOf(const SQLite::Statement& statement) {
    Json::Object row;
    row.reserve(statement.getColumnCount());
    for (int i = 0; i < statement.getColumnCount(); ++i) {
        // Columns stay in the order of the SELECT, and queryValue() relies on this to find the
        // first.
        row.emplace_back(statement.getColumnName(i), valueOf(statement.getColumn(i)));
    }
    return row;
}

}  // namespace

class Connection {
public:
    explicit Connection(const std::string& file)
        : database_(file, SQLite::OPEN_READWRITE | SQLite::OPEN_CREATE, kBusyTimeout) {}

    SQLite::Database& database() { return database_; }

    // After a failure such as a full disk SQLite may undo a transaction by itself. What was still
    // to come in it must not be stored alone.
    void expectWholeTransaction() const {
        if (transactions_ > 0 && !inTransaction()) {
            throw SqlError("the transaction was undone after an earlier failure");
        }
    }

    // Only savepoints nest.
    void begin() {
        // IMMEDIATE takes the write lock at once, so a busy file shows here and not halfway
        // through the work. The savepoints can share a name, since RELEASE and ROLLBACK TO act on
        // the most recent one.
        execute(transactions_ == 0 ? "BEGIN IMMEDIATE" : "SAVEPOINT nested");
        // Counted only after success: when this throws, the Transaction was never built and no
        // destructor will count it down.
        ++transactions_;
    }

    void commit() {
        execute(transactions_ == 1 ? "COMMIT" : "RELEASE nested");
        // Reached only after success. A failed COMMIT leaves the count as it was, and the
        // destructor of the Transaction then rolls back.
        --transactions_;
    }

    void rollBack() {
        // Lowered first and in any case, so that the count matches the living Transactions even if
        // the rollback fails or SQLite has already undone everything.
        --transactions_;
        if (inTransaction()) {
            // ROLLBACK TO undoes the changes but leaves the savepoint open; RELEASE then removes
            // it.
            execute(transactions_ == 0 ? "ROLLBACK" : "ROLLBACK TO nested; RELEASE nested");
        }
    }

    void execute(const std::string& script) {
        guarded(script, [&] {
            expectWholeTransaction();
            database_.exec(script);
        });
    }

private:
    // SQLite leaves autocommit mode at BEGIN and returns to it when the transaction ends, also
    // when it ends by SQLite's own doing.
    bool inTransaction() const { return sqlite3_get_autocommit(database_.getHandle()) == 0; }

    SQLite::Database database_;
    int transactions_ = 0;
};

Statement::Statement(Connection& connection, const std::string& sql)
    : connection_(&connection),
      statement_(std::make_unique<SQLite::Statement>(connection.database(), sql)) {}
Statement::Statement(Statement&& other) noexcept = default;
Statement& Statement::operator=(Statement&& other) noexcept = default;
Statement::~Statement() = default;

int Statement::run(SqlValues values) {
    return guarded(statement_->getQuery(), [&] {
        connection_->expectWholeTransaction();
        bindAll(*statement_, values);
        // Gives the number of changed rows. A statement that returns rows makes exec() throw and
        // belongs in query().
        return statement_->exec();
    });
}

Json Statement::query(SqlValues values) {
    return guarded(statement_->getQuery(), [&] {
        connection_->expectWholeTransaction();
        bindAll(*statement_, values);
        Json rows = Json::list();
        while (statement_->executeStep()) {
            rows.push(rowOf(*statement_));
        }
        return rows;
    });
}

Database::Database(const std::string& file)
    : connection_(guarded(file, [&] { return std::make_unique<Connection>(file); })) {}
// The Connection lives on the heap, so statements and transactions that point to it stay valid
// when the Database moves. They must not outlive it.
Database::Database(Database&& other) noexcept = default;
Database& Database::operator=(Database&& other) noexcept = default;
Database::~Database() = default;

Database Database::openSound(const std::filesystem::path& file, const char* firstPragma) {
    Database database(file.string());
    // Goes before the check, which reads the file: the locking mode has to be set before a WAL
    // file is first read if SQLite is to do without shared memory.
    database.execute(firstPragma);
    // The argument 1 ends the check at the first problem, whose description then stands in place
    // of "ok".
    if (database.queryValue("PRAGMA quick_check(1)").text() != "ok") {
        throw SqlError(fmt::format("{} is damaged", file.string()), SqlError::Cause::DamagedFile);
    }
    return database;
}

Database Database::open(const std::filesystem::path& file) {
    Database database = openSound(file);
    // A journal that stays costs a third of the time of one that is made and removed each time.
    database.execute("PRAGMA journal_mode = PERSIST; PRAGMA synchronous = FULL");
    return database;
}

Database Database::openQuick(const std::filesystem::path& file) {
    Database database = openSound(file, kForOneProgram);
    // Only this kind of journal needs no sync for each commit. The one before it must be gone from
    // the disk first: after a power cut it would undo what followed.
    database.execute(
        "PRAGMA synchronous = EXTRA; PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL");
    return database;
}

Database Database::openOrMend(const std::filesystem::path& file) {
    try {
        return openQuick(file);
    } catch (const SqlError& error) {
        // A file that is merely locked or unwritable may be whole, so it must not be replaced.
        if (error.cause != SqlError::Cause::DamagedFile) {
            throw;
        }
        log::error("{}", error.what());
    }
    // Nothing moves before what can be read is whole in a draft, since the disk may be full.
    const std::filesystem::path draft = file.parent_path() / ("." + file.filename().string());
    // An interrupted mend may have left a draft, and its tables would make each CREATE TABLE in
    // takeFrom() fail.
    files::remove(draft);
    // The temporary Database closes at the end of this statement, before the draft is moved. It is
    // not opened with openQuick(), so no WAL file belongs to it that would have to move along.
    openSound(draft, kForOneProgram).takeFrom(file);
    const std::string aside = file.string() + ".damaged";
    // SQLite finds the side files by name. Left in place, they would be taken for those of the
    // mended file. Only the latest damaged copy is kept.
    for (const char* part : {"", "-wal", "-journal"}) {
        files::remove(aside + part);
        files::move(file.string() + part, aside + part);
    }
    files::move(draft, file);
    log::error("{} was set aside as {}", file.string(), aside);
    return openQuick(file);
}

// Table by table, since a damaged page may belong to one of them only.
void Database::takeFrom(const std::filesystem::path& damaged) {
    const auto attempt = [](const std::function<void()>& work) {
        try {
            work();
        } catch (const SqlError& error) {
            // Passes through the inner and the outer attempt up to openOrMend(), which has moved
            // nothing yet. Other errors cost one table at most, or the whole list if that cannot
            // be read.
            if (error.cause == SqlError::Cause::Unwritable) {
                throw;
            }
            log::error("{}", error.what());
        }
    };
    attempt([&] {
        run("ATTACH ? AS damaged", {damaged.string()});
        const Json tables = query(
            "SELECT name, sql FROM damaged.sqlite_master "
            "WHERE type = 'table' AND name NOT LIKE 'sqlite_%'");
        for (const Json& table : tables.items()) {
            attempt([&] {
                const std::string name = quoteSqlName(table["name"].text());
                execute(table["sql"].text());
                // Both tables come from the same CREATE text, so * lists the same columns in the
                // same order. A failed INSERT is undone as a whole and leaves the new table empty.
                execute(fmt::format("INSERT INTO main.{0} SELECT * FROM damaged.{0}", name));
            });
        }
    });
    // Has an attempt of its own so that it runs after a failure above; if ATTACH failed, this just
    // logs a second error.
    attempt([&] { execute("DETACH damaged"); });
}

Database Database::inMemory() {
    return Database(":memory:");
}

void Database::execute(const std::string& script) {
    connection_->execute(script);
}

Statement Database::prepare(const std::string& sql) {
    return guarded(sql, [&] { return Statement(*connection_, sql); });
}

int Database::run(const std::string& sql, SqlValues values) {
    return prepare(sql).run(values);
}

Json Database::query(const std::string& sql, SqlValues values) {
    return prepare(sql).query(values);
}

Json Database::queryValue(const std::string& sql, SqlValues values) {
    const Json rows = query(sql, values);
    // No row and a NULL in the first column both give a null value, so the caller cannot tell them
    // apart.
    return rows.empty() ? Json() : rows[0].members().front().second;
}

std::int64_t Database::lastInsertedId() const {
    return connection_->database().getLastInsertRowid();
}

Transaction::Transaction(Database& database) : connection_(*database.connection_) {
    connection_.begin();
}

Transaction::~Transaction() {
    if (!open_) {
        return;
    }
    // Reached when commit() was not called or failed, as after an early return or an exception. An
    // error must not leave a destructor, so it is only logged.
    try {
        connection_.rollBack();
    } catch (const SqlError& error) {
        log::error("rolling back: {}", error.what());
    }
}

void Transaction::commit() {
    connection_.commit();
    open_ = false;
}

std::string quoteSqlName(std::string_view name) {
    // Names cannot be bound to marks like values. An inner quote is doubled: a"b becomes "a""b".
    return '"' + replaceAll(name, "\"", "\"\"") + '"';
}

}  // namespace brimhold
