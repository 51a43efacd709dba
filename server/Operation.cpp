#include "server/Operation.h"

namespace server {

std::vector<Topic> AllTopics() {
    return {AccountTopic(), ClientLogTopic(),  DebugTopic(),  FlagTopic(),
            LobbyTopic(),   MasterDataTopic(), NoticeTopic(), PlayTopic(),
            SettingsTopic()};
}

}  // namespace server
