/*
 * Keeps the players in one SQL table and turns its rows into Account values and back. A single
 * list of columns, each with the field it belongs to, yields the table's definition, the SELECT,
 * the UPDATE and the order in which values are read and bound, so these cannot drift apart.
 * Lookups all go through Load with a condition of their own. Add makes the row and its id first
 * and then leaves the other fields to Save.
 */
#include "server/Account.h"

#include <tuple>

#include <fmt/format.h>

namespace server {
namespace {

template <class Type>
struct Column {
    const char* name;
    Type Account::* field;
};

// The order here is the order of reading and binding below. A field that is missing from the list
// is neither stored nor loaded; the id is left out because the table gives it and it is handled
// apart.
constexpr auto COLUMNS = std::make_tuple(
    Column{"user_id", &Account::userID}, Column{"search_id", &Account::searchID},
    Column{"terminal_id", &Account::terminalID}, Column{"connect_id", &Account::connectID},
    Column{"encrypt_key", &Account::encryptKey}, Column{"social_id", &Account::socialID},
    Column{"name", &Account::name}, Column{"created", &Account::created},
    Column{"last_login", &Account::lastLogin}, Column{"login_count", &Account::loginCount},
    Column{"free_chips", &Account::freeChips}, Column{"purchased_chips", &Account::purchasedChips},
    Column{"free_gems", &Account::freeGems}, Column{"purchased_gems", &Account::purchasedGems},
    Column{"free_vip", &Account::freeVip}, Column{"purchased_vip", &Account::purchasedVip},
    Column{"exp", &Account::exp}, Column{"level", &Account::level}, Column{"stage", &Account::stage});

// Each statement copies a column into the table that holds this today. OR IGNORE leaves a row that
// is there already as it is. The target tables are not made here and must exist before the move.
constexpr struct {
    const char* column;
    const char* move;
} OLD_COLUMNS[] = {
    {"last_played",
     R"(INSERT OR IGNORE INTO last_machine (account, slot) SELECT id, last_played FROM account
        WHERE last_played <> '')"},
    {"last_day", "INSERT OR IGNORE INTO day (account, mark, last) SELECT id, 'flags', last_day FROM account"},
    {"may_collect_loading_chips",
     R"(INSERT OR IGNORE INTO loading_chips (account) SELECT id FROM account
        WHERE may_collect_loading_chips <> 0)"},
};

// The columns have different types, so a plain loop cannot run over them; the fold calls the
// action for each in the order of the list.
void ForEachColumn(auto action) {
    std::apply([&](const auto&... column) { (action(column), ...); }, COLUMNS);
}

// The names of all columns, each followed by `after`, with commas between them.
std::string ColumnList(const std::string& after = "") {
    // With " = ?" this gives "user_id = ?, search_id = ?" and so on, which is what an UPDATE
    // needs.
    std::string list;
    ForEachColumn([&](const auto& column) { list += (list.empty() ? "" : ", ") + (column.name + after); });
    return list;
}

// Only the type of the field chooses the overload. The defaults let Add insert a row that names
// just two columns.
const char* TypeOf(std::string Account::*) {
    return " TEXT NOT NULL DEFAULT ''";
}
const char* TypeOf(std::int64_t Account::*) {
    return " INTEGER NOT NULL DEFAULT 0";
}

}  // namespace

Accounts::Accounts(Database& database) : database_(database) {
    Database::Transaction transaction(database_);
    std::string columns = "id INTEGER PRIMARY KEY";
    ForEachColumn(
        [&](const auto& column) { columns += std::string(", ") + column.name + TypeOf(column.field); });
    database_.Declare(fmt::format("CREATE TABLE IF NOT EXISTS account ({})", columns));
    // Two accounts can share neither a user id nor a search id: the database refuses the second
    // one.
    database_.Run("CREATE UNIQUE INDEX IF NOT EXISTS account_user_id ON account (user_id)");
    database_.Run("CREATE UNIQUE INDEX IF NOT EXISTS account_search_id ON account (search_id)");
    transaction.Commit();
}

bool Accounts::HasColumn(const char* name) {
    return database_.Has("SELECT 1 FROM pragma_table_info('account') WHERE name = ?", name);
}

void Accounts::MoveOldColumns() {
    // The column is dropped only after its content has been copied. On the next call it is no
    // longer found, so running this again does nothing.
    for (const auto& [column, move] : OLD_COLUMNS) {
        if (!HasColumn(column)) continue;
        database_.Run(move);
        database_.Run(std::string("ALTER TABLE account DROP COLUMN ") + column);
    }
}

// The condition is put into the SQL as it stands, so values belong in the placeholders. Only the
// first row is read, and no row gives nullopt.
std::optional<Account> Accounts::Load(const std::string& condition, const auto&... values) {
    auto rows = database_.Query("SELECT id, " + ColumnList() + " FROM account " + condition, values...);
    if (!rows.Next()) return std::nullopt;
    Account account;
    account.id = rows.Int(0);
    // Column 0 is the id, so the position is raised before each read: user_id is 1, search_id is
    // 2.
    int position = 0;
    ForEachColumn([&]<class Type>(const Column<Type>& column) {
        ++position;
        if constexpr (std::same_as<Type, std::string>) {
            account.*column.field = rows.Text(position);
        } else {
            account.*column.field = rows.Int(position);
        }
    });
    return account;
}

std::optional<Account> Accounts::Find(const std::string& userID) {
    return Load("WHERE user_id = ?", userID);
}
std::optional<Account> Accounts::Find(std::int64_t id) {
    return Load("WHERE id = ?", id);
}
std::optional<Account> Accounts::FindBySearchID(const std::string& searchID) {
    return Load("WHERE search_id = ?", searchID);
}

std::string Accounts::NewSearchID(engine::Random& random) {
    while (true) {
        // Drawn again until no account has it. It is not reserved: until Add stores it, a second
        // call could return the same one.
        std::string id = std::to_string(random.Range(100'000'000, 1'000'000'000));
        if (!database_.Has("SELECT 1 FROM account WHERE search_id = ?", id)) return id;
    }
}

void Accounts::Add(Account& account) {
    account.id = database_.Number("INSERT INTO account (user_id, search_id) VALUES (?, ?) RETURNING id",
                                  account.userID, account.searchID);
    Save(account);
}

void Accounts::Save(const Account& account) {
    // Built once, at the first call, because the list of columns is fixed.
    static const std::string SQL = "UPDATE account SET " + ColumnList(" = ?") + " WHERE id = ?";
    // The fields fill the placeholders in the order of the list, and the id comes last for the
    // WHERE. If no row has this id, nothing is written.
    std::apply([&](const auto&... column) { database_.Run(SQL, account.*column.field..., account.id); },
               COLUMNS);
}

}  // namespace server
