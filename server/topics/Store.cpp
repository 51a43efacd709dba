// What players buy with money.
#include "server/Operation.h"

namespace server {
namespace {

void DescribeStore(Call&, JsonValue& user) {
    user.entries()->Put("bank", 0);
    user.entries()->Put("shopFreeChip", Record({{"time", 0}}));
}

}  // namespace

Topic StoreTopic() {
    return {{}, {}, {.user = DescribeStore}};
}

}  // namespace server
