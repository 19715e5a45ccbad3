/*
 * Builds the SQL for one table from its shape and runs it through statements that are prepared
 * once and kept. Row reads go through query() and single writes through run(); both end in
 * attempt(), which turns a SqlError into a log line and an empty or false result. Values are bound
 * as text in the order of the question marks, so the loops over columns_ must agree with the SQL
 * they fill. Each writing statement raises revision_, by which a subclass can tell that the rows
 * it has read are out of date.
 */
#include "data/store/store_table.h"

#include "core/fields.h"
#include "core/log.h"
#include "core/text/text.h"

namespace brimhold {
namespace {

// Rows keep a column for an integrity digest, which this client does not compute.
constexpr std::string_view kDigestColumn = "hash";
constexpr std::string_view kNoDigest = "0";

// Filters and rows must both pass through here: in an untyped column the number 5 does not equal
// the text "5". True becomes "1", and a list or object its JSON.
std::string storedText(const Json& value) {
    if (value.isBool()) {
        return value.asBool() ? "1" : "0";
    }
    return value.isList() || value.isObject() ? value.dump() : value.asText();
}

// The WHERE clause of a filter. Its values are appended to `values`.
std::string where(RowFilter filter, Json::List& values) {
    std::string clause;
    for (const auto& [column, value] : filter) {
        clause += clause.empty() ? " WHERE " : " AND ";
        clause += quoteSqlName(column) + " = ?";
        // Bound rather than pasted in, so filters on the same columns share one prepared
        // statement.
        values.emplace_back(storedText(value));
    }
    return clause;
}

}  // namespace

StoreTable::StoreTable(Database& database, TableShape shape)
    : database_(database), shape_(std::move(shape)), columns_(split(shape_.columns, " ")) {
    std::vector<std::string> names;
    std::ranges::transform(columns_, std::back_inserter(names), quoteSqlName);
    const std::vector<std::string> marks(columns_.size(), "?");
    // The key is left out, so SQLite assigns it. A row that clashes on the unique column is
    // deleted and the new one gets a fresh key, which moves it to the end of result().
    insertSql_ = fmt::format("INSERT OR REPLACE INTO {} ({}) VALUES ({})", shape_.name,
                             join(names, ", "), join(marks, ", "));
    create();
}

Json StoreTable::result(RowFilter filter) {
    Json::List values;
    const std::string clause = where(filter, values);
    return query(fmt::format("SELECT * FROM {}{} ORDER BY {}", shape_.name, clause, shape_.key),
                 values);
}

Json StoreTable::row(RowFilter filter) {
    return result(filter)[0];
}

int StoreTable::count(RowFilter filter) {
    Json::List values;
    const std::string clause = where(filter, values);
    return query("SELECT COUNT(*) AS n FROM " + shape_.name + clause, values)[0]["n"].asInt();
}

bool StoreTable::dbinsert(const Json& record) {
    Fields members = Fields::reading(record);
    Json::List values;
    values.reserve(columns_.size());
    for (const std::string& column : columns_) {
        if (column == kDigestColumn) {
            values.emplace_back(kNoDigest);
            continue;
        }
        const Json& value = members.find(column);
        if (value.isNull()) {
            log::error("{}: a row without {} was not stored", shape_.name, column);
            // Leaves before any SQL runs, so the table and revision_ are unchanged.
            return false;
        }
        values.emplace_back(storedText(value));
    }
    return run(insertSql_, values);
}

bool StoreTable::replace(RowFilter filter, const Json& record) {
    return atomically([&] { return remove(filter) && dbinsert(record); });
}

bool StoreTable::update(RowFilter filter, const Json& changes) {
    std::vector<std::string> assignments;
    Json::List values;
    for (const std::string& column : columns_) {
        if (changes.has(column)) {
            assignments.push_back(quoteSqlName(column) + " = ?");
            values.emplace_back(storedText(changes[column]));
        }
    }
    // Must come after the loop: the marks of SET stand before those of WHERE, so their values have
    // to be bound first.
    const std::string clause = where(filter, values);
    return run(fmt::format("UPDATE {} SET {}{}", shape_.name, join(assignments, ", "), clause),
               values);
}

bool StoreTable::remove(RowFilter filter) {
    Json::List values;
    const std::string clause = where(filter, values);
    return run("DELETE FROM " + shape_.name + clause, values);
}

bool StoreTable::atomically(const std::function<bool()>& work) {
    bool done = false;
    attempt([&] {
        Transaction transaction(database_);
        if (work()) {
            transaction.commit();
            // Reached only if commit() did not throw, so a failed commit returns false.
            done = true;
        }
    });
    // Raised again after the transaction has ended: rows read inside `work` may since have been
    // rolled back, yet carry the latest revision.
    ++revision_;
    return done;
}

void StoreTable::create() {
    std::string script = fmt::format("CREATE TABLE IF NOT EXISTS {} ({} INTEGER PRIMARY KEY",
                                     shape_.name, shape_.key);
    for (const std::string& column : columns_) {
        script += ", " + quoteSqlName(column);
    }
    script += ");";
    if (!shape_.unique.empty()) {
        script += fmt::format("CREATE UNIQUE INDEX IF NOT EXISTS {0}_by_{1} ON {0} ({1});",
                              shape_.name, shape_.unique);
    }
    attempt([&] {
        database_.execute(script);
        // The rows stay, and so do columns that are out of use: an earlier build may come back.
        const Json stored = database_.query("SELECT name FROM pragma_table_info(?)", {shape_.name});
        for (const std::string& column : columns_) {
            // Each stored item is an object with just a name, so it is compared with one of the
            // same form.
            if (std::ranges::count(stored.items(), Json::object({{"name", column}})) == 0) {
                database_.execute(
                    fmt::format("ALTER TABLE {} ADD COLUMN {}", shape_.name, quoteSqlName(column)));
            }
        }
    });
}

bool StoreTable::attempt(const std::function<void()>& work) {
    try {
        work();
        return true;
    } catch (const SqlError& error) {
        log::error("{}: {}", shape_.name, error.what());
        if (error.cause == SqlError::Cause::Unwritable && database_.onUnwritable) {
            database_.onUnwritable();
        }
        return false;
    }
}

// Keyed by the SQL text. Map entries do not move, so the reference outlasts later insertions.
Statement& StoreTable::prepared(const std::string& sql) {
    auto found = statements_.find(sql);
    if (found == statements_.end()) {
        found = statements_.emplace(sql, database_.prepare(sql)).first;
    }
    return found->second;
}

bool StoreTable::run(const std::string& sql, const Json::List& values) {
    // Raised even if the statement then fails, which costs at most a needless re-read.
    ++revision_;
    return attempt([&] { prepared(sql).run(values); });
}

Json StoreTable::query(const std::string& sql, const Json::List& values) {
    Json rows = Json::list();
    attempt([&] { rows = prepared(sql).query(values); });
    return rows;
}

}  // namespace brimhold
