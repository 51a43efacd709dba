// Gifts that the lobby announces by itself. The player owns them as soon as the lobby has asked.
#include <algorithm>

#include "core/JsonText.h"
#include "server/topics/Untold.h"
#include "server/topics/UserRecord.h"

namespace server {
namespace {

bool IsResult(const JsonValue& gift) {
    return Fields(gift).Int("senderType") >= FROM_RANKING;
}

// The kind by which an untold gift is kept: results have a window of their own.
std::string_view KindOf(const JsonValue& gift) {
    return IsResult(gift) ? "rankingResult" : "specialGift";
}

// The client shows one result at a time: that of an event, then those of days, the oldest first. The others
// wait for the next answer.
void LeaveOneResult(Call& call, std::vector<JsonValue>& gifts) {
    const auto isOfEvent = [&](const JsonValue& gift) {
        return IsResult(gift) &&
               call.world.database.Has("SELECT 1 FROM ranking_group WHERE id = ? AND contest <> 'DAY'",
                                       Fields(gift).Text("sender"));
    };
    auto shown = std::ranges::find_if(gifts, isOfEvent);
    if (shown == gifts.end()) shown = std::ranges::find_if(gifts, IsResult);
    if (shown == gifts.end()) return;
    const std::string ranking = Fields(*shown).Text("sender");
    std::erase_if(gifts, [&](const JsonValue& gift) {
        return IsResult(gift) && Fields(gift).Text("sender") != ranking;
    });
}

std::vector<JsonValue> WaitingGifts(Call& call) {
    std::vector<JsonValue> gifts;
    auto rows = call.world.database.Query(
        "SELECT id, time, record FROM special_gift WHERE account = ? ORDER BY id", call.account.id);
    while (rows.Next()) {
        gifts.push_back(PjSystem::ReadJson(rows.Text(2)).value());
        gifts.back().entries()->Put("id", std::to_string(rows.Int(0)));
        gifts.back().entries()->Put("sendDate", rows.Int(1));
    }
    return gifts;
}

// Credits each gift once. Gifts that an earlier start has credited, but not shown, are told again.
JsonValue GetSpecialGifts(Call& call) {
    RunHooksApart(call, &Topic::Hooks::due);
    std::vector<JsonValue> told = TellAgain(call, "specialGift");
    for (JsonValue& result : TellAgain(call, "rankingResult")) told.push_back(std::move(result));
    std::vector<JsonValue> gifts = WaitingGifts(call);
    if (std::ranges::any_of(told, IsResult))
        std::erase_if(gifts, IsResult);
    else
        LeaveOneResult(call, gifts);
    for (JsonValue& record : gifts) {
        const Fields gift(record);
        const std::int64_t count = gift.Int("num");
        if (count > 0) Credit(call, gift.Int("cate"), gift.Text("itemID"), count);
        call.world.database.Run("DELETE FROM special_gift WHERE id = ?", gift.Text("id"));
        KeepUntold(call, KindOf(record), record);
        told.push_back(std::move(record));
    }
    return Record({{"gift", List(std::move(told))}, {"user", UserRecord(call)}});
}

}  // namespace

Topic SpecialGiftTopic() {
    return {
        {{26, "GET_SPECIAL_GIFT", GetSpecialGifts, Operation::Is::Transaction}},
        {R"(CREATE TABLE IF NOT EXISTS special_gift (id INTEGER PRIMARY KEY AUTOINCREMENT,
            account INTEGER REFERENCES account, time INTEGER, record TEXT))",
         "CREATE INDEX IF NOT EXISTS special_gift_account ON special_gift (account)"},
    };
}

}  // namespace server
