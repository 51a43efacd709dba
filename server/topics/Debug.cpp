// Operations for developers, refused like unknown ones unless the server was told to allow them.
#include "server/topics/Debug.h"

#include "engine/Log.h"
#include "server/EventStages.h"
#include "server/topics/Flags.h"

namespace server {
namespace {

// Sets what is given and leaves the rest.
JsonValue SetWallet(Call& call) {
    const struct {
        const char* key;
        std::int64_t Account::*amount;
    } AMOUNTS[] = {
        {"chip", &Account::free_chips},   {"purchasedChip", &Account::purchased_chips},
        {"freeGem", &Account::free_gems}, {"purchasedGem", &Account::purchased_gems},
        {"vip", &Account::purchased_vip}, {"exp", &Account::exp},
    };
    for (const auto& [key, amount] : AMOUNTS) {
        if (call.param.Has(key)) call.account.*amount = std::max<std::int64_t>(call.param.Int(key), 0);
    }
    if (call.param.Has("vip")) call.account.free_vip = 0;
    return Record();
}

void SetLevel(Call& call, std::int64_t value) {
    for (const Fields& level : call.world.data.Rows("player/PlayerLevelTable")) {
        if (level.Int("level") != value) continue;
        call.account.level = value;
        call.account.exp = level.Int("exp");
        return;
    }
    throw engine::ArgumentError(fmt::format("there is no level {}", value));
}

}  // namespace

void SetOwned(Call& call, const std::string& key, std::int64_t value) {
    Account& account = call.account;
    const auto set = [value](std::int64_t& part, std::int64_t& other) {
        part = value;
        other = 0;
    };
    if (key == "stage") {
        account.stage = value;
    } else if (key == "event_stage") {
        if (const auto event = CurrentStageEvent(call.world.data, call.now)) EventStages(call, *event).Set(value);
    } else if (key == "welcomed") {
        constexpr std::int64_t WELCOME = 110;
        TurnOnFlag(call, WELCOME);
        for (const Fields& info : call.world.data.Rows("updateInfo/updateInfoParam")) {
            call.world.database.Run("INSERT OR IGNORE INTO opened_info (account, info) VALUES (?, ?)", account.id,
                                    info.Int("id"));
        }
    } else if (key == "level") {
        SetLevel(call, value);
    } else if (key == "chips") {
        set(account.free_chips, account.purchased_chips);
    } else if (key == "gems") {
        set(account.free_gems, account.purchased_gems);
    } else if (key == "vip") {
        set(account.purchased_vip, account.free_vip);
    } else if (key.starts_with("CARD_ID_")) {
        call.world.database.Run("INSERT OR REPLACE INTO card (account, id, count) VALUES (?, ?, ?)",
                                account.id, key, value);
    } else if (std::ranges::any_of(call.world.data.Rows("Item/ItemData"),
                                   [&](const Fields& item) { return item.Text("itemID") == key; })) {
        call.world.database.Run("INSERT OR REPLACE INTO item (account, id, count) VALUES (?, ?, ?)",
                                account.id, key, value);
    } else {
        throw engine::ArgumentError("players own nothing called " + key);
    }
}

Topic DebugTopic() {
    using enum Operation::For;
    using enum Operation::Is;
    return {{
        {3, "DEBUG_SAVE", SetWallet, Plain, Developers},
        {25, "DEBUG_UPDATE", SetWallet, Plain, Developers},
    }};
}

}  // namespace server
