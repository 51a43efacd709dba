// The players as the server remembers them.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "engine/Random.h"
#include "server/Database.h"

namespace server {

// Amounts are whole chips, gems and points; times are Unix milliseconds. What only one feature wants to know
// of a player lies in a table of that feature.
struct Account {
    std::int64_t id = 0;  // 0: nobody

    std::string userID;
    std::string searchID;  // the public one
    std::string terminalID;
    std::string connectID;  // new at each login, so that only the last device goes on playing
    std::string encryptKey;
    std::string socialID;
    std::string name;

    std::int64_t created = 0;
    std::int64_t lastLogin = 0;
    std::int64_t loginCount = 0;

    std::int64_t freeChips = 0;
    std::int64_t purchasedChips = 0;
    std::int64_t freeGems = 0;
    std::int64_t purchasedGems = 0;
    std::int64_t freeVip = 0;
    std::int64_t purchasedVip = 0;
    std::int64_t exp = 0;
    std::int64_t level = 1;
    std::int64_t stage = 0;  // stages that are cleared on the normal map

    bool operator==(const Account&) const = default;
};

class Accounts {
public:
    explicit Accounts(Database& database);

    std::optional<Account> Find(const std::string& userID);
    std::optional<Account> Find(std::int64_t id);
    std::optional<Account> FindBySearchID(const std::string& searchID);
    // A search id that nobody has yet.
    std::string NewSearchID(engine::Random& random);

    // Stores a new account and gives it its id.
    void Add(Account& account);
    void Save(const Account& account);

    // Files of earlier versions have columns that are tables of their own today: moves them there.
    void MoveOldColumns();

private:
    bool HasColumn(const char* name);
    std::optional<Account> Load(const std::string& condition, const auto&... values);

    Database& database_;
};

}  // namespace server
