#include "server/topics/Flags.h"

#include <algorithm>
#include <array>

#include "server/Days.h"

namespace server {
namespace {

// Whether a flag's row in the master data carries a mark: "client" for flags that the client may turn on,
// "daily" for those that go out with the day.
bool IsMarked(Call& call, std::int64_t bit, const char* mark) {
    const auto rows = call.world.data.Rows("flag/userFlagParam");
    return std::ranges::any_of(rows,
                               [&](const Fields& row) { return row.Int("bit") == bit && row.Bool(mark); });
}

// The first use of flags on a new day turns off the daily ones. A slip in their table keeps nobody out.
void TurnDayOver(Call& call) {
    if (!IsFirstToday(call, "flags")) return;
    for (const Fields& row : call.world.data.Rows("flag/userFlagParam")) {
        RunApart(call, [&] {
            if (row.Bool("daily")) TurnOffFlag(call, row.Int("bit"));
        });
    }
}

// "flag": all bits as bytes, the lowest bit first.
void DescribeFlags(Call& call, JsonValue& user) {
    TurnDayOver(call);
    std::array<std::uint8_t, 128> bytes{};
    auto rows = call.world.database.Query("SELECT bit FROM flag WHERE account = ?", call.account.id);
    while (rows.Next()) bytes[rows.Int(0) / 8] |= 1 << rows.Int(0) % 8;
    user.entries()->Put("flag",
                        Record({{"flags", List(std::vector<JsonValue>(bytes.begin(), bytes.end()))}}));
}

JsonValue TurnOnFlags(Call& call) {
    for (const JsonValue& bit : call.param.Items("indexes")) {
        if (bit.kind() != JsonValue::Kind::Integer) throw Refusal{ErrorCode::InvalidRequest};
        if (IsMarked(call, bit.integer(), "client")) TurnOnFlag(call, bit.integer());
    }
    JsonValue answer = Record();
    DescribeFlags(call, answer);
    return answer;
}

}  // namespace

bool HasFlag(Call& call, std::int64_t bit) {
    TurnDayOver(call);
    return call.world.database.Has("SELECT 1 FROM flag WHERE account = ? AND bit = ?", call.account.id, bit);
}

void TurnOnFlag(Call& call, std::int64_t bit) {
    TurnDayOver(call);
    call.world.database.Run("INSERT OR IGNORE INTO flag (account, bit) VALUES (?, ?)", call.account.id, bit);
}

Topic FlagTopic() {
    return {
        {{19, "FLAG_CHECK", TurnOnFlags}},
        {R"(CREATE TABLE IF NOT EXISTS flag (account INTEGER REFERENCES account,
            bit INTEGER CHECK (bit BETWEEN 0 AND 1023), PRIMARY KEY (account, bit)) WITHOUT ROWID)"},
        {.user = DescribeFlags},
    };
}

void TurnOffFlag(Call& call, std::int64_t bit) {
    call.world.database.Run("DELETE FROM flag WHERE account = ? AND bit = ?", call.account.id, bit);
}

}  // namespace server
