#include "core/storage/database.h"

#include <SQLiteCpp/Database.h>
#include <SQLiteCpp/Statement.h>
#include <sqlite3.h>

#include "core/log.h"
#include "core/storage/files.h"
#include "core/text/text.h"

namespace brimhold {
namespace {

// The file is not a database, or a damaged one.
class DamagedFile : public SqlError {
public:
    using SqlError::SqlError;
};

// Runs `work` and turns the library's exceptions into ours.
template <class Work>
auto guarded(std::string_view subject, Work work) {
    try {
        return work();
    } catch (const SQLite::Exception& error) {
        const std::string message = fmt::format("{} ({})", error.what(), subject);
        if (error.getErrorCode() == SQLITE_CORRUPT || error.getErrorCode() == SQLITE_NOTADB) {
            throw DamagedFile(message);
        }
        throw SqlError(message);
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
        const std::int64_t whole = value.asInt64();
        if (static_cast<double>(whole) == number) {
            statement.bind(index, whole);
        } else {
            statement.bind(index, number);
        }
    } else {
        statement.bind(index, value.dump());
    }
}

void restart(SQLite::Statement& statement, std::size_t valueCount) {
    statement.tryReset();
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
        row.emplace_back(statement.getColumnName(i), valueOf(statement.getColumn(i)));
    }
    return row;
}

std::unique_ptr<SQLite::Database> connect(const std::string& file) {
    return guarded(file, [&] {
        return std::make_unique<SQLite::Database>(file,
                                                  SQLite::OPEN_READWRITE | SQLite::OPEN_CREATE);
    });
}

}  // namespace

Statement::Statement(std::unique_ptr<SQLite::Statement> statement)
    : statement_(std::move(statement)) {}
Statement::Statement(Statement&& other) noexcept = default;
Statement& Statement::operator=(Statement&& other) noexcept = default;
Statement::~Statement() = default;

int Statement::run(SqlValues values) {
    return guarded(statement_->getQuery(), [&] {
        bindAll(*statement_, values);
        return statement_->exec();
    });
}

Json Statement::query(SqlValues values) {
    return guarded(statement_->getQuery(), [&] {
        bindAll(*statement_, values);
        Json rows = Json::list();
        while (statement_->executeStep()) {
            rows.push(rowOf(*statement_));
        }
        return rows;
    });
}

Database::Database(std::unique_ptr<SQLite::Database> connection)
    : connection_(std::move(connection)) {}
Database::Database(Database&& other) noexcept = default;
Database& Database::operator=(Database&& other) noexcept = default;
Database::~Database() = default;

Database Database::open(const std::filesystem::path& file) {
    Database database(connect(file.string()));
    if (database.queryValue("PRAGMA quick_check(1)").text() != "ok") {
        throw DamagedFile(fmt::format("{} is damaged", file.string()));
    }
    // The journal still guards against a crash of the program. Waiting for the disk as well would
    // stall a frame at every commit.
    database.execute("PRAGMA synchronous = OFF");
    return database;
}

Database Database::openOrReplace(const std::filesystem::path& file) {
    try {
        return open(file);
    } catch (const DamagedFile& error) {
        log::warn("replacing the database {}: {}", file.string(), error.what());
    }
    files::remove(file);
    files::remove(file.string() + "-journal");
    return open(file);
}

Database Database::inMemory() {
    return Database(connect(":memory:"));
}

void Database::execute(const std::string& script) {
    guarded(script, [&] { connection_->exec(script); });
}

Statement Database::prepare(const std::string& sql) {
    return guarded(
        sql, [&] { return Statement(std::make_unique<SQLite::Statement>(*connection_, sql)); });
}

int Database::run(const std::string& sql, SqlValues values) {
    return prepare(sql).run(values);
}

Json Database::query(const std::string& sql, SqlValues values) {
    return prepare(sql).query(values);
}

Json Database::queryRow(const std::string& sql, SqlValues values) {
    return query(sql, values)[0];
}

Json Database::queryValue(const std::string& sql, SqlValues values) {
    const Json row = queryRow(sql, values);
    return row.empty() ? Json() : row.members().front().second;
}

std::int64_t Database::lastInsertedId() const {
    return connection_->getLastInsertRowid();
}

// Savepoints nest, which BEGIN does not; each RELEASE ends the innermost one of that name.
Transaction::Transaction(Database& database) : database_(database) {
    database_.execute("SAVEPOINT work");
}

Transaction::~Transaction() {
    if (!open_) {
        return;
    }
    try {
        database_.execute("ROLLBACK TO work; RELEASE work");
    } catch (const SqlError& error) {
        // After a full disk, for example, SQLite has already rolled back by itself.
        log::warn("rolling back: {}", error.what());
    }
}

void Transaction::commit() {
    database_.execute("RELEASE work");
    open_ = false;
}

std::string quoteSqlName(std::string_view name) {
    return '"' + replaceAll(name, "\"", "\"\"") + '"';
}

}  // namespace brimhold
