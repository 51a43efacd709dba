// What is announced to every player.
#include "server/Operation.h"

namespace server {
namespace {

JsonValue NoticeInfo(Call& call) {
    const std::string& notice = call.world.notice;
    return Record({{"enable", !notice.empty()}, {"message", notice}});
}

JsonValue GetMaintenanceTime(Call& call) {
    const Term& term = call.world.maintenance;
    if (term.end <= call.now) return Record();
    return Record({{"maintenance", Record({{"start", term.start}, {"end", term.end}})}});
}

}  // namespace

Topic NoticeTopic() {
    using enum Operation::For;
    using enum Operation::Is;
    return {{
        {97, "NOTICE_INFO", NoticeInfo, Plain, Everybody},
        {98, "GET_MAINTENANCE_TIME", GetMaintenanceTime, Plain, Everybody},
    }};
}

}  // namespace server
