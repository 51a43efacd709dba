#include "server/Operation.h"

namespace server {

std::vector<Topic> AllTopics() {
    return {
        AccountTopic(),
        ClientLogTopic(),
        DebugTopic(),
        FlagTopic(),
        MasterDataTopic(),
        NoticeTopic(),
        SettingsTopic(),
        LoadingTopic(),
        LoginBonusTopic(),
        // What changes a spin.
        PlayTopic(),
        BonusTopic(),
        BattleTopic(),
        PuzzleTopic(),
        // What counts it.
        MissionTopic(),
        DailyMissionTopic(),
        LevelTopic(),
        StageEventTopic(),
        RankingTopic(),
        TournamentTopic(),
        RoomTopic(),
        // What players own and do besides.
        ResidentTopic(),
        ItemTopic(),
        CardTopic(),
        ExchangeTopic(),
        StoreTopic(),
        TimeBonusTopic(),
        AdTopic(),
        FriendTopic(),
        ProfileTopic(),
        ShareTopic(),
        GiftTopic(),
        SpecialGiftTopic(),
    };
}

}  // namespace server
