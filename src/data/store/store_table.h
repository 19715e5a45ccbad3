// One table of the local store: an automatic key, then untyped columns that all hold text.
#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "core/storage/database.h"

namespace brimhold {

// Rows whose columns equal all these values; with none, every row.
using RowFilter = std::initializer_list<std::pair<std::string_view, Json>>;

struct TableShape {
    std::string name;
    std::string_view key = "id";
    std::string columns;      // Separated by blanks.
    std::string_view unique;  // A column by which an inserted row takes the place of an older one.
};

// Nothing here throws. A statement that fails is logged, and reads as empty or returns false.
class StoreTable {
public:
    // Creates the table, or those of its columns, that an earlier build did not know.
    StoreTable(Database& database, TableShape shape);

    // The rows in the order in which they were inserted.
    Json result(RowFilter filter = {});
    // The first of them; null when there is none.
    Json row(RowFilter filter = {});
    int count(RowFilter filter = {});

    // Takes a record, and refuses one that lacks a column. The column `hash` is filled in here.
    bool dbinsert(const Json& record);
    // Inserts in place of the rows that match. When the record is refused, those stay.
    bool replace(RowFilter filter, const Json& record);
    // Sets those columns of the matching rows that `changes` holds.
    bool update(RowFilter filter, const Json& changes);
    bool remove(RowFilter filter = {});

    // Runs `work` in one transaction, which is undone when it returns false.
    bool atomically(const std::function<bool()>& work);

protected:
    // Changes with every write.
    int revision() const { return revision_; }

private:
    void create();
    bool attempt(const std::function<void()>& work);
    Statement& prepared(const std::string& sql);
    bool run(const std::string& sql, const Json::List& values);
    Json query(const std::string& sql, const Json::List& values);

    Database& database_;
    TableShape shape_;
    std::vector<std::string> columns_;
    std::string insertSql_;
    std::map<std::string, Statement> statements_;
    int revision_ = 0;
};

}  // namespace brimhold
