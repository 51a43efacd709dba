// Gifts that the lobby announces by itself. The player owns them as soon as it has asked.
#include "core/JsonText.h"
#include "server/topics/UserRecord.h"

namespace server {
namespace {

bool IsResult(const JsonValue& gift) {
    constexpr std::int64_t GROUP_RANKING = 5;  // and the one after it
    return Fields(gift).Int("senderType") >= GROUP_RANKING;
}

// Of several results the client shows the newest, which is that of a day. So the result of an event comes alone, and
// the others wait for the next answer.
void LeaveForLater(Call& call, std::vector<JsonValue>& gifts) {
    const auto is_of_event = [&](const JsonValue& gift) {
        return IsResult(gift) && call.world.database
                                     .Query("SELECT 1 FROM ranking_group WHERE id = ? AND contest <> 'DAY'",
                                            Fields(gift).Text("sender"))
                                     .Next();
    };
    const auto event = std::ranges::find_if(gifts, is_of_event);
    if (event == gifts.end()) return;
    const std::string ranking = Fields(*event).Text("sender");
    std::erase_if(gifts, [&](const JsonValue& gift) {
        return IsResult(gift) && Fields(gift).Text("sender") != ranking;
    });
}

// Each once.
JsonValue GetSpecialGifts(Call& call) {
    RunHooks(call, &Topic::Hooks::due);
    std::vector<JsonValue> gifts;
    {
        auto rows = call.world.database.Query(
            "SELECT id, time, record FROM special_gift WHERE account = ? ORDER BY id", call.account.id);
        while (rows.Next()) {
            gifts.push_back(PjSystem::ReadJson(rows.Text(2)).value());
            gifts.back().entries()->Put("id", std::to_string(rows.Int(0)));
            gifts.back().entries()->Put("sendDate", rows.Int(1));
        }
    }
    LeaveForLater(call, gifts);
    for (const JsonValue& record : gifts) {
        const Fields gift(record);
        const std::int64_t count = gift.Int("num");
        if (count > 0)
            Credit(call,
                   {Record({{"id", gift.Text("itemID")}, {"category", gift.Int("cate")}, {"num", count}})});
        call.world.database.Run("DELETE FROM special_gift WHERE id = ?", gift.Text("id"));
    }
    return Record({{"gift", List(std::move(gifts))}, {"user", UserRecord(call)}});
}

}  // namespace

Topic SpecialGiftTopic() {
    return {
        {{26, "GET_SPECIAL_GIFT", GetSpecialGifts, Operation::Is::Transaction}},
        {"CREATE TABLE IF NOT EXISTS special_gift (id INTEGER PRIMARY KEY AUTOINCREMENT,"
         " account INTEGER REFERENCES account, time INTEGER, record TEXT)",
         "CREATE INDEX IF NOT EXISTS special_gift_account ON special_gift (account)"},
    };
}

}  // namespace server
