// Operations for developers, refused like unknown ones unless the server was told to allow them.
#include "server/Operation.h"

namespace server {
namespace {

// Sets what is given and leaves the rest.
JsonValue SetWallet(Call& call) {
    const struct {
        const char* key;
        std::int64_t Account::* amount;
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

}  // namespace

Topic DebugTopic() {
    using enum Operation::For;
    using enum Operation::Is;
    return {{
        {3, "DEBUG_SAVE", SetWallet, Plain, Developers},
        {25, "DEBUG_UPDATE", SetWallet, Plain, Developers},
    }};
}

}  // namespace server
