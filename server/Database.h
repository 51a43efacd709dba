// The server's memory: one SQLite file, reached through prepared statements and transactions only.
#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

struct sqlite3;
struct sqlite3_stmt;

namespace server {

class Database {
public:
    // Opens the file, or creates it readable by this user only. Throws an error that names it when it is
    // damaged.
    explicit Database(const std::filesystem::path& file);
    Database(const Database&) = delete;
    Database& operator=(const Database&) = delete;

    using Statements = std::unordered_map<std::string, std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)>>;

    // The rows of a query, one after another. The same query can be asked again meanwhile.
    class Rows {
    public:
        Rows(Database& database, Statements::node_type entry)
            : database_(database), entry_(std::move(entry)), statement_(entry_.mapped().get()) {}
        Rows(const Rows&) = delete;
        Rows& operator=(const Rows&) = delete;
        ~Rows();

        bool Next();
        std::int64_t Int(int column) const;
        std::string Text(int column) const;

    private:
        Database& database_;
        Statements::node_type entry_;  // goes back to the others in the end
        sqlite3_stmt* statement_;
    };

    // Values are bound to the statement's question marks in order.
    Rows Query(std::string_view sql, const auto&... values) {
        auto entry = Prepare(sql);
        int position = 0;
        (Bind(entry.mapped().get(), ++position, values), ...);
        return Rows(*this, std::move(entry));
    }
    void Run(std::string_view sql, const auto&... values) { Query(sql, values...).Next(); }

    // Whether there is a row.
    bool Has(std::string_view sql, const auto&... values) { return Query(sql, values...).Next(); }
    // The first column of the first row; 0 without a row.
    std::int64_t Number(std::string_view sql, const auto&... values) {
        Rows row = Query(sql, values...);
        return row.Next() ? row.Int(0) : 0;
    }
    // The first column of all rows.
    std::vector<std::int64_t> Numbers(std::string_view sql, const auto&... values) {
        std::vector<std::int64_t> numbers;
        for (Rows rows = Query(sql, values...); rows.Next();) numbers.push_back(rows.Int(0));
        return numbers;
    }

    // Runs "CREATE TABLE IF NOT EXISTS ...". The table of an older file gets the columns that it lacks, with
    // their default, or else with 0 or an empty text in every row. Such a column cannot be generated or in
    // the primary key, and its other constraints hold in new files only. Other SQL is just run.
    void Declare(const std::string& sql);

    // Undoes everything since its beginning unless it was committed.
    class Transaction {
    public:
        explicit Transaction(Database& database) : database_(database) { database_.Run("BEGIN IMMEDIATE"); }
        Transaction(const Transaction&) = delete;
        Transaction& operator=(const Transaction&) = delete;
        ~Transaction();

        void Commit();

    private:
        Database& database_;
        bool open_ = true;
    };

private:
    Statements::node_type Prepare(std::string_view sql);
    void Bind(sqlite3_stmt* statement, int position, std::int64_t value);
    void Bind(sqlite3_stmt* statement, int position, std::string_view value);
    void Check(int result) const;

    std::unique_ptr<sqlite3, int (*)(sqlite3*)> connection_;
    Statements statements_;  // those that nobody reads just now
};

}  // namespace server
