// SQL on a file or in memory. Values go in as bound parameters and rows come out as Json records:
//     db.run("DELETE FROM units WHERE unit_idx = ?", {unit_idx});
//     auto heroes = fromJson<std::vector<Hero>>(db.query("SELECT * FROM units"));
#pragma once

#include <filesystem>
#include <functional>
#include <initializer_list>
#include <memory>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>

#include "core/json.h"

namespace SQLite {
class Statement;
}  // namespace SQLite

namespace brimhold {

// Every failure: bad SQL, a broken constraint, a damaged or unwritable file.
class SqlError : public std::runtime_error {
public:
    enum class Cause {
        Other,
        DamagedFile,
        Unwritable,  // The disk is full or broken.
        InUse,       // Another program has kept the file locked for seconds.
    };

    explicit SqlError(const std::string& message, Cause cause = Cause::Other)
        : std::runtime_error(message), cause(cause) {}

    const Cause cause;
};

// The values of a statement's "?" marks, in order: braces or a Json::List. Truth values are
// stored as 1 and 0, lists and records as their JSON text.
class SqlValues {
public:
    SqlValues() = default;
    SqlValues(std::initializer_list<Json> values) : values_(values.begin(), values.size()) {}
    SqlValues(const Json::List& values) : values_(values) {}

    std::span<const Json> all() const { return values_; }

private:
    std::span<const Json> values_;
};

class Connection;

// A statement that is compiled once and run many times. It must not outlive its database.
class Statement {
public:
    Statement(Statement&& other) noexcept;
    Statement& operator=(Statement&& other) noexcept;
    ~Statement();

    // Returns the number of rows changed.
    int run(SqlValues values = {});
    // A list with one record for each row, keyed by column name.
    Json query(SqlValues values = {});

private:
    friend class Database;
    Statement(Connection& connection, const std::string& sql);

    Connection* connection_;
    std::unique_ptr<SQLite::Statement> statement_;
};

class Database {
public:
    // Creates the file when it is missing. Throws SqlError when it is not a sound database. What is
    // committed survives a power cut.
    static Database open(const std::filesystem::path& file);
    // For one program that must go on: a damaged file is set aside as "NAME.damaged", and what can
    // be read of it goes into a new one. A commit does not wait for the disk, so a power cut may
    // undo those of the last half minute, but it damages nothing.
    static Database openOrMend(const std::filesystem::path& file);
    static Database inMemory();

    Database(Database&& other) noexcept;
    Database& operator=(Database&& other) noexcept;
    ~Database();

    // Any number of statements without parameters, such as a schema.
    void execute(const std::string& script);
    // Returns the number of rows changed.
    int run(const std::string& sql, SqlValues values = {});
    // A list with one record for each row, keyed by column name.
    Json query(const std::string& sql, SqlValues values = {});
    // The first column of the first row; null when there is none.
    Json queryValue(const std::string& sql, SqlValues values = {});
    Statement prepare(const std::string& sql);

    std::int64_t lastInsertedId() const;

    // For an owner whose tables keep their failures to themselves: they tell it of a full disk.
    std::function<void()> onUnwritable;

private:
    friend class Transaction;
    explicit Database(const std::string& file);
    static Database openSound(const std::filesystem::path& file, const char* firstPragma = "");
    static Database openQuick(const std::filesystem::path& file);
    void takeFrom(const std::filesystem::path& damaged);

    std::unique_ptr<Connection> connection_;
};

// All or nothing: what ran since its start is undone unless commit() is reached. They may nest.
class Transaction {
public:
    explicit Transaction(Database& database);
    ~Transaction();
    Transaction(const Transaction&) = delete;
    Transaction& operator=(const Transaction&) = delete;

    // When it throws, nothing has been stored.
    void commit();

private:
    Connection& connection_;
    bool open_ = true;
};

// A table or column name made safe to stand in SQL, where it cannot be bound.
std::string quoteSqlName(std::string_view name);

}  // namespace brimhold
