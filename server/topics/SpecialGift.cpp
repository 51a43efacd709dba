// Gifts that the lobby announces by itself.
#include "server/topics/UserRecord.h"

namespace server {
namespace {

JsonValue GetSpecialGifts(Call& call) {
    RunHooks(call, &Topic::Hooks::due);
    return Record({{"gift", List()}, {"user", UserRecord(call)}});
}

}  // namespace

Topic SpecialGiftTopic() {
    return {{{26, "GET_SPECIAL_GIFT", GetSpecialGifts, Operation::Is::Transaction}}};
}

}  // namespace server
